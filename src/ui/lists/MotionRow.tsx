import { type ReactNode, type Ref, useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import { GLIDE_MS, useMotionReduced } from '@/design';
import type { RowPhase } from './shownRows';

export const ROW_MS = { arriving: 260, entering: 220, leaving: 160 };

/** How long a finger takes to reach a row. */
const REACH_MS = 400;

type Props = {
  phase: RowPhase;
  /** Changes when the row moves: one that has just come under a finger ignores it. */
  place?: number | string;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<never>;
  children: ReactNode;
};

/** Fades in and out according to `phase`. A resting row has no animation styles. */
export function MotionRow({ phase, place = '', style, ref, children }: Props) {
  const still = useMotionReduced();
  const [reachedPlace, reach] = useState(place);
  useEffect(() => {
    if (reachedPlace === place) return;
    // While a row glides to its new place, nobody can aim at it.
    const timer = setTimeout(() => reach(place), still ? REACH_MS : GLIDE_MS + REACH_MS);
    return () => clearTimeout(timer);
  }, [reachedPlace, place, still]);

  return (
    <Animated.View ref={ref} style={[style, phases[phase], reachedPlace !== place && DEAF]}>
      {children}
    </Animated.View>
  );
}

const DEAF = { pointerEvents: 'none' } as const;

const phases = css.create({
  arriving: {
    animationName: css.keyframes({ from: { opacity: 0, transform: [{ translateY: 10 }] } }),
    animationDuration: ROW_MS.arriving,
    animationTimingFunction: 'ease-out',
  },
  entering: {
    animationName: css.keyframes({ from: { opacity: 0 } }),
    animationDuration: ROW_MS.entering,
  },
  resting: {},
  leaving: {
    animationName: css.keyframes({ to: { opacity: 0 } }),
    animationDuration: ROW_MS.leaving,
    animationFillMode: 'forwards',
    pointerEvents: 'none',
  },
});

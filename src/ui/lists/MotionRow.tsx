import type { ReactNode, Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { css } from 'react-native-reanimated';
import type { RowPhase } from './shownRows';

export const ROW_MS = { arriving: 260, entering: 220, leaving: 160 };

type Props = {
  phase: RowPhase;
  style?: StyleProp<ViewStyle>;
  ref?: Ref<never>;
  children: ReactNode;
};

/** Fades in and out according to `phase`. A resting row has no animation styles. */
export function MotionRow({ phase, style, ref, children }: Props) {
  return (
    <Animated.View ref={ref} style={[style, phases[phase]]}>
      {children}
    </Animated.View>
  );
}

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

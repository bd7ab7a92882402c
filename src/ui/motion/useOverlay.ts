import { useEffect, useRef, useState } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';
import { calmTiming, useMotionReduced } from '@/design';

/** How long the camera and the voice panel take to fade out. */
export const CARD_FADE_MS = 300;

/** An overlay stays mounted for this long after its fade, so that the last frame is drawn. */
const AFTER_FADE_MS = 20;

/** An overlay that rises over a screen and fades out. It counts as open until it has unmounted. */
export function useOverlay(fadeMs: number) {
  const still = useMotionReduced();
  const progress = useSharedValue(0);
  const [phase, setPhase] = useState<'closed' | 'open' | 'closing'>('closed');
  const [generation, setGeneration] = useState(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => () => clearTimeout(timer.current), []);

  return {
    progress,
    isOpen: phase !== 'closed',
    isClosing: phase === 'closing',
    /** Changes when the overlay is reopened during its fade: the fading instance isn't reused. */
    generation,

    open() {
      clearTimeout(timer.current);
      if (phase === 'closing') setGeneration(generation + 1);
      setPhase('open');
      progress.set(still ? 1 : withTiming(1, calmTiming));
    },

    close(onGone?: () => void) {
      clearTimeout(timer.current);
      // A late response may close an overlay that has closed already.
      setPhase((now) => (now === 'closed' ? now : 'closing'));
      progress.set(still ? 0 : withTiming(0, { duration: fadeMs, easing: Easing.in(Easing.quad) }));
      timer.current = setTimeout(() => {
        setPhase('closed');
        onGone?.();
      }, fadeMs + AFTER_FADE_MS);
    },

    vanish() {
      clearTimeout(timer.current);
      setPhase('closed');
      progress.set(0);
    },
  };
}

import type { ComponentProps } from 'react';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { useMotionReduced } from '@/design';
import { useKitLayout } from '@/ui/sheet/kit/useKitLayout';

const FADE_OUT_MS = 120;

type Props = ComponentProps<typeof Animated.View> & {
  inMs: number;
  /** The whole composer has faded already: an exit animation would show the row for a moment. */
  isClosing: boolean;
};

/** A row above the field that takes turns with another one. */
export function Fading({ inMs, isClosing, ...view }: Props) {
  const still = useMotionReduced();
  const glide = useKitLayout();

  return (
    <Animated.View
      entering={still ? undefined : FadeIn.duration(inMs)}
      exiting={still || isClosing ? undefined : FadeOut.duration(FADE_OUT_MS)}
      layout={glide}
      {...view}
    />
  );
}

/*
 * Plays a cue as one vertical hop of a floating still picture: an effect turns a new cue object
 * into a timing sequence on a shared value, which the animated style reads as the offset.
 */
import { useEffect, useRef } from 'react';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import type { MascotCue } from './cues';
import { StillInFrame } from './StillInFrame';

const UP = { duration: 180, easing: Easing.out(Easing.quad) };
const DOWN = { duration: 260, easing: Easing.bounce };

/** Fallback when the animation can't play: the picture floats, and hops at every cue. */
export function HoppingMascot({ size, cue }: { size: number; cue?: MascotCue }) {
  const hop = useSharedValue(0);
  const hopping = useAnimatedStyle(() => ({ transform: [{ translateY: hop.get() }] }));
  const handled = useRef<MascotCue>(undefined);

  useEffect(() => {
    if (!cue || cue === handled.current) return;
    handled.current = cue;
    // At size 100 a celebrate cue lifts him by 12, other cues by 5; the height is negated below
    // because negative translateY points up.
    const height = size * (cue.trigger === 'celebrate' ? 0.12 : 0.05);
    hop.set(withSequence(withTiming(-height, UP), withTiming(0, DOWN)));
  }, [cue, size, hop]);

  return (
    <Animated.View style={hopping}>
      <StillInFrame size={size} float />
    </Animated.View>
  );
}

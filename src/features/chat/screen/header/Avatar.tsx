/*
 * Draws the mascot inside a round, clipped window and puts a ring around it unless the header mood
 * is `idle`. The two moods act separately: `mood` decides about the ring, while `live` goes on to
 * the mascot and its own mood sets the pose. The pose drives one shared value from 0 to 1, which
 * shifts and shrinks the frame within the circle, so the circle keeps its size.
 */
import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useMotionReduced, useThemeColor } from '@/design';
import { LiveMascot, type MascotCue, type MascotLook, type MascotMood } from '@/ui/mascot';
import type { HeaderMood } from '../../model/headerState';
import { AvatarRing } from './AvatarRing';

const AVATAR_SIZE = 56;
const AVATAR_FRAME = 112;
/** Vertical position of his head, as a share of the frame. */
const AVATAR_HEAD_Y = 0.44;
const AVATAR_WRITING_SHIFT = -10.08;
const AVATAR_WRITING_SCALE = 0.75;
const STEP_BACK = { duration: 360, easing: Easing.inOut(Easing.quad) };

export type Live = { mood: MascotMood; look?: MascotLook; cue?: MascotCue };

/** Тамиро's head. While he writes, it is smaller, so that his notebook is visible. */
export function Avatar({ mood, live }: { mood: HeaderMood; live: Live }) {
  const { overSkySoft } = useThemeColor();
  const still = useMotionReduced();
  // Pauses the mascot while another screen is in front and this one stays mounted.
  const isInFront = useIsFocused();
  const pose = live.mood === 'writing' ? 1 : 0;
  // Starts at the current pose, so an avatar that mounts while he writes doesn't shrink first.
  const writing = useSharedValue(pose);

  useEffect(() => {
    writing.set(still ? pose : withTiming(pose, STEP_BACK));
  }, [pose, still, writing]);

  // Halfway, at 0.5, the shift is -5.04 and the scale 1 - 0.25 × 0.5 = 0.875. The shift comes
  // before the scale, so it isn't scaled itself.
  const steppedBack = useAnimatedStyle(() => ({
    transform: [
      { translateY: AVATAR_WRITING_SHIFT * writing.get() },
      { scale: 1 - (1 - AVATAR_WRITING_SCALE) * writing.get() },
    ],
  }));

  return (
    <View>
      <View style={[styles.circle, { backgroundColor: overSkySoft }]}>
        <Animated.View style={[styles.frame, steppedBack]}>
          <LiveMascot size={AVATAR_FRAME} {...live} paused={!isInFront} />
        </Animated.View>
      </View>
      {mood !== 'idle' && <AvatarRing isBusy={mood === 'busy'} />}
    </View>
  );
}

/**
 * The frame is twice as wide as the circle and is centred on the head: left is (56 - 112) / 2 =
 * -28, top is 28 - 112 × 0.44 = -21.28.
 */
const styles = StyleSheet.create({
  circle: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderRadius: AVATAR_SIZE / 2,
    overflow: 'hidden',
  },
  frame: {
    position: 'absolute',
    left: (AVATAR_SIZE - AVATAR_FRAME) / 2,
    top: AVATAR_SIZE / 2 - AVATAR_FRAME * AVATAR_HEAD_Y,
    width: AVATAR_FRAME,
    height: AVATAR_FRAME,
  },
});

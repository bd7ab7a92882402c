/*
 * Draws a member's dot inside a circular track, with an arc over it that grows with the share. The
 * arc is one dash as long as the whole circle, shifted back by the part that isn't saved up yet.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedProps } from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import type { FamilyMember } from '@/contracts/members';
import { useThemeColor } from '@/design';
import { MemberDot } from './MemberDot';
import { useGoalFill } from './useGoalFill';

const SIZE = 56;
/**
 * The radius and half the stroke make 26 + 2 = 28, half of `SIZE`, so the ring touches the edge
 * without being cut off.
 */
const RING = { cx: SIZE / 2, cy: SIZE / 2, r: 26, strokeWidth: 4, fill: 'none' };
/**
 * About 163.4. At a fill of 0.25 the offset is about 122.5, which leaves 40.8 of the arc visible.
 */
const AROUND = 2 * Math.PI * RING.r;

const Arc = Animated.createAnimatedComponent(Circle);

/** A child in a ring that closes as they save up. Without a goal, `share` is null. */
export function GoalRing({ member, share }: { member: FamilyMember; share: number | null }) {
  const { track, accent } = useThemeColor();
  // No goal counts as zero: the track stays, the arc is hidden.
  const fill = useGoalFill(share ?? 0);
  const drawn = useAnimatedProps(() => ({
    strokeDashoffset: AROUND * (1 - fill.get()),
    // The round line ends would leave a dot where there is no arc.
    strokeOpacity: fill.get() > 0 ? 1 : 0,
  }));

  return (
    <View aria-hidden style={styles.ring}>
      <View style={styles.fromNoon}>
        <Svg width={SIZE} height={SIZE}>
          <Circle {...RING} stroke={track} />
          <Arc
            {...RING}
            stroke={accent}
            strokeLinecap="round"
            strokeDasharray={[AROUND, AROUND]}
            animatedProps={drawn}
          />
        </Svg>
      </View>
      <MemberDot member={member} size={40} />
    </View>
  );
}

/**
 * An SVG circle starts at three o'clock; the rotation moves the start to the top. Being absolute,
 * the ring leaves the dot centred.
 */
const styles = StyleSheet.create({
  ring: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  fromNoon: { position: 'absolute', transform: [{ rotate: '-90deg' }] },
});

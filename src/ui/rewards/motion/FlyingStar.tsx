/*
 * Draws one star that travels from one point to another and reports its landing. A single shared
 * value runs from 0 to 1 after the star's delay, and position, turn, size and opacity are all
 * computed from it. The end of the timing leads back to the React Native thread, where `onLanded`
 * is called.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { RewardStar } from '../RewardStar';
import type { Point } from './starFlight';

const FLIGHT_MS = 680;
const FLIGHT_STAGGER_MS = 80;
const SIZE = 20;

type Props = { from: Point; to: Point; index: number; onLanded: () => void };

/** Waits for its turn, then flies in an arc. */
export function FlyingStar({ from, to, index, onLanded }: Props) {
  const progress = useSharedValue(0);
  // Also sets the arc: indexes 0, 1 and 2 wait 0, 80 and 160 ms, whose remainders by 3 are 0, 2
  // and 1, so `peak` shifts by -12, 12 and 0 points.
  const delay = index * FLIGHT_STAGGER_MS;
  // Each star's arc lies a little to the side of the previous one.
  const peak = { x: (from.x + to.x) / 2 + (delay % 3) * 12 - 12, y: Math.min(from.y, to.y) - 90 };
  // Calls the latest `onLanded` without making it a dependency; a parent that passes a new
  // function on each render would otherwise restart the effect.
  const onArrival = useEffectEvent(onLanded);

  useEffect(() => {
    const land = () => onArrival();
    const timing = { duration: FLIGHT_MS, easing: Easing.inOut(Easing.cubic) };
    const flight = withTiming(1, timing, (finished) => {
      // A cancelled animation, as after an unmount, ends with `finished` false and reports no
      // landing.
      if (finished) scheduleOnRN(land);
    });
    progress.set(withDelay(delay, flight));
  }, [progress, delay]);

  const flying = useAnimatedStyle(() => {
    const k = progress.get();
    // A quadratic Bézier curve: `peak` only pulls the path, and halfway the star is midway between
    // `peak` and the middle of both ends.
    const along = (axis: 'x' | 'y') =>
      (1 - k) ** 2 * from[axis] + 2 * (1 - k) * k * peak[axis] + k ** 2 * to[axis];
    // Invisible at 0, while the star waits, then opaque until the last 8% of the way: at 0.96 the
    // opacity is 0.5.
    return {
      opacity: k === 0 ? 0 : Math.min(1, (1 - k) / 0.08),
      transform: [
        { translateX: along('x') },
        { translateY: along('y') },
        { rotate: `${200 * k}deg` },
        { scale: 1.25 - 0.55 * k },
      ],
    };
  });

  return (
    <Animated.View testID="flying-star" style={[styles.star, flying]}>
      <RewardStar size={SIZE} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  star: { position: 'absolute', left: -SIZE / 2, top: -SIZE / 2 },
});

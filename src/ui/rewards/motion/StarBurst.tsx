import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { useMotionReduced } from '@/design';
import { RewardStar } from '../RewardStar';

const BURST_STARS = 5;
const BURST_MS = 620;

const STARS = Array.from({ length: BURST_STARS }, (_, index) => index);

/**
 * Stars fan out from the centre of the parent each time `fire` increases. They reach 50 points up
 * and to the sides: a card that hides its overflow would clip them.
 */
export function StarBurst({ fire }: { fire: number }) {
  const still = useMotionReduced();
  // Most rows never burst, and need no animated views.
  return fire === 0 || still ? null : <Burst key={fire} />;
}

function Burst() {
  const progress = useSharedValue(0);

  useEffect(() => {
    progress.set(withTiming(1, { duration: BURST_MS, easing: Easing.out(Easing.quad) }));
  }, [progress]);

  return (
    <View testID="star-burst" style={styles.host}>
      {STARS.map((index) => (
        <BurstStar key={index} index={index} progress={progress} />
      ))}
    </View>
  );
}

function BurstStar({ index, progress }: { index: number; progress: SharedValue<number> }) {
  const angle = ((-90 + (index - 2) * 30) * Math.PI) / 180;
  const isEven = index % 2 === 0;
  const reach = isEven ? 34 : 44;

  const flying = useAnimatedStyle(() => {
    const p = progress.get();
    const out = 1 - (1 - p) ** 2;
    return {
      opacity: p === 0 ? 0 : 1 - p ** 3,
      transform: [
        { translateX: Math.cos(angle) * reach * out },
        { translateY: Math.sin(angle) * reach * out + 14 * p ** 2 },
        { rotate: `${(isEven ? 70 : -70) * p}deg` },
        { scale: 0.6 + 0.5 * out },
      ],
    };
  });

  return (
    <Animated.View style={[styles.star, flying]}>
      <RewardStar size={14} />
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  host: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  star: { position: 'absolute' },
});

/*
 * Throws a ring of small coloured pieces outwards, lets them sink and fades them out. A single
 * progress value from 0 to 1 drives the whole burst, and each piece derives its own path from it.
 * Direction, distance, spin, colour and shape are computed from the piece's index instead of
 * random numbers, so a re-render can't change a flight halfway.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { memberPalette, useMotionReduced } from '@/design';

type Props = {
  delay?: number;
  /** Approximate distance that the pieces fly. */
  spread?: number;
};

const PIECES = 18;
const FALL = 60;

/** One burst from the centre of its parent. Not rendered with reduced motion. */
export function Confetti(props: Props) {
  // `Burst` is a separate component so that its shared value and its effect don't exist at all
  // with reduced motion.
  return useMotionReduced() ? null : <Burst {...props} />;
}

function Burst({ delay = 0, spread = 150 }: Props) {
  const progress = useSharedValue(0);

  // Bursts once, on mount.
  // biome-ignore lint/correctness/useExhaustiveDependencies: see above
  useEffect(() => {
    const flight = withTiming(1, { duration: 1100, easing: Easing.out(Easing.quad) });
    progress.set(withDelay(delay, flight));
  }, [progress]);

  return (
    <View style={styles.host} pointerEvents="none" aria-hidden>
      {Array.from({ length: PIECES }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a piece is its place in the burst
        <Piece key={index} index={index} spread={spread} progress={progress} />
      ))}
    </View>
  );
}

type PieceProps = { index: number; spread: number; progress: SharedValue<number> };

function Piece({ index, spread, progress }: PieceProps) {
  // The pieces sit 20° apart, and the second term shifts two of every three to break the regular
  // ring. Piece 1 flies at 20° + 12° = 32°.
  const angle = (index / PIECES) * 2 * Math.PI + (index % 3) * 0.21;
  // The factor runs from 0.7 to about 1.11, so a spread of 150 gives distances from 105 to 166.
  const reach = spread * (0.7 + ((37 * index) % 10) / 22);
  // At least half a turn, clockwise for even pieces and anticlockwise for odd ones.
  const spin = (180 + ((53 * index) % 140)) * (index % 2 === 0 ? 1 : -1);

  const flight = useAnimatedStyle(() => {
    // The sideways path slows down while the fall speeds up: at p = 0.5 a piece has covered 75% of
    // its reach but just 15 of the 60 units of fall. Opacity is forced to 0 at p = 0, or the
    // pieces would show as a heap in the centre during the delay. At p = 1 it is 0 again, so the
    // mounted pieces stay invisible.
    const p = progress.get();
    const eased = 1 - (1 - p) ** 2;
    return {
      opacity: p === 0 ? 0 : 1 - p * p,
      transform: [
        { translateX: Math.cos(angle) * reach * eased },
        { translateY: Math.sin(angle) * reach * eased + FALL * p * p },
        { rotate: `${spin * p}deg` },
        { scale: 1 - 0.3 * p },
      ],
    };
  });

  const backgroundColor = memberPalette[index % memberPalette.length];
  const shape = index % 3 === 0 ? styles.bar : styles.dot;
  return <Animated.View style={[styles.piece, shape, { backgroundColor }, flight]} />;
}

const styles = StyleSheet.create({
  host: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  piece: { position: 'absolute' },
  bar: { width: 12, height: 6, borderRadius: 2 },
  dot: { width: 9, height: 9, borderRadius: 4.5 },
});

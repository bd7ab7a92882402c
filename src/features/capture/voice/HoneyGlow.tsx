/*
 * Draws a decorative glow of five soft, slowly moving spots. Each petal has three independent
 * drifts for x, y and rotation, with different durations and delays, so the petals don't move in
 * step. The optional voice level is added to the drift inside the animated style, on the UI
 * thread. Touches pass through the glow.
 */
import { useEffect, useId } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';
import { accentGlow, useAppearance, useMotionReduced } from '@/design';

/** Position and size in per cent of the glow, the drift in points, the duration of one leg. */
const PETALS = [
  { left: -42, top: 50, width: 105, height: 78, dx: 44, dy: 24, xMs: 6400, yMs: 5000 },
  { left: -5, top: 56, width: 105, height: 82, dx: 58, dy: 30, xMs: 7600, yMs: 5900 },
  { left: 24, top: 46, width: 100, height: 90, dx: 50, dy: 26, xMs: 6900, yMs: 5400 },
  { left: 48, top: 58, width: 105, height: 80, dx: 62, dy: 32, xMs: 8100, yMs: 6300 },
  { left: 80, top: 52, width: 105, height: 88, dx: 46, dy: 27, xMs: 7100, yMs: 5500 },
];

type Props = { intensity?: number; level?: SharedValue<number>; style?: StyleProp<ViewStyle> };

/** Petals in the member's accent colour, under a veil. They drift, and rise with the voice. */
export function HoneyGlow({ intensity = 1, level, style }: Props) {
  const { prefs, palette } = useAppearance();
  // One colour of the ramp for each petal, by index; if the ramp is shorter, the plain accent
  // fills in.
  const ramp = accentGlow(prefs.accent);
  return (
    <View pointerEvents="none" style={[styles.glow, style]}>
      {PETALS.map((petal, index) => (
        <HoneyPetal
          key={petal.left}
          petal={petal}
          index={index}
          color={ramp[index] ?? palette.accent}
          opacity={0.95 * intensity}
          level={level}
        />
      ))}
      <View style={[StyleSheet.absoluteFill, { backgroundColor: `${palette.surface}66` }]} />
    </View>
  );
}

type Paint = { color: string; opacity: number };
type PetalProps = Paint & Pick<Props, 'level'> & { petal: (typeof PETALS)[number]; index: number };

/**
 * Combines the petal's own drift with the lift from the voice. The index sets both the direction
 * and the delays.
 */
function HoneyPetal({ petal, index, color, opacity, level }: PetalProps) {
  const { left, top, width, height, dx, dy, xMs, yMs } = petal;
  // Neighbours drift in opposite directions: petal 0 goes 44 points to the left, petal 1 goes 58
  // to the right.
  const side = index % 2 === 1 ? 1 : -1;
  const x = useDrift(side * dx, xMs, index * 280);
  // Negative is upwards, so petal 0 rises by up to 24 points and sinks back.
  const y = useDrift(-dy, yMs, index * 420);
  // Up to 6 degrees either way. One leg lasts the average of the other two, for petal 0 (6400 +
  // 5000) / 2 = 5700 ms.
  const turn = useDrift(side * 6, (xMs + yMs) / 2, index * 560);

  const drifting = useAnimatedStyle(() => {
    // Without a level the petal only drifts. A level of 0.5 lifts it by another 13 points and
    // enlarges it to 1.06.
    const voice = level?.get() ?? 0;
    return {
      transform: [
        { translateX: x.get() },
        { translateY: y.get() - voice * 26 },
        { rotate: `${turn.get()}deg` },
        { scale: 1 + voice * 0.12 },
      ],
    };
  });

  return (
    <Animated.View
      style={[
        styles.petal,
        { left: `${left}%`, top: `${top}%`, width: `${width}%`, height: `${height}%` },
        drifting,
      ]}
    >
      <SoftSpot color={color} opacity={opacity} />
    </Animated.View>
  );
}

/** Swings between 0 and `far`. */
function useDrift(far: number, legMs: number, delayMs: number) {
  const value = useSharedValue(0);
  const still = useMotionReduced();

  useEffect(() => {
    // With reduced motion the value is left alone, so a petal that never drifted rests at its
    // starting place.
    if (still) return;
    const leg = withTiming(far, { duration: legMs, easing: Easing.inOut(Easing.sin) });
    // Repeats without end, and every second leg runs backwards, so the value never jumps. The
    // delay is outside the repeat and therefore applies only once, at the start.
    value.set(withDelay(delayMs, withRepeat(leg, -1, true)));
    // An endless animation has to be stopped when the petal unmounts or its numbers change.
    return () => cancelAnimation(value);
  }, [still, far, legMs, delayMs, value]);

  return value;
}

/** The opacity of a petal from its middle to its edge. */
const FADE = [
  [0, 1],
  [0.3, 0.9],
  [0.55, 0.55],
  [0.8, 0.14],
  [1, 0],
] as const;

/** Phones have no blur filter, so a petal is a soft gradient. */
function SoftSpot({ color, opacity }: Paint) {
  // The id is used inside `url(#…)`, where the punctuation that React puts into its ids could
  // break the reference. Each spot needs its own id, because its gradient has its own colour.
  const id = useId().replace(/\W/g, '');
  return (
    <View style={styles.spot}>
      <Svg width="100%" height="100%" viewBox="0 0 1 1" preserveAspectRatio="none">
        <Defs>
          <RadialGradient id={id}>
            {FADE.map(([offset, kept]) => (
              <Stop key={offset} offset={offset} stopColor={color} stopOpacity={opacity * kept} />
            ))}
          </RadialGradient>
        </Defs>
        <Rect width={1} height={1} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

/**
 * A spot is a quarter of the petal in size, and 0.25 × 5.2 makes it 1.3 times the petal when
 * shown.
 */
const styles = StyleSheet.create({
  glow: { overflow: 'hidden' },
  petal: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
  /** Drawn small and scaled up, a little past the petal: in full size, five would take 30 MB. */
  spot: { width: '25%', height: '25%', transform: [{ scale: 5.2 }] },
});

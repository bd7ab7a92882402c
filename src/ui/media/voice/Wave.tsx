/*
 * Draws a row of bars whose heights combine four things: a fixed outline across the row, the
 * loudness, a fade between live and flat, and a slow sway of their own. The loudness and the fade
 * are shared by the whole row, while each bar runs its own sway. Heights are computed in animated
 * styles, so a new loudness needs no render.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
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
import { useMotionReduced } from '@/design';
import { waveEnvelope } from './waveEnvelope';

type WaveSize = { bars: number; gap: number; width: number; min: number; max: number };

type Props = { size: WaveSize; level: SharedValue<number>; isLive: boolean; color: string };

/** Bars that rise with the voice, and lie flat while nothing is recorded. */
export function Wave({ size, level, isLive, color }: Props) {
  // Runs from 0 to 1 and back within 300 ms, so the bars rise and sink smoothly when recording
  // starts or stops.
  const live = useSharedValue(0);
  useEffect(() => live.set(withTiming(isLive ? 1 : 0, { duration: 300 })), [isLive, live]);

  return (
    <View aria-hidden testID="wave" style={[styles.wave, { height: size.max, gap: size.gap }]}>
      {waveEnvelope(size.bars).map((envelope, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a bar is nothing but its place.
        <WaveBar key={index} {...{ index, envelope, level, live, color, size }} />
      ))}
    </View>
  );
}

type BarProps = Omit<Props, 'isLive'> & {
  index: number;
  envelope: number;
  live: SharedValue<number>;
};

function WaveBar({ index, envelope, level, live, color, size: { width, min, max } }: BarProps) {
  const still = useMotionReduced();
  const wobble = useSharedValue(0);

  useEffect(() => {
    if (still) return;
    // Neighbours differ in pace and start, so they do not move in step. Bar 3 takes 690 ms each
    // way and starts after 135 ms.
    const leg = { duration: 420 + (index % 5) * 90, easing: Easing.inOut(Easing.sin) };
    wobble.set(withDelay(index * 45, withRepeat(withTiming(1, leg), -1, true)));
    return () => cancelAnimation(wobble);
  }, [still, index, wobble]);

  // With heights 4 to 22 and outline, fade and sway at 1, silence gives 4 + 18 × 0.18 = 7.24 and
  // full loudness 22. Outline and loudness must stay between 0 and 1 to keep within the range.
  // Reduced motion fixes the sway at 0.7, but the bars still follow the voice.
  const risen = useAnimatedStyle(() => {
    const amplitude = live.get() * (0.18 + 0.82 * level.get());
    const sway = still ? 0.7 : 0.35 + 0.65 * wobble.get();
    return { height: min + (max - min) * envelope * amplitude * sway };
  });

  return (
    <Animated.View style={[{ width, borderRadius: width / 2, backgroundColor: color }, risen]} />
  );
}

const styles = StyleSheet.create({
  wave: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' },
});

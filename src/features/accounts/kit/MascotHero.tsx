/*
 * Shows the mascot with an entrance driven by one value, `enter`, and can then cue a wave. With
 * reduced motion there is no wave.
 */
import { useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useMotionReduced } from '@/design';
import { LiveMascot, riveFrameLike, useMascotCue } from '@/ui/mascot';
import { useArrival } from '../stage';

type Props = {
  size: number;
  /** Whether he waves after his entrance. */
  wave?: boolean;
  delay?: number;
  style?: StyleProp<ViewStyle>;
};

const noop = () => {};

/** Тамиро, who rises into view on mount. */
export function MascotHero({ size, wave = false, delay = 0, style }: Props) {
  const still = useMotionReduced();
  const [cue, fire] = useMascotCue();
  const enter = useArrival(delay);
  const { side, left, top } = riveFrameLike(size);

  // Counts the entrance's delay in: a `delay` of 200 waves after 620 ms. The cleanup stops a wave
  // that is still due when the hero unmounts.
  useEffect(() => {
    if (!wave || still) return;
    const timer = setTimeout(() => fire('wave'), delay + 420);
    return () => clearTimeout(timer);
  }, [wave, still, delay, fire]);

  // Opacity runs ahead of the movement and is capped at 1. When `enter` is 0.5, it is 0.8, with 9
  // still to rise and a scale of 0.93.
  const layerStyle = useAnimatedStyle(() => ({
    opacity: Math.min(1, 1.6 * enter.get()),
    transform: [{ translateY: (1 - enter.get()) * 18 }, { scale: 0.86 + 0.14 * enter.get() }],
  }));

  return (
    <View aria-hidden style={[{ width: size, height: size }, style]}>
      <Animated.View style={[styles.layer, layerStyle]}>
        <LiveMascot size={side} cue={cue} onPress={noop} style={[styles.mascot, { left, top }]} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, transformOrigin: '50% 90%' },
  mascot: { position: 'absolute' },
});

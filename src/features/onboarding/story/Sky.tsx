/*
 * Paints the sky behind the day as a stack of full-size gradients, one per entry of `SKIES`. They
 * are all mounted from the start, and only their opacity follows `taken`, so a take blends one sky
 * into the next.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { LEV, share } from '../stage';

/** From night to evening, and at last today's colour in the year. */
const SKIES = [
  ['#262B5E', '#8A4A7C'],
  ['#2C57B4', '#DE8A6C'],
  ['#1E7CC8', '#52B4DE'],
  ['#C2564F', '#E8A14A'],
  [LEV, LEV],
] as const;

type Props = { taken: SharedValue<number> };

/** Each taken word brings the next sky. */
export function Sky({ taken }: Props) {
  return SKIES.map((colors, layer) => (
    <SkyLayer key={colors[0]} colors={colors} layer={layer} taken={taken} />
  ));
}

type LayerProps = Props & { colors: readonly [string, string]; layer: number };

function SkyLayer({ colors, layer, taken }: LayerProps) {
  // The lowest layer stays opaque as the base. Layer n fades in while `taken` runs from n - 1 to
  // n: at 1.5, layer 1 is full and layer 2 half visible.
  const style = useAnimatedStyle(() => ({
    opacity: layer === 0 ? 1 : share(taken.get(), layer - 1, layer),
  }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, style]}>
      <LinearGradient colors={colors} style={StyleSheet.absoluteFill} />
    </Animated.View>
  );
}

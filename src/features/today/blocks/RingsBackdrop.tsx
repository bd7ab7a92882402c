/*
 * Paints concentric circles behind a card and animates them once from faint and slightly small to
 * full size. It ignores touches, so presses reach the card.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Circle } from 'react-native-svg';
import { useMotionReduced } from '@/design';

/**
 * Units of the SVG view box, not screen pixels. The drawing is scaled to cover the card and stays
 * pinned to the bottom right.
 */
const WIDTH = 380;
const HEIGHT = 150;
const OUTERMOST = 230;
const WIDEST_BAND = 52;
const ALL_BANDS = 170;

const GROW = { duration: 520, easing: Easing.out(Easing.cubic) };

type Props = { colors: readonly string[] };

/** The participants' colours as rings that grow out of the corner. The first is the background. */
export function RingsBackdrop({ colors: [ground, ...bands] }: Props) {
  const still = useMotionReduced();
  // With reduced motion the value starts at 1, so the first frame is already final.
  const grown = useSharedValue(still ? 1 : 0);

  useEffect(() => {
    grown.set(still ? 1 : withTiming(1, GROW));
  }, [grown, still]);

  const growing = useAnimatedStyle(() => ({
    opacity: 0.4 + 0.6 * grown.get(),
    transform: [{ scale: 0.82 + 0.18 * grown.get() }],
  }));

  // Two bands step by 52, but five step by 170 / 5 = 34, giving radii from 230 down to 94. The cap
  // on the total keeps even the innermost radius above 60.
  const step = Math.min(WIDEST_BAND, ALL_BANDS / bands.length);
  return (
    <View style={[StyleSheet.absoluteFill, { backgroundColor: ground, pointerEvents: 'none' }]}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.fromCorner, growing]}>
        <Svg
          width="100%"
          height="100%"
          viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
          preserveAspectRatio="xMaxYMax slice"
        >
          {bands.map((color, index) => (
            <Circle
              // biome-ignore lint/suspicious/noArrayIndexKey: two members may share a colour, and bands hold no state.
              key={index}
              cx={WIDTH}
              cy={HEIGHT}
              r={OUTERMOST - index * step}
              fill={color}
            />
          ))}
        </Svg>
      </Animated.View>
    </View>
  );
}

/**
 * The same corner as the circles' centre, so they grow out of it instead of drifting.
 */
const styles = StyleSheet.create({ fromCorner: { transformOrigin: 'bottom right' } });

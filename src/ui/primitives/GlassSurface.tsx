import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { useThemeColor } from '@/design';
import { glassGround } from './glassGround';

type Props = {
  /** Laid over the blur: one of the palette's glass or bar fills. */
  fill: string;
  stroke: string;
  /** How strongly a browser blurs, from 0 to 100. */
  blur?: number;
  radius: number;
  /** `interactive` and `shadow` work on other platforms only. */
  interactive?: boolean;
  shadow?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** Fills its parent and lets every touch through; the content lies over it. */
export function GlassSurface({ fill, stroke, blur = 24, radius, style }: Props) {
  const palette = useThemeColor();
  return (
    <View
      style={[styles.frame, glassGround(palette.background, blur), { borderRadius: radius }, style]}
      pointerEvents="none"
    >
      <View
        style={[styles.fill, { backgroundColor: fill, borderColor: stroke, borderRadius: radius }]}
      />
    </View>
  );
}

/** The filter that refracts what is behind the glass. This platform has none. */
export const useLiquidRefraction = (_width: number, _height: number, _radius: number) => null;

const styles = StyleSheet.create({
  frame: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  /** The border is part of the glass: around it, the bare page would show through. */
  fill: { ...StyleSheet.absoluteFill, borderWidth: 1 },
});

import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';
import { fontFamily, memberSurface, radius } from '@/design';
import { firstCharacter } from '@/ui/firstCharacter';
import { Press } from '@/ui/primitives/Press';
import { usePressed } from '@/ui/usePressed';

type DotProps = { name: string; color: string; size?: number; style?: StyleProp<TextStyle> };

type Props = Omit<DotProps, 'style'> & {
  onPress?: () => void;
  /** Makes the dot a button for screen readers, with or without `onPress`. */
  accessibilityLabel?: string;
};

/** A member as a round dot in their colour, with the first letter of their name. */
export function PersonDot({ onPress, accessibilityLabel, ...dot }: Props) {
  if (!onPress && accessibilityLabel === undefined) return <Dot {...dot} />;
  return <PressableDot {...dot} onPress={onPress} label={accessibilityLabel ?? dot.name} />;
}

function PressableDot({
  label,
  onPress,
  ...dot
}: DotProps & { label: string; onPress?: () => void }) {
  const { pressed, pressHandlers } = usePressed();
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      {...pressHandlers}
      style={pressed && styles.pressed}
    >
      <Dot {...dot} />
    </Press>
  );
}

/**
 * The dot alone. It is a single text, because a list renders three in a row. Its letter is hidden
 * from screen readers: the view around it says the name.
 */
export function Dot({ name, color, size = 24, style }: DotProps) {
  const { fill, ink } = memberSurface(color);
  const shape = { width: size, height: size, lineHeight: size, fontSize: letterSize(size) };
  return (
    <Text
      aria-hidden
      allowFontScaling={false}
      style={[styles.dot, shape, { color: ink, backgroundColor: fill }, style]}
    >
      {firstCharacter(name)}
    </Text>
  );
}

function letterSize(diameter: number): number {
  if (diameter >= 56) return Math.round(diameter * 0.42);
  if (diameter >= 40) return 15;
  if (diameter >= 32) return 13;
  if (diameter >= 24) return 12;
  return 11;
}

const styles = StyleSheet.create({
  dot: {
    flexShrink: 0,
    borderRadius: radius.full,
    textAlign: 'center',
    fontFamily: fontFamily.textSemi,
  },
  pressed: { opacity: 0.7 },
});

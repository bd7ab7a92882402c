import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { fontFamily, memberSurface, radius } from '@/design';
import { firstCharacter } from '@/ui/firstCharacter';
import { usePressed } from '@/ui/usePressed';

type DotProps = { name: string; color: string; size?: number; style?: StyleProp<ViewStyle> };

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
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      {...pressHandlers}
      style={pressed && styles.pressed}
    >
      <Dot {...dot} />
    </Pressable>
  );
}

/** The drawing alone. */
export function Dot({ name, color, size = 24, style }: DotProps) {
  const { fill, ink } = memberSurface(color);
  return (
    <View
      style={[
        styles.dot,
        { width: size, height: size, backgroundColor: fill, borderColor: `${fill}59` },
        style,
      ]}
    >
      <Text
        allowFontScaling={false}
        style={[styles.letter, { color: ink, lineHeight: size - 4, fontSize: letterSize(size) }]}
      >
        {firstCharacter(name)}
      </Text>
    </View>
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
    borderRadius: radius.full,
    borderWidth: 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  letter: { fontFamily: fontFamily.textSemi },
  pressed: { opacity: 0.7 },
});

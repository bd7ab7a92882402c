/*
 * Draws the rounded text button used on event cards, in a dark or a light variant.
 */
import { StyleSheet, Text } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';

/**
 * `ink` picks the background and the text colour together, so that the label keeps its contrast.
 */
type Props = { label: string; onPress: () => void; ink?: boolean; disabled?: boolean };

/**
 * The label is cut to one line on screen, but a screen reader gets the full text.
 */
export function PillButton({ label, onPress, ink = false, disabled = false }: Props) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.95}
      accessibilityRole="button"
      accessibilityLabel={label}
      disabled={disabled}
      onPress={onPress}
      style={[
        styles.pill,
        { backgroundColor: ink ? palette.ink : palette.overSky },
        disabled && styles.disabled,
      ]}
    >
      <Text
        numberOfLines={1}
        style={[styles.label, { color: ink ? palette.labelContrast : palette.label }]}
      >
        {label}
      </Text>
    </PressScale>
  );
}

/**
 * `disabled` sets just the opacity, so it dims either variant without replacing its colours.
 */
const styles = StyleSheet.create({
  pill: {
    height: 44,
    paddingHorizontal: 18,
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.5 },
  label: { fontSize: 15, lineHeight: 20, fontFamily: fontFamily.textBold },
});

/*
 * A pressable row with a plus icon and a text label on the theme's surface colour; the label
 * doubles as the accessibility name, so what is read aloud matches what is shown.
 */
import { StyleSheet } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { PlusIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';

/** «Новая задача», «Новая покупка» */
export function AddRow({ label, onPress }: { label: string; onPress: () => void }) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.99}
      accessibilityRole="button"
      accessibilityLabel={label}
      onPress={onPress}
      style={[addRow.shape, { backgroundColor: palette.surface }]}
    >
      <PlusIcon size={20} color={palette.label} />
      <ThemedText variant="heading">{label}</ThemedText>
    </PressScale>
  );
}

/**
 * Exported, so other components can take the same shape. The background is left out because its
 * colour is known only at render time.
 */
export const addRow = StyleSheet.create({
  shape: {
    minHeight: 54,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 20,
    paddingRight: spacing.sm,
    borderRadius: radius.group,
    borderCurve: 'continuous',
  },
});

/*
 * Renders a pressable row with a plus in a round well and a label beside it.
 */
import { StyleSheet, View } from 'react-native';
import { fontFamily, radius, useThemeColor } from '@/design';
import { PlusIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ThemedText } from '@/ui/primitives/ThemedText';

/**
 * The inset is padding inside the button, so the touch area still spans the row's full width. It
 * defaults to 0, for a card that has padding of its own.
 */
type Props = { label: string; accessibilityLabel: string; onPress: () => void; inset?: number };

/** The last row of a card, which adds one more. */
export function PlusRow({ label, accessibilityLabel, onPress, inset = 0 }: Props) {
  const palette = useThemeColor();
  return (
    <PressScale
      to={0.99}
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      style={[styles.row, { paddingHorizontal: inset }]}
    >
      <View style={[styles.well, { backgroundColor: palette.track }]}>
        <PlusIcon size={16} color={palette.label} />
      </View>
      <ThemedText style={styles.label}>{label}</ThemedText>
    </PressScale>
  );
}

/**
 * The label may shrink, so a long one wraps beside the well instead of running past the edge.
 */
const styles = StyleSheet.create({
  row: { minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 12 },
  well: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.full,
  },
  label: { flexShrink: 1, fontFamily: fontFamily.textSemi },
});

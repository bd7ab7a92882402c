/*
 * Draws the row under a card that was saved without asking: a tick, a caption and the button that
 * takes the records back. It holds no state; the parent decides whether there is still time to
 * cancel and sends the request.
 */
import { StyleSheet, Text, View } from 'react-native';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { fontFamily, text, useThemeColor } from '@/design';
import { PressScale } from '@/ui/primitives/PressScale';
import { actionStyles, Caption, TickDisc } from './pieces';

export function AutoSavedActions({
  pending,
  onCancel,
}: {
  pending: boolean;
  onCancel: () => void;
}) {
  const palette = useThemeColor();
  return (
    <View style={[actionStyles.row, styles.row]}>
      <TickDisc fill={palette.success} color={palette.labelContrast} />
      <Caption text="Записал" />
      <PressScale
        to={0.95}
        hitSlop={2}
        accessibilityRole="button"
        accessibilityLabel={RECORD_LABELS.cancel}
        aria-disabled={pending}
        disabled={pending}
        onPress={onCancel}
        style={[
          actionStyles.round,
          styles.cancel,
          { backgroundColor: palette.track },
          pending && actionStyles.dimmed,
        ]}
      >
        <Text style={[styles.cancelLabel, { color: palette.label }]}>Отменить</Text>
      </PressScale>
    </View>
  );
}

/**
 * The button is 40 high at least, and its `hitSlop` of 2 above and below makes the touch area 44.
 * Lowering one means raising the other.
 */
const styles = StyleSheet.create({
  row: { gap: 10, paddingLeft: 4 },
  cancel: { minHeight: 40, paddingHorizontal: 16 },
  cancelLabel: { ...text.subhead, fontFamily: fontFamily.textBold },
});

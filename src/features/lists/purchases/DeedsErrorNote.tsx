/*
 * Shows an error as a coloured block that is itself the button to dismiss it. It keeps no state:
 * it stays until the caller, told through `onDismiss`, stops rendering it. Its alert role and live
 * region let screen readers announce the message.
 */
import { StyleSheet } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';

export function DeedsErrorNote({ message, onDismiss }: { message: string; onDismiss: () => void }) {
  const { reminder, danger } = useThemeColor();
  return (
    <Press
      accessibilityRole="alert"
      accessibilityLabel={message}
      accessibilityLiveRegion="polite"
      onPress={onDismiss}
      style={[styles.note, { backgroundColor: reminder }]}
    >
      <ThemedText variant="bodyMedium" style={{ color: danger }}>
        {message}
      </ThemedText>
    </Press>
  );
}

const styles = StyleSheet.create({
  note: { paddingHorizontal: spacing.md, paddingVertical: 12, borderRadius: radius.lg },
});

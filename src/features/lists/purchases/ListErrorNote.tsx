/*
 * Shows an error about the list until a press asks the caller to remove it. It is a button with a
 * hint for screen readers, and the announcement is left to `useSpoken`.
 */
import { StyleSheet } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpoken } from '@/ui/spoken/useSpoken';

type Props = {
  message: string;
  /** Screen readers have read it in a toast. */
  wasInToast: boolean;
  onDismiss: () => void;
};

export function ListErrorNote({ message, wasInToast, onDismiss }: Props) {
  const { reminder, danger } = useThemeColor();
  // Null when a toast has carried the message, so that it isn't announced twice. The note remains
  // visible and readable either way.
  const spoken = useSpoken(wasInToast ? null : message, true);
  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={message}
      accessibilityHint="Скрыть"
      {...spoken}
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

import { StyleSheet } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useSpoken } from '@/ui/spoken/useSpoken';

export function ListErrorNote({ message, onDismiss }: { message: string; onDismiss: () => void }) {
  const { reminder, danger } = useThemeColor();
  const spoken = useSpoken(message, true);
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

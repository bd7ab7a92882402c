import { StyleSheet } from 'react-native';
import { useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { ThemedText } from '@/ui/primitives/ThemedText';
import type { NoteEditor } from './useNoteEditor';

export function NoteLoadState({ editor }: { editor: NoteEditor }) {
  if (editor.isListLoading)
    return <LoadingNoteHint hasFailed={editor.listFailed} onRetry={editor.refetch} />;
  return editor.missing && <DangerLabel text="Заметка не найдена" />;
}

function LoadingNoteHint({ hasFailed, onRetry }: { hasFailed: boolean; onRetry: () => void }) {
  const { secondaryLabel: color } = useThemeColor();
  return hasFailed ? (
    <Press
      accessibilityRole="button"
      accessibilityLabel="Повторить загрузку заметки"
      onPress={onRetry}
      style={styles.retry}
    >
      <DangerLabel text="Не удалось загрузить заметку — повторить" />
    </Press>
  ) : (
    <ThemedText variant="subhead" accessibilityLiveRegion="polite" style={{ color }}>
      Открываю заметку…
    </ThemedText>
  );
}

function DangerLabel({ text }: { text: string }) {
  const { danger: color } = useThemeColor();
  return (
    <ThemedText variant="subhead" accessibilityLiveRegion="polite" style={{ color }}>
      {text}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  /** Room for a thumb, without moving the text. */
  retry: { paddingVertical: 13, marginVertical: -13, zIndex: 1 },
});

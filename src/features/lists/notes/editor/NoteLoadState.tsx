/*
 * Tells why a saved note can't be shown: it is loading, has failed to load or wasn't found. A
 * failure is handled inside the loading branch, where the message becomes a retry button, so it
 * appears only while `isListLoading` is still true.
 */
import { StyleSheet } from 'react-native';
import { useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { SpokenText } from '@/ui/spoken/SpokenText';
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
    <SpokenText variant="subhead" style={{ color }}>
      Открываю заметку…
    </SpokenText>
  );
}

function DangerLabel({ text }: { text: string }) {
  const { danger: color } = useThemeColor();
  return (
    <SpokenText isAlert variant="subhead" style={{ color }}>
      {text}
    </SpokenText>
  );
}

/**
 * The padding adds 26 to the height that can be pressed, and the negative margin takes it back out
 * of the layout. The button therefore overlaps its neighbours, and `zIndex` keeps it above them.
 */
const styles = StyleSheet.create({
  /** Enlarges the touch target without moving the text. */
  retry: { paddingVertical: 13, marginVertical: -13, zIndex: 1 },
});

/*
 * The editor's top bar, with a way back, the visibility chip and, where the note can be removed,
 * the trash. It keeps no state and passes each press to the editor.
 */
import { StyleSheet, View } from 'react-native';
import { radius, spacing, useThemeColor } from '@/design';
import { ChevronLeftIcon } from '@/design/icons';
import { PressScale } from '@/ui/primitives/PressScale';
import { ArmedTrash, VisibilityChip } from '@/ui/sheet/kit';
import type { NoteEditor } from './useNoteEditor';

export function NoteHeader({ editor }: { editor: NoteEditor }) {
  const { background, label } = useThemeColor();
  // The chip is disabled only for a new note that can't be edited, which by `noteFormFlags` means
  // that it is being saved. For a saved note it stays enabled, even before the text has loaded.
  return (
    <View style={styles.header}>
      <PressScale
        to={0.92}
        accessibilityRole="button"
        accessibilityLabel="Назад"
        onPress={editor.leaveScreen}
        style={[styles.back, { backgroundColor: background }]}
      >
        <ChevronLeftIcon size={20} color={label} />
      </PressScale>
      <VisibilityChip
        noun="заметку"
        onlyMine={editor.onlyMine}
        onToggle={editor.setOnlyMine}
        disabled={!editor.editing && !editor.editable}
      />
      {editor.canRemove && (
        <ArmedTrash label="заметку" disabled={editor.isRemoving} onConfirm={editor.remove} />
      )}
    </View>
  );
}

/**
 * The automatic right margin takes up the spare width, so the chip stays on the right with or
 * without the trash.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
  },
  back: {
    width: 44,
    height: 44,
    marginRight: 'auto',
    borderRadius: radius.full,
    alignItems: 'center',
    justifyContent: 'center',
  },
});

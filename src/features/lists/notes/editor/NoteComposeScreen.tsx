/*
 * The full-screen editor of a new or saved note. `useNoteEditor` provides the text, the note and
 * the actions on it; this screen adds layout, focus and the open sheet, and hands the same editor
 * object to the header, load state, footer and sheet. The footer asks for a sheet through
 * `openSheet`; the sheet answers through `onClose` and `onReminded`, and the confirmation then
 * goes down to the footer.
 */
import { useState } from 'react';
import { Keyboard, KeyboardAvoidingView, StyleSheet, TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useMembers } from '@/data/session/useMembers';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { useNow } from '@/time/useNow';
import type { InputRef } from '@/ui/fields/BareInput';
import { useFocusAfterEnter } from '@/ui/fields/useFocusAfterEnter';
import { useIsNew } from '@/ui/fields/useIsNew';
import { KEYBOARD_AVOIDING_BEHAVIOR } from '@/ui/keyboard';
import { noRing } from '@/ui/noRing';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { readersPress } from '@/ui/spoken/useReaderBack';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { noteAuthor, noteEditorMeta } from '../noteWording';
import { NoteTaskSheet, type SheetMode } from '../toTask/NoteTaskSheet';
import { remindConfirmation } from '../toTask/remindMoments';
import { NoteFooter } from './NoteFooter';
import { NoteHeader } from './NoteHeader';
import { NoteLoadState } from './NoteLoadState';
import { type NoteEditor, useNoteEditor } from './useNoteEditor';

export function NoteComposeScreen({ noteId }: { noteId?: string }) {
  const palette = useThemeColor();
  const insets = useSafeAreaInsets();
  const members = useMembers();
  const now = useNow();
  const timeZone = useZoneHere();
  // Null means that no sheet is open. The editor is told only whether there is one, not which.
  const [sheet, setSheet] = useState<SheetMode | null>(null);
  const editor = useNoteEditor(noteId, sheet !== null);
  const { note, text } = editor;
  const [confirmation, setConfirmation] = useState<string | null>(null);
  const isNew = useIsNew();
  // This ref is shared by two hooks and the input. The second asks for focus only when there is no
  // `noteId`, so opening a saved note doesn't raise the keyboard that way.
  const input = useReadFirst<InputRef>(noteId ?? null);
  useFocusAfterEnter(input, noteId === undefined);

  // While a saved note is loading, `NoteLoadState` says so.
  const caption = note
    ? noteEditorMeta(note, noteAuthor(note, members), now, timeZone)
    : !editor.editing && 'Новая заметка · первая строка станет заголовком';

  // The keyboard goes first, so the sheet doesn't open with it still up.
  const openSheet = (mode: SheetMode) => {
    Keyboard.dismiss();
    setSheet(mode);
  };

  // While `isNew` is true, the body takes no touches. `collapsable={false}` keeps that View in the
  // native tree, where Android could otherwise flatten it away.
  return (
    <View {...readersPress} style={[styles.screen, { backgroundColor: palette.surface }]}>
      <KeyboardAvoidingView behavior={KEYBOARD_AVOIDING_BEHAVIOR} style={styles.screen}>
        <View
          style={[
            styles.page,
            { paddingTop: insets.top + 14, paddingBottom: insets.bottom + spacing.md },
          ]}
        >
          <NoteHeader editor={editor} />
          <View collapsable={false} style={[styles.body, isNew && styles.deaf]}>
            {caption && <ThemedText variant="subhead">{caption}</ThemedText>}
            <NoteLoadState editor={editor} />
            <TextInput
              ref={input}
              accessibilityLabel="Текст заметки"
              placeholder="Контакт, адрес, график…"
              placeholderTextColor={palette.tertiaryLabel}
              cursorColor={palette.ink}
              multiline
              editable={editor.editable}
              value={text}
              onChangeText={editor.write}
              style={[styles.input, { color: palette.label }]}
            />
          </View>
          <NoteFooter editor={editor} confirmation={confirmation} onSheet={openSheet} />
        </View>
      </KeyboardAvoidingView>
      <NoteTaskSheetSlot
        editor={editor}
        mode={sheet}
        now={now}
        onClose={(mode) => setSheet((open) => (open === mode ? null : open))}
        onReminded={setConfirmation}
      />
    </View>
  );
}

type SlotProps = {
  editor: NoteEditor;
  mode: SheetMode | null;
  now: Date;
  /** Closes the sheet only if it is still this one: a late response leaves another sheet open. */
  onClose: (mode: SheetMode | null) => void;
  /**
   * The text stays in the screen's state until another reminder replaces it; closing the sheet
   * doesn't clear it.
   */
  onReminded: (confirmation: string) => void;
};

/**
 * Renders nothing until there is a note, since the sheet needs its id. The callbacks keep the mode
 * of the render they were made in: a late answer for 'task' calls `onClose('task')`, and if
 * 'remind' is open by then, the screen's updater leaves it open.
 */
function NoteTaskSheetSlot({ editor, mode, now, onClose, onReminded }: SlotProps) {
  const timeZone = useZoneHere();
  const { note } = editor;
  if (!note) return null;

  // The sheet is closed in both modes before anything else. A task then leaves the editor and
  // ignores `startsAt`; a reminder stays on the note and is confirmed only if it has a start time.
  const done = (startsAt: string | null) => {
    onClose(mode);
    if (mode === 'task') editor.leaveForTasks();
    else if (startsAt) onReminded(remindConfirmation(startsAt, now, timeZone));
  };

  // Only a task touches the editor on the way: `becomeTask` when it is sent, `stayNote` with the
  // error if that fails. For a reminder both handlers do nothing, as the note remains a note.
  return (
    <NoteTaskSheet
      mode={mode}
      noteId={note.id}
      text={editor.wholeText}
      visibility={editor.visibility}
      latest={editor.latest}
      now={now}
      timeZone={timeZone}
      onClose={() => onClose(mode)}
      onSend={() => mode === 'task' && editor.becomeTask()}
      onFailure={(error) => mode === 'task' && editor.stayNote(error)}
      onDone={done}
    />
  );
}

const styles = StyleSheet.create({
  deaf: { pointerEvents: 'none' },
  screen: { flex: 1 },
  page: { flex: 1, gap: spacing.md },
  body: { flex: 1, gap: spacing.sm, paddingHorizontal: 20 },
  input: {
    flex: 1,
    padding: 0,
    fontSize: 18,
    lineHeight: 26,
    fontFamily: fontFamily.text,
    textAlignVertical: 'top',
    ...noRing,
  },
});

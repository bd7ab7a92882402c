import { useRef, useState } from 'react';
import {
  Keyboard,
  KeyboardAvoidingView,
  Pressable,
  StyleSheet,
  TextInput,
  View,
} from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MAX_NOTE_LENGTH } from '@/contracts/constants';
import { deviceTimezone, knownTimezone } from '@/contracts/rules/timezone';
import { useSession } from '@/data/session/SessionProvider';
import { useMembers } from '@/data/session/useMembers';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { useNow } from '@/time/useNow';
import type { InputRef } from '@/ui/fields/EntryInput';
import { useFocusAfterEnter } from '@/ui/fields/useFocusAfterEnter';
import { KEYBOARD_AVOIDING_BEHAVIOR } from '@/ui/keyboard';
import { noRing } from '@/ui/noRing';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { useOneTap } from '@/ui/useOneTap';
import { noteAuthor, noteEditorMeta } from '../noteWording';
import { NoteTaskSheet, type SheetMode } from '../toTask/NoteTaskSheet';
import { remindConfirmation } from '../toTask/remindMoments';
import { NoteFooter } from './NoteFooter';
import { NoteHeader } from './NoteHeader';
import { type NoteEditor, useNoteEditor } from './useNoteEditor';

export function NoteComposeScreen({ noteId }: { noteId?: string }) {
  const palette = useThemeColor();
  const insets = useSafeAreaInsets();
  const timeZone = knownTimezone(useSession().member?.timezone);
  const members = useMembers();
  const now = useNow();
  const editor = useNoteEditor(noteId);
  const { note, text } = editor;
  const [sheet, setSheet] = useState<SheetMode | null>(null);
  const [confirmation, setConfirmation] = useState<string | null>(null);
  const { tapStyle } = useOneTap();
  const input = useRef<InputRef>(null);
  useFocusAfterEnter(input, noteId === undefined);

  const openSheet = (mode: SheetMode) => {
    Keyboard.dismiss();
    setSheet(mode);
  };
  const afterSheet = (mode: SheetMode, startsAt: string | null) => {
    setSheet(null);
    if (mode === 'task') editor.leaveForTasks();
    else if (startsAt) setConfirmation(remindConfirmation(startsAt, now, timeZone));
  };

  return (
    <View style={[styles.screen, { backgroundColor: palette.surface }]}>
      <KeyboardAvoidingView behavior={KEYBOARD_AVOIDING_BEHAVIOR} style={styles.screen}>
        <View
          style={[
            styles.page,
            { paddingTop: insets.top + 14, paddingBottom: insets.bottom + spacing.md },
            tapStyle,
          ]}
        >
          <NoteHeader editor={editor} />
          <View style={styles.body}>
            <ThemedText variant="subhead">
              {note
                ? noteEditorMeta(note, noteAuthor(note, members), now, deviceTimezone())
                : 'Новая заметка · первая строка станет заголовком'}
            </ThemedText>
            <NoteLoadState editor={editor} />
            <TextInput
              ref={input}
              accessibilityLabel="Текст заметки"
              placeholder="Контакт, адрес, график…"
              placeholderTextColor={palette.tertiaryLabel}
              cursorColor={palette.ink}
              multiline
              maxLength={MAX_NOTE_LENGTH}
              editable={editor.isEditable}
              value={text}
              onChangeText={editor.write}
              style={[styles.input, { color: palette.label }]}
            />
          </View>
          <NoteFooter editor={editor} confirmation={confirmation} onSheet={openSheet} />
        </View>
      </KeyboardAvoidingView>
      {note && (
        <NoteTaskSheet
          mode={sheet}
          noteId={note.id}
          text={text.trim() ? text : note.text}
          visibility={note.visibility}
          now={now}
          timeZone={timeZone}
          onClose={() => setSheet(null)}
          onDone={afterSheet}
        />
      )}
    </View>
  );
}

function NoteLoadState({ editor: { state, retry } }: { editor: NoteEditor }) {
  const { secondaryLabel, danger } = useThemeColor();
  const line = (words: string, color: string) => (
    <ThemedText variant="subhead" accessibilityLiveRegion="polite" style={{ color }}>
      {words}
    </ThemedText>
  );

  if (state === 'loading') return line('Открываю заметку…', secondaryLabel);
  if (state === 'missing') return line('Заметка не найдена', danger);
  if (state !== 'failed') return null;
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Повторить загрузку заметки"
      onPress={retry}
      style={styles.retry}
    >
      {line('Не удалось загрузить заметку — повторить', danger)}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  page: { flex: 1, gap: spacing.md },
  body: { flex: 1, gap: spacing.sm, paddingHorizontal: 20 },
  /** Room for a thumb, without moving the text. */
  retry: { paddingVertical: 13, marginVertical: -13, zIndex: 1 },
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

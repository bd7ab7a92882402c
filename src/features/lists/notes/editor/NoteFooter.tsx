/*
 * Stacks what belongs under the note's text: chips, messages and the «Готово» button. It keeps no
 * state, so what is shown follows from the editor and the confirmation. The chips need an existing
 * note; the messages don't exclude each other, and an error can stand above the line about
 * remaining room. Presses go straight to the editor, except for the two sheets, which the screen
 * opens through `onSheet`.
 */
import { ScrollView, StyleSheet } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { MAX_NOTE_LENGTH } from '@/contracts/constants';
import { calmEnter, spacing, useMotionReduced, useThemeColor } from '@/design';
import { BellIcon, CheckCircleIcon, PinIcon } from '@/design/icons';
import { RoomLine } from '@/ui/fields/RoomLine';
import { roomLeft } from '@/ui/fields/roomLeft';
import { Button } from '@/ui/primitives/Button';
import { Foot } from '@/ui/screen/Foot';
import { ActionChip } from '@/ui/sheet/kit';
import { SpokenText } from '@/ui/spoken/SpokenText';
import type { SheetMode } from '../toTask/NoteTaskSheet';
import type { NoteEditor } from './useNoteEditor';

type Props = {
  editor: NoteEditor;
  confirmation: string | null;
  onSheet: (mode: SheetMode) => void;
};

export function NoteFooter({ editor, confirmation, onSheet }: Props) {
  const { successStrong, danger, secondaryLabel } = useThemeColor();
  const still = useMotionReduced();
  // Trimmed because `noteDoneAction` also trims before checking the limit; otherwise trailing
  // spaces would use up room here that saving doesn't count.
  const room = roomLeft(editor.text.trim(), MAX_NOTE_LENGTH);
  // The room line turns to the danger colour by the same flag that disables the button, so the two
  // change together: 2000 characters can still be saved, 2001 can't.
  return (
    <Foot style={styles.footer}>
      {editor.note && (
        <NoteChips
          isPinned={Boolean(editor.note.pinnedAt)}
          onPin={editor.togglePin}
          onSheet={onSheet}
        />
      )}
      {confirmation && (
        <Animated.View
          entering={still ? undefined : FadeIn.duration(180)}
          exiting={still ? undefined : FadeOut.duration(120)}
        >
          <FooterLine text={confirmation} color={successStrong} />
        </Animated.View>
      )}
      {editor.error && <FooterLine isAlert text={editor.error} color={danger} />}
      {editor.emptied && (
        <FooterLine text="Пустую заметку не сохранить — удали её корзиной" color={secondaryLabel} />
      )}
      {room && (
        <RoomLine
          style={[
            styles.inset,
            styles.line,
            { color: editor.doneBlocked ? danger : secondaryLabel },
          ]}
        >
          {room}
        </RoomLine>
      )}
      <Button
        large
        title="Готово"
        disabled={editor.doneBlocked}
        loading={editor.isSaving}
        onPress={editor.done}
        style={styles.inset}
      />
    </Foot>
  );
}

type ChipsProps = Pick<Props, 'onSheet'> & { isPinned: boolean; onPin: () => void };

/**
 * Mounted only while the editor has a note, so the entering animation plays when the note turns up
 * and not each time it is pinned or edited.
 */
function NoteChips({ isPinned, onPin, onSheet }: ChipsProps) {
  const still = useMotionReduced();
  // Without `keyboardShouldPersistTaps`, the first tap on a chip would only hide the keyboard. The
  // pin's visible label changes with its state, but its accessibility label stays the same,
  // because a switch's state is read separately from its name.
  return (
    <Animated.View entering={still ? undefined : calmEnter()}>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.chips}
      >
        <ActionChip
          label="Сделать задачей"
          icon={(color) => <CheckCircleIcon size={16} color={color} />}
          onPress={() => onSheet('task')}
        />
        <ActionChip
          label="Напомнить"
          icon={(color) => <BellIcon size={16} color={color} />}
          onPress={() => onSheet('remind')}
        />
        <ActionChip
          label={isPinned ? 'Закреплено' : 'Закрепить'}
          icon={(color) => <PinIcon size={16} color={color} />}
          accessibilityRole="switch"
          accessibilityLabel="Закрепить заметку"
          active={isPinned}
          onPress={onPin}
        />
      </ScrollView>
    </Animated.View>
  );
}

type LineProps = { text: string; color: string; isAlert?: boolean };

/**
 * Of the footer's lines, only the error is marked as an alert; the confirmation and the hint about
 * an empty note aren't.
 */
const FooterLine = ({ text, color, isAlert }: LineProps) => (
  <SpokenText variant="subhead" isAlert={isAlert} style={[styles.inset, styles.line, { color }]}>
    {text}
  </SpokenText>
);

/**
 * The inset is set on each line and on the button, not on the footer style, because the chips have
 * their padding inside the scroller and can slide up to its edges.
 */
const styles = StyleSheet.create({
  footer: { gap: 12 },
  chips: { gap: spacing.sm, paddingHorizontal: spacing.md },
  inset: { marginHorizontal: spacing.md },
  line: { textAlign: 'center' },
});

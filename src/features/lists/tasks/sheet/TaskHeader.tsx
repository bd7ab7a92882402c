/*
 * Shows the task's check box beside its editable title, and makes the letters smaller when the
 * title is likely to need more than three lines. It keeps no text of its own: `onType` must update
 * `title`, and `onTyped` tells that the typing has ended.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { COLUMN_MAX } from '@/ui/barMetrics';
import { TouchMargin } from '@/ui/primitives/TouchMargin';
import { SheetTitleInput } from '@/ui/sheet/kit';
import { CheckBox } from '@/ui/tasks/CheckBox';
import { Tick } from '@/ui/tasks/Tick';

/** The part of the sheet's width that the margins, the box and the two buttons take. */
const AROUND_TITLE = 182;
/**
 * An estimated width for one letter at the large size. The text isn't measured.
 */
const LARGE_LETTER = 15;
const LARGE_LINES = 3;

type Props = {
  title: string;
  done: boolean;
  isReadOnly: boolean;
  isTickLocked: boolean;
  onDone: (done: boolean) => void;
  onType: (title: string) => void;
  /**
   * Called on submit and on blur. The Done key can cause both, so it must bear a second call for
   * the same edit.
   */
  onTyped: () => void;
};

export function TaskHeader(props: Props) {
  const { title, done, isReadOnly, isTickLocked, onDone, onType, onTyped } = props;
  const { width } = useWindowDimensions();
  const room = Math.min(width, COLUMN_MAX) - AROUND_TITLE;
  // On a column 390 wide, the room is 390 - 182 = 208, or 624 over three lines. A title of 41
  // letters needs 615 and stays large; one of 42 needs 630 and gets smaller.
  const isLong = title.length * LARGE_LETTER > room * LARGE_LINES;
  return (
    <View style={styles.header}>
      <Tick
        label={done ? RECORD_LABELS.reopen : RECORD_LABELS.complete}
        checked={done}
        disabled={isTickLocked}
        hitSlop={6}
        onToggle={() => onDone(!done)}
        style={isTickLocked && !done && styles.locked}
      >
        <CheckBox done={done} size={34} />
        <TouchMargin hitSlop={6} />
      </Tick>
      <SheetTitleInput
        accessibilityLabel="Название задачи"
        value={title}
        done={done}
        readOnly={isReadOnly}
        multiline
        returnKeyType="done"
        blurOnSubmit
        onChangeText={onType}
        onSubmitEditing={onTyped}
        onBlur={onTyped}
        style={[styles.title, isLong && styles.long]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 12 },
  locked: { opacity: 0.5 },
  /** A longer title scrolls: with the keyboard open, it would fill all the room that is left. */
  title: { maxHeight: 136 },
  long: { fontSize: 16, lineHeight: 21, letterSpacing: -0.2 },
});

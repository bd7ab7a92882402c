/*
 * Draws one section of a message card: an optional title, then a row for each line with its plate,
 * check box and text. `Section` decides for all its rows whether the plate and box columns exist,
 * so the texts align even where a line lacks one. A box lies over its row as a sibling, while the
 * row itself only leaves a gap for it. The row's flex layout and the box's absolute position must
 * therefore use the same widths.
 */
import { StyleSheet, Text, View } from 'react-native';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { fontFamily, radius, text, useThemeColor } from '@/design';
import { Press } from '@/ui/primitives/Press';
import { TouchMargin } from '@/ui/primitives/TouchMargin';
import { recordRoute } from '@/ui/screen/cardRoutes';
import { SubHeading } from '@/ui/screen/SubHeading';
import { CheckBox } from '@/ui/tasks/CheckBox';
import { Tick } from '@/ui/tasks/Tick';
import { openFromChat, sharedStyles } from '../../turn';
import { hasBox, type LineWithBox, type MessageLine, type MessageSection } from './messageParts';

/**
 * Used by the plate and by the offset of a box that follows it, which must change together.
 */
const PLATE_WIDTH = 72;
/**
 * Both the size of the drawn box and the width of the gap that the row keeps free for it.
 */
const BOX_SIZE = 22;
/** How far from a check box a tap still ticks it. */
const REACH = 8;
/**
 * After a plate, a box's place starts at 72 + 12 - 8 = 76. Its padding of 8 then puts the box at
 * 84, exactly where the row's gap begins.
 */
const GAP = 12;

type Props = {
  section: MessageSection;
  /**
   * Asked instead of reading `line.done`, which doesn't include a tick that is still being sent.
   */
  isDone: (line: MessageLine) => boolean;
  /**
   * Disables the boxes only: the rows can still open their records.
   */
  canTick: boolean;
  /**
   * `done` is the wanted state, not the current one.
   */
  onTick: (line: LineWithBox, done: boolean) => void;
};

export function Section({ section: { title, lines }, isDone, canTick, onTick }: Props) {
  // One line with a time is enough to indent all lines of the section.
  const hasPlates = lines.some(({ time }) => time !== null);
  const hasBoxes = lines.some(hasBox);
  return (
    <View style={styles.section}>
      {title !== null && (
        <View style={styles.title}>
          <SubHeading>{title}</SubHeading>
        </View>
      )}
      {lines.map((line) => (
        <View key={line.key}>
          <SectionLine line={line} done={isDone(line)} hasPlate={hasPlates} hasGap={hasBoxes} />
          {/* Next to the line, not inside: a tap on a disabled box must not open the record. */}
          {hasBox(line) && (
            <View style={[styles.boxPlace, hasPlates && styles.afterPlate]}>
              <LineCheck
                title={line.text}
                done={isDone(line)}
                disabled={!canTick}
                onTick={(done) => onTick(line, done)}
              />
            </View>
          )}
        </View>
      ))}
    </View>
  );
}

/**
 * `hasPlate` and `hasGap` describe the whole section, so they can be true for a line that has no
 * time or box itself.
 */
type LineProps = { line: MessageLine; done: boolean; hasPlate: boolean; hasGap: boolean };

/**
 * Screen readers get the row as one button, with the time, text and note joined and nulls left
 * out: "18:00 Уроки". A line without a record is disabled and has no hint.
 */
function SectionLine({ line, done, hasPlate, hasGap }: LineProps) {
  const { label, secondaryLabel, track } = useThemeColor();
  const { plate, meta, eventId } = line;
  const ink = { color: done ? secondaryLabel : label };
  const quiet = { color: secondaryLabel };

  return (
    <Press
      accessibilityRole="button"
      accessibilityLabel={[line.time, line.text, meta].filter(Boolean).join(' ')}
      accessibilityHint={eventId ? 'Открыть запись' : undefined}
      disabled={!eventId}
      onPress={() => openFromChat(recordRoute(eventId ?? ''))}
      style={({ pressed }) => [styles.line, pressed && { backgroundColor: track }]}
    >
      {hasPlate && (
        <View style={styles.plate}>
          {plate.day !== null && <Text style={[styles.day, quiet]}>{plate.day}</Text>}
          {plate.time !== null && <Text style={[styles.time, ink]}>{plate.time}</Text>}
        </View>
      )}
      {hasGap && <View style={styles.boxGap} />}
      <View style={sharedStyles.flex}>
        {/* Selectable text is a stop for screen readers, which have just read the line. */}
        <Text
          importantForAccessibility="no"
          selectable
          style={[styles.words, ink, done && styles.done]}
        >
          {line.text}
        </Text>
        {meta !== null && <Text style={[styles.meta, quiet]}>{meta}</Text>}
      </View>
    </Press>
  );
}

type CheckProps = {
  title: string;
  done: boolean;
  disabled: boolean;
  onTick: (done: boolean) => void;
};

/**
 * The label names what a tap will do, so a finished line gets the wording for reopening. No state
 * is kept here: the box changes only when the parent passes another `done`.
 */
function LineCheck({ title, done, disabled, onTick }: CheckProps) {
  return (
    <Tick
      label={`${done ? RECORD_LABELS.reopen : RECORD_LABELS.complete}: ${title}`}
      checked={done}
      disabled={disabled}
      hitSlop={REACH}
      onToggle={() => onTick(!done)}
    >
      <CheckBox done={done} size={BOX_SIZE} />
      <TouchMargin hitSlop={REACH} />
    </Tick>
  );
}

/**
 * The row's margin of -6 cancels its padding of 6. The text stays flush with the title, while the
 * background of a pressed row reaches 6 further on each side.
 */
const styles = StyleSheet.create({
  section: { gap: 2 },
  title: { paddingBottom: 2 },
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: GAP,
    minHeight: 40,
    marginHorizontal: -6,
    padding: 6,
    borderRadius: radius.md,
  },
  plate: { width: PLATE_WIDTH },
  day: { fontSize: 12, lineHeight: 16, fontFamily: fontFamily.textSemi },
  time: { ...text.time, fontVariant: ['tabular-nums'] },
  boxGap: { width: BOX_SIZE },
  /** Includes the touch area: Android ignores touches outside the parent. */
  boxPlace: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    left: -REACH,
    justifyContent: 'center',
    paddingHorizontal: REACH,
  },
  afterPlate: { left: PLATE_WIDTH + GAP - REACH },
  words: { ...text.body, fontFamily: fontFamily.textSemi },
  done: { textDecorationLine: 'line-through' },
  meta: { fontSize: 13, lineHeight: 17, fontFamily: fontFamily.text },
});

/*
 * Draws the head of the card: chips, the title with a check box for tasks, the task's state, the
 * time and the repeat. The session's member and the entry decide the state, which is both shown
 * and passed on to be spoken. One `now` serves all parts, so they judge the record by the same
 * moment.
 */
import { StyleSheet, type TextInstance, View } from 'react-native';
import type { CalendarEntryDetail } from '@/contracts/calendar';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { RESTS_TODAY } from '@/contracts/rules/isResting';
import { isRestingFor } from '@/data/records/taskRules';
import { useSession } from '@/data/session/SessionProvider';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { RepeatIcon } from '@/design/icons';
import { TASK_DONE } from '@/time/taskLabels';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { usePageStart } from '@/ui/spoken/pageStart';
import { useReadFirst } from '@/ui/spoken/useReadFirst';
import { useSpokenChange } from '@/ui/spoken/useSpokenChange';
import { typeset } from '@/ui/typeset';
import { cardDayLine, cardTime, isBehindUs } from '../cardWording';
import { repeatLabel } from '../repeatLabels';
import type { CardMembers } from './Avatar';
import { EntryChips } from './EntryChips';
import { InfoChip, InfoChipText } from './InfoChip';
import { TaskCheck } from './TaskCheck';

/** In the largest font a long title would fill the screen, and a long word would break in two. */
const isShort = (title: string) => title.length <= 40 && !/\S{13}/.test(title);

type Props = { entry: CalendarEntryDetail; members: CardMembers; timeZone: string; now: Date };

/**
 * A title gets the larger variant if it has at most 40 characters and no run of 13 without a
 * space. «Родительское собрание» has 21, and its longest word 12, so it is large.
 */
export function CardTop({ entry, members, timeZone, now }: Props) {
  const palette = useThemeColor();
  const isTask = entry.recordType === 'TASK';
  const isDone = isTask && entry.completedAt !== null;
  const { member } = useSession();
  // Resting comes first: a resting task shows that text, whatever `stateOf` would say.
  const state = isRestingFor(member, entry, now, timeZone) ? RESTS_TODAY : stateOf(entry);
  // The check box already says that the task is done.
  const heard = useSpokenChange(isDone ? null : state);
  // Both hooks and the title element share this ref, so it must stay on the heading itself.
  const title = useReadFirst<TextInstance>();
  usePageStart(title);
  // Title and time take the same colour, so a record that is behind us fades as a whole.
  const color = isBehindUs(entry, now, timeZone) ? palette.secondaryLabel : palette.label;

  return (
    <View style={styles.top}>
      <EntryChips entry={entry} members={members} />
      <View style={styles.titleRow}>
        {isTask && <TaskCheck entry={entry} now={now} timeZone={timeZone} />}
        <ThemedText
          ref={title}
          variant={isShort(entry.title) ? 'screenTitle' : 'title'}
          accessibilityRole="header"
          android_hyphenationFrequency="normal"
          style={[styles.title, { color }, isDone && styles.done]}
        >
          {typeset(entry.title)}
        </ThemedText>
      </View>
      {state && (
        <ThemedText
          {...heard}
          style={[styles.state, { color: isDone ? palette.successStrong : palette.secondaryLabel }]}
        >
          {state}
        </ThemedText>
      )}
      <View style={styles.when}>
        <ThemedText variant="title" style={[styles.time, { color }]}>
          {cardTime(entry, now, timeZone)}
        </ThemedText>
        <ThemedText variant="heading" style={{ color: palette.secondaryLabel }}>
          {cardDayLine(entry, now, timeZone)}
        </ThemedText>
      </View>
      {entry.repeat ? (
        <RepeatPill text={repeatLabel(entry.repeat, now)} />
      ) : (
        // A record from a list has no `repeat` yet. This placeholder keeps its place free.
        entry.seriesId && <InfoChip aria-hidden style={styles.awaited} />
      )}
    </View>
  );
}

/**
 * Null hides the state line, as for events and for tasks that are simply open. Completion is
 * tested before the check by an adult, so a task with `completedAt` set never shows as waiting.
 * The wording for a finished task depends on its visibility.
 */
function stateOf(entry: CalendarEntryDetail) {
  if (entry.recordType !== 'TASK') return null;
  if (entry.completedAt !== null) return TASK_DONE[entry.visibility];
  // The task isn't done until an adult has checked it. Without this text the tap would seem lost.
  return awaitsCheck(entry) ? 'Сделано — ждёт проверки взрослого' : null;
}

/**
 * The icon can't be heard, so the label puts its meaning into words: «Повторяется: По средам · до
 * 30 июн».
 */
function RepeatPill({ text }: { text: string }) {
  const { label } = useThemeColor();
  return (
    <InfoChip accessible accessibilityLabel={`Повторяется: ${text}`} style={styles.repeat}>
      <RepeatIcon size={14} color={label} />
      <InfoChipText>{text}</InfoChipText>
    </InfoChip>
  );
}

/**
 * `awaited` hides the placeholder by opacity, so it still takes up the chip's minimum height of 32
 * and the content below doesn't jump when the pill arrives. `minWidth: 0` lets a long title shrink
 * beside the check box.
 */
const styles = StyleSheet.create({
  top: { gap: 12, paddingBottom: spacing.sm },
  titleRow: { flexDirection: 'row', alignItems: 'flex-start', gap: 12 },
  title: { flex: 1, minWidth: 0 },
  done: { textDecorationLine: 'line-through' },
  state: { fontFamily: fontFamily.textSemi },
  when: { gap: 2 },
  time: { fontFamily: fontFamily.display },
  repeat: { alignSelf: 'flex-start' },
  awaited: { opacity: 0 },
});

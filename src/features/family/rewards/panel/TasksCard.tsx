/*
 * Shows a child's tasks and, to an adult, the means to give out more. The card passes the list
 * through `useHeldStill` and gives the result to `TaskLines`, which picks between error, skeleton,
 * empty text and lines. Each `TaskLine` then works out its own note and what screen readers say.
 * The chips and the assign row are drawn for adults only.
 */
import { useRef } from 'react';
import { StyleSheet, type TextInstance, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { starsLabel } from '@/contracts/starWording';
import { apiErrorMessage } from '@/data/api/errors';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { fontFamily, spacing, useThemeColor } from '@/design';
import { RepeatIcon } from '@/design/icons';
import { turnLabel } from '@/time/taskLabels';
import { useMinute } from '@/time/useNow';
import { useHeldStill } from '@/ui/lists/useHeldStill';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { RewardCard } from '@/ui/rewards/RewardCard';
import { StarBadge } from '@/ui/rewards/StarBadge';
import { StatusLine } from '@/ui/settings/form';
import { usePageStart } from '@/ui/spoken/pageStart';
import { SkeletonList } from '@/ui/states/SkeletonList';
import { AssignRow } from './AssignRow';
import { ChoreChips } from './ChoreChips';
import { Hairline, PanelLine, PanelLines } from './PanelLine';

type Props = {
  /** Undefined until they are loaded. */
  tasks: readonly CalendarEntry[] | undefined;
  /**
   * Shown only while there are no tasks to show; a list that is already there stays.
   */
  error: Error | null;
  child: FamilyMember;
  isAdult: boolean;
};

export function TasksCard({ tasks, error, child, isAdult }: Props) {
  const heading = useRef<TextInstance>(null);
  usePageStart(heading, 'rewards');
  // The lines and the hairline above the assign row both follow `listed`, so they agree on whether
  // the list is empty. The chips check `tasks` itself, as they need to know that loading is over.
  const listed = useHeldStill(tasks);
  return (
    <RewardCard title="Задания" heading={heading}>
      <TaskLines tasks={listed} error={error} isAdult={isAdult} />
      {/* Only once the tasks are loaded: the child may have one of the chores already. */}
      {isAdult && tasks && <ChoreChips child={child} />}
      {isAdult && (
        <View style={styles.assign}>
          {Boolean(listed?.length) && <Hairline />}
          <AssignRow child={child} />
        </View>
      )}
    </RewardCard>
  );
}

function TaskLines({ tasks, error, isAdult }: Omit<Props, 'child'>) {
  const { muted } = useThemeColor();
  // The order matters: an error counts only without tasks, then undefined means loading, and only
  // an empty array means that there are none.
  if (!tasks && error) return <StatusLine danger>{apiErrorMessage(error)}</StatusLine>;
  if (!tasks) return <SkeletonList rows={1} />;
  if (tasks.length === 0) {
    return (
      <ThemedText style={{ color: muted }}>
        {isAdult ? 'Открытых заданий нет' : 'Пока заданий нет'}
      </ThemedText>
    );
  }
  return (
    <PanelLines label="Задания">
      {tasks.map((task, index) => (
        <TaskLine key={task.id} task={task} first={index === 0} />
      ))}
    </PanelLines>
  );
}

function TaskLine({ task, first }: { task: CalendarEntry; first: boolean }) {
  const { accentText, secondaryLabel } = useThemeColor();
  // The current time feeds `turnLabel`, so the note of a repeating task can change while the card
  // stays open.
  const now = useMinute();
  const timeZone = useZoneHere();
  const { title, seriesId, rewardStars: stars } = task;
  const isWaiting = awaitsCheck(task);
  // Waiting for a check wins over the turn of a repeating task. A task that neither waits nor
  // belongs to a series gets no note, and the icon is kept for the turn.
  const note = isWaiting ? 'Ждёт проверки' : seriesId && turnLabel(task, now, timeZone);

  // `filter(Boolean)` drops a missing note and zero stars, so no stray dots are left: a waiting
  // task without stars is read as «Убрать комнату. Ждёт проверки».
  return (
    <PanelLine
      first={first}
      spoken={[title, note, stars && starsLabel(stars)].filter(Boolean).join('. ')}
      trailing={stars ? <StarBadge count={stars} /> : null}
    >
      <ThemedText variant="bodyMedium" numberOfLines={2}>
        {title}
      </ThemedText>
      {note ? (
        <View style={styles.note}>
          {!isWaiting && <RepeatIcon size={13} color={secondaryLabel} />}
          <ThemedText
            variant="subhead"
            style={isWaiting && [styles.waiting, { color: accentText }]}
          >
            {note}
          </ThemedText>
        </View>
      ) : null}
    </PanelLine>
  );
}

const styles = StyleSheet.create({
  note: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  waiting: { fontFamily: fontFamily.textSemi },
  // The row is taller than its content, and includes the card's padding.
  assign: { marginBottom: -12 },
});

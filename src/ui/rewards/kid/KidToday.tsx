/*
 * Puts together a child's day from two queries that the screen owns: the open tasks that aren't
 * for later, and the goal card. The task list is held still while the child taps, then filtered,
 * cut to the limit and refreshed with the latest data before `KidTasks` shows it. While tasks are
 * missing but the overview has started, a waiting list stands in; with neither, the block renders
 * nothing.
 */
import type { UseQueryResult } from '@tanstack/react-query';
import { StyleSheet, View } from 'react-native';
import type { CalendarEntry } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import type { RewardsOverview } from '@/contracts/rewards';
import { childOpenTasks, isForLater } from '@/data/records/taskRules';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { spacing } from '@/design';
import { useHeldStill } from '@/ui/lists/useHeldStill';
import { SectionHeader } from '@/ui/screen/SectionHeader';
import { AwaitedList } from '@/ui/states/AwaitedList';
import { GoalCard } from './GoalCard';
import { KID_TODAY_TASKS, KidTasks } from './KidTasks';

type Props = {
  child: FamilyMember;
  /** The screen passes both: fetched here, they would push its blocks down a moment later. */
  tasks: Pick<UseQueryResult<CalendarEntry[]>, 'data' | 'error' | 'refetch'>;
  overview: RewardsOverview | undefined;
  now: Date;
};

/** A child's day: the open tasks, and the prize that the stars are saved for. */
export function KidToday({ child, tasks, overview, now }: Props) {
  const timeZone = useZoneHere();
  // Which tasks are listed, and in what order, follows this held list, so a refetch can't move a
  // row under a finger.
  const placed = useHeldStill(tasks.data ?? []);
  const open = childOpenTasks(placed, child.id).filter((task) => !isForLater(task, now, timeZone));
  // The held copies may be out of date, so each row takes its content from here. A fresh tick thus
  // shows at once although its row hasn't moved.
  const latest = new Map(tasks.data?.map((task) => [task.id, task]));
  // Stars aren't persisted: offline, only the tasks are shown.
  if (open.length === 0 && !overview?.started) return null;
  // A task that is gone from the latest data falls back to its held copy. With six open tasks four
  // are listed, and `more` becomes 2.
  const listed = open.slice(0, KID_TODAY_TASKS).map((task) => ({
    key: task.id,
    card: 'tasks',
    task: latest.get(task.id) ?? task,
  }));

  return (
    <View style={styles.block}>
      <View style={styles.tasks}>
        <SectionHeader label="МОИ ЗАДАНИЯ" />
        {tasks.data ? (
          <KidTasks listed={listed} more={open.length - listed.length} now={now} />
        ) : (
          <AwaitedList query={tasks} rows={2} />
        )}
      </View>
      {overview && <GoalCard overview={overview} childId={child.id} now={now} />}
    </View>
  );
}

const styles = StyleSheet.create({ block: { gap: 12 }, tasks: { gap: spacing.sm } });

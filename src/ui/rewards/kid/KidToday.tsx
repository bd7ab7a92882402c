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

/** Delays moving a reported task to the end: a quick finger may be on its way to the next. */
const STILL_MS = 800;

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
  const latest = childOpenTasks(tasks.data ?? [], child.id).filter(
    (task) => !isForLater(task, now, timeZone),
  );
  const [order, hold] = useHeldStill(
    latest.map(({ id }) => id),
    STILL_MS,
  );
  const placeOf = ({ id }: CalendarEntry) =>
    order.includes(id) ? order.indexOf(id) : order.length;
  const open = [...latest].sort((a, b) => placeOf(a) - placeOf(b));
  // Stars aren't persisted: offline, only the tasks are shown.
  if (open.length === 0 && !overview?.started) return null;
  const listed = open.slice(0, KID_TODAY_TASKS).map((task) => ({
    key: task.id,
    card: 'tasks',
    task,
  }));

  return (
    <View style={styles.block}>
      <View style={styles.tasks}>
        <SectionHeader label="МОИ ЗАДАНИЯ" />
        {tasks.data ? (
          <KidTasks listed={listed} more={open.length - listed.length} now={now} onTick={hold} />
        ) : (
          <AwaitedList query={tasks} rows={2} />
        )}
      </View>
      {overview && <GoalCard overview={overview} childId={child.id} now={now} />}
    </View>
  );
}

const styles = StyleSheet.create({ block: { gap: 12 }, tasks: { gap: spacing.sm } });

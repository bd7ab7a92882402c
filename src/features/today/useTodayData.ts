import type { UseQueryResult } from '@tanstack/react-query';
import type { CalendarEntry } from '@/contracts/calendar';
import { getZonedParts, type Instant } from '@/contracts/rules/zonedTime';
import { useCalendarEvents } from '@/data/records/calendar';
import { useKnownEvents } from '@/data/records/knownEvents';
import { usePurchases } from '@/data/records/purchases';
import { balanceOf } from '@/data/records/rewardRules';
import { useRewards } from '@/data/records/rewards';
import { splitPurchases } from '@/data/records/splitPurchases';
import { isOpenFor, isReported } from '@/data/records/taskRules';
import { useTasks } from '@/data/records/tasks';
import { dueSorter, todayProgress } from '@/data/records/todayProgress';
import { useSession } from '@/data/session/SessionProvider';
import { useMembers } from '@/data/session/useMembers';
import { useZoneHere } from '@/data/stores/useZoneHere';
import { skyPhaseOf } from '@/design';
import { buildTodayModel } from '@/time/todayModel';
import { useMinute } from '@/time/useNow';
import {
  addWallDays,
  dayKeyOfInstant,
  dayRange,
  sortedByStart,
  wallFromDayKey,
} from '@/time/wallDate';

/** Whether data was fetched in this session. Persisted data can be long outdated. */
const isAnswered = ({ isSuccess, isFetched }: Pick<UseQueryResult, 'isSuccess' | 'isFetched'>) =>
  isSuccess && isFetched;

/** Everything that the tab knows about the member's day. */
export type TodayData = ReturnType<typeof useTodayData>;

export function useTodayData() {
  const { member } = useSession();
  const members = useMembers();
  const now = useMinute();
  const timeZone = useZoneHere();
  const { hour } = getZonedParts(now, timeZone);
  // Created from its key, so that the object stays the same until midnight.
  const today = wallFromDayKey(dayKeyOfInstant(now, { timeZone }));
  const tomorrow = addWallDays(today, 1);
  const { from: todayStart, to: tomorrowStart } = dayRange(today, { timeZone });

  const events = useCalendarEvents(todayStart, dayRange(tomorrow, { timeZone }).to);
  // Yesterday these records were fetched as tomorrow's. After midnight, and at the first start in
  // the morning, they are shown at once.
  const knownBefore = useKnownEvents({ from: todayStart, to: tomorrowStart });
  const records = events.data ?? knownBefore;
  const taskList = useTasks();
  const tasks = taskList.data;
  const purchases = usePurchases().data;
  const rewards = useRewards(member !== null);
  const overview = rewards.data;
  const child = member?.role === 'CHILD' ? member : null;

  const model = buildTodayModel({
    entries: (records ?? []).filter((entry) => !child || !isOwnOpenTask(entry, child.id)),
    now,
    timeZone,
    todayStart,
    tomorrowStart,
    tasks,
  });

  return {
    now,
    timeZone,
    hour,
    night: skyPhaseOf(hour) === 'night',
    today,
    tomorrow,
    member,
    members,
    child,
    isAdult: member?.role === 'ADULT',
    model,
    taskList,
    tasks,
    progress: todayProgress(tasks ?? [], now, timeZone),
    nextTask: nextTask(tasks ?? [], now, timeZone),
    /** Null until the list has loaded. */
    toBuy: purchases ? splitPurchases(purchases).toBuy : null,
    rewards,
    overview,
    /** A child's balance. Null until it has loaded. */
    stars: child && overview ? balanceOf(overview, child.id) : null,
    events,
    /** Whether there are records to show, even if they were fetched yesterday. */
    isKnown: records !== undefined,
    /** Whether the records have loaded and the last fetch succeeded. */
    loaded: isAnswered(events),
    tasksLoaded: isAnswered(taskList),
    /** Neither records nor an error yet. */
    pending: records === undefined && events.isPending,
  };
}

/** A child's own tasks are shown in a separate section. */
const isOwnOpenTask = (entry: CalendarEntry, childId: string) =>
  entry.recordType === 'TASK' && isOpenFor(childId, entry);

/** The day's first task that nobody has ticked yet, even if its time has passed. */
function nextTask(tasks: readonly CalendarEntry[], now: Instant, timeZone: string) {
  const dueOf = dueSorter(now, timeZone);
  const open = tasks.filter((task) => !isReported(task) && dueOf(task) === 'today');
  return sortedByStart(open)[0] ?? null;
}

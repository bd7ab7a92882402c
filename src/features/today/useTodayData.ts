import type { CalendarEntry } from '@/contracts/calendar';
import { getZonedParts, type Instant } from '@/contracts/rules/zonedTime';
import { useCalendarEvents } from '@/data/records/calendar';
import { usePurchases } from '@/data/records/purchases';
import { balanceOf } from '@/data/records/rewardRules';
import { useRewards } from '@/data/records/rewards';
import { splitPurchases } from '@/data/records/splitPurchases';
import { useTasks } from '@/data/records/tasks';
import { dueSorter, todayProgress } from '@/data/records/todayProgress';
import { useSession } from '@/data/session/SessionProvider';
import { skyPhaseOf } from '@/design';
import { buildTodayModel } from '@/time/todayModel';
import { useNow } from '@/time/useNow';
import {
  addWallDays,
  dayRange,
  deviceTimezone,
  sortedByStart,
  wallOfInstant,
} from '@/time/wallDate';

/** All that the tab knows of the member's day. */
export type TodayData = ReturnType<typeof useTodayData>;

export function useTodayData() {
  const { member } = useSession();
  const now = useNow();
  // The phone's clock, not the member's zone: this is the day that happens around the phone.
  const timeZone = deviceTimezone();
  const { hour } = getZonedParts(now, timeZone);
  const today = wallOfInstant(now, { timeZone });
  const tomorrow = addWallDays(today, 1);
  const { from: todayStart, to: tomorrowStart } = dayRange(today, { timeZone });

  const events = useCalendarEvents(todayStart, dayRange(tomorrow, { timeZone }).to);
  const tasks = useTasks().data;
  const purchases = usePurchases().data;
  const overview = useRewards(member !== null).data;
  const child = member?.role === 'CHILD' ? member : null;

  const model = buildTodayModel({
    entries: (events.data ?? []).filter((entry) => !child || !isOwnOpenTask(entry, child.id)),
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
    child,
    isAdult: member?.role === 'ADULT',
    model,
    tasks,
    progress: todayProgress(tasks ?? [], now, timeZone),
    nextTask: nextTask(tasks ?? [], now, timeZone),
    toBuy: splitPurchases(purchases ?? []).toBuy,
    overview,
    /** A child's balance, once it is known. */
    stars: child && overview ? balanceOf(overview, child.id) : null,
    events,
    /** The records are there and the last question about them was answered. */
    loaded: events.isSuccess,
    /** Neither records nor an error yet. */
    pending: events.isPending,
  };
}

/** A child's own tasks stand in a section of their own. */
const isOwnOpenTask = (
  { recordType, completedAt, participantIds }: CalendarEntry,
  childId: string,
) => recordType === 'TASK' && !completedAt && participantIds.includes(childId);

/** The first open task of the day, also when its time has passed. */
function nextTask(tasks: readonly CalendarEntry[], now: Instant, timeZone: string) {
  const dueOf = dueSorter(now, timeZone);
  const open = tasks.filter((task) => !task.completedAt && dueOf(task.startsAt) === 'today');
  return sortedByStart(open)[0] ?? null;
}

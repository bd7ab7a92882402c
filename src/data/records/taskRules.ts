import type { CalendarEntry, EventPatch } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import type { PrizeRequest } from '@/contracts/rewards';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { isResting, paysOnceChecked } from '@/contracts/rules/isResting';
import { isTurnAhead } from '@/contracts/rules/isTurnAhead';
import type { Instant } from '@/contracts/rules/zonedTime';
import type { MemberRole } from '@/contracts/values';
import { isActive, ownZone } from '@/time/recordTiming';
import { sortedByStart } from '@/time/wallDate';
import { dueSorter } from './todayProgress';

type Viewer = Pick<FamilyMember, 'id' | 'role'> | null | undefined;

/** Whether a child's box for the task is ticked. An adult may still have to check it. */
export const isReported = (task: Pick<CalendarEntry, 'completedAt' | 'checkRequestedAt'>) =>
  task.completedAt !== null || awaitsCheck(task);

/** The child who has reported the task. Unknown if several children have it. */
export function reporterOf(
  { participantIds }: Pick<CalendarEntry, 'participantIds'>,
  members: ReadonlyMap<string, FamilyMember>,
): FamilyMember | undefined {
  const people = participantIds.map((id) => members.get(id));
  const [child, another] = people.filter((member) => member?.role === 'CHILD');
  return another ? undefined : child;
}

export const tickAsksForCheck = (task: CalendarEntry, role: MemberRole | undefined) =>
  role === 'CHILD' && paysOnceChecked(task) && !task.completedAt;

/** The task as the service will return it after the tick. */
export function optimisticDone(
  task: CalendarEntry,
  done: boolean,
  role: MemberRole,
  at: string,
): CalendarEntry {
  if (done && tickAsksForCheck(task, role)) return { ...task, checkRequestedAt: at };
  return { ...task, completedAt: done ? at : null, checkRequestedAt: null };
}

/** Whether the service already has such a tick. */
export const hasCounted = (
  task: Pick<CalendarEntry, 'completedAt' | 'checkRequestedAt'>,
  done: boolean,
  role: MemberRole,
): boolean => {
  if (!done) return task.completedAt === null && !awaitsCheck(task);
  return task.completedAt !== null || (role === 'CHILD' && awaitsCheck(task));
};

/** The task with an edit applied, as far as lists show it. */
export function applyTaskPatch(
  task: CalendarEntry,
  {
    title = task.title,
    startsAt = task.startsAt,
    allDay = task.allDay,
    description = task.description,
    participantIds = task.participantIds,
    reminderOffsetsMin = task.reminderOffsetsMin,
    rewardStars = task.rewardStars,
    needsCheck = task.needsCheck,
    done,
  }: EventPatch,
  now: string,
): CalendarEntry {
  const shown = { title, startsAt, allDay, description, participantIds, reminderOffsetsMin };
  // `rewardStars`, too: the switch for `needsCheck` sends it along, and needs the new number.
  const edited = { ...task, ...shown, rewardStars, needsCheck };
  return done === undefined ? edited : { ...edited, completedAt: done ? now : null };
}

/** Children can only edit tasks that they have created. */
export const taskLockedFor = (viewer: Viewer, authorId: string | null) =>
  viewer?.role === 'CHILD' && viewer.id !== authorId;

/** Everybody can edit events. */
export const isLockedRecord = (
  viewer: Viewer,
  { recordType, authorId }: Pick<CalendarEntry, 'recordType' | 'authorId'>,
) => recordType === 'TASK' && taskLockedFor(viewer, authorId);

/**
 * Whether this is the next turn of a repeating task. Children can't tick it before its day, nor on
 * the day of the last one.
 */
export const isForLater = (task: CalendarEntry, now: Instant, timeZone: string) =>
  task.completedAt === null &&
  !awaitsCheck(task) &&
  (isResting(task, now) || isTurnAhead(task, now, ownZone(task, timeZone)));

/** Whether a child can't tick the task only because its last turn was done today. */
export const isRestingFor = (viewer: Viewer, task: CalendarEntry, now: Instant, timeZone: string) =>
  viewer?.role === 'CHILD' &&
  isResting(task, now) &&
  isForLater(task, now, timeZone) &&
  !isTurnAhead(task, now, ownZone(task, timeZone));

/**
 * Whether this member can't change a task's tick. Children can untick a finished task if it was
 * theirs and needed no check by an adult.
 */
export function tickLockedFor(viewer: Viewer, task: CalendarEntry, now: Instant, timeZone: string) {
  if (viewer?.role !== 'CHILD') return false;
  if (task.completedAt === null) return isForLater(task, now, timeZone);
  const isTheirs = viewer.id === task.authorId || task.participantIds.includes(viewer.id);
  return !isTheirs || paysOnceChecked(task);
}

/**
 * Whether a repeating task ends if this turn is deleted. Once its day is over, the next one stands
 * beside it and goes on.
 */
export const endsRepeat = (task: CalendarEntry, now: Instant, timeZone: string) =>
  task.recordType === 'TASK' &&
  task.seriesId !== undefined &&
  isActive(task) &&
  dueSorter(now, ownZone(task, timeZone))(task) !== 'overdue';

/** Whether this member still has to do the task. */
export const isOpenFor = (
  memberId: string,
  { completedAt, participantIds }: Pick<CalendarEntry, 'completedAt' | 'participantIds'>,
) => completedAt === null && participantIds.includes(memberId);

/** A child's open tasks. Those that wait for an adult's check come last. */
export function childOpenTasks(tasks: readonly CalendarEntry[], childId: string): CalendarEntry[] {
  const open = sortedByStart(tasks.filter((task) => isOpenFor(childId, task)));
  return [...open.filter((task) => !awaitsCheck(task)), ...open.filter(awaitsCheck)];
}

export type AdultQueueItem =
  | { kind: 'check'; at: number; task: CalendarEntry }
  | { kind: 'request'; at: number; request: PrizeRequest };

/** Everything that an adult has to decide, the oldest first. */
export function adultQueue(
  checks: readonly CalendarEntry[],
  requests: readonly PrizeRequest[],
): AdultQueueItem[] {
  const timeOf = (instant: string | null | undefined) => Date.parse(instant ?? '') || 0;
  return [
    ...checks.map((task) => ({
      kind: 'check' as const,
      at: timeOf(task.checkRequestedAt),
      task,
    })),
    ...requests.map((request) => ({
      kind: 'request' as const,
      at: timeOf(request.createdAt),
      request,
    })),
  ].sort((a, b) => a.at - b.at);
}

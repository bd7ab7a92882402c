import type { CalendarEntry, EventPatch } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import type { PrizeRequest } from '@/contracts/rewards';
import { isTurnAhead } from '@/contracts/rules/isTurnAhead';
import type { Instant } from '@/contracts/rules/zonedTime';
import type { MemberRole } from '@/contracts/values';
import { ownZone } from '@/time/recordTiming';
import { sortedByStart } from '@/time/wallDate';

type Viewer = Pick<FamilyMember, 'id' | 'role'> | null | undefined;

/** A child says it is done, an adult hasn't looked yet. */
export const awaitsCheck = ({
  completedAt,
  checkRequestedAt,
}: Pick<CalendarEntry, 'completedAt' | 'checkRequestedAt'>) =>
  completedAt === null && Boolean(checkRequestedAt);

/** The child who says so. Where several have the task, nobody knows which of them it was. */
export function reporterOf(
  { participantIds }: Pick<CalendarEntry, 'participantIds'>,
  members: ReadonlyMap<string, FamilyMember>,
): FamilyMember | undefined {
  const people = participantIds.map((id) => members.get(id));
  const [child, another] = people.filter((member) => member?.role === 'CHILD');
  return another ? undefined : child;
}

/** A child's word isn't enough for stars that an adult wants to check. */
const paysOnceChecked = ({ rewardStars, needsCheck }: CalendarEntry) =>
  needsCheck === true && rewardStars != null;

export const tickAsksForCheck = (task: CalendarEntry, role: MemberRole | undefined) =>
  role === 'CHILD' && paysOnceChecked(task) && !task.completedAt;

/** The task as the service will return it once it has heard of the tick. */
export function optimisticDone(
  task: CalendarEntry,
  done: boolean,
  role: MemberRole,
  at: string,
): CalendarEntry {
  if (done && tickAsksForCheck(task, role)) return { ...task, checkRequestedAt: at };
  return { ...task, completedAt: done ? at : null, checkRequestedAt: null };
}

/** Whether the service has heard of such a tick. */
export const hasCounted = (
  task: Pick<CalendarEntry, 'completedAt' | 'checkRequestedAt'>,
  done: boolean,
  role: MemberRole,
): boolean => {
  if (!done) return task.completedAt === null && !awaitsCheck(task);
  return task.completedAt !== null || (role === 'CHILD' && awaitsCheck(task));
};

/** The task with an edit in it, as far as a list shows it. */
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
  // The stars too: the switch beside them sends their number along, and it must be the new one.
  const edited = { ...task, ...shown, rewardStars, needsCheck };
  return done === undefined ? edited : { ...edited, completedAt: done ? now : null };
}

/** Children change only what they wrote themselves. */
export const taskLockedFor = (viewer: Viewer, authorId: string | null) =>
  viewer?.role === 'CHILD' && viewer.id !== authorId;

/** Events are everybody's to change. */
export const isLockedRecord = (
  viewer: Viewer,
  { recordType, authorId }: Pick<CalendarEntry, 'recordType' | 'authorId'>,
) => recordType === 'TASK' && taskLockedFor(viewer, authorId);

/** The next turn of a repeating task: children tick it on its own day. */
export const isForLater = (task: CalendarEntry, now: Instant, timeZone: string) =>
  task.completedAt === null &&
  !awaitsCheck(task) &&
  isTurnAhead(task, now, ownZone(task, timeZone));

/**
 * Whether a task's box is out of this member's hands. A child opens a finished one again when it was
 * their own to do, and no adult has counted it.
 */
export function tickLockedFor(viewer: Viewer, task: CalendarEntry, now: Instant, timeZone: string) {
  if (viewer?.role !== 'CHILD') return false;
  if (task.completedAt === null) return isForLater(task, now, timeZone);
  const isTheirs = viewer.id === task.authorId || task.participantIds.includes(viewer.id);
  return !isTheirs || paysOnceChecked(task);
}

/** Still to be done, and by this member. */
export const isOpenFor = (
  memberId: string,
  { completedAt, participantIds }: Pick<CalendarEntry, 'completedAt' | 'participantIds'>,
) => completedAt === null && participantIds.includes(memberId);

/** What a child still has to do; what an adult has to look at comes last. */
export function childOpenTasks(tasks: readonly CalendarEntry[], childId: string): CalendarEntry[] {
  const open = sortedByStart(tasks.filter((task) => isOpenFor(childId, task)));
  return [...open.filter((task) => !awaitsCheck(task)), ...open.filter(awaitsCheck)];
}

export type AdultQueueItem =
  | { kind: 'check'; at: number; task: CalendarEntry }
  | { kind: 'request'; at: number; request: PrizeRequest };

/** Everything that waits for an adult's word, the oldest first. */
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

import type { CalendarEntry, EventPatch } from '@/contracts/calendar';
import { MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';
import type { FamilyMember } from '@/contracts/members';
import type { ReminderValue } from '@/contracts/reminders';
import { type Instant, toMs } from '@/contracts/rules/zonedTime';
import { rewardAvailable, rewardOf, rewardPatch } from '@/data/records/taskReward';
import { isSameList } from '@/time/isSameList';
import { type Planning, remindersToSend } from '@/time/recordForm/timelyReminders';
import type { WallTime } from '@/time/recordForm/wallTime';
import { ownZone, recordDay } from '@/time/recordTiming';
import { type Due, taskDueTime } from '@/time/taskLabels';
import {
  addWallDays,
  dayKey,
  type WallDate,
  wallDateTimeToUtc,
  wallOfInstant,
} from '@/time/wallDate';

// The patches for taps in a task's sheet. Null: nothing has changed.

type Member = Pick<FamilyMember, 'id' | 'displayName' | 'role'>;
type Members = ReadonlyMap<string, Member>;

export type DueChoice = { date: WallDate | null; time: WallTime | null };

export const dueOf = (task: Due, timeZone: string): DueChoice => ({
  date: recordDay(task, timeZone),
  time: taskDueTime(task, timeZone),
});

/** A whole day is in the task's own time zone. */
function dueAt(task: Due, date: WallDate, time: WallTime | null, timeZone: string) {
  const start = wallDateTimeToUtc(date, time, time ? timeZone : ownZone(task, timeZone));
  return start && { startsAt: start.toISOString(), allDay: time === null };
}

export function dueChange(task: Due, { date, time }: DueChoice, timeZone: string): Due | null {
  if (!date) return task.startsAt === null ? null : { startsAt: null };
  const due = dueAt(task, date, time, timeZone);
  if (!due || task.startsAt === null) return due;
  const wasAllDay = taskDueTime(task, timeZone) === null;
  return toMs(due.startsAt) === toMs(task.startsAt) && due.allDay === wasAllDay ? null : due;
}

/**
 * A task that is moved close to its day keeps the reminders that can still fire. `wished`: those
 * that it had before it was moved, since they return with a later day.
 */
export function withReminders(
  due: Due,
  task: CalendarEntry,
  wished: readonly ReminderValue[],
  timeZone: string,
  planning: Planning,
): EventPatch {
  // The reminders of a repeating task are meant for all its days.
  if (due.startsAt === null || task.seriesId) return due;
  const start = { ...due, timezone: ownZone(task, timeZone) };
  const timely = remindersToSend(wished, start, planning) ?? [...wished];
  return isSameList(timely, task.reminderOffsetsMin) ? due : { ...due, reminderOffsetsMin: timely };
}

const tomorrowOf = (now: Instant, timeZone: string) =>
  addWallDays(wallOfInstant(now, { timeZone }), 1);

/** Keeps the time of day. */
export const tomorrowStartsAt = (task: Due, now: Instant, timeZone: string): Due | null =>
  dueAt(task, tomorrowOf(now, timeZone), taskDueTime(task, timeZone), timeZone);

export function dueIsTomorrow(task: Due, now: Instant, timeZone: string): boolean {
  const day = recordDay(task, timeZone);
  return day !== null && dayKey(day) === dayKey(tomorrowOf(now, timeZone));
}

export const taskOwnerId = ({ participantIds, authorId }: CalendarEntry): string | null =>
  participantIds[0] ?? authorId;

/** The only other member; null if there is a choice. */
export function handoffTarget(task: CalendarEntry, members: Members): Member | null {
  const [other, ...more] = [...members.values()].filter(({ id }) => id !== taskOwnerId(task));
  return other && more.length === 0 ? other : null;
}

export function quickActionsOf(
  task: CalendarEntry,
  members: Members,
  now: Instant,
  timeZone: string,
) {
  const isShared = task.visibility !== 'PRIVATE';
  return {
    tomorrow: task.completedAt === null && !dueIsTomorrow(task, now, timeZone),
    handOff: isShared && members.size >= 2,
    // The note becomes the purchase's details, which are short.
    purchases: (task.description ?? '').trim().length <= MAX_EVENT_FIELD_LENGTH,
    target: isShared ? handoffTarget(task, members) : null,
  };
}

export function validTitle(text: string): string | null {
  const title = text.trim();
  return title === '' || title.length > MAX_EVENT_FIELD_LENGTH ? null : title;
}

export function participantsChange(task: CalendarEntry, chosen: Iterable<string>) {
  const participantIds = [...chosen].sort();
  const isSame = participantIds.join() === [...task.participantIds].sort().join();
  return isSame ? null : { participantIds };
}

/** Changes the people who do the task. Without a child among them, it loses its stars. */
export function peopleChange(
  task: CalendarEntry,
  chosen: readonly string[],
  viewer: Member | null,
  members: Members,
): EventPatch | null {
  const people = participantsChange(task, chosen);
  const may = {
    adult: viewer?.role === 'ADULT',
    available: rewardAvailable(viewer, chosen, members),
  };
  return people && { ...people, ...rewardPatch(task, rewardOf(task), may) };
}

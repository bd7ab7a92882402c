import type { CalendarEntry, CreateEventRequest } from '@/contracts/calendar';
import { NEAR_START_OFFSETS_MIN } from '@/contracts/constants';
import type { FamilyMember } from '@/contracts/members';
import { type ReminderValue, reminderAtCode } from '@/contracts/reminders';
import { knownTimezone } from '@/contracts/rules/timezone';
import { type Instant, toMs } from '@/contracts/rules/zonedTime';
import { isAllDayEvent } from '../recordTiming';
import { type Reminded, type RemindedRecord, reminderMoment } from '../reminderMoment';
import { remindersToStore } from './remindersHere';

/** Who plans the record, and when. */
export type Planning = { now: Date; me: Reminded | null | undefined };

/** If none of the wished reminders still comes, the first of these that does takes their place. */
const SOON = [...NEAR_START_OFFSETS_MIN, 0];
const LATER_THAT_DAY = [0, reminderAtCode(19 * 60), reminderAtCode(21 * 60)];

/**
 * The reminders that still come. For a record that is near, some are too late: «за день» for
 * tomorrow morning, or «накануне в 20:00» at nine in the evening. Returns the same list if all of
 * them come.
 */
export function timelyReminders<List extends readonly ReminderValue[]>(
  wished: List,
  record: RemindedRecord,
  { now, me }: Planning,
): List | ReminderValue[] {
  const { startsAt } = record;
  const isAllDay = isAllDayEvent(record, knownTimezone(record.timezone));
  // What has begun reminds nobody, and keeps its reminders for when it is moved.
  if (startsAt === null || (!isAllDay && toMs(startsAt) <= now.getTime())) return wished;
  const comes = (value: ReminderValue) => {
    const moment = reminderMoment(value, record, me ?? {});
    return moment !== null && moment > now && (isAllDay || moment.getTime() <= toMs(startsAt));
  };
  const inTime = wished.filter(comes);
  if (inTime.length === wished.length) return wished;
  return inTime.length > 0 ? inTime : (isAllDay ? LATER_THAT_DAY : SOON).filter(comes).slice(0, 1);
}

/**
 * The reminders to send. Undefined if all usual ones are in time, but also if none is: an empty
 * list would mean that the member wants no reminders.
 */
export function remindersToSend(
  wished: readonly ReminderValue[],
  record: RemindedRecord,
  planning: Planning,
): ReminderValue[] | undefined {
  const timely = timelyReminders(wished, record, planning);
  return timely === wished || timely.length === 0 ? undefined : [...timely];
}

/**
 * The reminders of a record as they come to one of its people. They were chosen for whoever planned
 * it. For an all-day record, another member's morning may have been over by then.
 */
export function remindersFor(
  member: Reminded,
  record: RemindedRecord & Pick<CalendarEntry, 'reminderOffsetsMin'>,
  plannedAt: Instant,
): ReminderValue[] {
  const { reminderOffsetsMin: chosen, timezone } = record;
  const isAllDay = isAllDayEvent(record, knownTimezone(timezone));
  const planning = { now: new Date(toMs(plannedAt)), me: member };
  return isAllDay ? timelyReminders(chosen, record, planning) : chosen;
}

/**
 * The reminders to save after some were picked for an existing record by the phone's clocks. For a
 * repeating task, those that are over today still come on its other days.
 */
export function pickedReminders(
  picked: readonly ReminderValue[],
  record: RemindedRecord & Pick<CalendarEntry, 'recordType' | 'seriesId'>,
  { here, ...planning }: Planning & { here: string },
): ReminderValue[] {
  const wished = remindersToStore(picked, record, here);
  const isForManyDays = record.recordType === 'TASK' && record.seriesId !== undefined;
  return isForManyDays ? wished : (remindersToSend(wished, record, planning) ?? wished);
}

type Author = Pick<
  FamilyMember,
  'timezone' | 'defaultReminderOffsetsMin' | 'dayReminderMinute'
> | null;

/**
 * Sets the reminders of a new record. The service would use the member's usual ones unchanged, and
 * «за день» is too late for tomorrow morning. A series keeps the usual ones: those that are too
 * late for its first day are in time for the others.
 */
export function withTimelyReminders<Wish extends CreateEventRequest>(
  record: Wish,
  author: Author,
  now = new Date(),
): Wish {
  const { startsAt = null, allDay, repeat, reminderOffsetsMin } = record;
  if (repeat) return record;
  const timely = remindersToSend(
    reminderOffsetsMin ?? author?.defaultReminderOffsetsMin ?? [],
    { startsAt, allDay, timezone: knownTimezone(author?.timezone) },
    { now, me: author },
  );
  return timely ? { ...record, reminderOffsetsMin: timely } : record;
}

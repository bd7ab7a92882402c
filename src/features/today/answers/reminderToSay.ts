import type { AppReminder } from '@/contracts/appReminders';
import type { CalendarEntry } from '@/contracts/calendar';
import { endOrHourLater } from '@/contracts/rules/clash';
import { type Instant, MS_PER_DAY, MS_PER_MINUTE, toMs } from '@/contracts/rules/zonedTime';
import { lastsForDays, recordDay } from '@/time/recordTiming';
import { dayRange } from '@/time/wallDate';
import { isOutdated } from './isOutdated';

/** An event that has just begun still comes before the next one for this long. */
const JUST_BEGUN_MS = 15 * MS_PER_MINUTE;
const TASK_REMINDS_FOR_MS = 2 * MS_PER_DAY;

type Day = {
  now: Instant;
  timeZone: string;
  /** Cached records, because a reminder doesn't have its event's end. */
  records: readonly Pick<CalendarEntry, 'id' | 'endsAt'>[];
  tasks: Parameters<typeof isOutdated>[1];
};

/**
 * The next reminder that lies ahead, or else the one that began last. An event's reminder ends with
 * the event, a task's after two days or when it is done.
 */
export function reminderToSay(reminders: readonly AppReminder[], day: Day) {
  const now = toMs(day.now);
  const standing = reminders
    .filter((reminder) => !isOutdated(reminder, day.tasks))
    .map((reminder) => ({ reminder, ...timesOf(reminder, day) }))
    .filter(({ until }) => until > now)
    // Of two reminders for the same time, the newer one comes first.
    .sort((a, b) => a.begins - b.begins || toMs(b.reminder.createdAt) - toMs(a.reminder.createdAt));
  const next = standing.find(({ begins }) => begins + JUST_BEGUN_MS > now);
  const said = next ?? standing.at(-1);
  return said && { reminder: said.reminder, isAhead: next !== undefined };
}

function timesOf(reminder: AppReminder, { records, timeZone }: Day) {
  const { eventId, recordType, startsAt, hasExplicitTime, timezone } = reminder;
  const day = hasExplicitTime ? null : recordDay({ startsAt, allDay: true, timezone }, timeZone);
  // An all-day record counts as ahead until its day is over.
  const begins = toMs(day ? dayRange(day, { timeZone }).to : startsAt);
  if (recordType === 'TASK') return { begins, until: toMs(startsAt) + TASK_REMINDS_FOR_MS };
  if (day) return { begins, until: begins };
  const endsAt = records.find(({ id }) => id === eventId)?.endsAt ?? null;
  // A trip of several days needs no reminder while it goes on.
  const isTrip = lastsForDays({ startsAt, endsAt });
  return { begins, until: endOrHourLater(startsAt, isTrip ? null : endsAt) };
}

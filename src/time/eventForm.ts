/*
 * Turns the state of an edit form into a patch of what changed, or into one error text.
 * `eventPatchFromForm` checks the title and the date first, then compares people, texts, timing
 * and reminders with the record as it was opened. The wall date and time become an instant in the
 * record's zone, but a stored start that reads the same in the form is kept. The other exported
 * functions supply what a form displays: a length in minutes, quick day choices and a day label.
 */
import type { CalendarEntry, EventPatch } from '@/contracts/calendar';
import { MAX_EVENT_DESCRIPTION_LENGTH, MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';
import type { ReminderValue } from '@/contracts/reminders';
import { capitalize } from '@/contracts/rules/capitalize';
import { formatTime } from '@/contracts/rules/formats';
import { knownTimezone } from '@/contracts/rules/timezone';
import {
  daysBetween,
  getZonedParts,
  type Instant,
  MS_PER_MINUTE,
  toMs,
} from '@/contracts/rules/zonedTime';
import { isSameList } from './isSameList';
import { weekdayDateLabel } from './labels';
import { nearDayWord } from './nearDay';
import type { WallTime } from './recordForm/wallTime';
import {
  addWallDays,
  dayKeyOfInstant,
  type WallDate,
  wallDateTimeToUtc,
  wallOfInstant,
  wallWeekday,
} from './wallDate';

export const FORM_DATE_UNREACHABLE_ERROR = 'Такой даты не существует — выберите другую';
export const FORM_DATE_REQUIRED_ERROR = 'Запись не может остаться без даты';

/** The record as it was when the form opened. */
export type EditedRecord = Pick<
  CalendarEntry,
  'title' | 'startsAt' | 'endsAt' | 'location' | 'description' | 'participantIds'
> & {
  /** The form showed no time. */
  allDay: boolean;
  reminderOffsetsMin: readonly ReminderValue[];
};

/**
 * A null `date` means no day, a null `time` an event that lasts all day, and a null `durationMin`
 * no length. The texts are raw input and get trimmed on saving.
 */
export type EventForm = {
  title: string;
  date: WallDate | null;
  time: WallTime | null;
  durationMin: number | null;
  location: string;
  description: string;
  participantIds: readonly string[];
  /** The record's own time zone. */
  timeZone: string;
  reminderOffsetsMin: readonly ReminderValue[];
};

/**
 * Exactly one of the two is null, so comparing `error` with null also narrows `patch`.
 */
export type EventFormResult = { patch: EventPatch; error: null } | { patch: null; error: string };

/**
 * The order decides which error is reported when several texts are too long.
 */
const TEXT_FIELDS = [
  { field: 'title', name: 'Название', limit: MAX_EVENT_FIELD_LENGTH },
  { field: 'location', name: 'Место', limit: MAX_EVENT_FIELD_LENGTH },
  { field: 'description', name: 'Заметки', limit: MAX_EVENT_DESCRIPTION_LENGTH },
] as const;

const refuse = (error: string) => ({ patch: null, error });

/** The patch for the record, or the error that prevents saving it. */
export function eventPatchFromForm(record: EditedRecord, form: EventForm): EventFormResult {
  if (!form.title.trim()) return refuse('Напиши, что за запись');

  const zone = knownTimezone(form.timeZone);
  // A null result for a given date means that this wall time does not exist in the zone, which is
  // refused two lines below.
  const start = form.date && wallDateTimeToUtc(form.date, form.time, zone);
  // A record that never had a start may stay undated. `start` is then null, and the patch gets no
  // timing at all.
  if (!form.date && record.startsAt) return refuse(FORM_DATE_REQUIRED_ERROR);
  if (form.date && !start) return refuse(FORM_DATE_UNREACHABLE_ERROR);

  const patch: EventPatch = {};
  if (!isSamePeople(form.participantIds, record.participantIds)) {
    patch.participantIds = [...form.participantIds];
  }
  for (const { field, name, limit } of TEXT_FIELDS) {
    const text = form[field].trim();
    // Skipped before the length check, so a stored text that is already over the limit does not
    // block saving other fields.
    if (text === (record[field] ?? '')) continue;
    if (text.length > limit) return refuse(`${name} — не больше ${limit} символов`);
    // The first check rules out an empty title, so only the other two texts can become null.
    if (field === 'title') patch.title = text;
    else patch[field] = text || null;
  }
  if (start) Object.assign(patch, timingChanges(record, form, start, zone));
  // Order counts here, unlike for people: [60, 10] against [10, 60] is a change.
  if (!isSameList(form.reminderOffsetsMin, record.reminderOffsetsMin)) {
    patch.reminderOffsetsMin = [...form.reminderOffsetsMin];
  }
  return { patch, error: null };
}

/**
 * Ignores order. Looking in one direction is enough as long as `a` holds no id twice.
 */
const isSamePeople = (a: readonly string[], b: readonly string[]) =>
  a.length === b.length && a.every((id) => b.includes(id));

/**
 * Null also stands for an end before the start or less than half a minute after it.
 */
export function durationMinOf(start: Instant | null, end: Instant | null): number | null {
  if (start === null || end === null) return null;
  const minutes = Math.round((toMs(end) - toMs(start)) / MS_PER_MINUTE);
  return minutes > 0 ? minutes : null;
}

/**
 * Sunday is 0, so `6 - wallWeekday(today)` gives the days until Saturday: 1 on a Friday, 6 on a
 * Sunday. On a Saturday it gives 0, which `|| 7` turns into a week. Two choices can share a date,
 * so tell them apart by `key`.
 */
export function quickDayOptions(today: WallDate) {
  const tomorrow = addWallDays(today, 1);
  // On a Saturday «в субботу» is the next one.
  const saturday = addWallDays(today, 6 - wallWeekday(today) || 7);
  return [
    { key: 'today', label: 'Сегодня', wall: today },
    { key: 'tomorrow', label: 'Завтра', wall: tomorrow },
    { key: 'saturday', label: 'В субботу', wall: saturday },
    { key: 'week', label: 'Через неделю', wall: addWallDays(today, 7) },
  ] as const;
}

/** «Сегодня», «Завтра», «Пт, 7 марта» */
export const formDayLabel = (date: WallDate, today: WallDate): string =>
  capitalize(nearDayWord(date, today, ['today', 'tomorrow']) ?? weekdayDateLabel(date, today.year));

function timingChanges(record: EditedRecord, form: EventForm, chosen: Date, zone: string) {
  const changes: Pick<EventPatch, 'startsAt' | 'endsAt' | 'allDay'> = {};
  const { startsAt } = record;
  // The form knows no seconds, nor which of two equal hours is meant when clocks go back.
  const stays = startsAt !== null && isSameReading(startsAt, chosen, zone);
  // A start stored as 15:00:30Z shows as 18:00 in Moscow, which converts back to 15:00:00Z.
  // Keeping the stored value saves the 30 seconds and avoids a false change.
  const start = stays ? toMs(startsAt) : chosen.getTime();
  const allDay = form.time === null;
  // The flag is compared as well, since an event at 00:00 and an all-day one can share the same
  // instant.
  if (!stays || allDay !== record.allDay) {
    changes.startsAt = isoText(start);
    changes.allDay = allDay;
    if (allDay && record.endsAt) changes.endsAt = movedAllDayEnd(record, start, zone);
  }

  // An all-day record never counts as keeping its length, so once it gets a time its end is worked
  // out from the form.
  const keepsDuration =
    !record.allDay && durationMinOf(record.startsAt, record.endsAt) === form.durationMin;
  if (!allDay && form.durationMin !== null && !keepsDuration) {
    changes.endsAt = isoText(start + form.durationMin * MS_PER_MINUTE);
  }
  return changes;
}

/** An all-day event keeps its number of days. A timed event that becomes all-day loses its end. */
function movedAllDayEnd({ allDay, startsAt, endsAt }: EditedRecord, start: number, zone: string) {
  if (!allDay || !startsAt || !endsAt) return null;
  const dayOf = (instant: Instant) => wallOfInstant(instant, { timeZone: zone });
  // Counted in calendar days, not milliseconds, so a clock change in between cannot push the end
  // off midnight. A holiday moved from 1 to 2 May gives 1, and its end goes from 4 May 00:00 to 5
  // May 00:00.
  const movedBy = daysBetween(dayOf(startsAt), dayOf(start));
  const end = getZonedParts(endsAt, zone);
  // `end` supplies both the date to shift and the time of day to keep. A shifted wall time that
  // does not exist gives null.
  return wallDateTimeToUtc(addWallDays(end, movedBy), end, zone)?.toISOString() ?? null;
}

const isSameReading = (a: Instant, b: Instant, zone: string) =>
  formatTime(a, zone) === formatTime(b, zone) &&
  dayKeyOfInstant(a, { timeZone: zone }) === dayKeyOfInstant(b, { timeZone: zone });

const isoText = (ms: number) => new Date(ms).toISOString();

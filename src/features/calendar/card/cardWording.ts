/*
 * Turns a calendar record into the short Russian texts of its card, and into the text and map link
 * that leave the app. The present moment and the time zone come in as arguments, so one call uses
 * the same clock and zone throughout. Tasks and events part ways in most decisions: a task has a
 * deadline and is finished by `completedAt`, an event has a span and is finished by the clock. Day
 * words compare wall dates in the given zone, while late and running are decided on instants.
 */
import type { CalendarEntry, CalendarEntryDetail } from '@/contracts/calendar';
import type { FamilyMember } from '@/contracts/members';
import type { ReminderValue } from '@/contracts/reminders';
import { awaitsCheck } from '@/contracts/rules/awaitsCheck';
import { capitalize } from '@/contracts/rules/capitalize';
import { formatTime } from '@/contracts/rules/formats';
import { RECORD_LABELS } from '@/contracts/rules/recordLabels';
import { type Instant, MS_PER_MINUTE, toMs } from '@/contracts/rules/zonedTime';
import { settings } from '@/contracts/settings';
import {
  type calendarLabels,
  dayMonthLabel,
  isNextMidnight,
  weekdayDateLabel,
} from '@/time/labels';
import { nearDayWord } from '@/time/nearDay';
import { compareReminders, reminderLabel } from '@/time/recordForm/reminderChoices';
import { eventPhase, isAllDayEvent, recordDay, standsIn } from '@/time/recordTiming';
import { dayKey, dayRange, wallOfInstant } from '@/time/wallDate';

/**
 * «10:00–11:30», «23:00 – завтра 01:00», «к 18:00», «весь день». `now` is null for a text that is
 * read on another day: it gets dates.
 */
export function cardTime(record: CalendarEntry, now: Instant | null, timeZone: string): string {
  const { startsAt, endsAt } = record;
  const isTask = record.recordType === 'TASK';
  if (startsAt === null) return 'без срока';
  if (isAllDayEvent(record, timeZone)) {
    return isTask ? 'в течение дня' : wholeDays(record, timeZone);
  }
  const start = formatTime(startsAt, timeZone);
  // A task shows its start as the deadline and leaves out its end, although `statusOf` counts
  // lateness from that end: 18:00 to 19:00 reads «к 18:00».
  if (isTask) return `к ${start}`;
  if (endsAt === null) return start;

  const end = formatTime(endsAt, timeZone);
  const firstDay = wallOfInstant(startsAt, { timeZone });
  const lastDay = wallOfInstant(endsAt, { timeZone });
  // The midnight right after the first day still counts as the same evening, so 21:00 to 00:00
  // gives «21:00–00:00». If the start is a day earlier, neither test holds and the end gets a
  // date.
  if (dayKey(lastDay) === dayKey(firstDay) || isNextMidnight(endsAt, firstDay, { timeZone })) {
    return `${start}–${end}`;
  }
  // An end at 00:00 gets a date even when it is near, since «завтра 00:00» leaves open which night
  // is meant.
  const near =
    now !== null &&
    end !== '00:00' &&
    nearDayWord(lastDay, wallOfInstant(now, { timeZone }), ['today', 'tomorrow']);
  return near ? `${start} – ${near} ${end}` : `${start} – ${dayMonthLabel(lastDay)}, ${end}`;
}

/** «весь день», «до 9 марта включительно» */
function wholeDays(record: CalendarEntry, timeZone: string): string {
  const { startsAt, endsAt } = standsIn(record, timeZone);
  if (startsAt === null || endsAt === null) return 'весь день';
  // It ends with the midnight after its last day.
  const lastDay = wallOfInstant(toMs(endsAt) - 1, { timeZone });
  // With an end on 8 March at 00:00, the last day is 7 March. `<=` also covers an end equal to the
  // start: a millisecond earlier is already the day before, and the record still reads as one day.
  const isOneDay = dayKey(lastDay) <= dayKey(wallOfInstant(startsAt, { timeZone }));
  return isOneDay ? 'весь день' : `до ${dayMonthLabel(lastDay)} включительно`;
}

/** «Сегодня · через 1 ч 5 мин», «Вчера · прошло», «Пн, 5 января» */
export function cardDayLine(record: CalendarEntry, now: Instant, timeZone: string): string {
  const day = recordDay(record, timeZone);
  if (!day || record.startsAt === null) return 'Срок не назначен';
  // All-day records get no status, so a birthday isn't called running and an all-day task isn't
  // called late.
  const status = isAllDayEvent(record, timeZone) ? null : statusOf(record, record.startsAt, now);
  const today = wallOfInstant(now, { timeZone });
  const near = nearDayWord(day, today, ['yesterday', 'today', 'tomorrow']);
  // Beyond the three near days, the weekday and date are written. The current year is passed along
  // so that another year can be spelled out, as in «Пн, 5 января 2026».
  const word = capitalize(near ?? weekdayDateLabel(day, today.year));
  return status ? `${word} · ${status}` : word;
}

function statusOf(record: CalendarEntry, startsAt: string, now: Instant): string | null {
  // A cancelled record is neither upcoming nor running.
  if (record.status === 'CANCELLED') return null;
  if (record.recordType === 'TASK') {
    if (record.completedAt) return null;
    // Lateness counts from the end if there is one. At noon, a task from 11:00 to 13:00 isn't
    // late, and `countdown` gives null because its start has passed, so no status appears. A
    // deadline equal to now is already late.
    if (toMs(record.endsAt ?? startsAt) > toMs(now)) return countdown(startsAt, now);
    return awaitsCheck(record) ? null : 'просрочено';
  }
  const phase = eventPhase(record, now);
  if (phase === 'upcoming') return countdown(startsAt, now);
  return phase === 'now' ? 'идёт сейчас' : 'прошло';
}

function countdown(startsAt: string, now: Instant): string | null {
  // Rounding up turns ten seconds into one minute instead of zero. 59 min 10 s becomes 60, skips
  // the minutes branch and reads «через 1 ч»; 65 reads «через 1 ч 5 мин». A start that has passed,
  // or is 24 hours or more away, gets no countdown.
  const left = Math.ceil((toMs(startsAt) - toMs(now)) / MS_PER_MINUTE);
  if (left <= 0 || left >= 24 * 60) return null;
  if (left < 60) return `через ${left} мин`;
  const hours = `через ${Math.floor(left / 60)} ч`;
  return left % 60 === 0 ? hours : `${hours} ${left % 60} мин`;
}

/** Whether a task is done or an event is over. A birthday isn't over at one in the night. */
export function isBehindUs(record: CalendarEntry, now: Instant, timeZone: string): boolean {
  if (record.recordType === 'TASK') return record.completedAt !== null;
  const day = recordDay(record, timeZone);
  if (day && record.endsAt === null && isAllDayEvent(record, timeZone)) {
    return toMs(dayRange(day, { timeZone }).to) <= toMs(now);
  }
  return eventPhase(standsIn(record, timeZone), now) === 'past';
}

export const BADGE_LABELS = {
  task: 'Задача',
  private: RECORD_LABELS.onlyMine,
  cancelled: 'Отменено',
} as const;

/**
 * Derived from the labels, so a badge can't be added without its text.
 */
export type Badge = keyof typeof BADGE_LABELS;

export function entryBadges({ recordType, visibility, status }: CalendarEntry): Badge[] {
  const badges: Badge[] = [];
  if (recordType === 'TASK') badges.push('task');
  if (visibility === 'PRIVATE') badges.push('private');
  if (status === 'CANCELLED') badges.push('cancelled');
  return badges;
}

/** «Нет», «За час», «За час · ещё 1» */
export function remindersValue(reminders: readonly ReminderValue[]): string {
  // Sorts a copy, because `sort` works in place and the list belongs to the caller. An empty list
  // leaves `first` undefined.
  const [first, ...others] = [...reminders].sort(compareReminders);
  if (first === undefined) return 'Нет';
  const label = reminderLabel(first);
  return others.length > 0 ? `${label} · ещё ${others.length}` : label;
}

/** «Анна · голосовое · 5 марта · видно семье» */
export function sourceLine(
  { source, visibility }: Pick<CalendarEntryDetail, 'source' | 'visibility'>,
  members: ReadonlyMap<string, Pick<FamilyMember, 'displayName'>>,
  labels: ReturnType<typeof calendarLabels>,
): string {
  const seenBy = visibility === 'PRIVATE' ? 'видно только тебе' : 'видно семье';
  if (!source) return seenBy;
  // A sender who is absent or not among the members becomes null, and the label is then written
  // without a name.
  const sender = members.get(source.senderId ?? '')?.displayName ?? null;
  return `${labels.sourceLabel(source, sender)} · ${seenBy}`;
}

/** Title, time and place on a line each. It is read later, so it has a date and never «завтра». */
export function shareText(record: CalendarEntry, now: Instant, timeZone: string): string {
  const { title, location } = record;
  const { year } = wallOfInstant(now, { timeZone });
  const day = recordDay(record, timeZone);
  // A record without a day leaves `when` empty, and the filter below drops it like a missing
  // place, so no blank line remains.
  const when = day && `${weekdayDateLabel(day, year)}, ${cardTime(record, null, timeZone)}`;
  return [title, when, location].filter(Boolean).join('\n');
}

/**
 * The encoding keeps the whole place inside the one parameter. `?` is added here, so the
 * configured address must not bring a query of its own.
 */
export const routeUrl = (location: string): string =>
  `${settings.mapSearchUrl}?text=${encodeURIComponent(location)}`;

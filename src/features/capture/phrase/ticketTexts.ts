/*
 * Turns a draft into the short Russian texts of its ticket. `ticketWhen` makes the day, time and
 * end labels, `repeatChip` describes the repetition, and `askHint` explains drafts that go to the
 * chat. `spokenTicket` builds on the first two, so a change to their wording is also heard by
 * screen reader users. All of them are computed from their arguments alone, with the current day
 * passed in, and null means that there is nothing to show.
 */
import type { FamilyMember } from '@/contracts/members';
import { capitalize } from '@/contracts/rules/capitalize';
import { needsYear } from '@/contracts/rules/needsYear';
import { dayMonthLabel, dayMonthShort, weekdayLower } from '@/time/labels';
import { nearDayWord } from '@/time/nearDay';
import { dateChipLabel } from '@/time/recordForm/dayLabels';
import type { RecordDraft } from '@/time/recordForm/draft';
import { endOfDuration, lastWholeDay } from '@/time/recordForm/durations';
import { firstRepeatDay, repeatLabel } from '@/time/recordForm/repeats';
import { shortTimeLabel, timeLabel } from '@/time/recordForm/wallTime';
import type { WallDate } from '@/time/wallDate';
import { KIND_LABEL } from './kinds';
import { seriesEnd } from './seriesEnd';

export type WhenLabels = {
  day: string;
  time: string | null;
  date: string;
  /** «весь день», «до 14 июл», «до 22:00» */
  until: string | null;
};

/**
 * Gives a word for today and the two days after it; for other days the callers fall back to the
 * weekday.
 */
const nearWord = (day: WallDate, today: WallDate) =>
  nearDayWord(day, today, ['today', 'tomorrow', 'dayAfterTomorrow']);

/** «Завтра», «10:00», «6 марта» or «28 сен 2045», «до 12:00» */
export function ticketWhen(draft: RecordDraft, today: WallDate): WhenLabels | null {
  const { kind, day, time } = draft;
  // A purchase has no labels even when its draft carries a day, as the sample draft does.
  if (kind === 'purchase' || !day) return null;
  return {
    day: capitalize(nearWord(day, today) ?? weekdayLower(day)),
    time: time && timeLabel(time),
    date: needsYear(day, today) ? dayMonthShort(day, null) : dayMonthLabel(day),
    until: kind === 'event' ? untilLabel(draft) : null,
  };
}

/** Without a stated end, an event lasts an hour, which needs no label. */
function untilLabel({ day, time, durationMin, repeat }: RecordDraft): string | null {
  // Without a clock time the label counts whole days. A repeating event gets «весь день» whatever
  // its duration, because only a single event may span several days.
  if (!time) {
    const last = day && !repeat && lastWholeDay(day, durationMin);
    return last ? `до ${dateChipLabel(last, true)}` : 'весь день';
  }
  // 10:00 and 90 minutes give «до 11:30». Only the clock time of the end is shown, not its day.
  return durationMin ? `до ${shortTimeLabel(endOfDuration(time, durationMin).time)}` : null;
}

/** «каждую неделю · до 5 мар». A task repeats only for stars, and then without an end. */
export function repeatChip(draft: RecordDraft, today: WallDate): string | null {
  const { kind, day, repeat, reward } = draft;
  if (!repeat) return null;
  // The label depends on the weekday of the day given: Wednesday alone is «каждую неделю» for a
  // draft on a Wednesday, but Friday alone is «по пт». An undated task is compared with today
  // instead.
  const label = repeatLabel(repeat, day ?? today).toLowerCase();
  if (kind === 'task') return reward?.stars ? label : null;
  if (kind !== 'event' || !day) return null;
  // The end is counted from the first day that matches the repeat, the same way as in the request,
  // so that the chip and the saved series agree.
  return `${label} · до ${dateChipLabel(seriesEnd(draft, firstRepeatDay(day, repeat)), true)}`;
}

/** A hint about text that is sent to Тамиро. Null for text that becomes a record. */
export function askHint({ kind, reminders, isDayUnclear, isMixed }: RecordDraft): string | null {
  if (kind === 'edit') return 'Похоже на правку записи — отправь, Тамиро найдёт её и поправит';
  if (kind !== 'question') return null;
  // The order matters: several things in one text outrank an unclear day, and both outrank a
  // missing reminder day.
  if (isMixed) return 'Тут несколько дел — отправь, Тамиро запишет всё';
  if (isDayUnclear) return 'Когда именно? Поправь — или отправь, Тамиро разберётся';
  return reminders
    ? 'Когда напомнить? Допиши день — или отправь, Тамиро спросит'
    : 'Похоже на вопрос — отправь, Тамиро ответит по календарю семьи';
}

/** «Событие, завтра, 10:00, Лёва»: the ticket in words, for screen readers. */
export function spokenTicket(
  draft: RecordDraft,
  today: WallDate,
  members: ReadonlyMap<string, Pick<FamilyMember, 'displayName'>>,
): string {
  const { kind, items, participantIds } = draft;
  if (kind === 'question') return 'Вопрос для Тамиро';
  if (kind === 'edit') return 'Правка для Тамиро';
  if (kind === 'purchase') return [KIND_LABEL.purchase, ...items].join(', ');

  const when = ticketWhen(draft, today);
  const near = draft.day && nearWord(draft.day, today);
  // A near day stands alone, «сегодня»; another day is joined with its date, «среда, 5 марта».
  const day = near ?? (when && `${when.day}, ${when.date}`);
  const people = participantIds.map((id) => members.get(id)?.displayName);
  // The end is spoken only when a duration was set, so a plain whole-day event doesn't say «весь
  // день». An id that is not in `members` yields undefined and is dropped below with the other
  // empty parts.
  const parts = [
    day?.toLowerCase(),
    when?.time,
    draft.durationMin && when?.until,
    repeatChip(draft, today),
    ...people,
  ];
  return [KIND_LABEL[kind], ...parts.filter(Boolean)].join(', ');
}

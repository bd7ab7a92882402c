import { endOrHourLater } from '@/contracts/rules/clash';
import { parseWhenPeriod } from '@/contracts/rules/phrase/day/period';
import { wholeWords } from '@/contracts/rules/phrase/language/words';
import {
  addWallDays,
  dayStart,
  findZonedTime,
  getZonedParts,
  MS_PER_DAY,
  mondayFirst,
  nextDayStartOf,
  type WallDate,
} from '@/contracts/rules/zonedTime';
import { canSee } from '../../members/visibility';
import { inZone } from '../../records/inZone';
import type { EventRow, MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { type Heard, whenIn } from '../words/heard';

// The calendar for answering questions: which period is meant, what is planned, and what is free.

export type Span = { from: number; to: number };
export type DatedRow = EventRow & { startsAt: string };

const HOUR_MS = 3_600_000;
const MAX_SLOTS = 20;

/** What a member can see of the family's plans, earliest first. */
export const plansOf = ({ store }: Service, me: MemberRow): DatedRow[] =>
  store.events
    .ofFamily(me.familyId)
    .map((row) => inZone(row, me.profile.timezone))
    .filter((row): row is DatedRow => row.startsAt !== null)
    .filter((row) => row.status === 'CONFIRMED' && canSee(me, row))
    .sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt));

/** A trip that began yesterday is a plan for today too. */
export const touches = ({ from, to }: Span, { startsAt, endsAt }: DatedRow) =>
  Date.parse(startsAt) < to && (endsAt ? Date.parse(endsAt) > from : Date.parse(startsAt) >= from);

export function daysFrom(first: WallDate, count: number, { now, timeZone }: Heard): Span {
  const startOf = (day: WallDate) => dayStart(day, timeZone)?.getTime() ?? now.getTime();
  return { from: startOf(first), to: startOf(addWallDays(first, count)) };
}

export const THIS_WEEK = wholeWords('на (?:этой )?неделе');
const YEARS_AHEAD = /через (\d{1,3}) (?:года?|лет)/;

/** The day or the period that the question names, if it names one. */
export function spanIn(heard: Heard): Span | null {
  const { norm, now, timeZone } = heard;
  const period = parseWhenPeriod(norm, { now, timeZone });
  if (period) return { from: period.from.getTime(), to: period.to.getTime() };

  const days = (first: WallDate, count: number) => daysFrom(first, count, heard);
  const today = getZonedParts(now, timeZone);
  if (THIS_WEEK.test(norm)) return days(today, 7 - mondayFirst(today.weekday));
  const [, years] = YEARS_AHEAD.exec(norm) ?? [];
  if (years) return days(addWallDays(today, Number(years) * 365), 1);

  const when = whenIn(heard.text, heard);
  if (!when?.hasDate) return null;
  const first = getZonedParts(when.startsAt, timeZone);
  return days(first, norm.includes('выходн') && first.weekday === 6 ? 2 : 1);
}

const DAY_PARTS = [
  { words: wholeWords('утром'), from: 9, to: 12 },
  { words: wholeWords('днем'), from: 12, to: 18 },
  { words: wholeWords('после обеда'), from: 13, to: 21 },
  { words: wholeWords('вечером'), from: 18, to: 21 },
];
const WAKING_HOURS = { from: 9, to: 21 };

/** The hours of each day in which free time is offered, without those that have passed. */
export function hoursIn({ from, to }: Span, { norm, now, timeZone }: Heard): Span[] {
  const hours = DAY_PARTS.find(({ words }) => words.test(norm)) ?? WAKING_HOURS;
  // Rounded up, so that nobody is offered free time from 14:07.
  const soonest = Math.ceil(now.getTime() / (HOUR_MS / 4)) * (HOUR_MS / 4);
  const spans: Span[] = [];
  for (let day = from; day < to; day = nextDayStartOf(day, timeZone).getTime()) {
    const date = getZonedParts(day, timeZone);
    const at = (hour: number) =>
      findZonedTime({ ...date, hour, minute: 0 }, timeZone)?.getTime() ?? day + hour * HOUR_MS;
    spans.push({ from: Math.max(at(hours.from), soonest), to: at(hours.to) });
  }
  return spans.filter((span) => span.from < span.to);
}

/**
 * «Что завтра вечером?» asks for a part of the day. Records without a time belong to every part.
 */
export function isInDayPart(row: DatedRow, span: Span, heard: Heard) {
  const isNamed = DAY_PARTS.some(({ words }) => words.test(heard.norm));
  return !isNamed || row.allDay || hoursIn(span, heard).some((hours) => touches(hours, row));
}

/** A task takes no time; an event for the whole day takes all of it. */
export function busyTimeOf({ recordType, startsAt, endsAt, allDay }: DatedRow): Span | null {
  if (recordType === 'TASK') return null;
  const from = Date.parse(startsAt);
  return { from, to: allDay && !endsAt ? from + MS_PER_DAY : endOrHourLater(startsAt, endsAt) };
}

/** The gaps of an hour or more between the plans. */
export function freeIn(hours: Span[], plans: DatedRow[]): Span[] {
  const busy = plans.flatMap((plan) => busyTimeOf(plan) ?? []);
  const slots = hours.flatMap(({ from, to }) => {
    const gaps: Span[] = [];
    let free = from;
    for (const taken of busy) {
      if (taken.from >= to || taken.to <= free) continue;
      gaps.push({ from: free, to: taken.from });
      free = taken.to;
    }
    return [...gaps, { from: free, to }];
  });
  return slots.filter(({ from, to }) => to - from >= HOUR_MS).slice(0, MAX_SLOTS);
}

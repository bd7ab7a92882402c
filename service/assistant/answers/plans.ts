import { ANSWER_SLOTS_LIMIT } from '@/contracts/chat/constants';
import { endOrHourLater } from '@/contracts/rules/clash';
import { wholeWords } from '@/contracts/rules/phrase/language/words';
import {
  addWallDays,
  dayStart,
  findZonedTime,
  getZonedParts,
  MS_PER_DAY,
  MS_PER_HOUR,
  nextDayStartOf,
  type WallDate,
} from '@/contracts/rules/zonedTime';
import { canSee } from '../../members/visibility';
import { inZone } from '../../records/inZone';
import type { EventRow, MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';

// The calendar for answering questions: what is planned, and what is free.

/** `except`: «в среду и в пятницу» leaves out Thursday. */
export type Span = { from: number; to: number; except?: Span };
export type DatedRow = EventRow & { startsAt: string };

/** What a member can see of the family's records, earliest first, and without a day last. */
export const recordsFor = ({ store }: Service, me: MemberRow): EventRow[] =>
  store.events
    .ofFamily(me.familyId)
    .filter((row) => row.status === 'CONFIRMED' && canSee(me, row))
    .map((row) => inZone(row, me.profile.timezone))
    .sort((a, b) => (a.startsAt ?? 'never').localeCompare(b.startsAt ?? 'never'));

export const plansOf = (service: Service, me: MemberRow): DatedRow[] =>
  recordsFor(service, me).filter((row): row is DatedRow => row.startsAt !== null);

/** A trip that began yesterday is a plan for today too. */
export function touches({ from, to, except }: Span, { startsAt, endsAt }: DatedRow): boolean {
  const start = Date.parse(startsAt);
  const end = endsAt ? Date.parse(endsAt) : start;
  const isBetween = except && start >= except.from && start < except.to && end <= except.to;
  return start < to && (endsAt ? end > from : start >= from) && !isBetween;
}

export function daysFrom(first: WallDate, count: number, { now, timeZone }: Heard): Span {
  const startOf = (day: WallDate) => dayStart(day, timeZone)?.getTime() ?? now.getTime();
  return { from: startOf(first), to: startOf(addWallDays(first, count)) };
}

const DAY_PARTS = [
  { words: wholeWords('утром|с утра'), from: 0, to: 12 },
  { words: wholeWords('днем'), from: 12, to: 18 },
  { words: wholeWords('после обеда'), from: 13, to: 24 },
  { words: wholeWords('вечером|на вечер'), from: 18, to: 24 },
];
export const dayPartIn = (norm: string) => DAY_PARTS.find(({ words }) => words.test(norm));

/** Free time is offered only between these hours. */
const WAKING_HOURS = { from: 9, to: 21 };

/** These hours of each day. */
function hoursOfDays({ from, to, except }: Span, hours: Span, timeZone: string): Span[] {
  const spans: Span[] = [];
  for (let day = from; day < to; day = nextDayStartOf(day, timeZone).getTime()) {
    if (except && day >= except.from && day < except.to) continue;
    const date = getZonedParts(day, timeZone);
    const at = (hour: number) =>
      hour === 24
        ? nextDayStartOf(day, timeZone).getTime()
        : (findZonedTime({ ...date, hour, minute: 0 }, timeZone)?.getTime() ?? day);
    spans.push({ from: at(hours.from), to: at(hours.to) });
  }
  return spans;
}

/** The hours of each day in which free time is offered, without those that have passed. */
export function hoursIn(span: Span, { norm, now, timeZone }: Heard): Span[] {
  const part = dayPartIn(norm) ?? WAKING_HOURS;
  const hours = {
    from: Math.max(part.from, WAKING_HOURS.from),
    to: Math.min(part.to, WAKING_HOURS.to),
  };
  // Rounded up, so that nobody is offered free time from 14:07.
  const soonest = Math.ceil(now.getTime() / (MS_PER_HOUR / 4)) * (MS_PER_HOUR / 4);
  return hoursOfDays(span, hours, timeZone)
    .map(({ from, to }) => ({ from: Math.max(from, soonest), to }))
    .filter(({ from, to }) => from < to);
}

/**
 * «Что завтра вечером?» asks for a part of the day. Records without a time belong to every part.
 */
export function isInDayPart(row: DatedRow, span: Span, { norm, timeZone }: Heard) {
  const part = dayPartIn(norm);
  if (!part || row.allDay) return true;
  return hoursOfDays(span, part, timeZone).some((hours) => touches(hours, row));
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
  return slots.filter(({ from, to }) => to - from >= MS_PER_HOUR).slice(0, ANSWER_SLOTS_LIMIT);
}

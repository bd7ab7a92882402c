import type { EventRepeat } from '@/contracts/calendar';
import { MAX_CALENDAR_HORIZON_DAYS } from '@/contracts/constants';
import { EVERY_DAY, firstOccurrenceFrom, occurrencesAfter } from '@/contracts/rules/repeats';
import { getZonedParts, MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { isActive } from '@/time/recordTiming';
import { dayKeyOfInstant, dayRange, wallFromDayKey } from '@/time/wallDate';
import { canSee } from '../members/visibility';
import type { EventRow, MemberRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { movedTo, onDay } from './movedRecord';
import { usualOf } from './ownFields';
import { ruleOf } from './repeatRule';
import { timelyRecord } from './timelyRecord';
import { bringNext } from './turns';

// A repeating event is stored as one record for each day, its lessons. Of a repeating task, only the
// turn that is due has a record: see `turns.ts`.

/** The start on the repeat's first day, counted from the record's own day. */
function firstStart({ now }: Service, record: EventRow, repeat: EventRepeat) {
  const { startsAt, timezone } = record;
  const from = getZonedParts(startsAt ?? now(), timezone);
  return firstOccurrenceFrom(ruleOf(repeat, record), from, timezone)?.toISOString();
}

/** The days of the repeat after the given one. */
export function daysAfter(
  service: Service,
  lesson: EventRow,
  repeat: EventRepeat,
  day = dayOf(lesson),
): string[] {
  const { timezone: timeZone } = lesson;
  const after = dayRange(wallFromDayKey(day), { timeZone }).from;
  const horizon = service.now().getTime() + MAX_CALENDAR_HORIZON_DAYS * MS_PER_DAY;
  return occurrencesAfter(ruleOf(repeat, lesson), after, horizon, timeZone).map((start) =>
    dayKeyOfInstant(start, { timeZone }),
  );
}

/** A new lesson like this one. */
export const another = (service: Service, lesson: EventRow, day: string): EventRow =>
  timelyRecord(service, { ...onDay(lesson, day), id: newId(), requestKey: null });

export const dayOf = ({ startsAt, createdAt, timezone }: EventRow) =>
  dayKeyOfInstant(startsAt ?? createdAt, { timeZone: timezone });

/** The day of the series to which a lesson belongs, wherever it has been moved. */
export const plannedDayOf = (lesson: EventRow) => dayOf(usualOf(lesson));

/** Makes the record the first of a series, on the repeat's first day. */
export function startSeries(service: Service, record: EventRow, repeat: EventRepeat): EventRow {
  const { store } = service;
  // Weekdays apply with every cadence, so "the 5th of each month" needs all of them.
  const isByDate = repeat.cadence?.kind === 'monthDay' || repeat.cadence?.kind === 'yearly';
  const kept = isByDate ? { ...repeat, weekdays: EVERY_DAY } : repeat;
  // A record that is done stays on its day.
  const start = record.completedAt && record.startsAt ? null : firstStart(service, record, kept);

  const series = store.series.put({ id: newId(), familyId: record.familyId, repeat: kept });
  const first = store.events.put(
    timelyRecord(service, {
      ...(start ? movedTo(record, start) : record),
      allDay: record.startsAt ? record.allDay : true,
      seriesId: series.id,
    }),
  );
  if (first.recordType === 'EVENT') {
    for (const day of daysAfter(service, first, kept)) {
      store.events.put(another(service, first, day));
    }
  }
  if (first.completedAt) bringNext(service, first, first.completedAt);
  return first;
}

/** The later records of the series that aren't done yet, and that the member can see. */
export function laterOnes({ store }: Service, me: MemberRow, row: EventRow): EventRow[] {
  const { seriesId, startsAt } = row;
  if (!seriesId || !startsAt) return [];
  return store.events
    .where('seriesId', seriesId)
    .filter((one) => !one.completedAt && canSee(me, one) && (one.startsAt ?? '') > startsAt);
}

/** The same without cancelled ones. */
export const laterActiveOnes = (service: Service, me: MemberRow, row: EventRow): EventRow[] =>
  laterOnes(service, me, row).filter(isActive);

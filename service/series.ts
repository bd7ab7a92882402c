import type { EventRepeat } from '@/contracts/calendar';
import { MAX_CALENDAR_HORIZON_DAYS } from '@/contracts/constants';
import { firstOccurrenceFrom, occurrencesAfter, type SeriesRule } from '@/contracts/rules/repeats';
import {
  dayStart,
  getZonedParts,
  type Instant,
  MS_PER_DAY,
  nextDayStartOf,
  toMs,
} from '@/contracts/rules/zonedTime';
import { isActive } from '@/time/recordTiming';
import { dayKeyOfInstant, dayRange, wallFromDayKey } from '@/time/wallDate';
import { movedTo } from './movedRecord';
import type { EventRow, MemberRow } from './rows';
import { newId } from './secrets';
import type { Service } from './service';
import { timelyRecord } from './timelyRecord';
import { canSee } from './visibility';

// An event that repeats is laid out as one record a day. A task that repeats is a single
// record, which comes back for its next day once it is done.

const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];

function ruleOf(repeat: EventRepeat, { startsAt, allDay, timezone }: EventRow): SeriesRule {
  const start = startsAt && !allDay ? getZonedParts(startsAt, timezone) : null;
  return {
    weekdays: repeat.weekdays,
    cadence: repeat.cadence,
    endsOn: repeat.endsOn ? dayStart(wallFromDayKey(repeat.endsOn), timezone) : null,
    timeMinutes: start && start.hour * 60 + start.minute,
  };
}

/** The start of the first day that belongs to the repeat, from the record's own day on. */
export function firstStart({ now }: Service, record: EventRow, repeat: EventRepeat) {
  const { startsAt, timezone } = record;
  const from = getZonedParts(startsAt ?? now(), timezone);
  return firstOccurrenceFrom(ruleOf(repeat, record), from, timezone)?.toISOString();
}

/** New lessons like this one, for every day of the repeat after the one that it stands for. */
export function lessonsAfter(service: Service, lesson: EventRow, repeat: EventRepeat): EventRow[] {
  const { plannedDay: _, ...model } = lesson;
  const { timezone } = lesson;
  const after = dayRange(wallFromDayKey(plannedDayOf(lesson)), { timeZone: timezone }).from;
  const horizon = service.now().getTime() + MAX_CALENDAR_HORIZON_DAYS * MS_PER_DAY;
  return occurrencesAfter(ruleOf(repeat, lesson), after, horizon, timezone).map((start) =>
    timelyRecord(service, {
      ...movedTo(model, start.toISOString()),
      id: newId(),
      requestKey: null,
    }),
  );
}

export const dayOf = ({ startsAt, createdAt, timezone }: EventRow) =>
  dayKeyOfInstant(startsAt ?? createdAt, { timeZone: timezone });

export const plannedDayOf = (lesson: EventRow) => lesson.plannedDay ?? dayOf(lesson);

/** Makes the record the first of a series, on the first day that belongs to it. */
export function startSeries(service: Service, record: EventRow, repeat: EventRepeat): EventRow {
  const { store } = service;
  // Weekdays hold under every cadence; for "the 5th of each month" they must not narrow it.
  const isByDate = repeat.cadence?.kind === 'monthDay' || repeat.cadence?.kind === 'yearly';
  const kept = isByDate ? { ...repeat, weekdays: EVERY_DAY } : repeat;
  // What is done stays on its day.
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
    for (const lesson of lessonsAfter(service, first, kept)) store.events.put(lesson);
  }
  if (first.completedAt) bringNext(service, first, first.completedAt);
  return first;
}

/** The later records of the series that still stand. Somebody else's secret is not one of them. */
export function laterOnes({ store }: Service, me: MemberRow, row: EventRow): EventRow[] {
  const { seriesId, startsAt } = row;
  if (!seriesId || !startsAt) return [];
  return store.events
    .where('seriesId', seriesId)
    .filter((one) => isActive(one) && canSee(me, one) && (one.startsAt ?? '') > startsAt);
}

/**
 * A done task of a series comes back for the next day after that on which it was done. What a child
 * reports in the evening may be counted in the morning: then that is today.
 */
export function bringNext(service: Service, done: EventRow, doneAt: Instant) {
  const { store, now } = service;
  const { seriesId, timezone } = done;
  const repeat = seriesId && store.series.get(seriesId)?.repeat;
  if (!repeat || !done.startsAt) return;
  // Opened again and done once more, while its next day was done as well.
  if (store.events.where('seriesId', seriesId).some((one) => !one.completedAt)) return;

  const nextDay = nextDayStartOf(Math.max(toMs(doneAt), toMs(done.startsAt)), timezone);
  const from = getZonedParts(Math.max(toMs(now()), toMs(nextDay)), timezone);
  const start = firstOccurrenceFrom(ruleOf(repeat, done), from, timezone);
  if (!start) return;
  const createdAt = now().toISOString();
  store.events.put(
    timelyRecord(service, {
      ...movedTo(done, start.toISOString()),
      id: newId(),
      completedAt: null,
      checkRequestedAt: null,
      checkRequestedById: null,
      requestKey: null,
      followsId: done.id,
      createdAt,
      remindFrom: createdAt,
    }),
  );
}

/** The task is open again after all: its next day must not stand beside it. */
export function takeNextBack({ store }: Service, reopened: EventRow) {
  for (const next of store.events.where('followsId', reopened.id)) {
    if (!next.completedAt && !next.checkRequestedAt) store.events.remove(next.id);
  }
}

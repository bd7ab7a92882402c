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
import { canSee } from '../members/visibility';
import type { EventRow, MemberRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { movedTo, onDay } from './movedRecord';
import { usualOf } from './ownFields';
import { timelyRecord } from './timelyRecord';

// A repeating event is stored as one record for each day. A repeating task is a single record: once
// it is done, a new one is created for its next day.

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

/** The start on the repeat's first day, counted from the record's own day. */
export function firstStart({ now }: Service, record: EventRow, repeat: EventRepeat) {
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

/** Lessons of one series may have different repeats, if its weekdays were changed from some day on. */
export const repeatIdOf = ({ seriesId, repeatId = seriesId }: EventRow) => repeatId;

export function repeatOf({ store }: Service, row: EventRow) {
  const id = repeatIdOf(row);
  return id === undefined ? undefined : store.series.get(id);
}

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

/** The later records of the series that are still active, and visible to the member. */
export function laterOnes({ store }: Service, me: MemberRow, row: EventRow): EventRow[] {
  const { seriesId, startsAt } = row;
  if (!seriesId || !startsAt) return [];
  return store.events
    .where('seriesId', seriesId)
    .filter((one) => isActive(one) && canSee(me, one) && (one.startsAt ?? '') > startsAt);
}

/** The turn of a task that came after this one. */
export const turnAfter = ({ store }: Service, { id, seriesId, startsAt }: EventRow) =>
  store.events
    .where('seriesId', seriesId ?? '')
    .find((one) => one.followsId === id || (one.startsAt ?? '') > (startsAt ?? ''));

/**
 * Creates the next turn of a repeating task once this one is done: on its first day after the one on
 * which it was done. If a child reports it in the evening and an adult accepts it the next morning,
 * that may be today.
 */
export function bringNext(service: Service, done: EventRow, doneAt: Instant) {
  const { startsAt, timezone } = done;
  // A task that was reopened and done again has its next turn already.
  if (!startsAt || turnAfter(service, done)) return;
  const nextDay = nextDayStartOf(Math.max(toMs(doneAt), toMs(startsAt)), timezone);
  const from = new Date(Math.max(toMs(service.now()), toMs(nextDay)));
  const restsUntil = nextDayStartOf(doneAt, timezone).toISOString();
  addTurn(service, { ...done, restsUntil }, from, service.now());
}

/**
 * Creates the next turn of a task that nobody has ticked on its day. Turns whose day has passed since
 * are left out.
 */
export function bringAfterMissed(service: Service, missed: EventRow) {
  const { startsAt, timezone } = missed;
  const repeat = repeatOf(service, missed)?.repeat;
  if (!startsAt || !repeat) return;
  const today = dayStart(getZonedParts(service.now(), timezone), timezone) ?? service.now();
  const passed = occurrencesAfter(ruleOf(repeat, missed), startsAt, toMs(today) - 1, timezone);
  // Its reminders count from the moment at which it came, even if no phone has asked since.
  const came = nextDayStartOf(passed.at(-1) ?? startsAt, timezone);
  addTurn(service, missed, came, came);
}

function addTurn(service: Service, last: EventRow, from: Date, came: Date) {
  const { timezone } = last;
  const repeat = repeatOf(service, last)?.repeat;
  if (!repeat) return;
  const start = firstOccurrenceFrom(ruleOf(repeat, last), getZonedParts(from, timezone), timezone);
  if (!start) return;
  const createdAt = service.now().toISOString();
  const next: EventRow = {
    ...movedTo(last, start.toISOString()),
    id: newId(),
    status: 'CONFIRMED',
    completedAt: null,
    checkRequestedAt: null,
    checkRequestedById: null,
    requestKey: null,
    followsId: last.id,
    createdAt,
    updatedAt: createdAt,
    remindFrom: came.toISOString(),
  };
  service.store.events.put(timelyRecord({ ...service, now: () => came }, next));
}

/**
 * Removes the next turn of a reopened task, so that it isn't in the list twice. It stays if somebody
 * has changed it, or if its time has come anyway.
 */
export function takeNextBack(service: Service, { id, startsAt, timezone }: EventRow) {
  const { store, now } = service;
  if (startsAt && nextDayStartOf(startsAt, timezone) <= now()) return;
  for (const next of store.events.where('followsId', id)) {
    const isUntouched = next.updatedAt === next.createdAt;
    if (isUntouched && !next.completedAt && !next.checkRequestedAt) store.events.remove(next.id);
  }
}

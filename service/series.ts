import type { EventRepeat } from '@/contracts/calendar';
import { MAX_CALENDAR_HORIZON_DAYS } from '@/contracts/constants';
import { firstOccurrenceFrom, occurrencesAfter, type SeriesRule } from '@/contracts/rules/repeats';
import { addWallDays, dayStart, getZonedParts, MS_PER_DAY } from '@/contracts/rules/zonedTime';
import type { EventRow } from './rows';
import { newId } from './secrets';
import type { Service } from './service';

// An event that repeats is laid out as one record a day. A task that repeats is a single
// record, which comes back for its next day once it is done.

const EVERY_DAY = [0, 1, 2, 3, 4, 5, 6];

function ruleOf(repeat: EventRepeat, { startsAt, allDay, timezone }: EventRow): SeriesRule {
  const [year = 0, month = 0, day = 0] = (repeat.endsOn ?? '').split('-').map(Number);
  const start = startsAt && !allDay ? getZonedParts(startsAt, timezone) : null;
  return {
    weekdays: repeat.weekdays,
    cadence: repeat.cadence,
    endsOn: repeat.endsOn ? dayStart({ year, month, day }, timezone) : null,
    timeMinutes: start && start.hour * 60 + start.minute,
  };
}

const lengthOf = ({ startsAt, endsAt }: EventRow) =>
  startsAt && endsAt ? Date.parse(endsAt) - Date.parse(startsAt) : null;

const moved = (row: EventRow, start: Date): EventRow => {
  const length = lengthOf(row);
  const endsAt = length === null ? null : new Date(start.getTime() + length).toISOString();
  return { ...row, startsAt: start.toISOString(), endsAt };
};

/** Makes the record the first of a series. */
export function startSeries(service: Service, first: EventRow, repeat: EventRepeat): EventRow {
  const { store, now } = service;
  // Weekdays hold under every cadence; for "the 5th of each month" they must not narrow it.
  const isByDate = repeat.cadence?.kind === 'monthDay' || repeat.cadence?.kind === 'yearly';
  const kept = isByDate ? { ...repeat, weekdays: EVERY_DAY } : repeat;
  const series = store.series.put({ id: newId(), familyId: first.familyId, repeat: kept });
  const row = { ...first, seriesId: series.id };
  const rule = ruleOf(kept, first);

  if (!row.startsAt) {
    const today = getZonedParts(now(), row.timezone);
    const start = firstOccurrenceFrom(rule, today, row.timezone);
    return store.events.put({ ...row, startsAt: start?.toISOString() ?? null, allDay: true });
  }
  store.events.put(row);
  if (row.recordType === 'EVENT') {
    const horizon = now().getTime() + MAX_CALENDAR_HORIZON_DAYS * MS_PER_DAY;
    for (const start of occurrencesAfter(rule, row.startsAt, horizon, row.timezone)) {
      store.events.put({ ...moved(row, start), id: newId(), requestKey: null });
    }
  }
  return row;
}

/** The later records of the series that still stand. */
export function laterOnes({ store }: Service, row: EventRow): EventRow[] {
  const { seriesId, startsAt } = row;
  if (!seriesId || !startsAt) return [];
  return store.events
    .where('seriesId', seriesId)
    .filter((one) => one.status === 'CONFIRMED' && (one.startsAt ?? '') > startsAt);
}

/** This record stands alone from now on: what would have followed is gone, and the series ends before it. */
export function endSeries(service: Service, row: EventRow): EventRow {
  const { store } = service;
  const series = row.seriesId && store.series.get(row.seriesId);
  if (series && row.startsAt) {
    for (const { id } of laterOnes(service, row)) store.events.remove(id);
    const { year, month, day } = getZonedParts(row.startsAt, row.timezone);
    const endsOn = new Date(Date.UTC(year, month - 1, day - 1)).toISOString().slice(0, 10);
    store.series.put({ ...series, repeat: { ...series.repeat, endsOn } });
  }
  const { seriesId: _, ...alone } = row;
  return store.events.put(alone);
}

/** A done task of a series comes back for its next day. */
export function bringNext(service: Service, done: EventRow) {
  const { store, now } = service;
  const repeat = done.seriesId && store.series.get(done.seriesId)?.repeat;
  if (!repeat || !done.startsAt) return;

  const latest = new Date(Math.max(now().getTime(), Date.parse(done.startsAt)));
  const nextDay = addWallDays(getZonedParts(latest, done.timezone), 1);
  const start = firstOccurrenceFrom(ruleOf(repeat, done), nextDay, done.timezone);
  if (!start) return;
  const createdAt = now().toISOString();
  store.events.put({
    ...moved(done, start),
    id: newId(),
    completedAt: null,
    checkRequestedAt: null,
    checkRequestedById: null,
    requestKey: null,
    followsId: done.id,
    createdAt,
    remindFrom: createdAt,
  });
}

/** The task is open again after all: its next day must not stand beside it. */
export function takeNextBack({ store }: Service, reopened: EventRow) {
  for (const next of store.events.where('followsId', reopened.id)) {
    if (!next.completedAt && !next.checkRequestedAt) store.events.remove(next.id);
  }
}

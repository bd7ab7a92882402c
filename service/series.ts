import type { EventRepeat } from '@/contracts/calendar';
import { MAX_CALENDAR_HORIZON_DAYS } from '@/contracts/constants';
import { firstOccurrenceFrom, occurrencesAfter, type SeriesRule } from '@/contracts/rules/repeats';
import { addWallDays, dayStart, getZonedParts, MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { dayKey, wallFromDayKey } from '@/time/wallDate';
import { movedTo } from './movedRecord';
import type { EventRow } from './rows';
import { newId } from './secrets';
import type { Service } from './service';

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

/** Makes the record the first of a series, on the first day that belongs to it. */
export function startSeries(service: Service, record: EventRow, repeat: EventRepeat): EventRow {
  const { store, now } = service;
  const { familyId, startsAt, timezone } = record;
  // Weekdays hold under every cadence; for "the 5th of each month" they must not narrow it.
  const isByDate = repeat.cadence?.kind === 'monthDay' || repeat.cadence?.kind === 'yearly';
  const kept = isByDate ? { ...repeat, weekdays: EVERY_DAY } : repeat;
  const rule = ruleOf(kept, record);
  const start = firstOccurrenceFrom(rule, getZonedParts(startsAt ?? now(), timezone), timezone);

  const series = store.series.put({ id: newId(), familyId, repeat: kept });
  const first = store.events.put({
    ...(start ? movedTo(record, start.toISOString()) : record),
    allDay: startsAt ? record.allDay : true,
    seriesId: series.id,
  });
  if (first.recordType === 'EVENT' && first.startsAt) {
    const horizon = now().getTime() + MAX_CALENDAR_HORIZON_DAYS * MS_PER_DAY;
    for (const next of occurrencesAfter(rule, first.startsAt, horizon, timezone)) {
      store.events.put({ ...movedTo(first, next.toISOString()), id: newId(), requestKey: null });
    }
  }
  return first;
}

/** The later records of the series that still stand. */
export function laterOnes({ store }: Service, row: EventRow): EventRow[] {
  const { seriesId, startsAt } = row;
  if (!seriesId || !startsAt) return [];
  return store.events
    .where('seriesId', seriesId)
    .filter((one) => one.status === 'CONFIRMED' && (one.startsAt ?? '') > startsAt);
}

/** Takes away what would have followed the record: the series ends the day before it. */
export function endSeries(service: Service, row: EventRow) {
  const { store } = service;
  const series = row.seriesId && store.series.get(row.seriesId);
  if (!series || !row.startsAt) return;
  for (const { id } of laterOnes(service, row)) store.events.remove(id);
  const endsOn = dayKey(addWallDays(getZonedParts(row.startsAt, row.timezone), -1));
  store.series.put({ ...series, repeat: { ...series.repeat, endsOn } });
}

/** A done task of a series comes back for its next day. */
export function bringNext(service: Service, done: EventRow) {
  const { store, now } = service;
  const { seriesId } = done;
  const repeat = seriesId && store.series.get(seriesId)?.repeat;
  if (!repeat || !done.startsAt) return;
  // Opened again and done once more, while its next day was done as well.
  if (store.events.where('seriesId', seriesId).some((one) => !one.completedAt)) return;

  const latest = new Date(Math.max(now().getTime(), Date.parse(done.startsAt)));
  const nextDay = addWallDays(getZonedParts(latest, done.timezone), 1);
  const start = firstOccurrenceFrom(ruleOf(repeat, done), nextDay, done.timezone);
  if (!start) return;
  const createdAt = now().toISOString();
  store.events.put({
    ...movedTo(done, start.toISOString()),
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

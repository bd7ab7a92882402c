import { firstOccurrenceFrom, occurrencesAfter } from '@/contracts/rules/repeats';
import {
  dayStart,
  getZonedParts,
  type Instant,
  nextDayStartOf,
  toMs,
} from '@/contracts/rules/zonedTime';
import type { EventRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { movedTo } from './movedRecord';
import { repeatOf, ruleOf } from './repeatRule';
import { timelyRecord } from './timelyRecord';

// A repeating task has a record for each of its turns. The next one is created once a turn is done,
// or its day is over.

/** Whether the day of a turn is over. */
export const isOver = ({ now }: Service, { startsAt, timezone }: EventRow) =>
  startsAt !== null && nextDayStartOf(startsAt, timezone) <= now();

/** The turn of a task that came after this one. Either may have been moved to another day since. */
export const turnAfter = ({ store }: Service, { id, seriesId, createdAt }: EventRow) =>
  store.events
    .where('seriesId', seriesId ?? '')
    .find((one) => one.followsId === id || one.createdAt > createdAt);

/**
 * Creates the next turn of a repeating task once this one is done: on its first day after the one on
 * which it was done. If a child reports it in the evening and an adult accepts it the next morning,
 * that may be today.
 */
export function bringNext(service: Service, done: EventRow, doneAt: Instant) {
  const { timezone } = done;
  // A task that was reopened and done again has its next turn already.
  if (turnAfter(service, done)) return;
  const last = ownDayOf(service, done) ?? doneAt;
  const nextDay = nextDayStartOf(Math.max(toMs(doneAt), toMs(last)), timezone);
  const from = new Date(Math.max(toMs(service.now()), toMs(nextDay)));
  const restsUntil = nextDayStartOf(doneAt, timezone).toISOString();
  addTurn(service, { ...done, restsUntil }, from, service.now());
}

/**
 * The day of the repeat for which a turn stands. If Thursday's was moved to Wednesday, it isn't due
 * again on Thursday.
 */
function ownDayOf(service: Service, turn: EventRow): Instant | null {
  const { startsAt, movedFrom, timezone } = turn;
  const repeat = repeatOf(service, turn)?.repeat;
  if (!startsAt || !movedFrom || !repeat) return startsAt;
  const own = firstOccurrenceFrom(
    ruleOf(repeat, turn),
    getZonedParts(startsAt, timezone),
    timezone,
  );
  return own && own < nextDayStartOf(movedFrom, timezone) ? own : startsAt;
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
  // A child may have reported it, and waits for the check.
  const last = (missed.checkRequestedAt && ownDayOf(service, missed)) || startsAt;
  const passed = occurrencesAfter(ruleOf(repeat, missed), last, toMs(today) - 1, timezone);
  // Its reminders count from the moment at which it came, even if no phone has asked since.
  const came = nextDayStartOf(passed.at(-1) ?? last, timezone);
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
    // The last turn may have lost its day.
    allDay: last.startsAt ? last.allDay : true,
    id: newId(),
    status: 'CONFIRMED',
    completedAt: null,
    checkRequestedAt: null,
    checkRequestedById: null,
    requestKey: null,
    followsId: last.id,
    followsMissed: !last.completedAt,
    movedFrom: undefined,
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
export function takeNextBack(service: Service, reopened: EventRow) {
  const { store } = service;
  if (isOver(service, reopened)) return;
  for (const next of store.events.where('followsId', reopened.id)) {
    const isUntouched = next.updatedAt === next.createdAt;
    if (isUntouched && !next.completedAt && !next.checkRequestedAt) store.events.remove(next.id);
  }
}

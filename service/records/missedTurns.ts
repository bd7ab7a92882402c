import { nextDayStartOf } from '@/contracts/rules/zonedTime';
import { adultsOf } from '../members/relatives';
import type { EventRow } from '../store/rows';
import type { Service } from '../store/service';
import { deleteRecord } from './records';
import { bringAfterMissed, bringNext, isOver, turnAfter } from './turns';

// A pill that nobody has ticked today is due again tomorrow. So the next turn of a repeating task
// comes when the day of the last one is over, and the missed one stays beside it until the next day.

/** There is no timer: this runs before the first request of every quarter of an hour. */
export function bringDueTurns(service: Service) {
  const { store } = service;
  store.transaction(() => {
    // The latest first: whether a missed one stays depends on those after it.
    for (const turn of store.events.where('recordType', 'TASK').toReversed()) {
      if (!turn.seriesId || turn.completedAt || !isOver(service, turn)) continue;
      // Perhaps with a new repeat, or none.
      const next = turnAfter(service, turn) ?? store.events.where('followsId', turn.id)[0];
      if (!next) bringAfterMissed(service, turn);
      else if (isOver(service, next) && wasMissed(turn, next) && !isInUse(service, turn, next)) {
        removeMissed(service, turn, next);
      }
    }
  });
}

/**
 * Whether the next turn came because nobody had ticked this one. False for a turn that was done and
 * reopened later: somebody wants it done again.
 */
const wasMissed = ({ id }: EventRow, { followsId, followsMissed = true }: EventRow) =>
  followsId !== id || followsMissed;

/** Whether somebody has changed the turn today, or may still need what is written in it. */
const isInUse = ({ now }: Service, turn: EventRow, next: EventRow) =>
  Boolean(turn.checkRequestedAt) ||
  nextDayStartOf(turn.updatedAt, turn.timezone) > now() ||
  (turn.description !== null && turn.description !== next.description);

/** What was still to be bought for it is needed for the next turn. */
function removeMissed(service: Service, missed: EventRow, next: EventRow) {
  const { store } = service;
  for (const purchase of store.purchases.where('eventId', missed.id)) {
    store.purchases.put({ ...purchase, eventId: next.id });
  }
  const [adult] = adultsOf(service, missed.familyId);
  const author = store.members.get(missed.authorId ?? '') ?? adult;
  if (author) deleteRecord(service, author, missed, { fate: null });
}

/**
 * Whoever deletes the latest turn ends the task. A missed one stays, but no other follows it. If the
 * turn was cancelled before, only that day was meant.
 */
export function endTurns(service: Service, deleted: EventRow, isUndo = false) {
  const { seriesId, recordType, status } = deleted;
  if (!seriesId || recordType !== 'TASK' || turnAfter(service, deleted)) return;
  // It has only just been moved to a past day, or repeated from there, and the next one is to come.
  if (!isUndo && isOver(service, deleted)) return bringAfterMissed(service, deleted);
  if (status === 'CANCELLED') return bringNext(service, deleted, service.now());
  for (const turn of service.store.events.where('seriesId', seriesId)) {
    service.store.events.put({ ...turn, seriesId: undefined });
  }
}

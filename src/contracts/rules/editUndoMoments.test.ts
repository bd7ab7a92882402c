/*
 * Checks at a fixed noon whether an edit can still be undone, passing the result of
 * `editUndoMoments` on to `undoAvailable`. Each row varies one applied move from evening to
 * evening.
 */
import { expect, test } from 'vitest';
import type { EditOfferCandidate, EditOfferPayload } from '../chat/editOffers';
import { editUndoMoments } from './editUndoMoments';
import { undoAvailable } from './undoWindow';

/**
 * All three share one day and the Moscow offset, so at noon the morning has passed and the evening
 * is ahead.
 */
const NOON = '2025-03-03T12:00:00+03:00';
const MORNING = '2025-03-03T10:00:00+03:00';
const EVENING = '2025-03-03T18:00:00+03:00';

// The first object overrides the candidate, the second the offer. Without an explicit time a
// morning start counts until its day ends. A candidate called `other` doesn't match the
// resolution, so no moments limit the undo.
test.each<[string, Partial<EditOfferCandidate>, Partial<EditOfferPayload>, boolean]>([
  ['both starts are ahead', {}, {}, true],
  ['the old start has passed', { startsAt: MORNING }, {}, false],
  ['the old day is not over', { startsAt: MORNING, hasExplicitTime: false }, {}, true],
  ['it had no date', { startsAt: null }, {}, true],
  ['the new start has passed', {}, { newStartsAt: MORNING }, false],
  ['the new day is not over', {}, { newStartsAt: MORNING, hasExplicitTime: false }, true],
  ['its own new start has passed', { newStartsAt: MORNING }, {}, false],
  ['another record was moved', { startsAt: MORNING, eventId: 'other' }, {}, true],
  ['it was cancelled, not moved', { startsAt: MORNING }, { operation: 'CANCEL' }, true],
])('whether an edit made at noon can be undone: %s', (_, candidate, changed, canUndo) => {
  const moments = editUndoMoments({
    messageId: 'said',
    operation: 'RESCHEDULE',
    newStartsAt: EVENING,
    hasExplicitTime: true,
    newOffsetsMin: null,
    timezone: 'Europe/Moscow',
    candidates: [
      { eventId: 'pool', title: 'Бассейн', startsAt: EVENING, hasExplicitTime: true, ...candidate },
    ],
    resolution: { outcome: 'applied', eventId: 'pool', auto: true },
    ...changed,
  });
  expect(undoAvailable(NOON, moments, NOON)).toBe(canUndo);
});

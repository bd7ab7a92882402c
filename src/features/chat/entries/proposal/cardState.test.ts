/*
 * Checks two rules of the card's state: what a reply to an action leaves on the card, and when the
 * chance to undo ends. Expected states are written as differences from `UNTOUCHED`.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { CardRecord } from '@/contracts/chat/cards';
import { type CardState, cardStateAfterAction, lastUndoMoment, UNTOUCHED } from './cardState';
import { sampleCard } from './sampleCard';

const held = sampleCard({ title: 'Прежняя' });
const card = sampleCard({ title: 'Новая' });
const duplicate = { recordIndex: 0, startsAt: '2025-03-07T06:00:00.000Z', hasExplicitTime: true };
const who = { recordIndex: 0, options: [{ memberId: 'a', displayName: 'Анна' }], openRecords: 1 };

test.each<[DeliveryActionReply, Partial<CardState>]>([
  [
    { result: 'duplicate_found', duplicate, card },
    { duplicate, replacement: card },
  ],
  [{ result: 'duplicate_found', duplicate }, { duplicate }],
  [{ result: 'duplicate_found' }, { replacement: held }],
  [{ result: 'participants_asked', participantsQuestion: who }, { whoQuestion: who }],
  [{ result: 'visibility', card }, { replacement: card }],
  [{ result: 'confirmed', duplicate }, { replacement: held }],
])('reply %# leaves one question at most, and the right card', (reply, state) => {
  // Starts with both questions open and a card held, so anything a reply fails to clear shows up.
  // Replies that bring neither a question nor a card are expected to keep `held`.
  const before = { duplicate, whoQuestion: who, replacement: held };
  expect(cardStateAfterAction(before, reply)).toEqual({ ...UNTOUCHED, ...state });
});

// An untimed record lasts to the end of its day: 21:00 UTC on 7 March is midnight in Moscow. One
// undated record removes the limit for the whole card.
test.each<[string, Partial<CardRecord>[], string | null]>([
  ['the latest start', [{ startsAt: '2025-03-09T06:00:00.000Z' }, {}], '2025-03-09T06:00:00.000Z'],
  ['the end of an untimed day', [{}, { hasExplicitTime: false }], '2025-03-07T21:00:00.000Z'],
  ['no moment, with an undated record', [{}, { startsAt: null }], null],
])('the end of the undo period: %s', (_, records, moment) => {
  // `&&` lets null through; other moments are compared as milliseconds.
  expect(lastUndoMoment(sampleCard(...records))).toBe(moment && Date.parse(moment));
});

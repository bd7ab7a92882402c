/*
 * Checks how edits made by hand are laid over a draft read from a phrase. The helpers work as the
 * form would: they first compute the draft as shown from the edits so far, then derive the next
 * edits from it. Edits are never applied to an already edited draft, only to the same original
 * one.
 */
import type { DraftEdits } from '@/time/recordForm/draft';
import { applyEdits, editsOfPreset, memberToggled, NO_EDITS, privacySwitched } from './edits';
import { sampleDraft } from './sampleDraft';

const today = { year: 2025, month: 3, day: 3 };
const football = sampleDraft({ participantIds: ['lev'], repeat: [3] });
const ticket = (edits: DraftEdits) => applyEdits(football, edits, today);
const tap = (edits: DraftEdits, memberId: string) =>
  memberToggled(edits, ticket(edits), memberId, 'anna');
const flip = (edits: DraftEdits, onlyMine: boolean) =>
  privacySwitched(edits, {
    onlyMine,
    selfId: 'anna',
    participantIds: ticket(edits).participantIds,
  });

test('a preset’s day beats the typed one; the typed time stays', () => {
  const day = { year: 2025, month: 4, day: 1 };
  expect(ticket(editsOfPreset({ kind: 'event', day }))).toMatchObject({ day, time: football.time });
});

// The draft lasts three days, 3 * 1440 = 4320 minutes, from 10 March. Choosing that same day keeps
// the length, while another day or an hour drops it. In the last row the time is null again, so
// the 120 minutes are ignored and the three days return.
test.each<[string, Partial<DraftEdits>, number | undefined]>([
  ['the first of them', { day: { year: 2025, month: 3, day: 10 } }, 3 * 1440],
  ['another day', { day: { year: 2025, month: 3, day: 12 } }, undefined],
  ['an hour', { time: { hour: 13, minute: 0 } }, undefined],
  ['an hour, its end and then none', { time: null, durationMin: 120 }, 3 * 1440],
])('typed days from–to, after %s was chosen', (_name, edits, durationMin) => {
  const day = { year: 2025, month: 3, day: 10 };
  const holiday = sampleDraft({ day, time: null, durationMin: 3 * 1440 });
  expect(applyEdits(holiday, { ...NO_EDITS, ...edits }, today).durationMin).toBe(durationMin);
});

// The time goes because applyEdits keeps one only when there is a day.
test('null clears the day, and the time with it; undefined changes nothing', () => {
  const edits = { ...NO_EDITS, day: null, repeat: null, title: undefined };
  expect(ticket(edits)).toMatchObject({ day: null, time: null, repeat: null, title: 'Врач' });
});

test('a purchase ignores all edits but «Только я», a question ignores every edit', () => {
  const edits = { ...NO_EDITS, title: 'Другое', onlyMine: true };
  const purchase = sampleDraft({ kind: 'purchase' });
  expect(applyEdits(purchase, edits, today)).toEqual({ ...purchase, onlyMine: true });
  const question = sampleDraft({ kind: 'question' });
  expect(applyEdits(question, edits, today)).toBe(question);
});

// «lev» comes from the draft and «asya» from the edits, so a restored «lev» is first again,
// although he was tapped last.
test('a person named in the text can be removed and restored, others are listed after them', () => {
  const away = tap(tap(NO_EDITS, 'asya'), 'lev');
  expect(ticket(away).participantIds).toEqual(['asya']);
  expect(ticket(tap(away, 'lev')).participantIds).toEqual(['lev', 'asya']);
});

describe('«Только я»', () => {
  // Now «anna» is the only one added, «lev» and «asya» are dropped, and beforePrivate holds the
  // lists from before the switch.
  const mine = flip(tap(NO_EDITS, 'asya'), true);

  test('leaves only the author, and restores the others when it is switched off', () => {
    expect(ticket(mine)).toMatchObject({ onlyMine: true, participantIds: ['anna'] });
    // Switching on twice must not overwrite beforePrivate with the private lists, or switching off
    // would leave «anna» alone.
    expect(ticket(flip(flip(mine, true), false))).toMatchObject({
      onlyMine: false,
      participantIds: ['lev', 'asya'],
    });
  });

  test('lets somebody else join, but not its author leave', () => {
    // The very same object is returned, not an equal copy.
    expect(tap(mine, 'anna')).toBe(mine);
    const shared = tap(mine, 'lev');
    expect(ticket(shared).participantIds).toEqual(['lev', 'anna']);
    // Once somebody is let in by hand, the lists from before no longer apply, so switching off
    // keeps the people chosen since.
    expect(shared.beforePrivate).toBeUndefined();
  });
});

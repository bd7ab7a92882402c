/*
 * Checks how `liveDraft` combines three sources: what was read from the phrase, what was set by
 * hand and the member's defaults. In general a choice by hand wins over the phrase, and the phrase
 * over the default. The cases go through kind, visibility, reminders and stars, which depend on
 * one another: the kind decides whether stars are possible, and missing stars can change the kind.
 * The last table covers the button that acts on such a draft.
 */
import { DEFAULT_REWARD } from '@/data/records/taskReward';
import type { RecordDraft } from '@/time/recordForm/draft';
import { sampleDraft } from '../phrase/sampleDraft';
import { composerActionMode } from './actionMode';
import { type Choices, choicesOfPreset, liveDraft } from './liveDraft';

type Me = NonNullable<Parameters<typeof liveDraft>[2]['me']>;

const today = { year: 2025, month: 3, day: 1 };
const members = new Map([['lev', { role: 'CHILD' as const }]]);

/**
 * Choices are merged one level deep, so a test that passes `edits` has to spread the preset's
 * edits itself, or the other fields are lost.
 */
const live = (read: Partial<RecordDraft>, choices: Partial<Choices> = {}, me: Partial<Me> = {}) =>
  liveDraft(
    sampleDraft(read),
    { ...choicesOfPreset(), ...choices },
    {
      me: {
        id: 'anna',
        role: 'ADULT',
        defaultRecordVisibility: 'FAMILY',
        defaultReminderOffsetsMin: [60, 10],
        ...me,
      },
      members,
      today,
      usualReward: DEFAULT_REWARD,
    },
  );

// The last row has no reminders, so the question stays a question even though a kind was chosen.
test.each<[Partial<RecordDraft>, Choices['kind'], Partial<RecordDraft>]>([
  [
    { kind: 'purchase', title: 'купить молоко и хлеб', items: ['Молоко', 'Хлеб'], day: null },
    'task',
    { kind: 'task', title: 'Молоко, Хлеб', items: [], day: null },
  ],
  [{ kind: 'task', title: 'Молоко и хлеб' }, 'purchase', { items: ['Молоко', 'Хлеб'] }],
  [{ kind: 'task', day: null }, 'event', { kind: 'event', day: today }],
  [{ kind: 'question' }, 'task', { kind: 'question' }],
])('%j switched to %s', (read, kind, expected) => {
  expect(live(read, { kind })).toMatchObject(expected);
});

test('the member’s default visibility applies, except to a task for somebody else', () => {
  const secretive = { defaultRecordVisibility: 'PRIVATE' as const };
  expect(live({}, {}, secretive).onlyMine).toBe(true);
  expect(live({ kind: 'purchase' }, {}, secretive).onlyMine).toBe(true);
  const forLev = choicesOfPreset({ kind: 'task', participantIds: ['lev'] });
  expect(live({}, forLev, secretive)).toMatchObject({ onlyMine: false, participantIds: ['lev'] });
  // Here the phrase itself names lev. He isn't `me`, so the task counts as given to somebody, and
  // the private default turns into false.
  const given = { kind: 'task' as const, participantIds: ['lev'] };
  expect(live(given, {}, secretive).onlyMine).toBe(false);
  const forMyself = choicesOfPreset({ kind: 'event', participantIds: ['anna'] });
  expect(live({}, forMyself, secretive).onlyMine).toBe(true);
});

// Undefined leaves the usual reminders to apply, and an empty list asks for none, so the two must
// not be mixed up. [10, 60] equals the default [60, 10] in another order and is therefore not
// sent.
test.each([
  [null, undefined],
  [[10, 60], undefined],
  [[], []],
  [
    [60, 0],
    [0, 60],
  ],
])('reminders picked as %j are sent as %j', (reminderPick, reminders) => {
  expect(live({}, { reminderPick }).reminders).toEqual(reminders);
});

// Without a pick, the member's 1440 gives way to 60. A picked 1440 has to be sent although it is
// the member's default, because it is compared with the suited [60].
test.each([
  ['none', null, [60]],
  ['the usual one', [1440], [1440]],
  ['none at all', [], []],
])('school on weekdays reminds an hour ahead, with %s picked: %j', (_name, reminderPick, sent) => {
  const school = { repeat: [1, 2, 3, 4, 5] };
  const me = { defaultReminderOffsetsMin: [1440] };
  expect(live(school, { reminderPick }, me).reminders).toEqual(sent);
  // Named by the phrase.
  expect(live({ ...school, reminders: [1440] }, {}, me).reminders).toEqual([1440]);
});

test('a daily pill reminds at its time', () => {
  const pill = { repeat: [0, 1, 2, 3, 4, 5, 6] };
  expect(live(pill, {}, { defaultReminderOffsetsMin: [1440] }).reminders).toEqual([0]);
});

test('a phrase that asks for privacy makes the record private, until that is switched off', () => {
  for (const kind of ['purchase', 'event'] as const) {
    const secret = { kind, onlyMine: true };
    expect(live(secret).onlyMine).toBe(true);
    // False is a decision, unlike undefined, so `??` stops at it and doesn't go on to the phrase's
    // true.
    const edits = { ...choicesOfPreset().edits, onlyMine: false };
    expect(live(secret, { edits }).onlyMine).toBe(false);
  }
  // Lev comes from the preset and not from the phrase. With `onlyMine` read and no edit against
  // it, the added people are emptied, so the record doesn't reach him.
  const forLev = choicesOfPreset({ kind: 'task', participantIds: ['lev'] });
  expect(live({ onlyMine: true }, forLev)).toMatchObject({ onlyMine: true, participantIds: [] });
});

test('a reminder without a day is a question, unless the composer was opened for a record', () => {
  // The reminder is what lets this question become a task, once a kind or a day was set by hand.
  const read = { kind: 'question' as const, day: null, time: null, reminders: [0] };
  expect(live(read).kind).toBe('question');
  const forLev = choicesOfPreset({ kind: 'task', participantIds: ['lev'] });
  expect(live(read, forLev)).toMatchObject({ kind: 'task', participantIds: ['lev'] });
  const tomorrow = choicesOfPreset({ kind: 'event', day: { ...today, day: 2 } });
  expect(live(read, tomorrow)).toMatchObject({ kind: 'event', day: { day: 2 }, reminders: [0] });
});

test('«напомни» sets its own reminder, until another is picked', () => {
  const read = { reminders: [0] };
  expect(live(read).reminders).toEqual([0]);
  // The pick is the member's usual pair, but it is still sent, since it differs from the [0] that
  // the phrase asked for.
  expect(live(read, { reminderPick: [60, 10] }).reminders).toEqual([10, 60]);
});

test('only an adult’s task for a child carries stars, whatever was set before', () => {
  const chore = { kind: 'task' as const, participantIds: ['lev'] };
  // The promised 3 stars win over the usual reward, and these 5 win over both. As an event, with
  // lev dropped or written by a child, the record loses even the stars set by hand.
  const edits = { ...choicesOfPreset().edits, reward: { stars: 5, needsCheck: false } };
  expect(live(chore).reward).toEqual(DEFAULT_REWARD);
  const promised = { ...chore, reward: { stars: 3, needsCheck: true } };
  expect(live(promised).reward).toEqual(promised.reward);
  expect(live(promised, { edits }).reward).toEqual(edits.reward);
  expect(live(chore, { edits, kind: 'event' }).reward).toBeUndefined();
  expect(live(chore, { edits: { ...edits, dropped: ['lev'] } }).reward).toBeUndefined();
  expect(live(chore, { edits }, { role: 'CHILD' }).reward).toBeUndefined();
});

test('a child’s repeating task becomes an event; one whose stars were removed stays a task', () => {
  const chore = { kind: 'task' as const, participantIds: ['lev'], repeat: [2] };
  // An adult's chore gets the usual stars, which is enough for it to repeat as a task. A child's
  // gets no reward, so the draft is built a second time as an event.
  expect(live(chore).kind).toBe('task');
  expect(live(chore, {}, { role: 'CHILD' })).toMatchObject({ kind: 'event', repeat: [2] });
  // With its stars removed by hand, it is a task that is done once.
  const edits = { ...choicesOfPreset().edits, reward: { stars: null, needsCheck: false } };
  // Any reward set by hand, even one with null stars, turns off the switch to an event.
  expect(live(chore, { edits }).kind).toBe('task');
});

test.each<[Partial<RecordDraft> | null, boolean, string]>([
  [null, false, 'close'],
  [{ title: ' ' }, false, 'close'],
  [{}, false, 'add'],
  [{ kind: 'purchase' }, true, 'add'],
  [{ kind: 'edit' }, true, 'send'],
])('the button for %j, with text: %s, does %s', (fields, hasText, mode) => {
  // Null fields stay null here and stand for no draft at all, while {} gives a complete sample
  // draft that can be added without text.
  expect(composerActionMode({ draft: fields && sampleDraft(fields), hasText })).toBe(mode);
});

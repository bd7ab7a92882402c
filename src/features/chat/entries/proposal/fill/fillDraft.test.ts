/*
 * Checks the way from a record on a card to the data that a correction sends. `saved` builds the
 * sample card, makes a draft of its record, applies the edits and passes the result to
 * `fillFromDraft` at a fixed time. The tables cover what is sent, what is refused and how the
 * phone's zone matters.
 */
import type { CardRecord } from '@/contracts/chat/cards';
import { type CardRecordFill, cardRecordFillSchema } from '@/contracts/chat/deliveryActions';
import { sampleCard } from '../sampleCard';
import { type FillDraft, fillDraftOf, fillFromDraft } from './fillDraft';

/**
 * Noon in Moscow, 3 days and 21 hours before the sample event, so its reminder 1440 minutes ahead
 * is still in time.
 */
const MONDAY_NOON = new Date('2025-03-03T09:00:00Z');

function saved(proposed: Partial<CardRecord>, edits: Partial<FillDraft>, here = 'Europe/Moscow') {
  const card = sampleCard(proposed);
  const record = card.records[0] as CardRecord;
  const draft = { ...fillDraftOf(record, card, here), ...edits };
  return fillFromDraft(draft, record, card, { now: MONDAY_NOON, here });
}

// Moved to 4 March at 9:00, the event is 21 hours away: a reminder 24 hours ahead would be too
// late, and 60 minutes is expected instead. As a whole day it starts at midnight in Moscow, 21:00
// UTC on the 3rd. In the last case an emoji counts as two units: after 199 letters it would end at
// 201, so it is dropped whole.
test.each<[string, Partial<CardRecord>, Partial<FillDraft>, Partial<CardRecordFill>]>([
  [
    'untouched, it takes the usual hour and the family’s reminders for its own',
    {},
    {},
    { startsAt: '2025-03-07T06:00:00.000Z', durationMin: 60, reminderOffsetsMin: [1440] },
  ],
  [
    'close to its day it reminds in time',
    {},
    { date: { year: 2025, month: 3, day: 4 } },
    { startsAt: '2025-03-04T06:00:00.000Z', reminderOffsetsMin: [60] },
  ],
  [
    'the whole day, too',
    { hasExplicitTime: false },
    { date: { year: 2025, month: 3, day: 4 } },
    { startsAt: '2025-03-03T21:00:00.000Z', reminderOffsetsMin: [0] },
  ],
  [
    'a repeat keeps the reminder that is too late for its first day',
    {
      startsAt: '2025-03-04T06:00:00.000Z',
      recurrence: { weekdays: [2], endsOn: null, cadence: null },
    },
    {},
    { reminderOffsetsMin: [1440] },
  ],
  ['no reminders stay none', { reminderOffsetsMin: [] }, {}, { reminderOffsetsMin: [] }],
  [
    'a whole day has no length, however long it was',
    { durationMin: 2880 },
    { time: null },
    { startsAt: '2025-03-06T21:00:00.000Z', hasExplicitTime: false, durationMin: null },
  ],
  [
    'a task without a day has neither reminders nor a place',
    { recordType: 'TASK', location: 'Школа' },
    { date: null, time: null },
    { startsAt: null, durationMin: null, location: null, reminderOffsetsMin: [] },
  ],
  [
    'blanks are dropped',
    {},
    { title: ' Ёлка ', location: ' ', details: '\n' },
    { title: 'Ёлка', location: null, details: null },
  ],
  [
    'a text is cut before an emoji',
    {},
    { title: `${'а'.repeat(199)}🎂`, details: '🎂'.repeat(200) },
    { title: 'а'.repeat(199), details: '🎂'.repeat(150) },
  ],
])('the record that is saved: %s', (_, proposed, edits, expected) => {
  const { fill } = saved(proposed, edits);
  expect(fill).toMatchObject(expected);
  expect(cardRecordFillSchema.safeParse(fill).error).toBeUndefined();
});

// The first row lacks both title and date but expects the title's error, because the checks stop
// at the first failure.
test.each<[Partial<CardRecord>, Partial<FillDraft>, string]>([
  [{ startsAt: null }, { title: '  ' }, 'Нужно название'],
  [{ startsAt: null }, {}, 'Запись не может остаться без даты'],
  [{ durationMin: 1441 }, {}, 'больше суток'],
  [{ durationMin: 4 }, {}, 'короче 5 минут'],
])('%o with %o is refused: %s', (proposed, edits, error) => {
  expect(saved(proposed, edits)).toEqual({ fill: null, error: expect.stringContaining(error) });
});

test.each([
  ['Asia/Vladivostok', { hour: 16, minute: 0 }],
  ['America/New_York', { hour: 1, minute: 0 }],
])('in %s, times are local and whole days keep their date', (here, time) => {
  const date = { year: 2025, month: 3, day: 7 };
  // 9:00 in Moscow, which is 16:00 in Vladivostok and 1:00 in New York, on the same date in all
  // three.
  const startsAt = '2025-03-07T06:00:00.000Z';
  // Midnight in Moscow: a whole day is counted in the card's zone, or 7 March would become another
  // date on a distant phone.
  const wholeDay = { startsAt: '2025-03-06T21:00:00.000Z', hasExplicitTime: false };
  expect(saved({}, {}, here).fill?.startsAt).toBe(startsAt);
  expect(saved({}, { date, time }, here).fill?.startsAt).toBe(startsAt);
  expect(saved(wholeDay, {}, here).fill).toMatchObject(wholeDay);
  expect(saved({}, { date, time: null }, here).fill).toMatchObject(wholeDay);
});

test('a time skipped by daylight saving moves forward, a skipped date is refused', () => {
  // Berlin's clocks jump from 2:00 to 3:00 that night, so 2:30 doesn't exist. The expected 1:00
  // UTC is 3:00 there, the first moment after the gap.
  const spring = { date: { year: 2025, month: 3, day: 30 }, time: { hour: 2, minute: 30 } };
  expect(saved({}, spring, 'Europe/Berlin').fill?.startsAt).toBe('2025-03-30T01:00:00.000Z');
  // Samoa skipped this date when it crossed the date line.
  const lost = { date: { year: 2011, month: 12, day: 30 }, time: { hour: 9, minute: 0 } };
  expect(saved({}, lost, 'Pacific/Apia').error).toBe('Такой даты не существует — выберите другую');
});

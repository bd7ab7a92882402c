/*
 * Checks the view that is built from each kind of answer, with its Russian wording, grouping and
 * local times. `event` and `answer` fill in defaults, so a test names just the fields it is about.
 * The local `answerView` puts the reader in Moscow, the zone of the answer; one test calls
 * `viewIn` directly to place the reader elsewhere. Instants are in UTC, and Moscow is three hours
 * ahead.
 */
import type { AnswerEvent, AnswerPayload } from '@/contracts/chat/answers';
import { answerView as viewIn } from './answerView';

beforeAll(() => {
  // Only `Date` is faked, so real timers keep running. The fixed day is a Tuesday, the day before
  // most of the records.
  vi.useFakeTimers({ now: new Date('2025-03-04T09:00:00Z'), toFake: ['Date'] });
});
afterAll(() => {
  vi.useRealTimers();
});

const event = (startsAt: string, fields: Partial<AnswerEvent> = {}): AnswerEvent => ({
  recordType: 'EVENT',
  title: 'Плавание',
  startsAt,
  hasExplicitTime: true,
  location: null,
  details: null,
  participants: [],
  ...fields,
});

const answer = (fields: Partial<AnswerPayload>): AnswerPayload => ({
  messageId: 'question',
  kind: 'LIST',
  timezone: 'Europe/Moscow',
  events: [],
  slots: [],
  notes: [],
  ...fields,
});

const answerView = (payload: AnswerPayload) => viewIn(payload, 'Europe/Moscow');

// The second and third records are a minute apart but fall on both sides of midnight in Moscow:
// 20:59Z is 23:59 on 5 March, 21:00Z is 00:00 on 6 March. The fourth goes back to 5 March and must
// open a second group with the same key, while the item keys count on through the whole answer.
test('records are grouped by day and keep the order of the answer', () => {
  const view = answerView(
    answer({
      events: [
        event('2025-03-05T06:00:00Z', { location: 'Бассейн', participants: ['Лев', 'Анна'] }),
        event('2025-03-05T20:59:00Z', { recordType: 'TASK', details: 'шапочка' }),
        event('2025-03-05T21:00:00Z', { hasExplicitTime: false }),
        event('2025-03-05T08:00:00Z'),
      ],
    }),
  );
  expect(view).toMatchObject({
    kind: 'events',
    head: 'Нашёл 4 записи',
    groups: [
      {
        key: '2025-03-05',
        day: 'Ср, 5 марта',
        items: [
          { key: 'e0', time: '09:00', title: 'Плавание', meta: ['Лев', 'Анна', 'Бассейн'] },
          { key: 'e1', time: '23:59', meta: ['задача', 'шапочка'] },
        ],
      },
      { key: '2025-03-06', items: [{ key: 'e2', time: '' }] },
      { key: '2025-03-05', items: [{ key: 'e3', time: '11:00' }] },
    ],
  });
});

// 20:59Z is 06:59 the next day in Vladivostok (UTC+10) and 15:59 the same day in New York (UTC-5).
// The all-day record starts at midnight of 7 March in Moscow, which is still 6 March in New York,
// yet it must stay on the 7th.
test.each([
  ['Asia/Vladivostok', { day: 'Чт, 6 марта', items: [{ time: '06:59' }] }],
  ['America/New_York', { day: 'Ср, 5 марта', items: [{ time: '15:59' }] }],
])('in %s, times are local, and an all-day record keeps its date', (here, evening) => {
  const events = [
    event('2025-03-05T20:59:00Z'),
    event('2025-03-06T21:00:00Z', { hasExplicitTime: false }),
  ];
  const birthday = { key: '2025-03-07', day: 'Пт, 7 марта', items: [{ time: '' }] };
  expect(viewIn(answer({ events }), here)).toMatchObject({ groups: [evening, birthday] });
});

test('an answer with as many records as it can hold says that they are only the first', () => {
  // The number is written out here, so raising `ANSWER_RECORDS_LIMIT` above 10 makes this test
  // fail.
  const events = Array.from({ length: 10 }, () => event('2025-03-05T06:00:00Z'));
  expect(answerView(answer({ events }))).toMatchObject({ head: 'Первые 10 записей' });
});

test('free slots are listed, or the records of that time if no slot is left', () => {
  const slots = [{ from: '2025-03-05T06:00:00Z', to: '2025-03-05T09:30:00Z' }];
  // `toEqual` also proves that neither `notice` nor `events` is set while there are slots and no
  // records.
  expect(answerView(answer({ kind: 'FREE_SLOTS', slots }))).toEqual({
    kind: 'slots',
    head: 'Свободные окна',
    slots: [{ key: 's0', date: 'Ср, 5 марта', time: '09:00–12:30' }],
  });
  const events = [event('2025-03-05T06:00:00Z')];
  expect(answerView(answer({ kind: 'FREE_SLOTS', events }))).toMatchObject({
    kind: 'slots',
    slots: [],
    notice: 'Свободных окон не осталось — всё занято.',
    events: { head: 'Нашёл 1 запись' },
  });
});

test('found notes show their date', () => {
  // 21:00Z on 1 March is already midnight of 2 March in Moscow, so a date taken from the UTC
  // string would fail.
  const notes = [{ id: 'n', snippet: 'код домофона', createdAt: '2025-03-01T21:00:00Z' }];
  expect(answerView(answer({ kind: 'NOTE_SEARCH', notes }))).toEqual({
    kind: 'notes',
    head: 'Нашёл 1 заметку',
    notes: [{ key: 'n0', date: '2 марта', snippet: 'код домофона' }],
  });
});

test.each([
  ['LIST', /^В это время записей нет/],
  ['SEARCH', /^Ничего похожего не нашёл/],
  ['FREE_SLOTS', /^Свободных окон не осталось/],
  ['NOTE_SEARCH', /^В заметках такого не нашлось/],
  ['A_KIND_OF_A_NEWER_SERVICE', /^В это время записей нет/],
])('message if an answer of the kind %s is empty', (kind, text) => {
  // The cast lets an unknown kind through the types; it must end in the same text as an empty
  // `LIST`.
  expect(answerView(answer({ kind: kind as AnswerPayload['kind'] }))).toEqual({
    kind: 'message',
    text: expect.stringMatching(text),
  });
});

import { clarificationQuickReplies, quickReplyAnswer } from './quickReplies';

const MOSCOW = 'Europe/Moscow';

const labels = (field: 'startsAt' | 'seriesUntil' | 'title', hasDate: boolean, now: string) =>
  clarificationQuickReplies({ field, hasDate }, now, MOSCOW).map(({ label }) => label);

test.each([
  ['Monday', '2025-03-03T09:00Z', ['Сегодня', 'Завтра', 'В субботу', 'В воскресенье']],
  ['Friday', '2025-03-07T09:00Z', ['Сегодня', 'Завтра', 'В воскресенье']],
  ['Saturday', '2025-03-08T09:00Z', ['Сегодня', 'Завтра']],
  ['already Saturday in Moscow', '2025-03-07T22:00Z', ['Сегодня', 'Завтра']],
])('days offered on a %s', (_, now, expected) => {
  expect(labels('startsAt', false, now)).toEqual(expected);
});

test('a known day leaves the time open', () => {
  expect(labels('startsAt', true, '2025-03-03T09:00Z')).toEqual([
    '9:00',
    '12:00',
    '15:00',
    '18:00',
    '19:30',
  ]);
});

test('a repeat can end with the month or the year', () => {
  const until = { field: 'seriesUntil', hasDate: true } as const;
  expect(clarificationQuickReplies(until, '2028-02-10T09:00Z', MOSCOW)).toEqual([
    { label: 'До конца месяца', text: 'до 29 февраля', code: 'u20280229' },
    { label: 'До конца года', text: 'до 31 декабря', code: 'u20281231' },
  ]);
  expect(labels('seriesUntil', true, '2025-12-01T09:00Z')).toEqual(['До конца месяца']);
});

test('no ready answers to the other questions', () => {
  const reminder = { field: 'startsAt', hasDate: true, edit: 'REMINDER' } as const;
  expect(clarificationQuickReplies(reminder, '2025-03-03T09:00Z', MOSCOW)).toEqual([]);
  expect(labels('title', false, '2025-03-03T09:00Z')).toEqual([]);
});

test.each([
  ['t0930', 'в 9:30'],
  ['t0000', 'в 0:00'],
  ['t2460', null],
  ['t2400', null],
  ['d20260305', '5 марта 2026'],
  ['u20261231', 'до 31 декабря 2026'],
  ['d20260230', null],
  ['t09300', null],
  ['x1', null],
  ['', null],
])('%s answers %s', (code, answer) => {
  expect(quickReplyAnswer(code)).toBe(answer);
});

test('every code stands for the text of its own reply', () => {
  const now = '2025-03-03T09:00Z';
  const [time] = clarificationQuickReplies({ field: 'startsAt', hasDate: true }, now, MOSCOW);
  expect(quickReplyAnswer(time?.code ?? '')).toBe(time?.text);
});

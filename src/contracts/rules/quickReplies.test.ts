/*
 * Pins down which ready-made answers are offered at a given moment and what their codes decode to.
 * The moments are given in UTC and the zone is Moscow, three hours ahead, so some cases fall on a
 * different day there than in UTC.
 */
import { clarificationQuickReplies, quickReplyAnswer } from './quickReplies';

const MOSCOW = 'Europe/Moscow';

const labels = (field: 'startsAt' | 'seriesUntil' | 'title', hasDate: boolean, now: string) =>
  clarificationQuickReplies({ field, hasDate }, now, MOSCOW).map(({ label }) => label);

// A weekend day that is already today or tomorrow isn't offered again by name. On a Saturday the
// next one is seven days ahead, just outside the days looked at.
test.each([
  ['Monday', '2025-03-03T09:00Z', ['Сегодня', 'Завтра', 'В субботу', 'В воскресенье']],
  ['Friday', '2025-03-07T09:00Z', ['Сегодня', 'Завтра', 'В воскресенье']],
  ['Saturday', '2025-03-08T09:00Z', ['Сегодня', 'Завтра']],
  ['already Saturday in Moscow', '2025-03-07T22:00Z', ['Сегодня', 'Завтра']],
])('days offered on a %s', (_, now, expected) => {
  expect(labels('startsAt', false, now)).toEqual(expected);
});

test('times are offered if the day is already known', () => {
  expect(labels('startsAt', true, '2025-03-03T09:00Z')).toEqual([
    '9:00',
    '12:00',
    '15:00',
    '18:00',
    '19:30',
  ]);
});

// The second case is exactly 15:00 in Moscow, and 15:00 itself is no longer offered.
test.each([
  ['in the morning', '2025-03-03T05:00Z', '9:00 12:00 15:00 18:00 19:30'],
  ['at three', '2025-03-03T12:00Z', '18:00 19:30'],
  ['in the evening', '2025-03-03T17:00Z', ''],
  ['on the day before', '2025-03-02T17:00Z', '9:00 12:00 15:00 18:00 19:30'],
  ['a day late', '2025-03-04T05:00Z', ''],
])('asked %s, only times on 3 March that are still ahead are offered', (_, now, expected) => {
  // This start is midnight of 3 March in Moscow, though still 2 March in UTC.
  const question = { field: 'startsAt', hasDate: true, startsAt: '2025-03-02T21:00:00Z' } as const;
  const offered = clarificationQuickReplies(question, now, MOSCOW);
  expect(offered.map(({ label }) => label).join(' ')).toBe(expected);
});

// The ends are counted from tomorrow, so on 31 March the month offered is April. In December the
// month and the year end on the same day, and one reply is enough. On 31 December both ends lie in
// 2026, and the year is written out.
test.each([
  ['2028-02-10T09:00Z', 'До конца месяца: до 29 февраля', 'До конца года: до 31 декабря'],
  ['2025-12-01T09:00Z', 'До конца месяца: до 31 декабря'],
  ['2025-03-31T09:00Z', 'До конца апреля: до 30 апреля', 'До конца года: до 31 декабря'],
  [
    '2025-12-31T09:00Z',
    'До конца января: до 31 января 2026',
    'До конца 2026 года: до 31 декабря 2026',
  ],
])('asked at %s, a repeat can end with the month or the year', (now, ...expected) => {
  const offered = clarificationQuickReplies({ field: 'seriesUntil', hasDate: true }, now, MOSCOW);
  expect(offered.map(({ label, text }) => `${label}: ${text}`)).toEqual(expected);
});

// The start is midnight of 1 April in Moscow, so April is offered although it is still March.
test('for a repeat that begins next month, the end of that month is offered', () => {
  const begins = { field: 'seriesUntil', hasDate: true, startsAt: '2025-03-31T21:00:00Z' } as const;
  const [first] = clarificationQuickReplies(begins, '2025-03-28T09:00Z', MOSCOW);
  expect(first).toEqual({ label: 'До конца апреля', text: 'до 30 апреля', code: 'u20250430' });
});

// The reminder question has the field and date of a question about times, so it is the edit alone
// that empties the list.
test('questions about a reminder or a title have no quick replies', () => {
  const reminder = { field: 'startsAt', hasDate: true, edit: 'REMINDER' } as const;
  expect(clarificationQuickReplies(reminder, '2025-03-03T09:00Z', MOSCOW)).toEqual([]);
  expect(labels('title', false, '2025-03-03T09:00Z')).toEqual([]);
});

// The codes for 24:00, for minute 60 and with a digit too many fail the pattern. 30 February
// passes it and is refused as a date.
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
])('the quick reply code «%s» stands for «%s»', (code, answer) => {
  expect(quickReplyAnswer(code)).toBe(answer);
});

// If no reply were offered, null would be compared with undefined, so the test can't pass on an
// empty list.
test('the code of a quick reply is decoded to the text of that reply', () => {
  const now = '2025-03-03T09:00Z';
  const [time] = clarificationQuickReplies({ field: 'startsAt', hasDate: true }, now, MOSCOW);
  expect(quickReplyAnswer(time?.code ?? '')).toBe(time?.text);
});

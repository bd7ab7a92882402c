/*
 * Checks how entries become a timeline with day labels, turn starts and times, and how a day is
 * named relative to now. All days are those of the given time zone, not of UTC.
 */
import { expect, test } from 'vitest';
import { answered, said } from './sampleEntries';
import { chatDayLabel, chatTimeline } from './timeline';

const MOSCOW = 'Europe/Moscow';

test('days are labelled, turns marked, and each run of messages has one time at its end', () => {
  const at = (time: string) => ({ createdAt: `2025-03-${time}:00+03:00` });
  // Midnight separates `d` from `e`. Though both are the assistant's, `d` gets a time as the end
  // of its run and `e` starts a turn anew.
  const entries = [
    said('a', at('02T23:40')),
    said('b', at('02T23:41')),
    answered('c', 'card', at('02T23:42')),
    answered('d', 'notice', at('02T23:59')),
    answered('e', 'notice', at('03T00:00')),
    said('f', at('03T09:05')),
  ];

  const read = chatTimeline(entries, '2025-03-03T12:00:00Z', MOSCOW).map((item) =>
    item.kind === 'day' ? [item.key, item.label] : [item.key, item.turnStart, item.time],
  );

  expect(read).toEqual([
    ['day-2025-3-2', 'Вчера'],
    ['a', false, null],
    ['b', false, '23:41'],
    ['c', true, null],
    ['d', false, '23:59'],
    ['day-2025-3-3', 'Сегодня'],
    ['e', true, '00:00'],
    ['f', false, '09:05'],
  ]);
});

// 21:00 UTC is midnight in Moscow, so one minute decides between «Сегодня» and «Вчера». The year
// is told only for the date in another year.
test.each([
  ['2024-12-31T21:00:00Z', '2025-01-01T09:00:00Z', 'Сегодня'],
  ['2024-12-31T20:59:00Z', '2025-01-01T09:00:00Z', 'Вчера'],
  ['2024-12-30T09:00:00Z', '2025-01-01T09:00:00Z', '30 декабря 2024'],
  ['2025-03-07T09:00:00Z', '2025-12-31T09:00:00Z', '7 марта'],
])('%s, seen at %s: %s', (createdAt, now, label) => {
  expect(chatDayLabel(createdAt, now, MOSCOW)).toBe(label);
});

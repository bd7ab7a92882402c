/*
 * Checks that picked end times, durations and their labels agree, including nights in which clocks
 * change.
 */
import {
  durationChipLabel,
  durationLabel,
  durationUntil,
  endLabel,
  endOfDuration,
  pickedEndDuration,
} from './durations';

const time = (text: string) => ({ hour: Number(text.slice(0, 2)), minute: Number(text.slice(3)) });
const inBerlin = (month: number, day: number) => ({
  day: { year: 2025, month, day },
  timeZone: 'Europe/Berlin',
});

// Without an anchor, plain clock arithmetic applies. In Berlin, 01:00 to 04:00 on 30 March is 120
// minutes, because an hour is skipped. The last row is really 25 hours long: it is cut to 1440
// minutes, so the end shown is 9:00, not 10:00.
test.each([
  ['23:00', '00:00', undefined, 60, 'до 0:00'],
  ['23:30', '00:30', undefined, 60, 'до 0:30 след. дня'],
  ['23:00', '22:00', undefined, 1380, 'до 22:00 след. дня'],
  ['10:00', '10:00', undefined, 1440, 'до 10:00 след. дня'],
  ['10:00', '10:02', undefined, 5, 'до 10:05'],
  ['01:00', '04:00', inBerlin(3, 30), 120, 'до 4:00'],
  ['23:00', '04:00', inBerlin(10, 25), 360, 'до 4:00 след. дня'],
  ['10:00', '10:00', inBerlin(10, 25), 1440, 'до 9:00 след. дня'],
])('from %s until %s (%j) is %i minutes, «%s»', (start, end, anchor, minutes, label) => {
  expect(durationUntil(time(start), time(end), anchor)).toBe(minutes);
  expect(endLabel(endOfDuration(time(start), minutes, anchor))).toBe(label);
});

test('an end later than the next day shows its date', () => {
  const friday = { day: { year: 2025, month: 3, day: 7 }, timeZone: 'Europe/Moscow' };
  // From Friday 18:00, 42 hours lead to Sunday noon, while 29 hours still end on Saturday.
  expect(endLabel(endOfDuration(time('18:00'), 42 * 60, friday))).toBe('до 9 мар, 12:00');
  expect(endLabel(endOfDuration(time('18:00'), 29 * 60, friday))).toBe('до 23:00 след. дня');
});

test('confirming an unchanged end time keeps a duration of several days', () => {
  // 4440 minutes are three days and two hours, so the wheel shows 12:00. Moving it to 12:05 drops
  // the days and leaves 125 minutes.
  const current = { durationMin: 4440, end: endOfDuration(time('10:00'), 4440) };
  expect(pickedEndDuration(time('10:00'), time('12:00'), current)).toBe(4440);
  expect(pickedEndDuration(time('10:00'), time('12:05'), current)).toBe(125);
});

test.each([
  [30, '30 мин', '30 мин'],
  [60, '1 ч', '1 ч'],
  [75, '1 ч 15 мин', '1 ч 15'],
  [90, '1 ч 30 мин', '1,5 ч'],
])('%i minutes: «%s», «%s»', (minutes, long, short) => {
  expect([durationLabel(minutes), durationChipLabel(minutes)]).toEqual([long, short]);
});

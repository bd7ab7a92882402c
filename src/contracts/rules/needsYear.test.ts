/*
 * Runs pairs of days through needsYear, in both directions around today.
 */
import { needsYear } from './needsYear';

const day = (text: string) => {
  const [year = 0, month = 0, day = 0] = text.split('-').map(Number);
  return { year, month, day };
};

// From 2 September 2026 to 30 April 2027 is exactly 240 days, the last distance told without a
// year.
test.each([
  ['2026-12-28', '2027-01-05', false],
  ['2026-12-28', '2026-01-05', true],
  ['2027-01-01', '2027-01-01', false],
  ['2027-01-01', '2026-12-31', true],
  ['2027-01-01', '2027-12-31', true],
  ['2026-09-02', '2027-04-30', false],
  ['2026-09-02', '2027-09-01', true],
])('on %s, a new record for %s is told with its year: %s', (today, date, isTold) => {
  expect(needsYear(day(date), day(today))).toBe(isTold);
});

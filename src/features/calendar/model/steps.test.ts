/*
 * Runs each row of a step table against one fixed today and checks that stepSelection and canStep
 * agree.
 */
import { expect, test } from 'vitest';
import { dayKey, wallFromDayKey } from '@/time/wallDate';
import { canStep, stepSelection } from './steps';

// The bounds are September 2025 and September 2026.
const today = wallFromDayKey('2026-03-15');

// A week is judged by the month it lands in: 2026-09-28 plus 7 days is 2026-10-05, past the last
// month. Stepping back from April selects the 15th, because March is today's month.
test.each([
  ['week', '2026-09-20', 1, '2026-09-27'],
  ['week', '2026-09-28', 1, 'refused'],
  ['week', '2025-09-08', -1, '2025-09-01'],
  ['week', '2025-09-03', -1, 'refused'],
  ['week', '2025-12-29', 1, '2026-01-05'],
  ['week', '2028-03-10', -1, 'refused'],
  ['month', '2026-04-10', -1, '2026-03-15'],
  ['month', '2026-05-20', -1, '2026-04-01'],
  ['month', '2026-01-31', 1, '2026-02-01'],
  ['month', '2026-01-31', -1, '2025-12-01'],
  ['month', '2026-09-12', 1, 'refused'],
  ['month', '2025-09-12', -1, 'refused'],
  ['month', '2028-03-10', 1, '2026-09-01'],
  ['month', '2028-03-10', -1, '2026-09-01'],
  ['month', '2020-03-10', 1, '2025-09-01'],
] as const)('a %s from %s by %i: %s', (unit, from, direction, to) => {
  // A refused step returns the selected day, hence the fallback to from.
  const step = [wallFromDayKey(from), today, unit === 'month', direction] as const;
  expect(dayKey(stepSelection(...step))).toBe(to === 'refused' ? from : to);
  expect(canStep(...step)).toBe(to !== 'refused');
});

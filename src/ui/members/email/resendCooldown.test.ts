/*
 * Checks the labels on both sides of one minute, where 61 seconds already round up to two, and
 * that a 503 sets no cooldown even with a wait attached.
 */
import { ApiError } from '@/data/api/errors';
import { resendWaitLabel, retryAfterFrom } from './resendCooldown';

test.each([
  [5, '0:05'],
  [59, '0:59'],
  [60, '1 мин'],
  [61, '2 мин'],
])('%i seconds: %s', (seconds, label) => {
  expect(resendWaitLabel(seconds)).toBe(label);
});

test('only a 429 response sets the cooldown', () => {
  expect(retryAfterFrom(new ApiError(429, 'Часто', 125))).toBe(125);
  expect(retryAfterFrom(new ApiError(503, 'Позже', 125))).toBeNull();
  expect(retryAfterFrom(new Error())).toBeNull();
});

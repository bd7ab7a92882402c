/*
 * Pins how device readings fall back to the clock or null, and how decibels become a wave level.
 */
import { levelOf, readRecorderSnapshot } from './recorderSnapshot';

test.each([
  ['the device’s count, which left out a call', { durationMillis: 4000, metering: -20 }, 4000, -20],
  ['the clock, where the device counts nothing', { durationMillis: 0 }, 9000, null],
  ['nothing that is no number', { durationMillis: Number.NaN, metering: -Infinity }, 9000, null],
])('a reading takes %s', (_name, reading, durationMillis, metering) => {
  // The clock fallback is 10 000 − 1000 = 9000 ms.
  const snapshot = readRecorderSnapshot({ read: () => reading }, 10_000, 1000);
  expect(snapshot).toEqual({ durationMillis, metering });
});

// The middle row is (−27.5 + 50) / 45 = 0.5; the outer two hit the clamps.
test.each([
  [-160, 0.12],
  [-27.5, 0.5],
  [0, 1],
])('%d dB lift the wave to %d', (decibels, level) => {
  expect(levelOf(decibels)).toBe(level);
});

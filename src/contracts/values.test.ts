/*
 * Checks which texts the shared schemas for instants, dates and time zones accept, and which
 * message a wrong zone produces.
 */
import { calendarDateSchema, instantSchema, timezoneSchema } from './values';

// An offset is refused even though it names an exact moment, and seconds are required.
test.each([
  ['2024-05-01T06:30:00.000Z', true],
  ['2024-05-01T06:30:00Z', true],
  ['2024-05-01T06:30:00.123456789Z', true],
  ['2024-05-01T06:30Z', false],
  ['2024-05-01T09:30:00+03:00', false],
  ['2024-05-01T06:30:00', false],
])('the instant %s is valid: %s', (text, isInstant) => {
  expect(instantSchema.safeParse(text).success).toBe(isInstant);
});

test.each([
  ['2024-02-29', true],
  ['2023-02-29', false],
  ['1900-02-29', false],
  ['2023-13-01', false],
])('the date %s is valid: %s', (text, isDay) => {
  expect(calendarDateSchema.safeParse(text).success).toBe(isDay);
});

// The length check aborts on an empty text, so the zone check doesn't run and there is one issue
// instead of two.
test('an unknown time zone has its own error message, an empty one does not', () => {
  const messages = (zone: string) =>
    timezoneSchema.safeParse(zone).error?.issues.map((issue) => issue.message);
  expect(messages('Europe/Moscow')).toBeUndefined();
  expect(messages('Europe/Atlantis')).toEqual(['Некорректная таймзона']);
  expect(messages('')).toEqual([expect.not.stringContaining('таймзона')]);
});

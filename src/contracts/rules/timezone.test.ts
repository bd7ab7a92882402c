import { isValidTimezone, knownTimezone } from './timezone';

test('a zone this phone has never heard of gives way to its own', () => {
  expect(isValidTimezone('Europe/Moscow')).toBe(true);
  expect(isValidTimezone('')).toBe(false);
  expect(knownTimezone('Asia/Tokyo')).toBe('Asia/Tokyo');
  const own = new Intl.DateTimeFormat().resolvedOptions().timeZone;
  expect(knownTimezone('Europe/Atlantis')).toBe(own);
  expect(knownTimezone(null)).toBe(own);
});

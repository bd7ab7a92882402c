import { isValidTimezone, knownTimezone, offsetAt, ownClocks } from './timezone';

test('a zone this phone has never heard of gives way to its own', () => {
  expect(isValidTimezone('Europe/Moscow')).toBe(true);
  expect(isValidTimezone('')).toBe(false);
  expect(knownTimezone('Asia/Tokyo')).toBe('Asia/Tokyo');
  const own = new Intl.DateTimeFormat().resolvedOptions().timeZone;
  expect(knownTimezone('Europe/Atlantis')).toBe(own);
  expect(knownTimezone(null)).toBe(own);
});

test('own clocks show what those of their zone do, in winter and in summer', () => {
  vi.stubEnv('TZ', 'America/New_York');
  for (const at of ['2025-01-15T12:00Z', '2025-07-15T12:00Z']) {
    const now = new Date(at);
    expect(offsetAt(now.getTime(), ownClocks(now))).toBe(
      offsetAt(now.getTime(), 'America/New_York'),
    );
  }
  vi.unstubAllEnvs();
});

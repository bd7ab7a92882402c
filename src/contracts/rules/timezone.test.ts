/*
 * Checks that unknown zones give way to the device's own, that `OWN_CLOCKS` agrees with the named
 * zone, and that a change of device zone is noticed.
 */
import { deviceTimezone, isValidTimezone, knownTimezone, OWN_CLOCKS, offsetAt } from './timezone';

test('a time zone that the phone does not know is replaced by its own', () => {
  expect(isValidTimezone('Europe/Moscow')).toBe(true);
  expect(isValidTimezone('')).toBe(false);
  expect(knownTimezone('Asia/Tokyo')).toBe('Asia/Tokyo');
  const own = new Intl.DateTimeFormat().resolvedOptions().timeZone;
  expect(knownTimezone('Europe/Atlantis')).toBe(own);
  expect(knownTimezone(null)).toBe(own);
});

test('OWN_CLOCKS has the offset of the device’s time zone, in winter and in summer', () => {
  vi.stubEnv('TZ', 'America/New_York');
  // New York is five hours behind UTC on the first date and four on the second.
  for (const at of ['2025-01-15T12:00Z', '2025-07-15T12:00Z']) {
    const now = Date.parse(at);
    expect(offsetAt(now, OWN_CLOCKS)).toBe(offsetAt(now, 'America/New_York'));
  }
  vi.unstubAllEnvs();
});

test('a new device time zone is noticed even if getTimezoneOffset stays the same', () => {
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-180);
  for (const zone of ['Europe/Moscow', 'Asia/Yekaterinburg']) {
    vi.stubEnv('TZ', zone);
    // The zone's name is cached per minute, so without this step the second pass would still see
    // Moscow.
    vi.setSystemTime(Date.now() + 60_000);
    expect(deviceTimezone()).toBe(zone);
  }
  vi.restoreAllMocks();
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

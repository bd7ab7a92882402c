/*
 * Runs the hook on fake timers against a member kept in a store, and collects every zone it
 * reports in `told`. The `TZ` variable plays the phone's time zone, and the mocked storage
 * outlives a restart within a test. Writing to the store directly stands for a change made on
 * another device.
 */
import { QueryClient } from '@tanstack/react-query';
import type { FamilyMember } from '@/contracts/members';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { createStore, useStore } from '../stores/createStore';
import { markFirstPaint } from '../stores/firstPaint';
import { openScreen } from '../testing/openScreen';
import { sampleMe } from '../testing/sampleMe';
import { useDeviceTimezone } from './useDeviceTimezone';

const MOSCOW = 'Europe/Moscow';
const DUBAI = 'Asia/Dubai';

type Zone = Pick<FamilyMember, 'timezone' | 'timezoneSource'>;

const member = createStore(sampleMe('anna').member);
const told: string[] = [];
const changeElsewhere = (zone: Partial<Zone>) => member.set({ ...member.get(), ...zone });
/**
 * Writes the zone back to the member. Without that they would still be in Moscow after the trip to
 * Dubai, and the way back would not be reported.
 */
const tell = vi.fn(async (zone: Zone) => {
  told.push(zone.timezone);
  changeElsewhere(zone);
});

/** Changes the phone's time zone. An open app checks it every minute. */
const travelTo = async (zone: string) => {
  vi.stubEnv('TZ', zone);
  await vi.advanceTimersByTimeAsync(60_000);
};

async function startApp() {
  const { leave } = openScreen(new QueryClient(), () => useDeviceTimezone(useStore(member), tell));
  await vi.advanceTimersByTimeAsync(0);
  return { close: leave };
}

beforeEach(async () => {
  vi.useFakeTimers();
  vault.clear();
  told.length = 0;
  member.set(sampleMe('anna').member);
  await travelTo(MOSCOW);
  markFirstPaint();
});
afterEach(() => {
  vi.unstubAllEnvs();
  vi.useRealTimers();
});

test('a changed time zone is sent to the service, also while the app stays open', async () => {
  await startApp();
  expect(told).toEqual([]);
  await travelTo(DUBAI);
  await travelTo(MOSCOW);
  expect(told).toEqual([DUBAI, MOSCOW]);
});

// The first start stores Moscow as told. Dubai then comes from a device, so the stored value keeps
// this phone quiet, even after a restart.
test('a device that stays in its time zone does not overwrite the one of another device', async () => {
  const first = await startApp();
  changeElsewhere({ timezone: DUBAI, timezoneSource: 'device' });
  await vi.advanceTimersByTimeAsync(120_000);
  first.close();
  await startApp();
  expect(told).toEqual([]);
});

// Moscow is already stored as told in both rows, so only the source decides.
test.each<[string, Zone, string[]]>([
  ["the family's zone is only for whoever has no phone", zone(DUBAI, 'family'), [MOSCOW]],
  ['a zone that was chosen by hand stays', zone(DUBAI, 'manual'), []],
])('%s', async (_, given, expected) => {
  await startApp();
  changeElsewhere(given);
  await vi.advanceTimersByTimeAsync(60_000);
  expect(told).toEqual(expected);
});

function zone(timezone: string, timezoneSource: FamilyMember['timezoneSource']): Zone {
  return { timezone, timezoneSource };
}

import type { Page } from '@playwright/test';
import type { CalendarEntry } from '../../src/contracts/calendar';
import { sampleEntry } from '../../src/time/sampleEntry';
import { familyOfEight } from '../capture/familyOfEight';
import { EVENTS } from '../capture/line';
import type { FamilyService } from '../familyService';
import { MONDAY } from '../people';

const DAY_MS = 86_400_000;
const HOUR_MS = 3_600_000;
const TITLES = [
  'Бассейн',
  'Английский',
  'Родительское собрание в музыкальной школе',
  'Врач',
  'Хор',
];

/** Four more people join the demo family. Returns all members' ids. */
export async function eightPeople(service: FamilyService): Promise<string[]> {
  const token = await familyOfEight(service);
  const { family } = (await service.client.send('GET /auth/me', { token })).body;
  return family.members.map(({ id }: { id: string }) => id);
}

/** A family of eight with 1,500 records in the year around the scenarios' Monday. */
export async function busyYear(service: FamilyService): Promise<CalendarEntry[]> {
  const ids = await eightPeople(service);
  return Array.from({ length: 1500 }, (_, at) => {
    // The squares spread the records unevenly: some days have two, others a dozen.
    const day = (at < 730 ? at : at * at + Math.floor(at / 3)) % 365;
    const start = Date.parse(MONDAY) + (day - 182) * DAY_MS + ((at * 7) % 12) * HOUR_MS;
    const people = at % 23 === 0 ? 8 : 1 + (at % 3);
    return sampleEntry({
      id: `busy-${at}`,
      title: TITLES[at % 7] ?? 'Футбол',
      startsAt: new Date(start).toISOString(),
      endsAt: new Date(start + 1.5 * HOUR_MS).toISOString(),
      allDay: false,
      participantIds: [...ids, ...ids].slice(at % 8, (at % 8) + people),
      ...(at % 4 === 0 && { seriesId: 'weekly', location: 'Дом творчества' }),
    });
  });
}

/** Mocks the service's response: creating so many records would take longer than any scenario. */
export const showRecords = (page: Page, records: CalendarEntry[]) =>
  page.route(`**${EVENTS}?*`, (route) => {
    const asked = new URL(route.request().url()).searchParams;
    const [from, to] = [asked.get('from') ?? '', asked.get('to') ?? ''];
    const events = records.filter(({ startsAt }) => startsAt && startsAt >= from && startsAt < to);
    return route.fulfill({ json: { events } });
  });

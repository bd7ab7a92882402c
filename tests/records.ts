/*
 * Writes records to the test service as Анна, and reads back what it stored or received.
 * `addEvents` and `plan` share `write`, and differ in the defaults they pass to it. Times come
 * from `march`, which subtracts Moscow's three hours: `march(3, 12)` is 09:00 UTC, and `march(3)`
 * is 21:00 UTC on the 2nd.
 */
import { randomBytes } from 'node:crypto';
import type { CalendarEntry, CreateEventRequest } from '../src/contracts/calendar';
import type { FamilyService } from './familyService';
import { askAsAnna, FAMILY, MONDAY } from './people';

export const TASKS = `${FAMILY}/tasks`;
export const ANY_RECORD = `${FAMILY}/events/*`;

/** An hour of a day in March 2025, in Moscow. `MONDAY` is the 3rd. */
export const march = (day: number, hour = 0) =>
  new Date(Date.UTC(2025, 2, day, hour - 3)).toISOString();

export type Wish = Partial<CreateEventRequest> & { title: string };

export const HOMEWORK: Wish = {
  title: 'Сделать уроки',
  participantIds: ['demo-leva'],
  rewardStars: 2,
  needsCheck: true,
};

/** Creates records as Анна. Returns their ids. */
async function write(service: FamilyService, wishes: Wish[], usual: Partial<Wish>) {
  const ask = await askAsAnna(service);
  const ids: string[] = [];
  for (const wish of wishes) {
    // A fresh key for each record, so two equal wishes are not taken for one repeated request.
    const requestKey = `app-${randomBytes(16).toString('hex')}`;
    // Later spreads win: a wish overrides the usual values, and those override the empty
    // reminders.
    const record = { requestKey, reminderOffsetsMin: [], ...usual, ...wish };
    ids.push((await ask('POST /events', record)).id);
  }
  return ids;
}

export const addEvents = (service: FamilyService, wishes: Wish[]): Promise<string[]> =>
  write(service, wishes, { participantIds: ['demo-anna'] });

/** Sets the service's clock to Monday, and replaces the demo family's tasks. */
export async function plan(service: FamilyService, wishes: Wish[]) {
  await service.moveClock(MONDAY);
  const ask = await askAsAnna(service);
  // The old tasks go first; deleting after `write` would remove the new ones, too.
  for (const { id } of await storedTasks(service)) await ask(`DELETE /events/${id}`);
  return write(service, wishes, { recordType: 'TASK', startsAt: null });
}

export async function storedTasks(service: FamilyService): Promise<CalendarEntry[]> {
  const ask = await askAsAnna(service);
  return (await ask('GET /tasks')).tasks;
}

export const patchesOf = async (service: FamilyService, id: string | undefined) =>
  (await service.requests(`${FAMILY}/events/${id}`, 'PATCH')).map(({ body }) => body);

/*
 * Collects private titles from the lists of events, tasks and purchases that the query cache
 * holds, without sending a request. The cache is read when the returned function is called, not
 * while rendering, so the titles are as recent as the call.
 */
import { useQueryClient } from '@tanstack/react-query';
import type { CalendarEntry } from '@/contracts/calendar';
import type { Purchase } from '@/contracts/lists';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { CALENDAR_EVENTS_KEY, PURCHASES_KEY, TASKS_KEY } from '../cache/keys';

type Listed = Pick<CalendarEntry | Purchase, 'title' | 'visibility'> &
  Partial<Pick<CalendarEntry, 'startsAt'>>;

/**
 * A record without a start, such as a purchase, is never over. One that began 23 hours ago isn't
 * either.
 */
const isOver = ({ startsAt }: Listed) =>
  Boolean(startsAt) && Date.parse(`${startsAt}`) < Date.now() - MS_PER_DAY;

/** Returns the titles of the private records and purchases that have been loaded so far. */
export function useKnownSecrets(): () => string[] {
  const client = useQueryClient();
  return () =>
    [CALENDAR_EVENTS_KEY, TASKS_KEY, PURCHASES_KEY]
      .flatMap((kind) => client.getQueriesData<Listed[]>({ queryKey: [kind] }))
      .flatMap(([, listed = []]) => listed)
      .filter((one) => one.visibility === 'PRIVATE' && !isOver(one))
      .map(({ title }) => title);
}

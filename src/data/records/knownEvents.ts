import { notifyManager, type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { CALENDAR_EVENTS_KEY } from '../cache/keys';
import { type Owner, queryKeyOf } from '../cache/kinds';
import { useMe } from '../session/useMe';

type Period = { from: Date; to: Date };

/**
 * The freshest cached response that covers the whole period, and perhaps more. Sends no request: it
 * lets a screen go on showing its records while a slightly wider period is being fetched.
 */
export function useKnownEvents(period: Period): CalendarEntry[] | undefined {
  const client = useQueryClient();
  const me = useMe();
  // Batched, since the cache may also notify while another component is rendering.
  const subscribe = (notify: () => void) =>
    client.getQueryCache().subscribe(notifyManager.batchCalls(notify));
  const read = () => knownEvents(client, me, period);
  return useSyncExternalStore(subscribe, read, read);
}

export function knownEvents(client: QueryClient, me: Owner, period: Period) {
  const from = period.from.toISOString();
  const to = period.to.toISOString();
  const [latest] = client
    .getQueryCache()
    .findAll({ queryKey: queryKeyOf(CALENDAR_EVENTS_KEY, me) })
    .filter(
      ({ queryKey: [, , , start, end], state }) =>
        state.data !== undefined && String(start) <= from && String(end) >= to,
    )
    .sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt);
  return latest?.state.data as CalendarEntry[] | undefined;
}

import { notifyManager, type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useSyncExternalStore } from 'react';
import type { CalendarEntry } from '@/contracts/calendar';
import { CALENDAR_EVENTS_KEY } from '../cache/keys';
import { type Owner, queryKeyOf } from '../cache/kinds';
import { useMe } from '../session/useMe';

type Period = { from: Date; to: Date };

/**
 * The latest answer, to whatever question, that holds a whole period; it may hold more. Asks
 * nothing itself: with it a screen keeps what it shows while a slightly wider window is on its way.
 */
export function useKnownEvents(period: Period): CalendarEntry[] | undefined {
  const client = useQueryClient();
  const me = useMe();
  // The cache also speaks up while another screen is being drawn.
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

import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import type { CalendarEntry, CalendarEntryDetail } from '@/contracts/calendar';
import { isMissingError, mayPass } from '../api/errors';
import { refreshKinds } from '../cache/familyData';
import { CALENDAR_ENTRY_KEY, CALENDAR_EVENTS_KEY, TASKS_KEY } from '../cache/keys';
import { kindsChangedBy, type Owner, queryKeyOf } from '../cache/kinds';
import { useMe } from '../session/useMe';
import { cardKey, useCalendarEntry } from './calendar';

/**
 * The record for its card, which first shows what a list knows of it and is completed later.
 * `eventId` must stay the same while the screen is mounted.
 */
export function useOpenedRecord(eventId: string) {
  const client = useQueryClient();
  const me = useMe();
  const { data, dataUpdatedAt, error, isStale, isFetchedAfterMount, refetch } =
    useCalendarEntry(eventId);
  const [wasStale] = useState(isStale);
  const [listed, setListed] = useState(() =>
    isStale ? freshestListed(client, me, eventId) : undefined,
  );
  // Removed for good: «Повторить» clears the error, and the refused record would show again.
  if (listed && error && !mayPass(error)) setListed(undefined);

  const isGone = isMissingError(error);
  useForgetting(eventId, isGone);

  const isListAhead = listed !== undefined && listed.at > dataUpdatedAt;
  const isCatchingUp = wasStale && !isFetchedAfterMount;

  return {
    /** The best data available so far. */
    shown: isListAhead ? withDetails(listed.record, data) : data,
    /** With purchases, repeat and source, once these are up to date. Stays set from then on. */
    whole: isCatchingUp ? undefined : data,
    /** Only set if there is no complete record to show instead. */
    error: data ? null : error,
    /** Set if the record was deleted or hidden: `shown` is only what this phone has cached. */
    gone: isGone ? error : null,
    retry: () => void refetch(),
  };
}

const LISTS = kindsChangedBy('record').filter((kind) => kind !== CALENDAR_ENTRY_KEY);

/** Removes a deleted record from the lists at once, and from the cache when its card unmounts. */
function useForgetting(eventId: string, isGone: boolean) {
  const client = useQueryClient();
  const { familyId, memberId } = useMe();

  useEffect(() => {
    if (!isGone) return;
    void refreshKinds(client, LISTS);
    const queryKey = cardKey({ familyId, memberId }, eventId);
    // Unless its author has made it visible again while the card was open.
    return () =>
      client.removeQueries({ queryKey, predicate: ({ state }) => isMissingError(state.error) });
  }, [client, familyId, memberId, eventId, isGone]);
}

const withDetails = (record: CalendarEntry, older?: CalendarEntryDetail): CalendarEntryDetail => ({
  ...record,
  source: older?.source ?? null,
  repeat: (record.seriesId && older?.repeat) || null,
  purchases: older?.purchases ?? [],
});

function freshestListed(client: QueryClient, me: Owner, eventId: string) {
  const lists = ([CALENDAR_EVENTS_KEY, TASKS_KEY] as const)
    .flatMap((kind) => client.getQueryCache().findAll({ queryKey: queryKeyOf(kind, me) }))
    .sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt);
  for (const { queryKey, state } of lists) {
    const record = client.getQueryData<CalendarEntry[]>(queryKey)?.find(({ id }) => id === eventId);
    if (record) return { record, at: state.dataUpdatedAt };
  }
  return undefined;
}

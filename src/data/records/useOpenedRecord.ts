import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import type { CalendarEntry, CalendarEntryDetail } from '@/contracts/calendar';
import { isMissingError, mayPass } from '../api/errors';
import { refreshKinds } from '../cache/familyData';
import { CALENDAR_ENTRY_KEY, CALENDAR_EVENTS_KEY, DEEDS_TASKS_KEY } from '../cache/keys';
import { kindsChangedBy, type Owner, queryKeyOf } from '../cache/kinds';
import { useMe } from '../session/useMe';
import { cardKey, useCalendarEntry } from './calendar';

/**
 * A record for its card, which opens with what a list knew of it and is filled in later. One
 * `eventId` for the life of the screen.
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
  // For good: «Повторить» clears the error, and what was refused would show again meanwhile.
  if (listed && error && !mayPass(error)) setListed(undefined);

  const isGone = isMissingError(error);
  useForgetting(eventId, isGone);

  const isListAhead = listed !== undefined && listed.at > dataUpdatedAt;
  const isCatchingUp = wasStale && !isFetchedAfterMount;

  return {
    /** The best that is known by now. */
    shown: isListAhead ? withDetails(listed.record, data) : data,
    /** With purchases, repeat and source, and not about to be replaced. Once there, it stays. */
    whole: isCatchingUp ? undefined : data,
    /** Only when there is no whole record to show in its place. */
    error: data ? null : error,
    /** Somebody has deleted or hidden it: what is shown is only what this phone remembers. */
    gone: isGone ? error : null,
    retry: () => void refetch(),
  };
}

const LISTS = kindsChangedBy('record').filter((kind) => kind !== CALENDAR_ENTRY_KEY);

/** A record that is gone leaves the lists at once, and the phone when its card is closed. */
function useForgetting(eventId: string, isGone: boolean) {
  const client = useQueryClient();
  const { familyId, memberId } = useMe();

  useEffect(() => {
    if (!isGone) return;
    void refreshKinds(client, LISTS);
    const queryKey = cardKey({ familyId, memberId }, eventId);
    // Its author may also show it again while the card is open.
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
  const lists = ([CALENDAR_EVENTS_KEY, DEEDS_TASKS_KEY] as const)
    .flatMap((kind) => client.getQueryCache().findAll({ queryKey: queryKeyOf(kind, me) }))
    .sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt);
  for (const { queryKey, state } of lists) {
    const record = client.getQueryData<CalendarEntry[]>(queryKey)?.find(({ id }) => id === eventId);
    if (record) return { record, at: state.dataUpdatedAt };
  }
  return undefined;
}

import { type QueryClient, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import type { CalendarEntry, CalendarEntryDetail } from '@/contracts/calendar';
import { mayPass } from '../api/errors';
import { CALENDAR_EVENTS_KEY, DEEDS_TASKS_KEY } from '../cache/keys';
import { useMe } from '../session/useMe';
import { useCalendarEntry } from './calendar';

/**
 * A record for its card, which opens with what a list knew of it and is filled in later. One
 * `eventId` for the life of the screen.
 */
export function useOpenedRecord(eventId: string) {
  const client = useQueryClient();
  const me = useMe();
  const { data, dataUpdatedAt, error, isStale, isFetchedAfterMount, refetch } =
    useCalendarEntry(eventId);
  const [atOpening] = useState(() => ({
    isStale,
    listed: isStale ? freshestListed(client, me, eventId) : undefined,
  }));

  const { listed } = atOpening;
  const isRefused = error !== null && !mayPass(error);
  const isListAhead = listed !== undefined && listed.at > dataUpdatedAt && !isRefused;
  const isCatchingUp = atOpening.isStale && !isFetchedAfterMount;

  return {
    /** The best that is known by now. */
    shown: isListAhead ? withDetails(listed.record, data) : data,
    /** With purchases, repeat and source, and not about to be replaced. Once there, it stays. */
    whole: isCatchingUp ? undefined : data,
    /** Only when there is no whole record to show in its place. */
    error: data ? null : error,
    retry: () => void refetch(),
  };
}

const withDetails = (record: CalendarEntry, older?: CalendarEntryDetail): CalendarEntryDetail => ({
  ...record,
  source: older?.source ?? null,
  repeat: (record.seriesId && older?.repeat) || null,
  purchases: older?.purchases ?? [],
});

function freshestListed(
  client: QueryClient,
  { familyId, memberId }: ReturnType<typeof useMe>,
  eventId: string,
) {
  const lists = [CALENDAR_EVENTS_KEY, DEEDS_TASKS_KEY]
    .flatMap((kind) => client.getQueryCache().findAll({ queryKey: [kind, familyId, memberId] }))
    .sort((a, b) => b.state.dataUpdatedAt - a.state.dataUpdatedAt);
  for (const { queryKey, state } of lists) {
    const record = client.getQueryData<CalendarEntry[]>(queryKey)?.find(({ id }) => id === eventId);
    if (record) return { record, at: state.dataUpdatedAt };
  }
  return undefined;
}

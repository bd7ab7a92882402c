import type { Query, QueryClient } from '@tanstack/react-query';
import { createContext, use } from 'react';

type Screen = { isInFront: () => boolean };

declare module '@tanstack/react-query' {
  interface Register {
    queryMeta: Partial<Screen>;
  }
}

/** The surrounding screen. `isInFront` is read on demand: covering a screen re-renders nothing. */
export const CurrentScreen = createContext<Screen>({ isInFront: () => true });

/** The `meta` of a query that is refetched only while its screen is in front. */
export const useCurrentScreen = () => use(CurrentScreen);

export const isOnScreen = (query: Query) =>
  query.observers.some(({ options }) => options.meta?.isInFront?.() ?? true);

/** TanStack Query's own stale flag needs a timer, and timers stop while the phone sleeps. */
export const isStale = (query: Query) =>
  query.observers.some(
    ({ options: { staleTime } }) => typeof staleTime === 'number' && query.isStaleByTime(staleTime),
  );

/** Refetches visible data for which `isDue` is true, unless a request is already under way. */
export const refreshScreen = (client: QueryClient, isDue = isStale) =>
  void client.refetchQueries(
    { type: 'active', predicate: (query) => isOnScreen(query) && isDue(query) },
    { cancelRefetch: false },
  );

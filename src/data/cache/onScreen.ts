import type { Query, QueryClient } from '@tanstack/react-query';
import { createContext, use } from 'react';

type Asker = { isInFront: () => boolean };

declare module '@tanstack/react-query' {
  interface Register {
    queryMeta: Partial<Asker>;
  }
}

/** The screen around. It is asked, not watched: being covered draws nothing anew. */
export const AskingScreen = createContext<Asker>({ isInFront: () => true });

/** The `meta` of a query that is kept fresh while its screen shows. */
export const useAskingScreen = () => use(AskingScreen);

export const isOnScreen = (query: Query) =>
  query.observers.some(({ options }) => options.meta?.isInFront?.() ?? true);

/** By the clock: the library's own word for it waits for a timer, and those sleep with the phone. */
export const isStale = (query: Query) =>
  query.observers.some(
    ({ options: { staleTime } }) => typeof staleTime === 'number' && query.isStaleByTime(staleTime),
  );

/** Asks anew for what shows and satisfies `isDue`, unless it is on its way already. */
export const refreshScreen = (client: QueryClient, isDue = isStale) =>
  void client.refetchQueries(
    { type: 'active', predicate: (query) => isOnScreen(query) && isDue(query) },
    { cancelRefetch: false },
  );

import { MutationCache, QueryCache, QueryClient } from '@tanstack/react-query';
import { ApiError } from '../api/errors';
import { ME_KEY } from '../cache/keys';
import { followTaskList } from '../cache/listedUntil';
import { noteFreshData, noteRequestFailed, noteServerReached } from '../offline/connectivity';
import { isQueuedResult } from '../offline/queuedResult';
import { configureOfflineQueries } from '../offline/snapshot';
import { isPersistedKey } from '../offline/snapshotFormat';
import { noteUnauthorized } from '../session/unauthorized';
import { isFirstPaintDone } from '../stores/firstPaint';

/** Retries twice at most, and only without a response. An error response is final. */
export const retryNetworkOnly = (failures: number, error: unknown) =>
  !(error instanceof ApiError && error.status > 0) && failures < 2;

/**
 * The cache of all server data. The results of its requests also tell the app whether it is online
 * and still signed in.
 */
export function createQueryClient() {
  const client = new QueryClient({
    defaultOptions: {
      // TanStack Query would pause requests while the browser reports that it is offline. Ours are
      // always sent: only their result shows whether the service can be reached.
      queries: {
        networkMode: 'always',
        staleTime: 30_000,
        refetchOnWindowFocus: false,
        // Persisted data is refetched right after the first render (`keepFresh.ts`).
        refetchOnMount: isFirstPaintDone,
        retry: retryNetworkOnly,
      },
      mutations: { networkMode: 'always', retry: false },
    },
    queryCache: new QueryCache({
      onError: (error, { queryKey }) => {
        noteRequestFailed(error);
        // A 401 leads to a refetch of `me`, so its own 401 must not lead to another.
        if (queryKey[0] !== ME_KEY) noteUnauthorized(error);
      },
      onSuccess: (_data, { queryKey }) => {
        // «данные на 12:00» is the age of the lists. The session, for one, is checked before them.
        if (isPersistedKey(queryKey)) noteFreshData(Date.now());
        else noteServerReached();
      },
    }),
    mutationCache: new MutationCache({
      onError: (error) => {
        noteRequestFailed(error);
        noteUnauthorized(error);
      },
      onSuccess: (result) => {
        // A queued message doesn't prove that the service can be reached.
        if (!isQueuedResult(result)) noteServerReached();
      },
    }),
  });
  configureOfflineQueries(client);
  followTaskList(client);
  return client;
}

import { MutationCache, QueryCache, QueryClient } from '@tanstack/react-query';
import { ApiError } from '../api/errors';
import { noteFreshData, noteRequestFailed, noteServerReached } from '../offline/connectivity';
import { isQueuedResult } from '../offline/queuedResult';
import { configureOfflineQueries } from '../offline/snapshot';
import { noteRefusal } from '../session/refusal';

/** Asks again, twice at most, when no answer came. An answer, even a refusal, stands. */
export const retryNetworkOnly = (failures: number, error: unknown) =>
  !(error instanceof ApiError && error.status > 0) && failures < 2;

function noteFailure(error: unknown) {
  noteRequestFailed(error);
  noteRefusal(error);
}

/** The one cache of server data, and the ear by which the app learns whether it is online and still signed in. */
export function createQueryClient() {
  const client = new QueryClient({
    defaultOptions: {
      // The library would hold requests back whenever the browser believes it is offline. Ours
      // always go out: only their fate says whether the service can be reached.
      queries: {
        networkMode: 'always',
        staleTime: 30_000,
        refetchOnWindowFocus: false,
        retry: retryNetworkOnly,
      },
      mutations: { networkMode: 'always', retry: false },
    },
    queryCache: new QueryCache({
      onError: noteFailure,
      onSuccess: () => noteFreshData(Date.now()),
    }),
    mutationCache: new MutationCache({
      onError: noteFailure,
      onSuccess: (result) => {
        // A message that went into the outbox proves nothing about the service.
        if (!isQueuedResult(result)) noteServerReached();
      },
    }),
  });
  configureOfflineQueries(client);
  return client;
}

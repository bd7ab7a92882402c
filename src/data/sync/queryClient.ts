import { MutationCache, QueryCache, QueryClient } from '@tanstack/react-query';
import { ApiError } from '../api/errors';
import { ME_KEY } from '../cache/keys';
import { noteFreshData, noteRequestFailed, noteServerReached } from '../offline/connectivity';
import { isQueuedResult } from '../offline/queuedResult';
import { configureOfflineQueries } from '../offline/snapshot';
import { noteRefusal } from '../session/refusal';
import { isFirstPictureDrawn } from '../stores/firstPicture';

/** Asks again, twice at most, when no answer came. An answer, even a refusal, stands. */
export const retryNetworkOnly = (failures: number, error: unknown) =>
  !(error instanceof ApiError && error.status > 0) && failures < 2;

/**
 * The one cache of server data, and the ear by which the app learns whether it is online and still
 * signed in.
 */
export function createQueryClient() {
  const client = new QueryClient({
    defaultOptions: {
      // The library would hold requests back whenever the browser believes it is offline. Ours
      // always go out: only their fate says whether the service can be reached.
      queries: {
        networkMode: 'always',
        staleTime: 30_000,
        refetchOnWindowFocus: false,
        // What a start finds saved is asked for right after its first picture (`keepFresh.ts`).
        refetchOnMount: isFirstPictureDrawn,
        retry: retryNetworkOnly,
      },
      mutations: { networkMode: 'always', retry: false },
    },
    queryCache: new QueryCache({
      onError: (error, { queryKey }) => {
        noteRequestFailed(error);
        // Who is signed in is the question that a refusal leads to, not one more refusal.
        if (queryKey[0] !== ME_KEY) noteRefusal(error);
      },
      onSuccess: () => noteFreshData(Date.now()),
    }),
    mutationCache: new MutationCache({
      onError: (error) => {
        noteRequestFailed(error);
        noteRefusal(error);
      },
      onSuccess: (result) => {
        // A message that went into the outbox proves nothing about the service.
        if (!isQueuedResult(result)) noteServerReached();
      },
    }),
  });
  configureOfflineQueries(client);
  return client;
}

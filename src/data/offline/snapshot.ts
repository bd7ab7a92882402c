import { dehydrate, type QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import type { MeResponse } from '@/contracts/auth';
import type { Family, FamilyMember } from '@/contracts/members';
import { sessionStore } from '../api/tokenStore';
import { KINDS_KEPT_OFFLINE } from '../cache/kinds';
import { onAppActiveChange } from '../platform/appState';
import { sha256 } from '../platform/crypto';
import { resetConnectivity } from './connectivity';
import {
  clearOfflineStorage,
  offlineStorageAvailable,
  readOfflineJson,
  writeOfflineJson,
} from './files';
import { clearOutbox, outboxOwner } from './outbox';
import { outboxFileOwner } from './outboxFile';
import {
  buildSnapshot,
  isPersistedKey,
  OFFLINE_MAX_AGE_MS,
  type OfflineSnapshot,
  parseSnapshot,
} from './snapshotFormat';

const FILE = 'snapshot.json';
const WRITE_DELAY_MS = 3000;

/** Grows with every session that ends: a snapshot begun before is never finished. */
let epoch = 0;

export const hashSessionToken = sha256;

export async function loadOfflineSnapshot(tokenHash: string): Promise<OfflineSnapshot | null> {
  if (!offlineStorageAvailable) return null;
  return parseSnapshot(readOfflineJson(FILE, 'cache'), Date.now(), tokenHash);
}

/** The session is over: nothing it kept on this phone stays, unsent messages included. */
export const forgetOfflineData = () => forget(clearOfflineStorage);

/** The session may still be alive: what it kept stays on disk and waits for its return. */
export const setOfflineDataAside = () => forget();

/** Somebody signs in. Of all that was kept, only their own unsent messages stay. */
export function handOfflineDataTo(memberId: string) {
  if (outboxFileOwner() !== memberId) return forgetOfflineData();
  epoch += 1;
  if (outboxOwner() !== memberId) clearOutbox();
  clearOfflineStorage(['cache']);
  resetConnectivity();
}

function forget(wipe?: () => void) {
  epoch += 1;
  clearOutbox();
  wipe?.();
  resetConnectivity();
}

/** Saved data has to outlive the screen that showed it, or there would be nothing to save. */
export function configureOfflineQueries(client: QueryClient) {
  if (!offlineStorageAvailable) return;
  for (const key of KINDS_KEPT_OFFLINE) {
    client.setQueryDefaults([key], { gcTime: OFFLINE_MAX_AGE_MS });
  }
}

/** Keeps the snapshot up to date until the returned function is called. */
export function writeSnapshots(client: QueryClient, me: MeResponse): () => void {
  const startedIn = epoch;
  let timer: ReturnType<typeof setTimeout> | null = null;
  /** An answer that says the same as before makes the saved data younger, and nothing else. */
  let isYounger = false;
  const said = new WeakMap<object, unknown>();

  // A timer already set isn't moved: a burst of news makes one snapshot, and soon.
  const schedule = () => {
    timer ??= setTimeout(writeNow, WRITE_DELAY_MS);
  };
  const cancel = () => {
    if (timer) clearTimeout(timer);
    timer = null;
    isYounger = false;
  };
  const writeNow = () => {
    cancel();
    if (epoch !== startedIn) return;
    writeSnapshot(client, me, () => epoch === startedIn).catch(() => {
      console.warn('Не удалось сохранить снимок данных');
    });
  };

  schedule();
  const stopListening = client.getQueryCache().subscribe((event) => {
    const { query } = event;
    if (!isPersistedKey(query.queryKey)) return;
    if (event.type === 'removed') schedule();
    if (event.type !== 'updated' || event.action.type !== 'success') return;
    // Some lists are asked for every few seconds, all day long.
    if (said.get(query) === query.state.data) isYounger = true;
    else schedule();
    said.set(query, query.state.data);
  });
  const stopWatching = onAppActiveChange((isActive) => {
    // The system may close the app any moment now.
    if (!isActive && (timer || isYounger)) writeNow();
  });

  return () => {
    cancel();
    stopListening();
    stopWatching();
  };
}

async function writeSnapshot(client: QueryClient, me: MeResponse, isCurrent: () => boolean) {
  const token = await sessionStore.loadToken();
  if (!token || !isCurrent()) return;
  const tokenHash = await hashSessionToken(token);
  if (!isCurrent()) return;
  writeOfflineJson(FILE, buildSnapshot(me, savedState(client), Date.now(), tokenHash), 'cache');
}

/**
 * Everything worth keeping. A list whose latest refresh failed is the very one the member will
 * miss in the tunnel: it is saved as it last was, without the failure. To the next start nothing has
 * been answered yet (`isFetched`), and it asks for all of it anew, however young it is: a tick in it
 * may never have reached the service.
 */
function savedState(client: QueryClient) {
  const state = dehydrate(client, {
    shouldDehydrateMutation: () => false,
    shouldDehydrateQuery: (query) =>
      query.state.data !== undefined && isPersistedKey(query.queryKey),
  });
  const queries = state.queries.map((query) => ({
    ...query,
    state: {
      ...query.state,
      status: 'success' as const,
      error: null,
      fetchFailureReason: null,
      dataUpdateCount: 0,
      errorUpdateCount: 0,
      isInvalidated: true,
    },
  }));
  return { ...state, queries };
}

export function useOfflineSnapshotWriter(
  client: QueryClient,
  member: FamilyMember | null,
  family: Family | null,
) {
  useEffect(() => {
    if (!offlineStorageAvailable || !member || !family) return;
    return writeSnapshots(client, { member, family });
  }, [client, member, family]);
}

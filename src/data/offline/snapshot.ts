import { dehydrate, type QueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import type { MeResponse } from '@/contracts/auth';
import type { Family, FamilyMember } from '@/contracts/members';
import { sessionStore } from '../api/tokenStore';
import { KINDS_KEPT_OFFLINE } from '../cache/kinds';
import { listedUntil } from '../cache/listedUntil';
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

/** Incremented when a session ends, so that a snapshot begun before is never written. */
let epoch = 0;

export const hashSessionToken = sha256;

export async function loadOfflineSnapshot(tokenHash: string): Promise<OfflineSnapshot | null> {
  if (!offlineStorageAvailable) return null;
  return parseSnapshot(readOfflineJson(FILE, 'cache'), Date.now(), tokenHash);
}

/** The session is over: deletes everything that it has stored here, unsent messages included. */
export const forgetOfflineData = () => forget(clearOfflineStorage);

/** The session may still be valid: its files stay for its return, only the memory is cleared. */
export const setOfflineDataAside = () => forget();

/** After a sign-in: keeps only the new member's own unsent messages. */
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

/** Keeps unmounted queries in the cache. Otherwise there would be nothing to persist. */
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
  /** Data was refetched without changes: only the timestamps in the snapshot are out of date. */
  let isYounger = false;
  const said = new WeakMap<object, unknown>();

  // A running timer isn't restarted: a burst of changes leads to one snapshot, and soon.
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
    // Some lists are refetched every few seconds, all day long.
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
  const snapshot = buildSnapshot(me, savedState(client), Date.now(), tokenHash);
  writeOfflineJson(FILE, { ...snapshot, listedUntil: listedUntil.get() }, 'cache');
}

/**
 * Everything to persist. A list whose latest refetch failed is included, without its error:
 * offline it is exactly the one that is needed. The next start treats all data as not fetched
 * yet (`isFetched`) and stale, however young it is, since a tick in it may never have reached
 * the service.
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

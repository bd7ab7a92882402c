import type { DehydratedState, QueryKey } from '@tanstack/react-query';
import type { MeResponse } from '@/contracts/auth';
import { readAnswer } from '../api/answers/readAnswer';
import type { Answers } from '../api/answers/schemas';
import { offlineShapeOf } from '../cache/kinds';

export const OFFLINE_SNAPSHOT_VERSION = 2;
export const OFFLINE_MAX_AGE_MS = 7 * 24 * 60 * 60 * 1000;
export const OFFLINE_QUERIES_PER_KEY = 8;

type SavedQuery = DehydratedState['queries'][number];

/** The data that the app shows at startup, before the first response. */
export type OfflineSnapshot = {
  v: number;
  savedAt: number;
  /** Only the session that wrote a snapshot may read it. */
  tokenHash: string;
  me: MeResponse;
  state: DehydratedState;
  /** Of the task list. Older versions of the app didn't save it. */
  listedUntil?: number;
};

export const isPersistedKey = ([kind]: QueryKey) => offlineShapeOf(kind) !== null;

export function buildSnapshot(
  me: MeResponse,
  state: DehydratedState,
  savedAt: number,
  tokenHash: string,
): OfflineSnapshot {
  const kept = new Map<unknown, number>();
  const queries = state.queries
    .filter(({ queryKey }) => queryKey.includes(me.member.id))
    // The current period comes first, even if the member has paged through the calendar.
    .sort(
      (a, b) =>
        Number(isAbout(b, savedAt)) - Number(isAbout(a, savedAt)) ||
        b.state.dataUpdatedAt - a.state.dataUpdatedAt,
    )
    .filter(({ queryKey: [kind] }) => {
      const count = kept.get(kind) ?? 0;
      kept.set(kind, count + 1);
      return count < OFFLINE_QUERIES_PER_KEY;
    })
    .map(newestChatPage);
  return {
    v: OFFLINE_SNAPSHOT_VERSION,
    savedAt,
    tokenHash,
    me,
    state: { mutations: [], queries },
  };
}

/** Whether the query contains the records of a period that includes this moment. */
function isAbout({ queryKey: [, , , from, to] }: SavedQuery, moment: number) {
  return Date.parse(String(from)) <= moment && moment < Date.parse(String(to));
}

/** Of the chat, only the newest page is persisted. */
function newestChatPage(query: SavedQuery): SavedQuery {
  const { pages, pageParams } = Object(query.state.data);
  if (offlineShapeOf(query.queryKey[0]) !== 'pages' || !Array.isArray(pages)) return query;
  const data = { pages: pages.slice(0, 1), pageParams: pageParams?.slice(0, 1) };
  return { ...query, state: { ...query.state, data } };
}

/** The snapshot in a stored value, or null if it is damaged, too old or someone else's. */
export function parseSnapshot(
  stored: unknown,
  now: number,
  expectedHash: string,
): OfflineSnapshot | null {
  const snapshot = Object(stored) as OfflineSnapshot;
  // An older version of the app may have written it.
  const me = readAnswer('me', snapshot.me);
  const isWhole =
    snapshot.v === OFFLINE_SNAPSHOT_VERSION &&
    typeof snapshot.savedAt === 'number' &&
    Array.isArray(snapshot.state?.queries);
  if (!me || !isWhole || !expectedHash || snapshot.tokenHash !== expectedHash) return null;

  // A list that can't be read is left out, and the others are kept.
  const queries = snapshot.state.queries.flatMap(readQuery);
  const readable = { ...snapshot, me, state: { mutations: [], queries } };
  const age = now - snapshotFreshAt(readable);
  if (age < 0 || age > OFFLINE_MAX_AGE_MS) return null;

  const isYoung = ({ state }: SavedQuery) => state.dataUpdatedAt >= now - OFFLINE_MAX_AGE_MS;
  return { ...readable, state: { mutations: [], queries: queries.filter(isYoung) } };
}

/** The query with its data in today's format, or nothing if it can't be read. */
function readQuery(query: SavedQuery | null): SavedQuery[] {
  const { queryKey, queryHash, state } = Object(query) as Partial<SavedQuery>;
  const isQuery =
    Array.isArray(queryKey) &&
    isPersistedKey(queryKey) &&
    typeof queryHash === 'string' &&
    typeof state?.dataUpdatedAt === 'number';
  const data = isQuery && readAnswer(queryKey[0] as keyof Answers, state.data);
  return query && isQuery && data ? [{ ...query, state: { ...state, data } }] : [];
}

/** When the freshest data of the snapshot was fetched. */
export const snapshotFreshAt = ({ state, savedAt }: OfflineSnapshot) =>
  state.queries.length
    ? state.queries.reduce((latest, query) => Math.max(latest, query.state.dataUpdatedAt), 0)
    : savedAt;

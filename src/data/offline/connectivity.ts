import { isTransportError } from '../api/errors';
import { createStore, useStore } from '../stores/createStore';

type Connectivity = {
  /** Depends on the latest requests only, not on what the phone says about its network. */
  reach: 'online' | 'offline';
  /** When the freshest data in the cache was fetched. */
  freshAt: number | null;
};

const START: Connectivity = { reach: 'online', freshAt: null };
const store = createStore(START);
const checks = new Set<() => void>();

export const connectivity = store.get;
export const useConnectivity = () => useStore(store);

function change(patch: Partial<Connectivity>) {
  const current = store.get();
  const next = { ...current, ...patch };
  if (next.reach !== current.reach || next.freshAt !== current.freshAt) store.set(next);
}

/**
 * An error response proves that the service can be reached, and a request without a response may
 * only mean that one endpoint is down. So it isn't offline yet: `watchConnection` checks that.
 */
export function noteRequestFailed(error: unknown) {
  if (!isTransportError(error) || store.get().reach === 'offline') return;
  if (checks.size > 0) requestReconnectCheck();
  else noteSilence();
}

/** No endpoint responds. */
export const noteSilence = () => change({ reach: 'offline' });

let responses = 0;

/** Incremented with every response, whatever it was about. */
export const responseCount = () => responses;

export function noteServerReached() {
  responses += 1;
  change({ reach: 'online' });
}

export function noteFreshData(at: number) {
  responses += 1;
  change({ reach: 'online', freshAt: Math.max(at, store.get().freshAt ?? 0) });
}

/** Notes how old restored data is, unless fresher data was fetched meanwhile. */
export function noteRestoredData(at: number) {
  if (store.get().freshAt === null) change({ freshAt: at });
}

export const resetConnectivity = () => change(START);

/** Calls back when the service responds again after an outage. */
export function onReconnect(callback: () => void): () => void {
  let before = store.get().reach;
  return store.subscribe(() => {
    const wasOffline = before === 'offline';
    before = store.get().reach;
    if (wasOffline && before === 'online') callback();
  });
}

/** Checks the connection now, for example after a tap on the offline banner. */
export function requestReconnectCheck() {
  for (const check of [...checks]) check();
}

export function onReconnectCheck(check: () => void): () => void {
  checks.add(check);
  return () => {
    checks.delete(check);
  };
}

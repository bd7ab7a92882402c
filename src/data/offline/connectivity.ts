import { isTransportError } from '../api/errors';
import { createStore, useStore } from '../stores/createStore';

type Connectivity = {
  /** What became of the latest requests; the phone's own opinion of the network isn't asked. */
  reach: 'online' | 'offline';
  /** The time of the freshest server data the app holds. */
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
 * A refusal is an answer, too, and a single address may be silent while all others answer. So one
 * silence is only a reason to ask again: whoever watches the connection does.
 */
export function noteRequestFailed(error: unknown) {
  if (!isTransportError(error) || store.get().reach === 'offline') return;
  if (checks.size > 0) requestReconnectCheck();
  else noteSilence();
}

/** Nothing answers. */
export const noteSilence = () => change({ reach: 'offline' });

let answers = 0;

/** Grows with every answer, whatever it was about. */
export const answersHeard = () => answers;

export function noteServerReached() {
  answers += 1;
  change({ reach: 'online' });
}

export function noteFreshData(at: number) {
  answers += 1;
  change({ reach: 'online', freshAt: Math.max(at, store.get().freshAt ?? 0) });
}

/** Saved data says how old it is, unless something fresher has come already. */
export function noteRestoredData(at: number) {
  if (store.get().freshAt === null) change({ freshAt: at });
}

export const resetConnectivity = () => change(START);

/** Calls back whenever the service answers again after a silence. */
export function onReconnect(callback: () => void): () => void {
  let before = store.get().reach;
  return store.subscribe(() => {
    const wasOffline = before === 'offline';
    before = store.get().reach;
    if (wasOffline && before === 'online') callback();
  });
}

/** The member taps the offline banner: ask the service right now. */
export function requestReconnectCheck() {
  for (const check of [...checks]) check();
}

export function onReconnectCheck(check: () => void): () => void {
  checks.add(check);
  return () => {
    checks.delete(check);
  };
}

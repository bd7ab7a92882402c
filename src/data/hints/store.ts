import { useEffect } from 'react';
import { secureStorage } from '@/design/platform/secureStorage';
import { createStore, useStore } from '../stores/createStore';
import { afterFirstPicture } from '../stores/firstPicture';
import { EMPTY_HINTS, type HintsRecord, parseHints } from './rules';

type Change = (record: HintsRecord) => HintsRecord;
type State = { owner: string | null; hints: HintsRecord; ready: boolean };

const store = createStore<State>({ owner: null, hints: EMPTY_HINTS, ready: false });
/** The member whose record is being read. */
let loadingFor: string | null = null;
/** What happened before the record was there: a first word spoken before signing in. */
let waiting: Change[] = [];
let lastWrite: Promise<void> = Promise.resolve();

const storageKey = (memberId: string) => `tamiro.hints.${memberId}`;

/** Everything the store remembers is this member's from now on. */
export function bindHintsOwner(memberId: string | null) {
  if (memberId === store.get().owner) return;
  loadingFor = null;
  store.set({ owner: memberId, hints: EMPTY_HINTS, ready: false });
  void loadHints();
}

async function loadHints() {
  const { owner, ready } = store.get();
  if (owner === null || ready || loadingFor === owner) return;
  loadingFor = owner;
  await lastWrite;
  const text = await secureStorage.getItem(storageKey(owner)).catch(() => null);
  // Somebody else is bound by now.
  if (loadingFor !== owner) return;
  loadingFor = null;

  store.set({ owner, hints: parseHints(text), ready: true });
  const changes = waiting;
  waiting = [];
  changes.forEach(updateHints);
}

/** Keeps the record loaded for a screen that shows it, whoever is bound and whenever. */
export function watchHints(): () => void {
  void loadHints();
  return store.subscribe(() => void loadHints());
}

/** Changes the record of the member who is bound, as soon as it is known. */
export function updateHints(change: Change) {
  const { owner, hints, ready } = store.get();
  if (owner === null || !ready) {
    waiting.push(change);
    void loadHints();
    return;
  }
  const next = change(hints);
  if (next === hints) return;
  lastWrite = lastWrite
    .then(() => secureStorage.setItem(storageKey(owner), JSON.stringify(next)))
    .catch(() => {
      // Until the app is closed, memory knows better.
    });
  store.set({ owner, hints: next, ready });
}

export const markVoiceUsed = () =>
  updateHints((record) => (record.voiceUsed ? record : { ...record, voiceUsed: true }));

export const markCarouselLearned = () =>
  updateHints((record) => (record.carouselLearned ? record : { ...record, carouselLearned: true }));

export const markPrizeAsked = () =>
  updateHints((record) => ({ ...record, prizeAskedAt: Date.now() }));

/** Mounted once for the life of the app. */
export function useHintsOwner(memberId: string | null) {
  useEffect(() => afterFirstPicture(() => bindHintsOwner(memberId)), [memberId]);
}

export function useHints(): Pick<State, 'hints' | 'ready'> {
  const { hints, ready } = useStore(store);
  useEffect(watchHints, []);
  return { hints, ready };
}

import { useEffect } from 'react';
import { secureStorage } from '@/design/platform/secureStorage';
import { createStore, useStore } from '../stores/createStore';
import { afterFirstPaint } from '../stores/firstPaint';
import { EMPTY_HINTS, type HintsRecord, parseHints } from './rules';

type Change = (record: HintsRecord) => HintsRecord;
type State = { owner: string | null; hints: HintsRecord; ready: boolean };

const store = createStore<State>({ owner: null, hints: EMPTY_HINTS, ready: false });
/** The member whose record is being loaded. */
let loadingFor: string | null = null;
/** Changes from before the record was loaded, such as a voice message before sign-in. */
let waiting: Change[] = [];
let lastWrite: Promise<void> = Promise.resolve();

const storageKey = (memberId: string) => `tamiro.hints.${memberId}`;

/** Switches the store to this member's record. */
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
  // The member has changed meanwhile.
  if (loadingFor !== owner) return;
  loadingFor = null;

  store.set({ owner, hints: parseHints(text), ready: true });
  const changes = waiting;
  waiting = [];
  changes.forEach(updateHints);
}

/** Loads the record now and after every change of the member, until stopped. */
export function watchHints(): () => void {
  void loadHints();
  return store.subscribe(() => void loadHints());
}

/** Changes the current member's record, as soon as it is loaded. */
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
      // The change isn't persisted, but stays in memory until the app is closed.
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
  useEffect(() => afterFirstPaint(() => bindHintsOwner(memberId)), [memberId]);
}

export function useHints(): Pick<State, 'hints' | 'ready'> {
  const { hints, ready } = useStore(store);
  useEffect(watchHints, []);
  return { hints, ready };
}

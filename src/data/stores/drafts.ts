import { type Dispatch, type SetStateAction, useState } from 'react';
import { createStore, type Store, useStore } from './createStore';

// What is being written stays until it is sent or discarded, wherever its member goes meanwhile.
// In memory only: what was not sent is never written to the phone's storage.
const drafts = new Map<string, Store<unknown>>();

/** The member whose session has ended by itself, until somebody signs in. */
let absent: string | null = null;

/** What is written in one place. A place always holds the same kind of draft. */
export function draftAt<Draft>(place: string, empty: Draft): Store<Draft> {
  const draft = drafts.get(place) ?? createStore<unknown>(empty);
  drafts.set(place, draft);
  return draft as Store<Draft>;
}

/** A form's state that outlives the form. A late answer may change it after that has closed. */
export function useDraft<Draft>(place: string, empty: Draft) {
  // Held on to: a form that closes after its member has gone writes into nobody's draft.
  const [draft] = useState(() => draftAt(place, empty));
  const change: Dispatch<SetStateAction<Draft>> = (next) =>
    draft.set(next instanceof Function ? next(draft.get()) : next);
  return [useStore(draft), change] as const;
}

/** Its session has ended by itself: what this member was writing waits for them. */
export function awaitReturnOf(memberId: string) {
  absent = memberId;
}

export const isAwaitingReturn = () => absent !== null;

/** Somebody has signed in. Nobody reads what another has written, or left behind on signing out. */
export function welcome(memberId: string) {
  if (memberId !== absent) drafts.clear();
  absent = null;
}

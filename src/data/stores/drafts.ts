import { type Dispatch, type SetStateAction, useState } from 'react';
import { createStore, type Store, useStore } from './createStore';

// What members are writing is kept until it is sent or discarded, whichever screens they open
// meanwhile. In memory only: unsent text is never written to the phone's storage.
const drafts = new Map<string, Store<unknown>>();

/** The member whose session has expired, until somebody signs in. */
let absent: string | null = null;

/** The draft of one form. The same `place` always has the same type of draft. */
export function draftAt<Draft>(place: string, empty: Draft): Store<Draft> {
  const draft = drafts.get(place) ?? createStore<unknown>(empty);
  drafts.set(place, draft);
  return draft as Store<Draft>;
}

/** State that outlives its form. A late response may change it after the form has unmounted. */
export function useDraft<Draft>(place: string, empty: Draft) {
  // Kept in state: a form that unmounts after its member has left writes to a draft nobody reads.
  const [draft] = useState(() => draftAt(place, empty));
  const change: Dispatch<SetStateAction<Draft>> = (next) =>
    draft.set(next instanceof Function ? next(draft.get()) : next);
  return [useStore(draft), change] as const;
}

/** The session has expired: this member's drafts are kept until somebody signs in. */
export function keepDraftsOf(memberId: string) {
  absent = memberId;
}

export const isSessionExpired = () => absent !== null;

/** After a sign-in: deletes the drafts of other members, and those from before a sign-out. */
export function dropOtherDrafts(memberId: string) {
  if (memberId !== absent) drafts.clear();
  absent = null;
}

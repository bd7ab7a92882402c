import type { Note } from '@/contracts/lists';

/** How the editor stands with its note. "failed" may still have it, from an earlier fetch. */
export type NoteState = 'new' | 'loading' | 'failed' | 'missing' | 'found';

export type DoneAction = 'leave' | 'blocked' | 'save';

type Lookup = {
  editing: boolean;
  list: { status: 'pending' | 'error' | 'success'; isFetching: boolean };
  isFound: boolean;
  wasFound: boolean;
};

export function noteState({ editing, list, isFound, wasFound }: Lookup): NoteState {
  if (!editing) return 'new';
  if (list.status === 'pending') return 'loading';
  if (list.status === 'error') return list.isFetching ? 'loading' : 'failed';
  if (isFound) return 'found';
  // A note that Тамиро has just written is not in the old list yet.
  return list.isFetching && !wasFound ? 'loading' : 'missing';
}

export const noteUnchanged = (note: Note | null, text: string) => note?.text === text.trim();

/** What «Готово» does. */
export function noteDoneAction(state: NoteState, note: Note | null, text: string): DoneAction {
  if (state === 'missing') return 'leave';
  if (state === 'loading' || state === 'failed') return 'blocked';
  if (text.trim() === '') return state === 'new' ? 'leave' : 'blocked';
  return noteUnchanged(note, text) ? 'leave' : 'save';
}

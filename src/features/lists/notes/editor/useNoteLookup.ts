import { useState } from 'react';
import type { Note } from '@/contracts/lists';
import { useNotes } from '@/data/records/notes';
import { noteState } from './noteForm';

/** The editor's note. One that is on its way out by the editor's own doing stays as it was. */
export function useNoteLookup(noteId: string | undefined, isLeaving: boolean) {
  const { data, status, isFetching, refetch } = useNotes();
  const listed = data?.find(({ id }) => id === noteId) ?? null;
  const [lastSeen, setLastSeen] = useState<Note | null>(listed);
  if (listed && listed !== lastSeen) setLastSeen(listed);

  const note = listed ?? (isLeaving ? lastSeen : null);
  const state = noteState({
    editing: noteId !== undefined,
    list: { status, isFetching },
    isFound: note !== null,
    wasFound: lastSeen !== null,
  });
  return { note, lastSeen, state, retry: () => void refetch() };
}

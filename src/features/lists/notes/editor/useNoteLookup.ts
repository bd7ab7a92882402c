/*
 * Finds the edited note in the list from useNotes and keeps the last copy that was listed, so that
 * the editor still has its stored text after the note disappears from the list.
 */
import { useState } from 'react';
import type { Note } from '@/contracts/lists';
import { useNotes } from '@/data/records/notes';
import { noteListLoaded } from './noteForm';

/** The editor's note. While the editor itself is deleting it, the note stays as it was. */
export function useNoteLookup(noteId: string | undefined, isLeaving: boolean) {
  const { data: notes, isSuccess, isError, isFetching, refetch } = useNotes();
  const listed = notes?.find(({ id }) => id === noteId) ?? null;
  const [lastSeen, setLastSeen] = useState<Note | null>(listed);
  // Set during render, and only for a new object: the next render finds both equal, so this
  // doesn't loop.
  if (listed && listed !== lastSeen) setLastSeen(listed);

  return {
    note: listed ?? (isLeaving ? lastSeen : null),
    lastSeen,
    listLoaded: noteListLoaded({ isSuccess, isFetching }, lastSeen !== null),
    listFailed: isError && !isFetching,
    isListed: (id: string) => notes?.some((one) => one.id === id) ?? false,
    refetch: () => void refetch(),
  };
}

import { useQueryClient } from '@tanstack/react-query';
import type { CreateNoteRequest, Note, UpdateNoteRequest } from '@/contracts/lists';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { DEEDS_NOTES_KEY } from '../cache/keys';
import { useDeedList } from './useDeedList';
import { useFamilyChange } from './useFamilyChange';
import { useListChange } from './useListChange';

export const useNotes = () =>
  useDeedList({
    kind: DEEDS_NOTES_KEY,
    fetch: async (token, familyId) => (await api.listNotes(token, familyId)).notes,
  });

type NewNote = CreateNoteRequest & { isEarlierTry?: (note: Note) => boolean };

/**
 * A note has no request key, so the service can't know a repeat. A second try looks for the note
 * that the first may have made, and brings that one up to date.
 */
export const useCreateNote = () =>
  useFamilyChange({
    async send({ token, familyId }, { isEarlierTry, ...note }: NewNote) {
      const made = isEarlierTry && (await api.listNotes(token, familyId)).notes.find(isEarlierTry);
      if (made) await api.updateNote(token, familyId, made.id, note);
      else await api.createNote(token, familyId, note);
    },
    report: (_created, _note, ticket) =>
      reportProductAction({ event: 'record_created', kind: 'note' }, ticket),
    refresh: [DEEDS_NOTES_KEY],
  });

type NoteEdit = { noteId: string; patch: UpdateNoteRequest };

export const useUpdateNote = () =>
  useListChange<Note, NoteEdit>({
    list: DEEDS_NOTES_KEY,
    send: ({ token, familyId }, { noteId, patch }) =>
      api.updateNote(token, familyId, noteId, patch),
    idOf: ({ noteId }) => noteId,
    apply: (note, { patch }) => applyNotePatch(note, patch, new Date().toISOString()),
  });

export function applyNotePatch(
  note: Note,
  { text = note.text, visibility = note.visibility, pinned }: UpdateNoteRequest,
  now: string,
): Note {
  if (pinned === undefined) return { ...note, text, visibility };
  // Pinned notes stand in the order of their pinning: once more changes nothing.
  return { ...note, text, visibility, pinnedAt: pinned ? (note.pinnedAt ?? now) : null };
}

export function useDeleteNote() {
  const client = useQueryClient();
  return useFamilyChange({
    send: ({ token, familyId }, noteId: string) => api.deleteNote(token, familyId, noteId),
    // The wall is back on the screen before its new list has come.
    show: (_answer, noteId) =>
      client.setQueriesData<Note[]>({ queryKey: [DEEDS_NOTES_KEY] }, (notes) =>
        notes?.filter(({ id }) => id !== noteId),
      ),
    refresh: [DEEDS_NOTES_KEY],
  });
}

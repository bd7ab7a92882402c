import { useQueryClient } from '@tanstack/react-query';
import type { CreateNoteRequest, Note, UpdateNoteRequest } from '@/contracts/lists';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import type { Asker } from '../cache/askOnce';
import { DEEDS_NOTES_KEY } from '../cache/keys';
import { useChange } from '../cache/useChange';
import { useMe } from '../session/useMe';
import { useDeedList } from './useDeedList';

const NOTES = {
  kind: DEEDS_NOTES_KEY,
  fetch: async ({ token, familyId }: Asker) => (await api.listNotes(token, familyId)).notes,
} as const;

export const useNotes = () => useDeedList(NOTES);

/** `form`: the editor's own name, which stays when it is closed over unsaved words and reopened. */
export function useCreateNote(form: string) {
  const { memberId } = useMe();
  return useChange({
    send: ({ token, familyId }, note: CreateNoteRequest): Promise<unknown> =>
      api.createNote(token, familyId, note),
    once: {
      ...NOTES,
      form,
      tracesOf: (notes, { text }) =>
        notes.filter((note) => note.authorMemberId === memberId && note.text === text),
      correct: ({ token, familyId }, { id }, note) => api.updateNote(token, familyId, id, note),
    },
    after: (_created, _note, ticket) =>
      reportProductAction({ event: 'record_created', kind: 'note' }, ticket),
    refresh: [DEEDS_NOTES_KEY],
    unsaved: 'Заметка не сохранилась',
  });
}

type NoteEdit = { noteId: string; patch: UpdateNoteRequest };

export const useUpdateNote = () =>
  useChange({
    send: ({ token, familyId }, { noteId, patch }: NoteEdit) =>
      api.updateNote(token, familyId, noteId, patch),
    idOf: ({ noteId }) => noteId,
    // The editor gives back the words of a note that is gone.
    ifGone: ({ patch }) => (patch.text === undefined ? null : undefined),
    apply: (note: Note, { patch }) => applyNotePatch(note, patch, new Date().toISOString()),
    refresh: [DEEDS_NOTES_KEY],
    unsaved: ({ patch }) =>
      patch.text === undefined ? 'Заметка не изменилась' : 'Заметка не сохранилась',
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
  return useChange({
    send: ({ token, familyId }, noteId: string) => api.deleteNote(token, familyId, noteId),
    idOf: (noteId) => noteId,
    ifGone: () => null,
    // The wall is back on the screen before its new list has come.
    after: (_answer, noteId) =>
      client.setQueriesData<Note[]>({ queryKey: [DEEDS_NOTES_KEY] }, (notes) =>
        notes?.filter(({ id }) => id !== noteId),
      ),
    refresh: [DEEDS_NOTES_KEY],
    unsaved: 'Заметка не удалилась',
  });
}

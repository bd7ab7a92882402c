/*
 * Reads, creates, changes and deletes the family's notes. The hooks that change something hand
 * `useChange` a description: `send` makes the request, and `look`, or `tracesOf` for a new note,
 * tells from the notes on the service whether a request whose answer was lost has taken effect.
 * `look` gives null if it hasn't. The list that is shown and these checks share `NOTES`, so both
 * come from the same request.
 */
import { useQueryClient } from '@tanstack/react-query';
import { MAX_NOTE_LENGTH } from '@/contracts/constants';
import type { CreateNoteRequest, Note, UpdateNoteRequest } from '@/contracts/lists';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { NOTES_KEY } from '../cache/keys';
import { holds, type Requester } from '../cache/sendOnce';
import { useMe } from '../session/useMe';
import { useChange } from '../sync/useChange';
import { mergeAgain, saveSharedText, type TypedText, withOthersLines } from './sharedText';
import { lookUp, useFamilyList } from './useFamilyList';
import { whetherUnlisted } from './whetherGone';

const NOTES = {
  kind: NOTES_KEY,
  fetch: async ({ token, familyId }: Requester) => (await api.listNotes(token, familyId)).notes,
} as const;

export const useNotes = () => useFamilyList(NOTES);

/** `place` identifies what is being written, however often its editor is opened. */
export function useCreateNote(place?: string) {
  const { memberId } = useMe();
  return useChange({
    send: ({ token, familyId }, note: CreateNoteRequest): Promise<unknown> =>
      api.createNote(token, familyId, note),
    once: {
      ...NOTES,
      subjectOf: ({ text }) => text,
      // Only the member's own notes count, since somebody else may have written the same words.
      tracesOf: (notes, { text }) =>
        notes.filter((note) => note.authorMemberId === memberId && note.text === text),
      place,
      isSecret: ({ visibility }) => visibility === 'PRIVATE',
      // Hides a note that was stored unseen when it is sent again as a secret. Only the visibility
      // is sent, so the stored text stays as it is.
      update: ({ token, familyId }, { id }, { visibility }) =>
        api.updateNote(token, familyId, id, { visibility }),
    },
    after: (_created, _note, ticket) =>
      reportProductAction({ event: 'record_created', kind: 'note' }, ticket),
    refresh: [NOTES_KEY],
    unsaved: 'Заметка не сохранилась',
  });
}

/**
 * The text is left out because it has to be merged with other members' lines, which
 * `useRewriteNote` does.
 */
type NoteFlags = { noteId: string; patch: Omit<UpdateNoteRequest, 'text'> };

/** Pins or hides a note. */
export const useFlagNote = () =>
  useChange({
    send: ({ token, familyId }, { noteId, patch }: NoteFlags) =>
      api.updateNote(token, familyId, noteId, patch),
    // The patch has arrived if applying it once more changes nothing. The time passed here is used
    // only if the note should be pinned and isn't, and then any string differs from the stored
    // null.
    async look(by, { noteId, patch }) {
      const note = await lookUp(NOTES, by, noteId);
      return note && holds(note, applyNotePatch(note, patch, '')) ? note : null;
    },
    idOf: ({ noteId }) => noteId,
    ifGone: () => null,
    apply: (note: Note, { patch }) => applyNotePatch(note, patch, new Date().toISOString()),
    refresh: [NOTES_KEY],
    unsaved: 'Заметка не изменилась',
  });

/** `visibility`: given if the words are a secret. The request that saves them hides them, too. */
type NoteEdit = TypedText & { id: string; visibility?: Note['visibility'] };

const rewritten = (note: Note, { visibility = note.visibility, ...typed }: NoteEdit): Note => ({
  ...note,
  visibility,
  text: withOthersLines(typed, note.text),
});

export const useRewriteNote = () =>
  useChange({
    // The note is looked up inside the callback, so each run of it merges with the text that is
    // stored by then, not with an older one.
    send: (by, { visibility, ...typed }: NoteEdit) =>
      mergeAgain(async () =>
        saveSharedText(typed, {
          stored: (await lookUp(NOTES, by, typed.id))?.text,
          limit: MAX_NOTE_LENGTH,
          send: (text, replaces) =>
            api.updateNote(by.token, by.familyId, typed.id, { text, replaces, visibility }),
        }),
      ),
    // The edit counts as saved if making it again would leave the stored note as it is.
    async look(by, typed) {
      const note = await lookUp(NOTES, by, typed.id);
      return note && holds(note, rewritten(note, typed)) ? note : null;
    },
    idOf: ({ id }) => id,
    apply: rewritten,
    refresh: [NOTES_KEY],
    unsaved: 'Заметка не сохранилась',
  });

function applyNotePatch(
  note: Note,
  { visibility = note.visibility, pinned }: NoteFlags['patch'],
  now: string,
): Note {
  // `undefined` means that the patch isn't about pinning, while `false` unpins. If both were
  // treated alike, hiding a pinned note would unpin it.
  if (pinned === undefined) return { ...note, visibility };
  // Pinned notes are sorted by the time of pinning, which pinning them again must not change.
  return { ...note, visibility, pinnedAt: pinned ? (note.pinnedAt ?? now) : null };
}

export function useDeleteNote() {
  const client = useQueryClient();
  return useChange({
    send: ({ token, familyId }, noteId: string) => api.deleteNote(token, familyId, noteId),
    // Asks the service and not the cache, which keeps the note until `after` has removed it.
    look: async (by, noteId) => whetherUnlisted(await NOTES.fetch(by), noteId),
    idOf: (noteId) => noteId,
    ifGone: () => null,
    // The list of notes is visible again before it is refetched.
    after: (_answer, noteId) =>
      client.setQueriesData<Note[]>({ queryKey: [NOTES_KEY] }, (notes) =>
        notes?.filter(({ id }) => id !== noteId),
      ),
    refresh: [NOTES_KEY],
    unsaved: 'Заметка не удалилась',
  });
}

import { apiErrorMessage, SignedOutError } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';
import type { Store } from '@/data/stores/createStore';
import { draftAt, isSessionExpired } from '@/data/stores/drafts';
import { openNote } from '../openNote';

/** Time to notice that the wrong button was pressed. */
const SHOWN_MS = 10_000;

export type UnsavedNote = {
  noteId: string | undefined;
  text: string;
  /** What the note said when the first letter was typed. */
  over: string;
  onlyMine: boolean;
  /** The editor's name: under it a lost try is found again. */
  form: string;
};

type UnsavedNotes = Store<readonly UnsavedNote[]>;

/** Words that the service hasn't got wait here for their note to be opened, or for the next new one. */
export const unsavedNotes = (): UnsavedNotes => draftAt<readonly UnsavedNote[]>('notes', []);

export const unsavedIn = (notes: UnsavedNotes, noteId: string | undefined) =>
  notes.get().find((note) => note.noteId === noteId);

export const forgetUnsaved = (notes: UnsavedNotes, opened: UnsavedNote | undefined) =>
  notes.set(notes.get().filter((note) => note !== opened));

/** The editor has closed over words that the service hasn't got. */
export function keepUnsaved(notes: UnsavedNotes, note: UnsavedNote, error?: unknown) {
  notes.set([note, ...notes.get()]);
  // Whoever is signed in by now has written none of it.
  if (isSessionExpired() || error instanceof SignedOutError) return;
  showActionToast({
    text: error ? `Не сохранилось. ${apiErrorMessage(error)}` : 'Заметка не сохранена',
    shownMs: SHOWN_MS,
    action: { label: 'Вернуть', run: async () => openNote(note.noteId) },
  });
}

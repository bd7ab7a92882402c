import { apiErrorMessage, SignedOutError } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';
import type { Store } from '@/data/stores/createStore';
import { draftAt, isSessionExpired } from '@/data/stores/drafts';
import { openNote } from '../openNote';

/** Long enough to notice that the wrong button was pressed. */
const SHOWN_MS = 10_000;

export type UnsavedNote = {
  noteId: string | undefined;
  text: string;
  /** The note's text when the first letter was typed. */
  over: string;
  onlyMine: boolean;
};

type UnsavedNotes = Store<readonly UnsavedNote[]>;

/** Text that the service doesn't have. It waits until its note, or the next new one, is opened. */
export const unsavedNotes = (): UnsavedNotes => draftAt<readonly UnsavedNote[]>('notes', []);

export const unsavedIn = (notes: UnsavedNotes, noteId: string | undefined) =>
  notes.get().find((note) => note.noteId === noteId);

export const forgetUnsaved = (notes: UnsavedNotes, opened: UnsavedNote | undefined) =>
  notes.set(notes.get().filter((note) => note !== opened));

/** Called once the note is saved: an earlier edit may have failed since the editor was opened. */
export const forgetAllUnsaved = (notes: UnsavedNotes, noteId: string) =>
  notes.set(notes.get().filter((note) => note.noteId !== noteId));

/** Called when the editor has closed with text that the service doesn't have. */
export function keepUnsaved(notes: UnsavedNotes, note: UnsavedNote, error?: unknown) {
  notes.set([note, ...notes.get()]);
  // The member who is signed in by now hasn't written it.
  if (isSessionExpired() || error instanceof SignedOutError) return;
  showActionToast({
    text: error ? `Не сохранилось. ${apiErrorMessage(error)}` : 'Заметка не сохранена',
    shownMs: SHOWN_MS,
    action: { label: 'Вернуть', run: async () => openNote(note.noteId) },
  });
}

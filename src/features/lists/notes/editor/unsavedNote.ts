import { apiErrorMessage } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';
import { draftAt, isAwaitingReturn } from '@/data/stores/drafts';
import { openNote } from '../openNote';

/** Time to notice that the wrong button was pressed. */
const SHOWN_MS = 10_000;

export type UnsavedNote = {
  noteId: string | undefined;
  text: string;
  onlyMine: boolean;
  /** The editor's name: under it a lost try is found again. */
  form: string;
};

const unsaved = () => draftAt<UnsavedNote | null>('note', null);

/**
 * What the editor that is opening starts with, if «Вернуть» has opened it, or if the session ended
 * over these words.
 */
export function unsavedNote(noteId: string | undefined) {
  const note = unsaved().get();
  return note?.noteId === noteId ? note : null;
}

export function forgetUnsavedNote(noteId: string | undefined) {
  if (unsavedNote(noteId)) unsaved().set(null);
}

/** The editor has closed over words that the service hasn't got. They are one tap away. */
export function offerUnsavedNote(note: UnsavedNote, error?: unknown) {
  if (isAwaitingReturn()) return unsaved().set(note);
  showActionToast({
    text: error ? `Не сохранилось. ${apiErrorMessage(error)}` : 'Заметка не сохранена',
    shownMs: SHOWN_MS,
    action: {
      label: 'Вернуть',
      async run() {
        unsaved().set(note);
        openNote(note.noteId);
      },
    },
  });
}

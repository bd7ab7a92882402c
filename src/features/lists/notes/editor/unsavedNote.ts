import { apiErrorMessage, SignedOutError } from '@/data/api/errors';
import { actionToast, hideActionToast, showActionToast } from '@/data/stores/actionToast';
import { draftAt, isSessionExpired } from '@/data/stores/drafts';
import { openNote } from '../openNote';

/** Long enough to notice that the wrong button was pressed. */
const SHOWN_MS = 10_000;

/**
 * The places of words that the service doesn't have. Those of a listed note wait in its editor, any
 * others in the next new one.
 */
export const unsavedNotes = () => draftAt<readonly string[]>('new notes', []);

/** The notes that have an open editor. It shows their unsaved words, so they needn't be offered. */
export const openNotes = new Set<string>();

/** Called when the editor has closed with text that the service doesn't have. */
export function offerNote(place: string, noteId: string | undefined, error?: unknown) {
  // The member who is signed in by now hasn't written it.
  if (isSessionExpired() || error instanceof SignedOutError) return;
  showActionToast({
    about: place,
    text: error ? `Не сохранилось. ${apiErrorMessage(error)}` : 'Заметка не сохранена',
    shownMs: SHOWN_MS,
    action: { label: 'Вернуть', run: async () => openNote(noteId) },
  });
}

/** The editor with these words is open again. */
export function takeBackOffer(place: string) {
  if (actionToast()?.about === place) hideActionToast();
}

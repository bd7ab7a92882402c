import { apiErrorMessage, SignedOutError } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';
import { draftAt, isSessionExpired } from '@/data/stores/drafts';
import { openNote } from '../openNote';

/** Long enough to notice that the wrong button was pressed. */
const SHOWN_MS = 10_000;

/** `place`: where its words are kept. */
type NewNote = { place: string; onlyMine: boolean };

/** Notes that the service doesn't have. Each waits until the next new one is opened. */
export const unsavedNotes = () => draftAt<readonly NewNote[]>('new notes', []);

/** The notes that have an open editor. It shows their unsaved words, so they needn't be offered. */
export const openNotes = new Set<string>();

/** Called when the editor has closed with text that the service doesn't have. */
export function offerNote(noteId: string | undefined, error?: unknown) {
  // The member who is signed in by now hasn't written it.
  if (isSessionExpired() || error instanceof SignedOutError) return;
  showActionToast({
    text: error ? `Не сохранилось. ${apiErrorMessage(error)}` : 'Заметка не сохранена',
    shownMs: SHOWN_MS,
    action: { label: 'Вернуть', run: async () => openNote(noteId) },
  });
}

import { MAX_NOTE_LENGTH } from '@/contracts/constants';
import type { Note } from '@/contracts/lists';

export type DoneAction = 'leave' | 'blocked' | 'save';

type NoteForm = {
  editing: boolean;
  editReady: boolean;
  missing: boolean;
  unchanged: boolean;
  saving: boolean;
  text: string;
};

/**
 * A note that Тамиро has just written isn't in the stale list yet, but it isn't missing. A note
 * that was found once stays, even if a later refetch fails.
 */
export const noteListLoaded = (
  list: { isSuccess: boolean; isFetching: boolean },
  wasFound: boolean,
) => wasFound || (list.isSuccess && !list.isFetching);

export const noteEditReady = (noteId: string | undefined, listLoaded: boolean) =>
  noteId === undefined || listLoaded;

export const noteMissing = (noteId: string | undefined, listLoaded: boolean, note: Note | null) =>
  noteId !== undefined && listLoaded && note === null;

export const noteListLoading = (editing: boolean, hasNoList: boolean) => editing && hasNoList;

/** What «Готово» does. */
export function noteDoneAction(form: Omit<NoteForm, 'saving'>): DoneAction {
  if (form.missing) return 'leave';
  if (!form.editReady) return 'blocked';
  const text = form.text.trim();
  if (text === '') return form.editing ? 'blocked' : 'leave';
  if (text.length > MAX_NOTE_LENGTH) return 'blocked';
  return form.unchanged ? 'leave' : 'save';
}

export const canSaveNote = (form: NoteForm) => !form.saving && noteDoneAction(form) === 'save';

export function noteFormFlags(form: NoteForm & { found: boolean; action: DoneAction }) {
  const { editing, editReady, missing, saving, text, found, action } = form;
  return {
    // Two letters typed before the note is loaded would replace all its text.
    editable: !saving && (found || !editing),
    canRemove: editing && !missing,
    doneBlocked: action === 'blocked',
    emptied: editing && action === 'blocked' && editReady && text.trim() === '',
  };
}

import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { UpdateNoteRequest } from '@/contracts/lists';
import { useCreateNote, useDeleteNote, useUpdateNote } from '@/data/records/notes';
import { firstCommandError } from '@/data/records/purchases';
import { useSession } from '@/data/session/SessionProvider';
import { goBackOr } from '@/ui/screen/goBackOr';
import { openTab } from '@/ui/screen/openTab';
import { useAttempt } from '@/ui/useAttempt';
import { tellUnsaved } from '../../tellUnsaved';
import { noteDoneAction, noteUnchanged } from './noteForm';
import { forgetUnsavedNote, offerUnsavedNote, unsavedNote } from './unsavedNote';
import { useNoteLookup } from './useNoteLookup';

export type NoteEditor = ReturnType<typeof useNoteEditor>;

const visibilityOf = (onlyMine: boolean) => (onlyMine ? 'PRIVATE' : 'FAMILY');

export function useNoteEditor(noteId: string | undefined) {
  const { member } = useSession();
  const navigation = useNavigation();
  const [unsaved] = useState(() => unsavedNote(noteId));
  // Null until the first letter: an untouched editor follows the note, and never writes an old
  // text over what somebody else has saved since.
  const [typed, write] = useState(unsaved?.text ?? null);
  const [startsPrivate, setStartsPrivate] = useState(
    unsaved?.onlyMine ?? member?.defaultRecordVisibility === 'PRIVATE',
  );
  const [isFinished, setFinished] = useState(false);
  const { note, lastSeen, state, retry } = useNoteLookup(noteId, isFinished);
  const create = useCreateNote();
  const save = useUpdateNote();
  const flags = useUpdateNote();
  const deletion = useDeleteNote();

  const text = typed ?? lastSeen?.text ?? '';
  const action = noteDoneAction(state, note, text);
  const onlyMine = state === 'new' ? startsPrivate : note?.visibility === 'PRIVATE';
  // The words of a note that is gone come back as a new one, as private as they were.
  const draft = {
    noteId: state === 'missing' ? undefined : noteId,
    text,
    onlyMine: lastSeen ? lastSeen.visibility === 'PRIVATE' : startsPrivate,
  };

  /** The footer is out of sight, and trouble needs a toast. */
  const isClosed = useRef(false);
  /** The words are with the service, or were meant to go. */
  const isSettled = useRef(false);
  const saving = useAttempt('', {
    leaves: true,
    onFailure: (error) => isClosed.current && offerUnsavedNote(draft, error),
  });
  const removing = useAttempt('', {
    leaves: true,
    onFailure: (error) => isClosed.current && tellUnsaved('Заметка не удалилась', error),
  });

  // Whichever way it closes: the arrow, the phone's own way back, a tap on a notification.
  const onClosed = useEffectEvent(() => {
    isClosed.current = true;
    if (isSettled.current || saving.busy || removing.busy) return;
    if (typed?.trim() && !noteUnchanged(lastSeen, typed)) offerUnsavedNote(draft);
  });
  useEffect(() => {
    isClosed.current = false;
    forgetUnsavedNote();
    return () => onClosed();
  }, []);

  // A late answer must not close whatever the person has turned to meanwhile.
  const isInFront = () => !isClosed.current && navigation.isFocused();
  const leave = () => isInFront() && goBackOr('/lists');
  const finish = (goOn: () => void) => () => {
    isSettled.current = true;
    setFinished(true);
    if (isInFront()) goOn();
  };

  const send = () =>
    noteId === undefined
      ? create.mutateAsync({ text: text.trim(), visibility: visibilityOf(onlyMine) })
      : save.mutateAsync({ noteId, patch: { text: text.trim() } });

  const flag = (patch: UpdateNoteRequest) =>
    note &&
    flags
      .mutateAsync({ noteId: note.id, patch })
      .catch((error) => isClosed.current && tellUnsaved('Заметка не изменилась', error));

  const setVisibility = (mine: boolean) => flag({ visibility: visibilityOf(mine) });
  const isOwn = note !== null && note.authorMemberId === member?.id;
  const isSaving = create.isPending || save.isPending;

  return {
    note,
    state,
    retry,
    text,
    write,
    isEditable: !isSaving && (state === 'new' || note !== null),
    onlyMine,
    /** Only its author hides a note. */
    setOnlyMine: state === 'new' ? setStartsPrivate : isOwn ? setVisibility : undefined,
    togglePin: () => flag({ pinned: !note?.pinnedAt }),
    canRemove: state !== 'new' && state !== 'missing',
    isRemoving: removing.busy,
    remove: () => noteId && removing.run(() => deletion.mutateAsync(noteId), finish(leave)),
    isSaving,
    isBlocked: action === 'blocked',
    isEmptied: action === 'blocked' && state === 'found',
    error: firstCommandError(deletion.error, create.error, save.error, flags.error),
    done() {
      if (action === 'leave' || isFinished) leave();
      else if (action === 'save') void saving.run(send, finish(leave));
    },
    leave,
    leaveForTasks: finish(() => openTab('/lists?tab=tasks')),
  };
}

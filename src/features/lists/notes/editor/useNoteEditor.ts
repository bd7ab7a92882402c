import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { UpdateNoteRequest } from '@/contracts/lists';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useCreateNote, useDeleteNote, useFlagNote, useRewriteNote } from '@/data/records/notes';
import { withOthersLines } from '@/data/records/sharedText';
import { useSession } from '@/data/session/SessionProvider';
import { goBackOr } from '@/ui/screen/goBackOr';
import { openTab } from '@/ui/screen/openTab';
import { useInFront } from '@/ui/screen/useInFront';
import { sayOnArrival } from '@/ui/spoken/sayOnArrival';
import { useAttempt } from '@/ui/useAttempt';
import { useStableCallback } from '@/ui/useStableCallback';
import {
  canSaveNote,
  noteDoneAction,
  noteEditReady,
  noteFormFlags,
  noteListLoading,
  noteMissing,
  noteUnchanged,
} from './noteForm';
import {
  forgetAllUnsaved,
  forgetUnsaved,
  keepUnsaved,
  unsavedIn,
  unsavedNotes,
} from './unsavedNote';
import { useNoteLookup } from './useNoteLookup';

export type NoteEditor = ReturnType<typeof useNoteEditor>;

const visibilityOf = (onlyMine: boolean) => (onlyMine ? 'PRIVATE' : 'FAMILY');

export function useNoteEditor(noteId: string | undefined) {
  const { member } = useSession();
  // The store of this member: if a request fails after a sign-out, nobody else may find the text.
  const [waiting] = useState(unsavedNotes);
  const [unsaved] = useState(() => unsavedIn(waiting, noteId));
  // Null until the first letter is typed: an unchanged editor follows the note.
  const [typed, setTyped] = useState<{ text: string; over: string } | null>(unsaved ?? null);
  const [startsPrivate, setStartsPrivate] = useState(
    unsaved?.onlyMine ?? member?.defaultRecordVisibility === 'PRIVATE',
  );
  const [isFinished, setFinished] = useState(false);
  const { note, lastSeen, listLoaded, listFailed, refetch } = useNoteLookup(noteId, isFinished);
  const create = useCreateNote();
  const save = useRewriteNote();
  const flags = useFlagNote();
  const deletion = useDeleteNote();

  const stored = lastSeen?.text ?? '';
  const text = typed?.text ?? stored;
  const over = typed?.over ?? stored;
  const editing = noteId !== undefined;
  const missing = noteMissing(noteId, listLoaded, note);
  const form = {
    editing,
    editReady: noteEditReady(noteId, listLoaded),
    missing,
    unchanged: noteUnchanged(note, text),
    saving: create.isPending || save.isPending,
    text,
  };
  const action = noteDoneAction(form);
  const onlyMine = editing ? note?.visibility === 'PRIVATE' : startsPrivate;
  // The text of a deleted note returns as a new one, with the same visibility.
  const draft = () => ({
    noteId: missing ? undefined : noteId,
    text,
    over,
    onlyMine: lastSeen ? lastSeen.visibility === 'PRIVATE' : startsPrivate,
  });

  /** The service has the text, or it was discarded on purpose. */
  const isSettled = useRef(false);
  const errorLine = useState<string | null>(null);
  const saving = useAttempt(CHECK_CONNECTION, {
    errorLine,
    leaves: true,
    keep: (error) => keepUnsaved(waiting, draft(), error),
  });
  const removing = useAttempt(CHECK_CONNECTION, { errorLine, leaves: true });
  const flagging = useAttempt(CHECK_CONNECTION, { errorLine, many: true });

  const offerWords = useStableCallback((error?: unknown) => {
    const words = typed?.text.trim();
    if (words && words !== stored && words !== over) keepUnsaved(waiting, draft(), error);
  });

  /** The text is being turned into a task. */
  const isBecomingTask = useRef(false);
  const hasClosed = useRef(false);
  const becomeTask = () => {
    isBecomingTask.current = true;
  };
  const stayNote = (error: unknown) => {
    isBecomingTask.current = false;
    if (hasClosed.current) offerWords(error);
  };

  // However the editor closes: by the arrow, the system's back button, or a tap on a notification.
  const onClosed = useEffectEvent(() => {
    hasClosed.current = true;
    if (isSettled.current || saving.busy || removing.busy || isBecomingTask.current) return;
    offerWords();
  });
  useEffect(() => {
    hasClosed.current = false;
    forgetUnsaved(waiting, unsaved);
    return () => onClosed();
  }, [waiting, unsaved]);

  // A late response must not close whatever has been opened meanwhile.
  const isInFront = useInFront();
  const leaveScreen = () => isInFront.current && goBackOr('/lists');
  const finish = (goOn: () => void) => () => {
    isSettled.current = true;
    if (editing) forgetAllUnsaved(waiting, noteId);
    setFinished(true);
    if (isInFront.current) goOn();
  };

  const send = () => {
    const words = text.trim();
    if (editing) return save.mutateAsync({ id: noteId, text: words, over });
    return create.mutateAsync({ text: words, visibility: visibilityOf(onlyMine) });
  };

  const flag = (patch: Omit<UpdateNoteRequest, 'text'>) => {
    flagging.clearError();
    if (note) void flagging.run(() => flags.mutateAsync({ noteId: note.id, patch }));
  };

  const setVisibility = (mine: boolean) => flag({ visibility: visibilityOf(mine) });
  const isOwn = note !== null && note.authorMemberId === member?.id;

  return {
    note,
    editing,
    missing,
    isListLoading: noteListLoading(editing, !listLoaded),
    listFailed,
    refetch,
    text,
    /** Includes what others have written there since: all of it becomes the task. */
    wholeText: text.trim() ? withOthersLines({ id: noteId ?? '', text, over }, stored) : stored,
    write: (words: string) => setTyped({ text: words, over }),
    ...noteFormFlags({ ...form, found: note !== null, action }),
    onlyMine,
    /** Only the author can hide a note. */
    setOnlyMine: !editing ? setStartsPrivate : isOwn ? setVisibility : undefined,
    togglePin: () => flag({ pinned: !note?.pinnedAt }),
    isRemoving: removing.busy,
    remove: async () =>
      noteId !== undefined && removing.run(() => deletion.mutateAsync(noteId), finish(leaveScreen)),
    isSaving: form.saving,
    error: errorLine[0],
    done() {
      if (action === 'leave' || isFinished) leaveScreen();
      else if (canSaveNote(form)) {
        void saving.run(send, () => {
          sayOnArrival('Сохранено');
          finish(leaveScreen)();
        });
      }
    },
    leaveScreen,
    becomeTask,
    stayNote,
    leaveForTasks: finish(() => {
      sayOnArrival('Заметка стала задачей', true);
      openTab('/lists?tab=tasks');
    }),
  };
}

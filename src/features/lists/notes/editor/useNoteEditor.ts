import { useEffect, useEffectEvent, useRef, useState } from 'react';
import type { Note, UpdateNoteRequest } from '@/contracts/lists';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { newRequestKey } from '@/data/api/random';
import { useCreateNote, useDeleteNote, useFlagNote, useRewriteNote } from '@/data/records/notes';
import { withOthersLines } from '@/data/records/sharedText';
import { useTypedText } from '@/data/records/typedText';
import { useSession } from '@/data/session/SessionProvider';
import { useDraft } from '@/data/stores/drafts';
import { tellUnsaved } from '@/data/stores/tellUnsaved';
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
} from './noteForm';
import { offerNote, openNotes, takeBackOffer, unsavedNotes } from './unsavedNote';
import { useNoteLookup } from './useNoteLookup';

export type NoteEditor = ReturnType<typeof useNoteEditor>;

const visibilityOf = (onlyMine: boolean): Note['visibility'] => (onlyMine ? 'PRIVATE' : 'FAMILY');

/** `hasSheet`: a sheet is open over the editor. */
export function useNoteEditor(noteId: string | undefined, hasSheet = false) {
  const { member } = useSession();
  // The store of this member: if a request fails after a sign-out, nobody else may find the text.
  const [waiting] = useState(unsavedNotes);
  /** What the editor shows once the note is saved or gone, until the screen has closed. */
  const [lastText, setLastText] = useState<string>();
  const isFinished = lastText !== undefined;
  const { note, lastSeen, listLoaded, listFailed, isListed, refetch } = useNoteLookup(
    noteId,
    isFinished,
  );
  const [place] = useState(
    // The unsaved words of a listed note wait in its own editor.
    () => noteId ?? waiting.get().find((one) => !isListed(one)) ?? newRequestKey(),
  );
  // Kept with the typed words, and sent with them: the lock's own request may fail.
  const [isSecret, setSecret] = useDraft(
    `secret ${place}`,
    !noteId && member?.defaultRecordVisibility === 'PRIVATE',
  );
  const create = useCreateNote(place);
  const save = useRewriteNote();
  const flags = useFlagNote();
  const deletion = useDeleteNote();

  const stored = lastSeen?.text ?? '';
  const field = useTypedText(place, stored);
  const text = lastText ?? field.text;
  const editing = noteId !== undefined;
  const missing = noteMissing(noteId, listLoaded, note);
  const isUnsaved = !editing || field.isUnsaved;
  const isSaving = create.isPending || save.isPending;
  const form = {
    editing,
    editReady: noteEditReady(noteId, listLoaded),
    missing,
    unchanged: !isUnsaved,
    // A saved editor that another screen covers stays open, and would lose newer words.
    saving: isSaving || isFinished,
    text,
  };
  const action = noteDoneAction(form);
  const onlyMine = isSecret || lastSeen?.visibility === 'PRIVATE';

  const takeBack = () => {
    takeBackOffer(place);
    waiting.set(waiting.get().filter((one) => one !== place));
  };
  /** A later editor may have typed other words. Closed, it leaves them without spaces around. */
  const isLatest = () => field.latest()?.trim() === text.trim();
  const forgetWords = (forget: () => void) => {
    if (!isLatest()) return;
    forget();
    takeBack();
  };
  const showOffer = (error?: unknown) => offerNote(place, missing ? undefined : noteId, error);
  const offer = (error?: unknown) => {
    // The text of a note that is deleted by then returns as a new one, with the same visibility.
    setSecret(onlyMine);
    waiting.set([place, ...waiting.get()]);
    showOffer(error);
  };

  const errorLine = useState<string | null>(null);
  const saving = useAttempt(CHECK_CONNECTION, {
    errorLine,
    keep(error) {
      // Words that were typed since are offered when their own editor closes.
      if (!isLatest()) return;
      if (openNotes.has(place)) tellUnsaved(error);
      else offer(error);
    },
  });
  const removing = useAttempt(CHECK_CONNECTION, { errorLine, leaves: true });
  const flagging = useAttempt(CHECK_CONNECTION, { errorLine, many: true });

  const offerWords = useStableCallback((error?: unknown) => {
    // A late failure may find them offered already, and its own message has replaced the offer.
    if (waiting.get().includes(place)) return showOffer(error);
    if (text.trim() && isUnsaved) return offer(error);
    forgetWords(field.drop);
    // The lock's request has failed.
    if (isSecret && note?.visibility === 'FAMILY') {
      flags.mutate({ noteId: note.id, patch: { visibility: 'PRIVATE' } });
    }
  });

  /** The text is being turned into a task. */
  const isBecomingTask = useRef(false);
  const becomeTask = () => {
    isBecomingTask.current = true;
  };
  const stayNote = (error: unknown) => {
    isBecomingTask.current = false;
    // An open editor offers them when it closes.
    if (!openNotes.has(place)) offerWords(error);
  };

  /** The text is saved or gone. `isFinished` may not have been rendered when the editor closes. */
  const isSettled = useRef(false);
  // However the editor closes: by the arrow, the system's back button, or a tap on a notification.
  const onClosed = useEffectEvent(() => {
    if (saving.busy || removing.busy || isBecomingTask.current || isSettled.current) return;
    offerWords();
  });
  const onOpened = useEffectEvent(() => {
    takeBack();
    // What was typed before is saved by now: the stored visibility counts again.
    if (editing && field.latest() === undefined) setSecret(false);
  });
  useEffect(() => {
    onOpened();
    openNotes.add(place);
    return () => {
      openNotes.delete(place);
      onClosed();
    };
  }, [place]);

  // A late response must not close whatever has been opened meanwhile.
  const isInFront = useInFront();
  const leaveScreen = () => isInFront.current && goBackOr('/lists');
  const closeText = useStableCallback(() => {
    isSettled.current = true;
    setLastText(text);
    // What is still being saved is in the task by now, or was deleted with the note.
    forgetWords(field.discard);
  });
  const finish = (goOn: () => void) => () => {
    closeText();
    if (isInFront.current) goOn();
  };

  const saved = useStableCallback(() => {
    sayOnArrival('Сохранено');
    // The note may be about to become a task.
    if (hasSheet) return;
    closeText();
    leaveScreen();
  });
  const send = () => {
    if (!editing) {
      const words = { text: text.trim(), visibility: visibilityOf(onlyMine) };
      return saving.run(() => create.mutateAsync(words), saved);
    }
    const secret = onlyMine ? ({ visibility: 'PRIVATE' } as const) : {};
    return field.commit((edit) =>
      saving.run(() => save.mutateAsync({ id: noteId, ...edit, ...secret }), saved),
    );
  };

  const flag = (patch: Omit<UpdateNoteRequest, 'text'>) => {
    flagging.clearError();
    if (note) void flagging.run(() => flags.mutateAsync({ noteId: note.id, patch }));
  };

  const setVisibility = (mine: boolean) => {
    setSecret(mine);
    flag({ visibility: visibilityOf(mine) });
  };
  /** Includes what others have written there since: all of it becomes the task. */
  const wholeText = field.text.trim()
    ? withOthersLines({ text: field.text, over: field.over }, stored)
    : stored;
  const isOwn = note !== null && note.authorMemberId === member?.id;

  return {
    note,
    editing,
    missing,
    isListLoading: noteListLoading(editing, !listLoaded),
    listFailed,
    refetch,
    text,
    wholeText,
    write(words: string) {
      if (onlyMine) setSecret(true);
      field.type(words);
    },
    ...noteFormFlags({ ...form, found: note !== null, action }),
    onlyMine,
    visibility: visibilityOf(onlyMine),
    /** The note by now, for late responses. */
    latest: useStableCallback(() => ({ text: wholeText, visibility: visibilityOf(onlyMine) })),
    /** Only the author can hide a note. */
    setOnlyMine: !editing ? setSecret : isOwn ? setVisibility : undefined,
    togglePin: () => flag({ pinned: !note?.pinnedAt }),
    isRemoving: removing.busy,
    remove: async () =>
      noteId !== undefined && removing.run(() => deletion.mutateAsync(noteId), finish(leaveScreen)),
    isSaving,
    error: errorLine[0],
    done() {
      if (action === 'leave' || isFinished) leaveScreen();
      else if (canSaveNote(form)) void send();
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

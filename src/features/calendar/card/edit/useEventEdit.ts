import { useState } from 'react';
import { Keyboard } from 'react-native';
import type { CalendarEntryDetail, EventPatch } from '@/contracts/calendar';
import type { SeriesScope } from '@/contracts/values';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useLatestEntry, useUpdateEvent } from '@/data/records/calendar';
import { mergeAgain, saveWithNote } from '@/data/records/sharedText';
import { useSession } from '@/data/session/SessionProvider';
import { draftAt } from '@/data/stores/drafts';
import { editSaved } from '@/data/stores/recordToasts';
import { useMinute } from '@/time/useNow';
import { useAttempt } from '@/ui/useAttempt';
import { draftOf, type Editing, type Edits } from './editDraft';
import { saveStep } from './saveStep';

/** The state of the edit form, from the first edit to the service's answer. */
export function useEventEdit(
  entry: CalendarEntryDetail,
  members: Editing['members'],
  timeZone: string,
  onDone: () => void,
) {
  const { member: me } = useSession();
  const look = useLatestEntry(entry.id);
  const { mutateAsync: update } = useUpdateEvent(entry.id);
  const { run, busy, error, clearError } = useAttempt(CHECK_CONNECTION);
  // Once the note was sent, its words stay until the service has confirmed them.
  const [sentNote] = useState(() => draftAt<Edits>(`note on card ${entry.id}`, {}));
  const [edits, setEdits] = useState(sentNote.get);
  /** The record as it was when the question about its series was asked. */
  const [asked, setAsked] = useState<CalendarEntryDetail | null>(null);
  const [ownError, setOwnError] = useState<string | null>(null);

  const editing: Editing = { entry, edits, me, members, now: useMinute(), timeZone };
  // The form stays editable. The question adapts to it, and closes if it no longer applies.
  const step = asked && saveStep({ ...editing, entry: asked });
  if (step && step.kind !== 'ask') setAsked(null);

  /** Keeps the note for the next form, until the service has confirmed it. */
  const keepNote = ({ description }: EventPatch): Edits => {
    const note =
      description === undefined
        ? {}
        : {
            description: edits.description,
            // This attempt may arrive although it seems to fail.
            noteBefore: [...(edits.noteBefore ?? []), description ?? ''],
            // What was written as a secret must not return as a public note.
            ...(edits.onlyMine &&
              draftOf(editing).onlyMine && { onlyMine: true, secretWith: edits.secretWith }),
          };
    const peopleTried = [...(edits.peopleTried ?? []), ...draftOf(editing).participantIds];
    setEdits((before) => ({ ...before, ...note, peopleTried }));
    sentNote.set(note);
    return note;
  };

  /** The patch to send. Null if there is an error, a question, or nothing to save. */
  const patchFor = (latest: CalendarEntryDetail, scope?: SeriesScope, isOutdated = false) => {
    const next = saveStep({ ...editing, entry: latest });
    setOwnError(next.kind === 'refuse' ? next.error : null);
    setAsked(next.kind === 'ask' ? latest : null);
    if (next.kind === 'refuse') return null;
    const patch = next.kind === 'send' ? next.patch : scope && next.question[scope];
    if (!patch || isOutdated || Object.keys(patch).length > 0) return patch ?? null;
    sentNote.set({});
    // The service already has these edits: an earlier save has worked, but its answer was lost.
    if (Object.keys(edits).length > 0) editSaved(patch, editing, onDone)(latest);
    else onDone();
    return null;
  };

  const send = async (patch: EventPatch, { description: stored }: CalendarEntryDetail) => {
    const saved = await saveWithNote(patch, { over: edits.noteBefore ?? [], stored }, update);
    const isMerged = 'description' in patch && patch.description !== saved.description;
    // A toast has already told about the merged note.
    if (isMerged) onDone();
    else editSaved(patch, editing, onDone)(saved);
  };

  return {
    editing,
    edit(change: Edits) {
      setEdits((before) => ({ ...before, ...change }));
      setOwnError(null);
      clearError();
    },
    question: step?.kind === 'ask' ? step.question : null,
    isSaving: busy,
    message: ownError ?? error,
    /** `scope` is the answer to the question. */
    save(scope?: SeriesScope) {
      Keyboard.dismiss();
      // An earlier save may have arrived although it seemed to fail: the cached record is outdated.
      const first = patchFor(entry, scope, edits.peopleTried !== undefined);
      if (!first) return;
      void run(() => {
        const note = keepNote(first);
        return mergeAgain(async () => {
          const latest = await look();
          const patch = patchFor(latest, scope);
          if (!patch) return;
          await send(patch, latest);
          // This form may have closed meanwhile, and the next one may have sent newer words.
          if (sentNote.get() === note) sentNote.set({});
        });
      });
    },
    backToEditing: () => setAsked(null),
  };
}

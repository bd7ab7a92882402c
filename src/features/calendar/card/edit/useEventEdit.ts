import { useState } from 'react';
import { Keyboard } from 'react-native';
import type { CalendarEntryDetail, EventPatch } from '@/contracts/calendar';
import type { SeriesScope } from '@/contracts/values';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useLatestEntry, useUpdateEvent } from '@/data/records/calendar';
import { saveWithNote } from '@/data/records/sharedText';
import { useSession } from '@/data/session/SessionProvider';
import { editSaved } from '@/data/stores/recordToasts';
import { useMinute } from '@/time/useNow';
import { useAttempt } from '@/ui/useAttempt';
import type { Editing, Edits } from './editDraft';
import { saveStep } from './saveStep';

/** An edit from its first touch to the service's answer. */
export function useEventEdit(
  entry: CalendarEntryDetail,
  members: Editing['members'],
  timeZone: string,
  onDone: () => void,
) {
  const { member: me } = useSession();
  const look = useLatestEntry(entry);
  const { mutateAsync: update } = useUpdateEvent(entry.id);
  const { run, busy, error, clearError } = useAttempt(CHECK_CONNECTION);
  const [edits, setEdits] = useState<Edits>({});
  const [isAsking, setAsking] = useState(false);
  const [ownError, setOwnError] = useState<string | null>(null);

  const editing: Editing = { entry, edits, me, members, now: useMinute(), timeZone };
  // The fields stay open under the question: it follows them, and leaves when it has no point.
  const step = isAsking ? saveStep(editing) : null;
  if (step && step.kind !== 'ask') setAsking(false);

  /** Null while the form refuses or asks, and when it closes because nothing has changed. */
  const patchFor = (latest: CalendarEntryDetail, scope?: SeriesScope) => {
    const next = saveStep({ ...editing, entry: latest });
    setOwnError(next.kind === 'refuse' ? next.error : null);
    setAsking(next.kind === 'ask');
    if (next.kind === 'refuse') return null;
    const patch = next.kind === 'send' ? next.patch : scope && next.question[scope];
    if (!patch || Object.keys(patch).length > 0) return patch ?? null;
    // What was touched is there: the last try has arrived, though its answer was lost.
    if (Object.keys(edits).length > 0) editSaved(patch, timeZone, onDone)(latest);
    else onDone();
    return null;
  };

  const send = async (patch: EventPatch, { id, description: stored }: CalendarEntryDetail) => {
    const saved = await saveWithNote(patch, { id, over: edits.noteBefore ?? null, stored }, update);
    const isMerged = 'description' in patch && patch.description !== saved.description;
    // A toast has told of that already.
    if (isMerged) onDone();
    else editSaved(patch, timeZone, onDone)(saved);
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
    /** `scope` answers the question. */
    save(scope?: SeriesScope) {
      Keyboard.dismiss();
      if (!patchFor(entry, scope)) return;
      void run(async () => {
        const latest = await look();
        const patch = patchFor(latest, scope);
        if (patch) await send(patch, latest);
      });
    },
    backToEditing: () => setAsking(false),
  };
}

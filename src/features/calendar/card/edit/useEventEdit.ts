import { useState } from 'react';
import { Keyboard } from 'react-native';
import type { CalendarEntryDetail, EventPatch } from '@/contracts/calendar';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { useUpdateEvent } from '@/data/records/calendar';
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
  const { mutateAsync: update } = useUpdateEvent(entry.id);
  const { run, busy, error, clearError } = useAttempt(CHECK_CONNECTION);
  const [edits, setEdits] = useState<Edits>({});
  const [isAsking, setAsking] = useState(false);
  const [ownError, setOwnError] = useState<string | null>(null);

  const editing: Editing = { entry, edits, me, members, now: useMinute(), timeZone };
  // The fields stay open under the question: it follows them, and leaves when it has no point.
  const step = isAsking ? saveStep(editing) : null;
  if (step && step.kind !== 'ask') setAsking(false);

  const send = (patch: EventPatch) =>
    run(async () => editSaved(patch, timeZone, onDone)(await update(patch)));

  const save = () => {
    Keyboard.dismiss();
    const next = saveStep(editing);
    setOwnError(next.kind === 'refuse' ? next.error : null);
    setAsking(next.kind === 'ask');
    if (next.kind === 'send') send(next.patch);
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
    save,
    send,
    backToEditing: () => setAsking(false),
  };
}

import { useState } from 'react';
import type { CreateEventRequest } from '@/contracts/calendar';
import type { CreatePurchasesBatchRequest } from '@/contracts/lists';
import { knownTimezone } from '@/contracts/rules/timezone';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { newRequestKey } from '@/data/api/random';
import { useCreateEvent, useDeleteRecord } from '@/data/records/calendar';
import { useCreatePurchases } from '@/data/records/purchases';
import { useSession } from '@/data/session/SessionProvider';
import { showActionToast } from '@/data/stores/actionToast';
import { showCreatedToast } from '@/data/stores/recordToasts';
import type { RecordDraft } from '@/time/recordForm/draft';
import { withTimelyReminders } from '@/time/recordForm/timelyReminders';
import { useAttempt } from '@/ui/useAttempt';
import { quickRequest } from '../request';
import { type Attempt, NOTHING_SENT, nextAttempt } from './attempt';
import { purchasesToastText } from './purchasesToastText';

type Options = {
  timeZone: string;
  /** Whether the composer can still show an error: it fades before it unmounts. */
  visible: boolean;
  /** The attempt that was saved with the draft. */
  recalled: Attempt | undefined;
};

/**
 * Saves a draft as a record. Waits for the response even if the composer has closed meanwhile;
 * `onDone` receives the function that shows the toast.
 */
export function useSmartCreate({ timeZone, visible, recalled }: Options) {
  const { member } = useSession();
  const { mutateAsync: createRecord } = useCreateEvent();
  const { mutateAsync: createPurchases } = useCreatePurchases();
  const { mutateAsync: undo } = useDeleteRecord({ isUndo: true });
  const [attempt, setAttempt] = useState(recalled ?? NOTHING_SENT);
  const { run, busy, error, setError, clearError } = useAttempt(CHECK_CONNECTION, {
    haptic: true,
    visible,
    unsaved: 'Не записано',
  });

  const fileRecord = async (body: CreateEventRequest) => {
    const next = nextAttempt(body, attempt.record);
    setAttempt({ ...attempt, record: next });
    // Not part of the attempt: a minute later, the same record may get other reminders.
    const created = await createRecord(withTimelyReminders(next, member));
    return () => showCreatedToast(created, timeZone, undo);
  };

  const filePurchases = async (body: CreatePurchasesBatchRequest) => {
    const lost = attempt.purchases;
    setAttempt({ ...attempt, purchases: [...lost, ...body.items] });
    const text = purchasesToastText(await createPurchases({ ...body, lost }));
    return () => showActionToast({ text });
  };

  const add = (draft: RecordDraft, onDone: (confirm: () => void) => void) => {
    if (busy) return;
    const memberZone = knownTimezone(member?.timezone);
    const request = quickRequest(draft, { requestKey: newRequestKey(), timeZone, memberZone });
    if (request.kind === 'error') return setError(request.message);
    void run(
      () => (request.kind === 'record' ? fileRecord(request.body) : filePurchases(request.body)),
      (confirm) => {
        setAttempt(NOTHING_SENT);
        onDone(confirm);
      },
    );
  };

  return { add, error, clearError, pending: busy, attempt };
}

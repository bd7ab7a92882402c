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
import { type Attempt, firstAttempt, nextAttempt, remember, sentRecords } from './attempt';
import { purchasesToastText } from './purchasesToastText';

type Options = {
  timeZone: string;
  /** Whether the composer can still show an error: it fades before it unmounts. */
  visible: boolean;
  /** The attempt that was saved with the draft. */
  recalled: Attempt | undefined;
};

/** Saves a draft as a record. Waits for the response even if the composer has closed meanwhile. */
export function useSmartCreate({ timeZone, visible, recalled }: Options) {
  const { member } = useSession();
  const { mutateAsync: createRecord } = useCreateEvent();
  const { mutateAsync: createPurchases } = useCreatePurchases();
  const { mutateAsync: undo } = useDeleteRecord({ isUndo: true });
  const [attempt, setAttempt] = useState(recalled ?? firstAttempt);
  const [sent] = useState(sentRecords);
  const { run, busy, error, setError, clearError } = useAttempt(CHECK_CONNECTION, {
    haptic: true,
    visible,
  });

  const fileRecord = (body: CreateEventRequest) => {
    const record = nextAttempt(body, attempt, sent, { timeZone });

    const file = async () => {
      // Not part of the attempt: a minute later, the same record may get other reminders.
      const answer = createRecord(withTimelyReminders(record, member));
      const created = await remember(sent, record, answer);
      return () => showCreatedToast(created, { now: new Date(), timeZone }, undo);
    };
    return { file, record };
  };

  const filePurchases = (body: CreatePurchasesBatchRequest) => {
    const file = async () => {
      const text = purchasesToastText(await createPurchases({ ...body, since: attempt.since }));
      return () => showActionToast({ text });
    };
    return { file, record: null };
  };

  /** The next words are another record, and no correction of this one. */
  const forget = () => setAttempt(firstAttempt);

  /** `onDone` gets the function that shows the toast. The composer may have closed by then. */
  const add = (draft: RecordDraft, onDone: (confirm: () => void) => void) => {
    if (busy) return;
    const memberZone = knownTimezone(member?.timezone);
    const request = quickRequest(draft, { requestKey: newRequestKey(), timeZone, memberZone });
    if (request.kind === 'error') return setError(request.message);
    const { file, record } =
      request.kind === 'record' ? fileRecord(request.body) : filePurchases(request.body);
    setAttempt({ since: attempt.since, record });
    void run(file, (confirm) => {
      forget();
      onDone(confirm);
    });
  };

  return { add, error, clearError, pending: busy, attempt, forget };
}

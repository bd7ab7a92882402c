import { useState } from 'react';
import type { CreateEventRequest } from '@/contracts/calendar';
import type { CreatePurchasesBatchRequest } from '@/contracts/lists';
import { knownTimezone } from '@/contracts/rules/timezone';
import { CHECK_CONNECTION } from '@/data/api/errors';
import { newRequestKey } from '@/data/api/random';
import { useCreateEvent, useDeleteRecord } from '@/data/records/calendar';
import { useCreatePurchases, useUnlisted } from '@/data/records/purchases';
import { useSession } from '@/data/session/SessionProvider';
import { showActionToast } from '@/data/stores/actionToast';
import { showCreatedToast } from '@/data/stores/recordToasts';
import type { RecordDraft } from '@/time/recordForm/draft';
import { withTimelyReminders } from '@/time/recordForm/timelyReminders';
import { useAttempt } from '@/ui/useAttempt';
import { quickRequest } from '../request';
import { type Attempt, NOTHING_SENT, nextAttempt, unconfirmedRecords } from './attempt';
import { purchasesToastText } from './purchasesToastText';

type Options = {
  timeZone: string;
  /** Whether the composer can still show an error: it fades before it unmounts. */
  visible: boolean;
  /** The attempt that was saved with the draft. */
  recalled: Attempt | undefined;
};

/** The composer may have closed by then. */
type Outcome = {
  onFailed: (attempt: Attempt) => void;
  /** Receives the function that shows the toast. */
  onDone: (confirm: () => void) => void;
};

/** Saves a draft as a record. Waits for the response even if the composer has closed meanwhile. */
export function useSmartCreate({ timeZone, visible, recalled }: Options) {
  const { member } = useSession();
  const { mutateAsync: createRecord } = useCreateEvent();
  const { mutateAsync: createPurchases } = useCreatePurchases();
  const unlisted = useUnlisted();
  const { mutateAsync: undo } = useDeleteRecord({ isUndo: true });
  const [attempt, setAttempt] = useState(recalled ?? NOTHING_SENT);
  const [unconfirmed] = useState(unconfirmedRecords);
  // A record may be confirmed while the same words are being typed again.
  const [sentBefore] = useState(unconfirmed.get);
  const { run, busy, error, setError, clearError } = useAttempt(CHECK_CONNECTION, {
    haptic: true,
    visible,
  });

  const fileRecord = (body: CreateEventRequest) => {
    const record = nextAttempt(body, attempt, new Map([...sentBefore, ...unconfirmed.get()]));
    const { requestKey } = record;

    const takeBack = (recordId: string) => {
      unconfirmed.set(new Map(unconfirmed.get()).set(requestKey, null));
      return undo(recordId);
    };
    const file = async () => {
      unconfirmed.set(new Map(unconfirmed.get()).set(requestKey, record));
      // Not part of the attempt: a minute later, the same record may get other reminders.
      const created = await createRecord(withTimelyReminders(record, member));
      unconfirmed.set(new Map([...unconfirmed.get()].filter(([key]) => key !== requestKey)));
      return () => showCreatedToast(created, timeZone, takeBack);
    };
    return { file, next: { ...NOTHING_SENT, record } };
  };

  const filePurchases = (body: CreatePurchasesBatchRequest) => {
    const lost = attempt.hasFailed ? attempt.purchases : [];

    const file = async () => {
      const text = purchasesToastText(await createPurchases({ ...body, lost }));
      return () => showActionToast({ text });
    };
    return { file, next: { ...NOTHING_SENT, purchases: [...lost, ...unlisted(body.items)] } };
  };

  /** The next words are another record, and no correction of this one. */
  const forget = () => setAttempt(NOTHING_SENT);

  const add = (draft: RecordDraft, { onFailed, onDone }: Outcome) => {
    if (busy) return;
    const memberZone = knownTimezone(member?.timezone);
    const request = quickRequest(draft, { requestKey: newRequestKey(), timeZone, memberZone });
    if (request.kind === 'error') return setError(request.message);
    const { file, next } =
      request.kind === 'record' ? fileRecord(request.body) : filePurchases(request.body);
    setAttempt(next);

    const fail = (failure: unknown) => {
      const failed = { ...next, hasFailed: true };
      setAttempt(failed);
      onFailed(failed);
      throw failure;
    };
    void run(
      () => file().catch(fail),
      (confirm) => {
        forget();
        onDone(confirm);
      },
    );
  };

  return { add, error, clearError, pending: busy, attempt, forget };
}

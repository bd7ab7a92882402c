import { useEffect, useRef, useState } from 'react';
import type { CreateEventRequest } from '@/contracts/calendar';
import type { CreatePurchasesBatchRequest } from '@/contracts/lists';
import { apiErrorMessage, isUnauthorizedError } from '@/data/api/errors';
import { newRequestKey } from '@/data/api/random';
import { useCreateEvent, useUndoCreate } from '@/data/records/calendar';
import { useCreatePurchases } from '@/data/records/purchases';
import { showActionToast } from '@/data/stores/actionToast';
import { showCreatedToast } from '@/data/stores/recordToasts';
import type { RecordDraft } from '@/time/recordForm/draft';
import { haptics } from '@/ui/primitives/haptics';
import { quickRequest } from '../request';
import { type Attempt, nextAttempt } from './attempt';
import { purchasesToastText } from './purchasesToastText';

/**
 * Files a draft and says so in a toast. The answer is waited for even when the line has been
 * closed meanwhile; `recalled` is the attempt that was remembered with the draft.
 */
export function useSmartCreate(timeZone: string, recalled?: Attempt | null) {
  const { mutateAsync: createRecord } = useCreateEvent();
  const { mutateAsync: createPurchases } = useCreatePurchases();
  const undo = useUndoCreate();
  const [attempt, setAttempt] = useState(recalled ?? null);
  const [error, setError] = useState<string | null>(null);
  const [pending, setPending] = useState(false);
  // A second tap comes sooner than the drawing that knows of the first.
  const isUnderWay = useRef(false);
  const isShown = useRef(false);

  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  const fileRecord = async (body: CreateEventRequest) => {
    const next = nextAttempt(body, attempt);
    setAttempt(next);
    showCreatedToast(await createRecord(next), timeZone, undo);
  };

  const filePurchases = async (body: CreatePurchasesBatchRequest) => {
    showActionToast({ text: purchasesToastText(await createPurchases(body)) });
  };

  const settle = () => {
    isUnderWay.current = false;
    setPending(false);
  };

  const fail = (failure: unknown) => {
    settle();
    const text = apiErrorMessage(failure);
    if (isShown.current) setError(text);
    else if (!isUnauthorizedError(failure)) showActionToast({ text: `Не записано · ${text}` });
  };

  const add = (draft: RecordDraft, onDone: () => void) => {
    if (isUnderWay.current) return;
    const request = quickRequest(draft, { requestKey: newRequestKey(), timeZone });
    if (request.kind === 'error') return setError(request.message);

    isUnderWay.current = true;
    setPending(true);
    setError(null);
    const filing =
      request.kind === 'record' ? fileRecord(request.body) : filePurchases(request.body);
    filing.then(() => {
      settle();
      setAttempt(null);
      haptics.success();
      onDone();
    }, fail);
  };

  return { add, error, clearError: () => setError(null), pending, attempt };
}

import { useRef, useState } from 'react';
import { apiErrorMessage, isDuplicateError } from '@/data/api/errors';
import { newExternalId } from '@/data/api/random';
import { reportNotSent } from '@/data/chat/reportNotSent';
import { useSendChatMessage } from '@/data/chat/send';
import { haptics } from '@/ui/primitives/haptics';

/** Without an id Тамиро had the message already, and there is no answer to wait for. */
type OnSent = (messageId: string | null) => void;

/**
 * Hands a question or an edit request to Тамиро, now or through the outbox. `recalled` is the id
 * that was remembered with the draft.
 */
export function useAsk(recalled: string | null, hasGone: () => boolean) {
  const { mutateAsync: post } = useSendChatMessage();
  const [pending, setPending] = useState(false);
  const [failure, setFailure] = useState<unknown>(null);
  // Stays through a failure and a reopening: what may have arrived after all is not asked twice.
  const [externalId, setExternalId] = useState(recalled);
  // A second tap comes sooner than the drawing that knows of the first.
  const isUnderWay = useRef(false);

  const fail = (error: unknown, onSent: OnSent) => {
    if (isDuplicateError(error)) onSent(null);
    else if (!hasGone()) setFailure(error);
    else reportNotSent(error);
  };

  const send = async (text: string, onSent: OnSent) => {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setPending(true);
    setFailure(null);
    const id = externalId ?? newExternalId();
    setExternalId(id);

    await post({ text, externalId: id }).then(
      ({ messageId }) => {
        haptics.tap();
        onSent(messageId);
      },
      (error) => fail(error, onSent),
    );
    isUnderWay.current = false;
    setPending(false);
  };

  return {
    send,
    pending,
    externalId,
    error: failure ? apiErrorMessage(failure) : null,
    clearError: () => setFailure(null),
    /** Other words are another message. */
    startOver: () => setExternalId(null),
  };
}

import { useRef, useState } from 'react';
import { apiErrorMessage, isDuplicateError, isUnauthorizedError } from '@/data/api/errors';
import { newExternalId } from '@/data/api/random';
import { useSendChatMessage } from '@/data/chat/send';
import { useSessionDropOn401 } from '@/data/session/useSessionDropOn401';
import { showActionToast } from '@/data/stores/actionToast';
import { haptics } from '@/ui/primitives/haptics';

type Options = {
  /** Without an id Тамиро had the message already, and there is no answer to wait for. */
  onSent: (messageId: string | null) => void;
  hasGone: () => boolean;
};

/** Hands a question or an edit request to Тамиро, now or through the outbox. */
export function useAsk({ onSent, hasGone }: Options) {
  const { mutateAsync: post } = useSendChatMessage();
  const [pending, setPending] = useState(false);
  const [failure, setFailure] = useState<unknown>(null);
  // Stays through a failure: what may have arrived after all is not asked twice.
  const externalId = useRef<string>(null);
  // A second tap comes sooner than the drawing that knows of the first.
  const isUnderWay = useRef(false);
  useSessionDropOn401(failure);

  const fail = (error: unknown) => {
    if (isDuplicateError(error)) onSent(null);
    else if (!hasGone()) setFailure(error);
    else if (!isUnauthorizedError(error)) {
      showActionToast({ text: `Не отправлено · ${apiErrorMessage(error)}` });
    }
  };

  const send = async (text: string) => {
    if (isUnderWay.current) return;
    isUnderWay.current = true;
    setPending(true);
    setFailure(null);
    externalId.current = externalId.current ?? newExternalId();

    await post({ text, externalId: externalId.current }).then(({ messageId }) => {
      haptics.tap();
      onSent(messageId);
    }, fail);
    isUnderWay.current = false;
    setPending(false);
  };

  return {
    send,
    pending,
    error: failure ? apiErrorMessage(failure) : null,
    clearError: () => setFailure(null),
    /** Other words are another message. */
    startOver: () => {
      externalId.current = null;
    },
  };
}

import { useRef, useState } from 'react';
import { apiErrorMessage, isDuplicateError } from '@/data/api/errors';
import { newExternalId } from '@/data/api/random';
import { reportNotSent } from '@/data/chat/reportNotSent';
import { useSendChatMessage } from '@/data/chat/send';
import { haptics } from '@/ui/primitives/haptics';

/** The id is null if Тамиро already had the message: then there is no answer to wait for. */
type OnSent = (messageId: string | null) => void;

/**
 * Sends a question or an edit request to Тамиро, now or through the outbox. `recalled` is the id
 * that was saved with the draft.
 */
export function useAsk(recalled: string | null, hasGone: () => boolean) {
  const { mutateAsync: post } = useSendChatMessage();
  const [pending, setPending] = useState(false);
  const [failure, setFailure] = useState<unknown>(null);
  // Survives a failure and a reopening: a message that has arrived after all isn't sent twice.
  const [externalId, setExternalId] = useState(recalled);
  // A second tap can come before the re-render.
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
    /** Changed text is another message. */
    startOver: () => setExternalId(null),
  };
}

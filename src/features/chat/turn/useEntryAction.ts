import { use, useRef, useState } from 'react';
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import { isOpen } from '@/contracts/rules/isOpen';
import { apiErrorMessage, CHECK_CONNECTION, isTransportError } from '@/data/api/errors';
import { useIsAnswered } from '@/data/chat/answered';
import { useChatDeliveryAction } from '@/data/chat/deliveries';
import { useAttempt } from '@/ui/useAttempt';
import { AnswerContext } from './answerStop';
import { showsOutcome } from './showsOutcome';

type OnReply = (reply: DeliveryActionReply) => void;
type OnEveryReply = (reply: DeliveryActionReply, request: ChatDeliveryActionRequest) => void;

/** One answer decides them. Lists and messages are acted upon again and again. */
const DECIDED_AT_ONCE: readonly ChatAssistantEntry['type'][] = [
  'card',
  'edit_offer',
  'clarification',
];

export type EntryAction = ReturnType<typeof useEntryAction>;

/** One action at a time on an entry. `onEveryReply` comes before a single run's own `onReply`. */
export function useEntryAction(entry: ChatAssistantEntry, onEveryReply?: OnEveryReply) {
  const { mutateAsync, isPending, error, variables, reset } = useChatDeliveryAction(onEveryReply);
  const { fail } = useAttempt(CHECK_CONNECTION);
  const { way } = use(AnswerContext);
  const isRunning = useRef(false);
  const [askedOn, setAskedOn] = useState('');

  /** Tells whether the request went out. */
  const run = (request: ChatDeliveryActionRequest, onReply?: OnReply, onFailure?: () => void) => {
    // Two taps can come before the first redraw, when `isPending` still reads false.
    if (isRunning.current) return false;
    isRunning.current = true;
    setAskedOn(versionOf(entry));
    way.press();
    // Its own callbacks would be silent once the chat is closed.
    mutateAsync({ deliveryId: entry.id, request })
      .then(onReply, (failure) => {
        onFailure?.();
        fail(failure);
      })
      .finally(() => {
        isRunning.current = false;
      });
    return true;
  };

  // Until the history has closed it, it would look as if nothing had happened, and «Не надо» would
  // seem able to stop what is already done.
  const isAnswered = useIsAnswered(entry) && isOpen(entry);

  // Only the answer was lost: the history shows that the request did arrive.
  const hasWorked =
    isTransportError(error) &&
    (showsOutcome(entry, variables?.request) ?? askedOn !== versionOf(entry));

  return {
    run,
    pending: isPending || (isAnswered && DECIDED_AT_ONCE.includes(entry.type)),
    hasWorked,
    error: error && !hasWorked ? apiErrorMessage(error) : null,
    clearError: () => {
      if (!isRunning.current) reset();
    },
  };
}

/** The same for as long as the entry says the same, however often the history is fetched. */
const versionOf = (entry: ChatAssistantEntry) => JSON.stringify([isOpen(entry), entry.payload]);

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

/** Entries that are decided by one answer. Lists and messages can be acted upon repeatedly. */
const DECIDED_AT_ONCE: readonly ChatAssistantEntry['type'][] = [
  'card',
  'edit_offer',
  'clarification',
];

export type EntryAction = ReturnType<typeof useEntryAction>;

/** Runs one action at a time on an entry. `onEveryReply` is called before a run's own `onReply`. */
export function useEntryAction(entry: ChatAssistantEntry, onEveryReply?: OnEveryReply) {
  const { mutateAsync, isPending, error, variables, reset } = useChatDeliveryAction(onEveryReply);
  const { fail } = useAttempt(CHECK_CONNECTION);
  const { way } = use(AnswerContext);
  const isRunning = useRef(false);
  const [askedOn, setAskedOn] = useState('');

  /** Returns null if another request is pending, and otherwise a promise of its end. */
  const run = (
    request: ChatDeliveryActionRequest,
    onReply?: OnReply,
    onFailure?: (failure: unknown) => void,
  ) => {
    // Two taps can come before the next render, while `isPending` is still false.
    if (isRunning.current) return null;
    isRunning.current = true;
    setAskedOn(versionOf(entry));
    way.press();
    // `mutateAsync`, because the callbacks of `mutate` aren't called once the chat has unmounted.
    return mutateAsync({ deliveryId: entry.id, request })
      .then(onReply, (failure) => {
        onFailure?.(failure);
        fail(failure);
      })
      .finally(() => {
        isRunning.current = false;
      });
  };

  // The action stays pending until the history shows the entry as closed. Otherwise it would seem
  // to have failed, and «Не надо» would seem able to stop it.
  const isAnswered = useIsAnswered(entry) && isOpen(entry);

  // Only the answer was lost: the history shows that the request has worked.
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

/** Stays the same as long as the entry's content does, however often the history is refetched. */
const versionOf = (entry: ChatAssistantEntry) => JSON.stringify([isOpen(entry), entry.payload]);

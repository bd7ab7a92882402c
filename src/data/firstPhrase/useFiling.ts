import { useEffect, useEffectEvent, useRef } from 'react';
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import { mayPass } from '../api/errors';
import { useChatDeliveryAction } from '../chat/deliveries';
import { useChatHistory } from '../chat/history';
import { flattenChatPages } from '../chat/pages';
import { type OutboxItem, outboxOwner, useOutbox } from '../offline/outbox';
import { phraseFate } from './fate';
import { type GivenPhrase, moveGivenPhrase } from './given';

/**
 * Follows the phrase until it is saved. If Тамиро turns it into a card, that is confirmed
 * automatically. If he then has a question, the member has to answer it.
 */
export function useFiling(phrase: GivenPhrase) {
  const { memberId, text, state } = phrase;
  const outbox = useOutbox();
  const isQueued = outbox.some((item) => item.kind === 'text' && item.text === text);
  const {
    data,
    dataUpdatedAt,
    hasNextPage: hasOlder,
  } = useChatHistory(true, state === 'sent' && !isQueued);
  const { mutateAsync: answer } = useChatDeliveryAction();
  const isAgreeing = useRef(false);

  const agree = async (deliveryId: string) => {
    if (isAgreeing.current) return;
    isAgreeing.current = true;
    await answer({ deliveryId, request: { action: 'confirm' } }).then(hear, hearOfFailure);
    isAgreeing.current = false;
  };

  const follow = useEffectEvent((items: readonly OutboxItem[]) => {
    const known = outboxOwner() === memberId ? items : null;
    const entries = flattenChatPages(data?.pages ?? []);
    const fate = phraseFate(phrase, { entries, hasOlder }, known);
    if (fate.cardId) {
      if (state === 'sent') void agree(fate.cardId);
      return;
    }
    // Members who have answered in the chat already know that it was saved.
    moveGivenPhrase(state === 'asks' && fate.state === 'filed' ? null : fate.state);
  });

  // Runs after every refetch, even one without changes, to retry a confirmation that failed.
  useEffect(() => {
    if (dataUpdatedAt > 0) follow(outbox);
  }, [dataUpdatedAt, outbox]);
}

function hear({ result }: DeliveryActionReply) {
  if (result === 'confirmed') moveGivenPhrase('filed');
  if (result === 'duplicate_found' || result === 'participants_asked') moveGivenPhrase('asks');
}

/** It may have been confirmed all the same: the next refetch shows that before any retry. */
function hearOfFailure(error: unknown) {
  if (!mayPass(error)) moveGivenPhrase('asks');
}

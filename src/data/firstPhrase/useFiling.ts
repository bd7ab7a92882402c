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
 * Follows the phrase to where it is filed. A card that Тамиро makes of it is agreed to at once; if
 * he then asks something, it waits for its member.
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
    // Whoever has answered in the chat knows of it.
    moveGivenPhrase(state === 'asks' && fate.state === 'filed' ? null : fate.state);
  });

  // Also for a history that says the same as before: an answer that was lost is given again.
  useEffect(() => {
    if (dataUpdatedAt > 0) follow(outbox);
  }, [dataUpdatedAt, outbox]);
}

function hear({ result }: DeliveryActionReply) {
  if (result === 'confirmed') moveGivenPhrase('filed');
  if (result === 'duplicate_found' || result === 'participants_asked') moveGivenPhrase('asks');
}

/** It may have arrived: the next history tells, before anything is asked again. */
function hearOfFailure(error: unknown) {
  if (!mayPass(error)) moveGivenPhrase('asks');
}

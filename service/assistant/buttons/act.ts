/*
 * Picks the handler for a pressed button by the type of the entry it sits on, and passes its reply
 * back unchanged. Entry types without a case of their own answer 'expired'.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatAssistantEntry } from '@/contracts/chat/entries';
import type { ChatRow, MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { actOnQuestion } from '../cards/clarifying';
import { actOnOffer } from '../edits/actOnOffer';
import { actOnCard } from './cardActions';
import { actOnMessage } from './messageActions';
import { actOnNotice } from './noticeActions';

/** Handles a button that the member pressed on one of the assistant's messages. */
export function act(
  service: Service,
  me: MemberRow,
  row: ChatRow & { entry: ChatAssistantEntry },
  request: ChatDeliveryActionRequest,
): DeliveryActionReply {
  const { entry } = row;
  switch (entry.type) {
    // Narrowing the local `entry` doesn't narrow `row.entry`, so each case builds a row around the
    // narrowed entry, which is what lets it fit a handler that takes rows of one entry type.
    case 'card':
      return actOnCard(service, me, { ...row, entry }, request);
    case 'clarification':
      return actOnQuestion(service, { ...row, entry }, request);
    case 'notice':
      return actOnNotice(service, me, { ...row, entry }, request);
    case 'edit_offer':
      return actOnOffer(service, me, { ...row, entry }, request);
    case 'assistant_message':
      return actOnMessage(service, me, { ...row, entry }, request);
    default:
      return { result: 'expired' };
  }
}

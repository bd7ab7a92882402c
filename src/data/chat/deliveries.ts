/*
 * Sends what the member answers to a delivery or says about it, and reports which entries were
 * seen. Both hooks give useChange the request, the data to refresh and the text for a failure. An
 * answer also passes through whileAnswering, whose store outlives the chat screen.
 */
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatEntry } from '@/contracts/chat/entries';
import type { ChatAssistantFeedbackRequest } from '@/contracts/feedback';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { CHAT_HISTORY_KEY } from '../cache/keys';
import { kindsChangedBy } from '../cache/kinds';
import { useChange } from '../sync/useChange';
import { whileAnswering } from './answered';
import { reportShown } from './reportShown';

const REPLIED = [...kindsChangedBy('assistant'), CHAT_HISTORY_KEY] as const;

type Answered = { deliveryId: string; request: ChatDeliveryActionRequest };

/**
 * The member answers a delivery of the assistant: confirms a card, picks an option. `onDone` is
 * called even if the screen has unmounted by then.
 */
export const useChatDeliveryAction = (
  onDone?: (reply: DeliveryActionReply, request: ChatDeliveryActionRequest) => void,
) =>
  useChange({
    // The store is marked as sending before the request starts and unmarked even if it throws, so
    // a failed answer doesn't leave the card blocked.
    send: ({ token }, { deliveryId, request }: Answered) =>
      whileAnswering(deliveryId, () => api.chatDeliveryAction(token, deliveryId, request)),
    after: (reply, { request }, ticket) => {
      // Other results, such as 'already_done', don't count as a new record, but `onDone` still
      // gets them and has to check `result` itself.
      if (reply.result === 'confirmed') {
        reportProductAction({ event: 'record_created', kind: 'card' }, ticket);
      }
      onDone?.(reply, request);
    },
    refresh: REPLIED,
    unsaved: ({ request }) =>
      request.action === 'confirm' ? 'Карточка не добавлена' : 'Ответ Тамиро не отправился',
  });

/** Sends the feedback from «Что не так?». */
export const useAssistantFeedback = () =>
  useChange({
    // The id is split off because it is an argument of its own; the rest is the feedback sent.
    send: (
      { token },
      { deliveryId, ...feedback }: ChatAssistantFeedbackRequest & { deliveryId: string },
    ) => api.chatAssistantFeedback(token, deliveryId, feedback),
    refresh: [CHAT_HISTORY_KEY],
    unsaved: 'Отзыв не отправился',
  });

/** Reports that the member has seen these entries. */
export const markShownBestEffort = (entries: readonly ChatEntry[]) =>
  reportShown(
    entries.flatMap((entry) =>
      entry.kind === 'assistant' && entry.status === 'PENDING' ? [entry.id] : [],
    ),
    api.chatMarkShown,
    'Не удалось отметить показ:',
  );

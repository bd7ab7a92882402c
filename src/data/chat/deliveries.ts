import { useMutation, useQueryClient } from '@tanstack/react-query';
import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type { ChatEntry } from '@/contracts/chat/entries';
import type { ChatAssistantFeedbackRequest } from '@/contracts/feedback';
import { productActionTicket, reportProductAction } from '../analytics/product';
import { api } from '../api';
import { invalidateFamilyData, refreshKinds } from '../cache/familyData';
import { CHAT_HISTORY_KEY } from '../cache/keys';
import { requireToken } from '../session/tokenStore';
import { reportShown } from './reportShown';

type Answered = { deliveryId: string; request: ChatDeliveryActionRequest };

/**
 * The member answers what the assistant sent: agrees to a card, picks an option. `onDone` hears
 * of it even when the screen is gone by then.
 */
export function useChatDeliveryAction(onDone?: (reply: DeliveryActionReply) => void) {
  const client = useQueryClient();
  return useMutation({
    mutationFn: async ({ deliveryId, request }: Answered) => {
      const ticket = productActionTicket();
      const reply = await api.chatDeliveryAction(await requireToken(), deliveryId, request);
      if (reply.result === 'confirmed') {
        reportProductAction({ event: 'record_created', kind: 'card' }, ticket);
      }
      return reply;
    },
    onSuccess: (reply) => {
      void invalidateFamilyData(client);
      void refreshKinds(client, [CHAT_HISTORY_KEY]);
      onDone?.(reply);
    },
  });
}

/** «Что не так?» */
export function useAssistantFeedback() {
  const client = useQueryClient();
  return useMutation({
    mutationFn: async ({
      deliveryId,
      ...feedback
    }: ChatAssistantFeedbackRequest & { deliveryId: string }) =>
      api.chatAssistantFeedback(await requireToken(), deliveryId, feedback),
    onSuccess: () => {
      void refreshKinds(client, [CHAT_HISTORY_KEY]);
    },
  });
}

/** The member has these entries before their eyes. */
export const markShownBestEffort = (entries: readonly ChatEntry[]) =>
  reportShown(
    entries.flatMap((entry) =>
      entry.kind === 'assistant' && entry.status === 'PENDING' ? [entry.id] : [],
    ),
    api.chatMarkShown,
    'Не удалось отметить показ:',
  );

import type { DeliveryActionReply } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type {
  ChatDeliveriesShownRequest,
  ChatHistoryResponse,
  ChatSendMediaRequest,
  ChatSendRequest,
  ChatSendResponse,
  ChatUpdatesResponse,
} from '@/contracts/chat/requests';
import type { ChatAssistantFeedbackRequest } from '@/contracts/feedback';
import type { LocalFile } from '../platform/fileSystem';
import { path, query } from './path';
import { request, requestMultipart } from './transport';

const POST = { method: 'POST' } as const;

const isFilled = (text: unknown) => typeof text === 'string' && text !== '';

/** Only its id at the service says that a message has arrived. */
const hasMessageId = ({ messageId }: { messageId?: unknown }) => isFilled(messageId);

/** Talking with the assistant. */
export const chat = {
  sendChatMessage: (token: string, body: ChatSendRequest) =>
    request<ChatSendResponse>({
      ...POST,
      path: '/chat/messages',
      token,
      body,
      isWhole: hasMessageId,
    }),
  sendChatMedia: (token: string, payload: ChatSendMediaRequest, media: LocalFile) =>
    requestMultipart<ChatSendResponse>({
      path: '/chat/messages',
      token,
      payload,
      media,
      isWhole: hasMessageId,
    }),
  chatHistory: (token: string, page: { cursor?: string | null; limit?: number } = {}) =>
    request<ChatHistoryResponse>({
      path: `/chat/messages${query(page)}`,
      token,
      isWhole: ({ entries }) => Array.isArray(entries),
    }),
  /** Stays open until something changes or the wait is over. */
  chatUpdates: (
    token: string,
    { waitMs, since }: { waitMs: number; since?: string },
    signal?: AbortSignal,
  ) =>
    request<ChatUpdatesResponse>({
      path: `/chat/updates${query({ waitMs, since })}`,
      token,
      timeoutMs: 10_000 + waitMs,
      signal,
      isWhole: ({ cursor }) => isFilled(cursor),
    }),
  chatMarkShown: (token: string, body: ChatDeliveriesShownRequest) =>
    request<unknown>({ ...POST, path: '/chat/deliveries/shown', token, body }),
  chatAssistantFeedback: (token: string, deliveryId: string, body: ChatAssistantFeedbackRequest) =>
    request<unknown>({ ...POST, path: path`/chat/deliveries/${deliveryId}/feedback`, token, body }),
  chatDeliveryAction: (token: string, deliveryId: string, body: ChatDeliveryActionRequest) =>
    request<DeliveryActionReply>({
      ...POST,
      path: path`/chat/deliveries/${deliveryId}/action`,
      token,
      body,
    }),
};

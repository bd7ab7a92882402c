import type { adapterDeliveryActionResponseSchema } from '@/contracts/chat/actionReply';
import type { chatDeliveryActionRequestSchema } from '@/contracts/chat/deliveryActions';
import type {
  chatDeliveriesShownRequestSchema,
  chatHistoryResponseSchema,
  chatSendMediaRequestSchema,
  chatSendRequestSchema,
  chatSendResponseSchema,
  chatUpdatesResponseSchema,
} from '@/contracts/chat/requests';
import type { chatAssistantFeedbackRequestSchema } from '@/contracts/feedback';
import type { LocalFile } from '../platform/fileSystem';
import { path, query } from './path';
import { request, requestMultipart } from './transport';
import type { Body, Reply } from './wire';

const POST = { method: 'POST' } as const;

/** Talking with the assistant. */
export const chat = {
  sendChatMessage: (token: string, body: Body<typeof chatSendRequestSchema>) =>
    request<Reply<typeof chatSendResponseSchema>>({
      ...POST,
      path: '/chat/messages',
      token,
      body,
    }),
  sendChatMedia: (
    token: string,
    payload: Body<typeof chatSendMediaRequestSchema>,
    media: LocalFile,
  ) =>
    requestMultipart<Reply<typeof chatSendResponseSchema>>({
      path: '/chat/messages',
      token,
      payload,
      media,
    }),
  chatHistory: (token: string, page: { cursor?: string | null; limit?: number } = {}) =>
    request<Reply<typeof chatHistoryResponseSchema>>({
      path: `/chat/messages${query(page)}`,
      token,
    }),
  /** Stays open until something changes or the wait is over. */
  chatUpdates: (
    token: string,
    { waitMs, since }: { waitMs: number; since?: string },
    signal?: AbortSignal,
  ) =>
    request<Reply<typeof chatUpdatesResponseSchema>>({
      path: `/chat/updates${query({ waitMs, since })}`,
      token,
      timeoutMs: 10_000 + waitMs,
      signal,
    }),
  chatMarkShown: (token: string, body: Body<typeof chatDeliveriesShownRequestSchema>) =>
    request<unknown>({ ...POST, path: '/chat/deliveries/shown', token, body }),
  chatAssistantFeedback: (
    token: string,
    deliveryId: string,
    body: Body<typeof chatAssistantFeedbackRequestSchema>,
  ) =>
    request<unknown>({
      ...POST,
      path: path`/chat/deliveries/${deliveryId}/feedback`,
      token,
      body,
    }),
  chatDeliveryAction: (
    token: string,
    deliveryId: string,
    body: Body<typeof chatDeliveryActionRequestSchema>,
  ) =>
    request<Reply<typeof adapterDeliveryActionResponseSchema>>({
      ...POST,
      path: path`/chat/deliveries/${deliveryId}/action`,
      token,
      body,
    }),
};

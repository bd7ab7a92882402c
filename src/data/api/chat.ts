import type * as contracts from '@/contracts';
import type { LocalFile } from '../platform/fileSystem';
import { path, query } from './path';
import { request, requestMultipart } from './transport';
import type { Body, Reply } from './wire';

const POST = { method: 'POST' } as const;

/** Talking with the assistant. */
export const chat = {
  sendChatMessage: (token: string, body: Body<typeof contracts.chatSendRequestSchema>) =>
    request<Reply<typeof contracts.chatSendResponseSchema>>({
      ...POST,
      path: '/chat/messages',
      token,
      body,
    }),
  sendChatMedia: (
    token: string,
    payload: Body<typeof contracts.chatSendMediaRequestSchema>,
    media: LocalFile,
  ) =>
    requestMultipart<Reply<typeof contracts.chatSendResponseSchema>>({
      path: '/chat/messages',
      token,
      payload,
      media,
    }),
  chatHistory: (token: string, page: { cursor?: string | null; limit?: number } = {}) =>
    request<Reply<typeof contracts.chatHistoryResponseSchema>>({
      path: `/chat/messages${query(page)}`,
      token,
    }),
  /** Stays open until something changes or the wait is over. */
  chatUpdates: (
    token: string,
    { waitMs, since }: { waitMs: number; since?: string },
    signal?: AbortSignal,
  ) =>
    request<Reply<typeof contracts.chatUpdatesResponseSchema>>({
      path: `/chat/updates${query({ waitMs, since })}`,
      token,
      timeoutMs: 10_000 + waitMs,
      signal,
    }),
  chatMarkShown: (token: string, body: Body<typeof contracts.chatDeliveriesShownRequestSchema>) =>
    request<unknown>({ ...POST, path: '/chat/deliveries/shown', token, body }),
  chatAssistantFeedback: (
    token: string,
    deliveryId: string,
    body: Body<typeof contracts.chatAssistantFeedbackRequestSchema>,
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
    body: Body<typeof contracts.chatDeliveryActionRequestSchema>,
  ) =>
    request<Reply<typeof contracts.adapterDeliveryActionResponseSchema>>({
      ...POST,
      path: path`/chat/deliveries/${deliveryId}/action`,
      token,
      body,
    }),
};

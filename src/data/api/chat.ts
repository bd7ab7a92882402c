/*
 * Describes the chat's requests as plain option objects and hands them to `request`, or to
 * `requestMultipart` when a file goes along. `answer` names the response schema. A long poll gets
 * a timeout 10 seconds beyond its own wait, so `waitMs` 25000 gives 35000 and a quiet chat isn't
 * taken for a lost connection.
 */
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import type {
  ChatDeliveriesShownRequest,
  ChatSendMediaRequest,
  ChatSendRequest,
} from '@/contracts/chat/requests';
import type { ChatAssistantFeedbackRequest } from '@/contracts/feedback';
import type { LocalFile } from '../platform/fileSystem';
import { path, query } from './path';
import { request, requestMultipart } from './transport';

/**
 * `as const` keeps the literal type 'POST' when this is spread into the options.
 */
const POST = { method: 'POST' } as const;

/** The chat with the assistant. */
export const chat = {
  sendChatMessage: (token: string, body: ChatSendRequest) =>
    request({
      ...POST,
      path: '/chat/messages',
      token,
      body,
      answer: 'chatSent',
    }),
  // Goes to the same path as a text message and has the same answer, so callers can treat both
  // results alike.
  sendChatMedia: (token: string, payload: ChatSendMediaRequest, media: LocalFile) =>
    requestMultipart({
      path: '/chat/messages',
      token,
      payload,
      media,
      answer: 'chatSent',
    }),
  // Without a page the query is empty and the path stays bare. A null cursor is left out too: `{
  // cursor: null, limit: 20 }` gives "?limit=20".
  chatHistory: (
    token: string,
    page: { cursor?: string | null; limit?: number } = {},
    signal?: AbortSignal,
  ) =>
    request({
      path: `/chat/messages${query(page)}`,
      token,
      signal,
      answer: 'chat',
    }),
  /** Long polling: the response comes when something changes, or after `waitMs`. */
  chatUpdates: (
    token: string,
    { waitMs, since }: { waitMs: number; since?: string },
    signal?: AbortSignal,
  ) =>
    request({
      path: `/chat/updates${query({ waitMs, since })}`,
      token,
      timeoutMs: 10_000 + waitMs,
      signal,
      answer: 'chatNews',
    }),
  chatMarkShown: (token: string, body: ChatDeliveriesShownRequest) =>
    request({ ...POST, path: '/chat/deliveries/shown', token, body }),
  chatAssistantFeedback: (token: string, deliveryId: string, body: ChatAssistantFeedbackRequest) =>
    request({ ...POST, path: path`/chat/deliveries/${deliveryId}/feedback`, token, body }),
  chatDeliveryAction: (token: string, deliveryId: string, body: ChatDeliveryActionRequest) =>
    request({
      ...POST,
      path: path`/chat/deliveries/${deliveryId}/action`,
      token,
      body,
      answer: 'chatAction',
    }),
};

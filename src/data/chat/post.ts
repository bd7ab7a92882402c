/*
 * Sends one chat message through the API and reports it to analytics after the service has
 * answered. Text and media take different API calls, but both go through `post`, which holds the
 * order of steps.
 */
import type {
  ChatSendMediaRequest,
  ChatSendRequest,
  ChatSendResponse,
} from '@/contracts/chat/requests';
import { productActionTicket, reportProductAction } from '../analytics/product';
import { trackUsage } from '../analytics/usage';
import { api } from '../api';
import { createOncePerKey } from '../api/oncePerKey';
import type { Message } from '../offline/outbox';
import type { LocalFile } from '../platform/fileSystem';

export type ChatMedia = { payload: ChatSendMediaRequest; media: LocalFile };

/**
 * Lives as long as the module, because a retry from the outbox is a separate call of `post`.
 */
const isFirstReport = createOncePerKey();

/** Sends a message and reports it to analytics, only once even if it had to be retried. */
async function post(
  externalId: string,
  input: 'text' | 'voice' | 'photo',
  send: () => Promise<ChatSendResponse>,
  trackUse: () => void,
) {
  // Taken before the request, so that the key and the report use the same ticket however long the
  // answer takes. If `send` throws, the key isn't used up and a later retry can still report.
  const ticket = productActionTicket();
  const answer = await send();
  if (isFirstReport(`${ticket} ${externalId}`)) {
    reportProductAction({ event: 'message_sent', input }, ticket);
    trackUse();
  }
  return answer;
}

const postText = (token: string, { externalId, text }: ChatSendRequest) =>
  post(
    externalId,
    'text',
    () => api.sendChatMessage(token, { externalId, text }),
    () => trackUsage('text_sent'),
  );

const postMedia = (token: string, { payload, media }: ChatMedia) => {
  const { externalId, kind, text, durationSec = 0 } = payload;
  return post(
    externalId,
    kind,
    () => api.sendChatMedia(token, payload, media),
    () =>
      kind === 'voice'
        ? trackUsage('voice_sent', { durationMs: durationSec * 1000 })
        : trackUsage('photo_sent', { kind: text ? 'captioned' : 'bare' }),
  );
};

/** Sends any message, either directly or from the outbox. */
export const sendOutboxItem = (item: Message, token: string) =>
  item.kind === 'text' ? postText(token, item) : postMedia(token, item);

import type { ChatSendResponse } from '@/contracts/chat/requests';
import { NoRoomError } from '../api/errors';
import { requireToken } from '../api/tokenStore';
import { noteRequestFailed } from '../offline/connectivity';
import { outboxBusy, trackDirectSend } from '../offline/flushOutbox';
import {
  canQueue,
  departure,
  isStillTheirs,
  type Message,
  queueMedia,
  queueText,
  writeDown,
} from '../offline/outbox';
import { queuedResult } from '../offline/queuedResult';

type Sending = {
  memberId: string;
  message: Message;
  post: (token: string) => Promise<ChatSendResponse>;
};

/**
 * Sends a message directly, or puts it into the outbox if an earlier one is still pending or there
 * is no response. Resolves only when the message is sent or stored.
 */
export async function sendOrQueue({ memberId, message, post }: Sending) {
  const since = departure(memberId);

  const queue = async () => {
    const isQueued =
      message.kind === 'text'
        ? queueText(memberId, message, since)
        : await queueMedia(memberId, message, since).catch(() => false);
    if (isQueued) return queuedResult(message.externalId);
    throw isStillTheirs(memberId, since)
      ? new NoRoomError()
      : new Error('Не удалось сохранить сообщение');
  };

  const postOrQueue = async () => {
    try {
      const token = await requireToken();
      if (!isStillTheirs(memberId, since)) throw new Error('участник сменился');
      return await post(token);
    } catch (error) {
      if (!canQueue(memberId, error)) throw error;
      noteRequestFailed(error);
      return queue();
    }
  };

  const strikeOut = writeDown(memberId, message, since);
  try {
    // Putting it into the outbox is tracked, too: a later message must not overtake a photo that is
    // still being copied.
    return await trackDirectSend(memberId, outboxBusy(memberId) ? queue : postOrQueue);
  } finally {
    strikeOut();
  }
}

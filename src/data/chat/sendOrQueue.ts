import type { ChatSendResponse } from '@/contracts';
import { noteRequestFailed } from '../offline/connectivity';
import { outboxBusy, trackDirectSend } from '../offline/delivery';
import { canQueue, type Departure, departure } from '../offline/outbox';
import { queuedResult } from '../offline/queuedResult';

type Message = {
  memberId: string;
  externalId: string;
  post: () => Promise<ChatSendResponse>;
  /** Puts the message into the outbox and says whether it is safe there. */
  queue: (since: Departure) => boolean | Promise<boolean>;
};

/**
 * Sends a message at once when nothing of the member's is still on its way, and keeps it in the
 * outbox when it must wait or no answer comes. Resolves only when it has arrived or is safe.
 */
export async function sendOrQueue({ memberId, externalId, post, queue }: Message) {
  const since = departure(memberId);
  const result = (isQueued: boolean) => {
    if (!isQueued) throw new Error('Не удалось сохранить сообщение');
    return queuedResult(externalId);
  };

  if (outboxBusy(memberId)) return result(await queue(since));

  // The queue counts as part of the way: what was written later must not slip past.
  return trackDirectSend(memberId, async () => {
    try {
      return await post();
    } catch (error) {
      if (!canQueue(memberId, error)) throw error;
      noteRequestFailed(error);
      const isQueued = await Promise.resolve(since)
        .then(queue)
        .catch(() => {
          throw error;
        });
      return result(isQueued);
    }
  });
}

import { isDuplicateError } from '@/data/api/errors';
import type { ChatMedia } from '@/data/chat/post';

export type SendMedia = (message: ChatMedia) => Promise<{ messageId: string }>;

/**
 * Gives the message's id, or null when the service has it already: an earlier try arrived and
 * only its answer was lost, which is no failure.
 */
export async function sendMediaOnce(send: SendMedia, message: ChatMedia): Promise<string | null> {
  try {
    return (await send(message)).messageId;
  } catch (error) {
    if (isDuplicateError(error)) return null;
    throw error;
  }
}

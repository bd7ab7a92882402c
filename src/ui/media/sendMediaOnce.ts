import { isDuplicateError } from '@/data/api/errors';
import type { ChatMedia } from '@/data/chat/post';

export type SendMedia = (message: ChatMedia) => Promise<{ messageId: string }>;

/**
 * Returns the message's id, or null if the service already has the message: an earlier request
 * arrived and only its response was lost, which is no failure.
 */
export async function sendMediaOnce(send: SendMedia, message: ChatMedia): Promise<string | null> {
  try {
    return (await send(message)).messageId;
  } catch (error) {
    if (isDuplicateError(error)) return null;
    throw error;
  }
}

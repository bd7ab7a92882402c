/*
 * Gives the chat's inputs their mutations for sending text and media. Both turn their input into a
 * `Message` and share `useSend`, which shows the message at once, sends or queues it, and then
 * refreshes the history if the service has it.
 */
import { useMutation, useQueryClient } from '@tanstack/react-query';
import type { ChatSendRequest } from '@/contracts/chat/requests';
import { isDuplicateError } from '../api/errors';
import { refreshKinds } from '../cache/familyData';
import { CHAT_HISTORY_KEY } from '../cache/keys';
import type { Message } from '../offline/outbox';
import { isQueuedResult } from '../offline/queuedResult';
import { useMe } from '../session/useMe';
import { showWhileSending } from './justSent';
import { type ChatMedia, sendOutboxItem } from './post';
import { sendOrQueue } from './sendOrQueue';

export const useSendChatMessage = () =>
  useSend(({ externalId, text }: ChatSendRequest) => ({ kind: 'text', externalId, text }));

/** Sends a recording or a photo. The outbox keeps a copy: the original may be deleted after it. */
export const useSendChatMedia = () =>
  useSend(({ payload, media }: ChatMedia) => ({
    kind: 'media',
    externalId: payload.externalId,
    payload,
    media,
  }));

function useSend<Input>(messageOf: (input: Input) => Message) {
  const client = useQueryClient();
  const { memberId } = useMe();
  return useMutation({
    mutationFn: (input: Input) => {
      const message = messageOf(input);
      return showWhileSending(client, memberId, message, () =>
        sendOrQueue({ memberId, message, post: (token) => sendOutboxItem(message, token) }),
      );
    },
    // Runs after showWhileSending has begun to wait for the next history fetch. This refresh
    // brings that fetch, which replaces the temporary bubble with the real entry.
    onSuccess: (result) => {
      // Queued messages are shown from the outbox.
      if (!isQueuedResult(result)) void refreshKinds(client, [CHAT_HISTORY_KEY]);
    },
    // A duplicate means that the service already has the message, so the history must be refreshed
    // although the mutation fails.
    onError: (error) => {
      if (isDuplicateError(error)) void refreshKinds(client, [CHAT_HISTORY_KEY]);
    },
  });
}

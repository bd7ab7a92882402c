import { useMutation, useQueryClient } from '@tanstack/react-query';
import type { ChatSendRequest, ChatSendResponse } from '@/contracts';
import { refreshKinds } from '../cache/familyData';
import { CHAT_HISTORY_KEY } from '../cache/keys';
import { type Departure, queueMedia, queueText } from '../offline/outbox';
import { isQueuedResult } from '../offline/queuedResult';
import { requireToken } from '../session/tokenStore';
import { useMe } from '../session/useMe';
import { type ChatMedia, postMedia, postText } from './post';
import { sendOrQueue } from './sendOrQueue';

export const useSendChatMessage = () =>
  useSend<ChatSendRequest>({
    idOf: ({ externalId }) => externalId,
    post: postText,
    queue: queueText,
  });

/** A recording or a photo. The outbox keeps a copy: the original may go when this resolves. */
export const useSendChatMedia = () =>
  useSend<ChatMedia>({
    idOf: ({ payload }) => payload.externalId,
    post: postMedia,
    queue: queueMedia,
  });

type Way<Message> = {
  idOf: (message: Message) => string;
  post: (token: string, message: Message) => Promise<ChatSendResponse>;
  queue: (memberId: string, message: Message, since: Departure) => boolean | Promise<boolean>;
};

function useSend<Message>({ idOf, post, queue }: Way<Message>) {
  const client = useQueryClient();
  const { memberId } = useMe();
  return useMutation({
    mutationFn: (message: Message) =>
      sendOrQueue({
        memberId,
        externalId: idOf(message),
        post: async () => post(await requireToken(), message),
        queue: (since) => queue(memberId, message, since),
      }),
    onSuccess: (result) => {
      // What waits in the outbox is shown from there.
      if (!isQueuedResult(result)) void refreshKinds(client, [CHAT_HISTORY_KEY]);
    },
  });
}

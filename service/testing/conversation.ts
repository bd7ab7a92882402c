/*
 * Lets a test or script chat as one member, by binding a client to that member's token. `ask`
 * posts a message and then polls `history` until the answer stands behind it, and `act` presses a
 * button on an entry by its id. Both go through `call`, which turns a refusal into an exception.
 */
import { randomBytes } from 'node:crypto';
import { setTimeout as sleep } from 'node:timers/promises';
import { adapterDeliveryActionResponseSchema } from '@/contracts/chat/actionReply';
import type { ChatDeliveryActionRequest } from '@/contracts/chat/deliveryActions';
import { chatHistoryResponseSchema } from '@/contracts/chat/requests';
import type { createClient } from './client';

export type Conversation = ReturnType<typeof conversationOf>;

/** A member's side of the chat, without a screen. */
export function conversationOf(client: ReturnType<typeof createClient>, token: string) {
  const history = async () =>
    (await client.read(chatHistoryResponseSchema, 'GET /chat/messages?limit=100', { token }))
      .entries;

  /** Any other request of this member. It must succeed. */
  const call = async (route: string, body?: unknown) => {
    const answer = await client.send(route, { token, body });
    if (answer.status >= 300) throw new Error(`${route}: ${answer.body?.message}`);
    return answer.body;
  };

  /** Sends a message and waits for the assistant's answer. */
  async function ask(text: string) {
    // A new random id for each message, so that asking the same text twice isn't taken for a
    // repeated one.
    const externalId = `app-${randomBytes(8).toString('hex')}`;
    const { messageId } = await call('POST /chat/messages', { externalId, text });
    // At most 250 tries with pauses of 20 ms, so about five seconds plus the time of the requests.
    for (let tries = 0; tries < 250; tries++) {
      const entries = await history();
      const reply = entries[entries.findIndex(({ id }) => id === messageId) + 1];
      // Until the answer is there, the next entry is missing or is another message of the member,
      // and the wait goes on.
      if (reply?.kind === 'assistant') return reply;
      await sleep(20);
    }
    throw new Error(`no reply to «${text}»`);
  }

  const act = async (id: string, request: ChatDeliveryActionRequest) =>
    adapterDeliveryActionResponseSchema.parse(
      await call(`POST /chat/deliveries/${id}/action`, request),
    );

  return { history, call, ask, act };
}

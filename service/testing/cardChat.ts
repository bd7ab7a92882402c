import { afterAll, beforeAll, beforeEach } from 'vitest';
import { startService } from '../startService';
import { createClient } from './client';
import { type Conversation, conversationOf } from './conversation';

export const FAMILY = '/calendar/families/demo-family';
/** A Wednesday noon in Moscow, far from the demo's own week. */
const NOW = '2025-03-05T09:00:00.000Z';

/** Anna's chat, whose calendar has only what the test plans. It starts anew before each test. */
export function cardChat() {
  const client = {} as ReturnType<typeof createClient>;
  const chat = {} as Conversation;
  let service: Awaited<ReturnType<typeof startService>>;
  beforeAll(async () => {
    service = await startService({ testSwitches: true });
    Object.assign(client, createClient(service.url));
  });
  beforeEach(async () => {
    await client.send('POST /_test/reset');
    await client.send('POST /_test/clock', { body: { now: NOW } });
    await client.send('POST /_test/habits', { body: { answerDelayMs: 0 } });
    Object.assign(chat, conversationOf(client, await client.signIn()));
  });
  afterAll(() => service.stop());

  async function planned(): Promise<{ id: string; title: string; startsAt: string }[]> {
    const range = 'from=2025-03-05T00:00:00.000Z&to=2025-03-25T00:00:00.000Z';
    return (await chat.call(`GET ${FAMILY}/events?${range}`)).events;
  }

  return {
    client,
    chat,
    planned,
    plannedTitles: async () => (await planned()).map(({ title }) => title),
    entryNow: async (id: string) => (await chat.history()).find((entry) => entry.id === id),
    propose: async (text: string) => {
      const entry = await chat.ask(text);
      if (entry.type !== 'card') throw new Error(`«${text}» is answered by ${entry.type}`);
      return entry;
    },
  };
}

import { beforeEach } from 'vitest';
import type { Conversation } from './conversation';
import { demoOn, FAMILY } from './demoOn';

/** A Wednesday noon in Moscow, far from the demo's own week. */
const NOW = '2025-03-05T09:00:00.000Z';
const DEMO_WEEK = '2025-12-01T06:00:00.000Z';

/** Anna's chat, whose calendar has only what the test plans. It starts anew before each test. */
export function cardChat() {
  const demo = demoOn(DEMO_WEEK);
  const client = {} as typeof demo.client;
  const chat = {} as Conversation;
  beforeEach(async () => {
    await demo.client.itIs(NOW);
    Object.assign(client, demo.client);
    Object.assign(chat, demo.anna);
  });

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

import { afterAll, beforeAll, beforeEach } from 'vitest';
import { DEMO_SECOND_ACCOUNT } from '../demo/demoFamily';
import { startService } from '../startService';
import { createClient } from './client';
import { type Conversation, conversationOf } from './conversation';

/** A Monday, nine in the morning in Moscow. */
export const MONDAY = '2025-03-03T06:00:00.000Z';

/** A time of that month, in Moscow: `march(3, '19:00')`. */
export const march = (day: number, time: string) =>
  new Date(`2025-03-${String(day).padStart(2, '0')}T${time}+03:00`).toISOString();

/** Where the service has the family's records, purchases and notes. */
export const FAMILY = '/calendar/families/demo-family';

type Demo = {
  client: ReturnType<typeof createClient>;
  anna: Conversation;
  konstantin: Conversation;
};

/**
 * Resets the service before each test of a file: a new demo family in the week of `now`, and an
 * assistant that answers at once.
 */
export function demoOn(now: string) {
  const demo = {} as Demo;
  let service: Awaited<ReturnType<typeof startService>>;
  beforeAll(async () => {
    service = await startService({ testSwitches: true });
    demo.client = createClient(service.url);
  });
  beforeEach(async () => {
    const { client } = demo;
    await client.send('POST /_test/reset', { body: { now } });
    await client.send('POST /_test/habits', { body: { answerDelayMs: 0 } });
    demo.anna = conversationOf(client, await client.signIn());
    demo.konstantin = conversationOf(client, await client.signIn(DEMO_SECOND_ACCOUNT));
  });
  afterAll(() => service.stop());
  return demo;
}

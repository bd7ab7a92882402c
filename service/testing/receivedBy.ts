import type { Conversation } from './conversation';

// Not from `demoOn.ts`, which only Vitest can load: the browser scenarios use this, too.
const FAMILY = '/calendar/families/demo-family';

/** All that a member's phone can receive of March, as one text to search. */
export async function receivedBy({ call, history }: Conversation): Promise<string> {
  const lists = await Promise.all(
    [
      `GET ${FAMILY}/events?from=2025-02-28T21:00:00.000Z&to=2025-03-31T21:00:00.000Z`,
      `GET ${FAMILY}/tasks`,
      `GET ${FAMILY}/purchases`,
      `GET ${FAMILY}/notes`,
      'GET /memory',
      'GET /reminders',
    ].map((route) => call(route)),
  );
  return JSON.stringify([await history(), ...lists]);
}

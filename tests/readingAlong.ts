import { DEMO_SECOND_ACCOUNT } from '../service/demo/demoFamily';
import { conversationOf } from '../service/testing/conversation';
import type { FamilyService } from './familyService';
import { FAMILY } from './people';
import { march } from './records';

/** All that Константин's phone can receive of March, as one text to search. */
export async function seenByKostya({ client }: FamilyService): Promise<string> {
  const { call, history } = conversationOf(client, await client.signIn(DEMO_SECOND_ACCOUNT));
  const lists = await Promise.all(
    [
      `GET ${FAMILY}/events?from=${march(1)}&to=${march(31)}`,
      `GET ${FAMILY}/tasks`,
      `GET ${FAMILY}/purchases`,
      `GET ${FAMILY}/notes`,
      'GET /memory',
      'GET /reminders',
    ].map((route) => call(route)),
  );
  return JSON.stringify([await history(), ...lists]);
}

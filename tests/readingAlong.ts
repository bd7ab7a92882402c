import { DEMO_SECOND_ACCOUNT } from '../service/demo/demoFamily';
import { conversationOf } from '../service/testing/conversation';
import { receivedBy } from '../service/testing/receivedBy';
import type { FamilyService } from './familyService';

/** All that Константин's phone can receive of March, as one text to search. */
export const seenByKostya = async ({ client }: FamilyService): Promise<string> =>
  receivedBy(conversationOf(client, await client.signIn(DEMO_SECOND_ACCOUNT)));

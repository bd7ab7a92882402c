import { DEMO_CHILD_CODE } from '../demo/demoFamily';
import type { createClient } from './client';
import { type Conversation, conversationOf } from './conversation';

/** Signs the demo family's son in with his code. */
export async function joinAsLeva(client: ReturnType<typeof createClient>): Promise<Conversation> {
  const { body } = await client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } });
  return conversationOf(client, body.token);
}

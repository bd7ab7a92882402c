import { randomBytes } from 'node:crypto';
import { joinResponseSchema } from '@/contracts/auth';
import type { createClient } from './client';
import { conversationOf } from './conversation';

/** Founds a family beside the demo one. Ольга is its only member, and it has no data. */
export async function foundFamily(client: ReturnType<typeof createClient>) {
  const requestKey = randomBytes(16).toString('hex');
  const email = `olga.${requestKey.slice(0, 4)}@tamiro.example`;
  const { token, family } = await client.read(joinResponseSchema, 'POST /auth/register', {
    body: {
      email,
      password: 'длинный пароль',
      familyName: 'Орловы',
      displayName: 'Ольга',
      requestKey,
      consentGranted: true,
    },
  });
  const { call } = conversationOf(client, token);
  const { letters } = await call('GET /_test/letters');
  const { code } = letters.find(({ to }: { to: string }) => to === email);
  await call('POST /auth/email/verify-code', { code });

  /** Adds a child with a phone of their own. */
  async function addChild(displayName: string) {
    const { invite } = await call('POST /families/members', { displayName, guardianConsent: true });
    const body = { code: invite.code };
    const child = await client.read(joinResponseSchema, 'POST /auth/join-child', { body });
    return { id: child.member.id, token: child.token };
  }

  return { token, familyId: family.id, call, addChild };
}

import type { AuthSession } from '@/contracts/auth';
import type { InviteRole } from '@/contracts/inviteRoles';
import { noteProductRegistration } from '../analytics/product';
import { api } from '../api';
import { sessionStore } from '../api/tokenStore';
import { clientPlatform } from '../platform/client';
import { childJoinStore } from './childJoinStore';

/** The ways to join an existing family. */
export function useJoining(accept: (answer: AuthSession) => Promise<void>) {
  return {
    async joinByCode(
      code: string,
      displayName: string,
      inviteRole: InviteRole | null = null,
      aliases: string[] = [],
    ) {
      const answer = await api.join({
        requestKey: await childJoinStore.requestKey(),
        code: code.replace(/[\s-]/g, '').toUpperCase(),
        displayName,
        consentGranted: true,
        source: 'web_invite',
        platform: clientPlatform(),
        inviteRole: inviteRole ?? undefined,
        aliases: aliases.length ? aliases : undefined,
      });
      noteProductRegistration(answer.member.id, 'invite');
      await accept(answer);
    },
    /** The `requestKey` withdraws a request to the adults that was made from this phone. */
    async enterAsChild(code: string) {
      const requestKey = (await childJoinStore.waiting())
        ? await childJoinStore.requestKey()
        : undefined;
      await accept(await api.joinChild({ code, platform: clientPlatform(), requestKey }));
    },
    /** Sending the request again from the same phone corrects the name. */
    async askToJoin(code: string, displayName: string) {
      const requestKey = await childJoinStore.requestKey();
      const { token } = await api.requestChildJoin({ code, displayName, requestKey });
      // Unless an adult has approved the request just before, and the child is already signed in.
      if (!(await sessionStore.loadToken())) await childJoinStore.save(token, code);
    },
    acceptChildJoin: accept,
  };
}

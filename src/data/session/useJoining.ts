import type { AuthSession } from '@/contracts/auth';
import type { InviteRole } from '@/contracts/inviteRoles';
import { noteProductRegistration } from '../analytics/product';
import { api } from '../api';
import { sessionStore } from '../api/tokenStore';
import { clientPlatform } from '../platform/client';
import { childJoinStore } from './childJoinStore';

/** The ways into a family that is already there. */
export function useJoining(accept: (answer: AuthSession) => Promise<void>) {
  return {
    async joinByCode(
      code: string,
      displayName: string,
      inviteRole: InviteRole | null = null,
      aliases: string[] = [],
    ) {
      const answer = await api.join({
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
    /** Whoever has asked the adults from this phone needs no answer any more. */
    async enterAsChild(code: string) {
      const requestKey = (await childJoinStore.waiting())
        ? await childJoinStore.requestKey()
        : undefined;
      await accept(await api.joinChild({ code, platform: clientPlatform(), requestKey }));
    },
    /** Asking again from the same phone corrects the name. */
    async askToJoin(code: string, displayName: string) {
      const requestKey = await childJoinStore.requestKey();
      const { token } = await api.requestChildJoin({ code, displayName, requestKey });
      // Late, if an adult's yes to the name before has let them in meanwhile.
      if (!(await sessionStore.loadToken())) await childJoinStore.save(token, code);
    },
    acceptChildJoin: accept,
  };
}

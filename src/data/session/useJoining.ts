import type { AuthSession } from '@/contracts/auth';
import type { InviteRole } from '@/contracts/inviteRoles';
import { noteProductRegistration } from '../analytics/product';
import { api } from '../api';
import { clientPlatform } from '../platform/client';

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
    enterAsChild: async (code: string) =>
      accept(await api.joinChild({ code, platform: clientPlatform() })),
    acceptChildJoin: accept,
  };
}

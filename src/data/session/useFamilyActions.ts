import type { MeResponse } from '@/contracts/auth';
import type { UpdateFamilySettingsRequest, UpdateSelfRequest } from '@/contracts/family';
import type { InviteSource } from '@/contracts/invites';
import type { StoredUsageEvent } from '@/contracts/usage';
import type { MemberRole } from '@/contracts/values';
import {
  applyProductAnalyticsConsent,
  confirmProductAnalyticsGrant,
  productAnalyticsStamp,
} from '../analytics/product';
import { api } from '../api';
import { isUnauthorizedError } from '../api/errors';
import { clientPlatform } from '../platform/client';
import { addChildOnce } from './addChildOnce';
import type { Session } from './createSession';
import { saveDataExport } from './dataExport';
import { noSession } from './tokenStore';

type Options = Pick<
  Session,
  'state' | 'closeSession' | 'noteMember' | 'changeMember' | 'noteFamily'
> & {
  requireToken: () => Promise<string>;
  refresh: () => Promise<MeResponse>;
};

/** What a signed-in member can do about themselves and their family. */
export function useFamilyActions({
  requireToken,
  refresh,
  state,
  closeSession,
  noteMember,
  changeMember,
  noteFamily,
}: Options) {
  // The deed is done and on the screen: a refresh that finds no connection doesn't undo it.
  const refreshLater = () => {
    refresh().catch(() => {});
  };

  return {
    issueInvite: async (source: InviteSource) => api.issueInvite(await requireToken(), { source }),
    revokeInvites: async () => api.revokeInvites(await requireToken()),

    async createChild(displayName: string, aliases: string[] = []) {
      const token = await requireToken();
      const { family } = state.get();
      if (!family) throw noSession();
      const send = () =>
        api.createChild(token, {
          displayName,
          guardianConsent: true,
          aliases: aliases.length ? aliases : undefined,
        });
      return addChildOnce({ name: displayName.trim(), family, send, refresh });
    },
    updateChildAliases: async (memberId: string, aliases: string[]) =>
      api.updateChildAliases(await requireToken(), memberId, { aliases }),
    async grantGuardianConsent(memberId: string) {
      await api.grantGuardianConsent(await requireToken(), memberId);
    },
    async changeMemberRole(memberId: string, role: MemberRole) {
      const answer = await api.changeMemberRole(await requireToken(), memberId, { role });
      return answer?.status ?? 'applied';
    },
    removeMember: async (memberId: string) => api.removeMember(await requireToken(), memberId),

    async updateSelf(patch: UpdateSelfRequest) {
      const answer = await api.updateSelf(await requireToken(), patch);
      if (answer) noteMember(answer);
      refreshLater();
    },
    selfTelegramCode: async () => api.selfTelegramCode(await requireToken()),
    async unbindMessenger() {
      await changeMember(api.unbindMessenger, { messengerUserId: null, messengerUsername: null });
      refreshLater();
    },

    async consentStatus() {
      const token = await requireToken();
      const stamp = productAnalyticsStamp();
      const answer = await api.consentStatus(token);
      applyProductAnalyticsConsent(stamp, answer.granted);
      return answer;
    },
    async grantConsent() {
      const token = await requireToken();
      const stamp = productAnalyticsStamp();
      await api.grantConsent(token);
      confirmProductAnalyticsGrant(stamp);
    },

    async recordAppOpened() {
      await api.appActivity(await requireToken(), { platform: clientPlatform() });
    },
    /** `isWanted` has the last word: the member may have changed while the token was read. */
    async sendUsageEvents(events: StoredUsageEvent[], isWanted: () => boolean) {
      const token = await requireToken();
      if (isWanted()) await api.usageEvents(token, { platform: clientPlatform(), events });
    },
    exportSelfArchive: async () => saveDataExport(await requireToken()),

    async updateFamilySettings(settings: UpdateFamilySettingsRequest) {
      const answer = await api.updateFamilySettings(await requireToken(), settings);
      if (answer) noteFamily(answer);
      refreshLater();
      return answer;
    },
    async leaveFamily() {
      const token = await requireToken();
      await api.leaveFamily(token).catch((error) => {
        if (!isUnauthorizedError(error)) throw error;
      });
      await closeSession(token);
    },
    async deleteFamily(password?: string) {
      const { member, family } = state.get();
      const answer = await api.deleteFamily(await requireToken(), password ? { password } : {});
      // Without the day in the answer, the refresh brings it.
      if (answer && family) {
        const pendingDeletion = {
          initiatorMemberId: member.id,
          initiatorDisplayName: member.displayName,
          cancelAt: answer.cancelAt,
        };
        noteFamily({ id: family.id, pendingDeletion });
      }
      refreshLater();
      return answer;
    },
    async cancelFamilyDeletion() {
      const { family } = state.get();
      await api.cancelFamilyDeletion(await requireToken());
      if (family) noteFamily({ id: family.id, pendingDeletion: null });
      refreshLater();
    },
  };
}

/*
 * Gathers the requests of a signed-in member and decides what each one does to the data on screen.
 * Most go through `change`, which takes the request and, where the outcome is known, a function
 * from the present member and family to the new ones. Leaving goes through `endSession` instead,
 * and requests that alter neither member nor family just fetch the token. Some changes need
 * another adult's consent or return no answer, so their functions look at the answer before they
 * touch anything.
 */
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
import { holds, sendAndLook } from '../cache/sendOnce';
import { clientPlatform } from '../platform/client';
import type { Session } from './createSession';
import { saveDataExport } from './dataExport';
import { withFamily, withMember, withMembers, withSelf } from './me';

type Options = Pick<Session, 'change' | 'endSession' | 'requireSessionToken'>;

/** What a signed-in member can do about themselves and their family. */
export function useFamilyActions({
  change,
  endSession,
  requireSessionToken: requireToken,
}: Options) {
  return {
    // `change` refetches the family: somebody may join, or this member may no longer invite.
    issueInvite: (source: InviteSource) => change((token) => api.issueInvite(token, { source })),
    issueMemberCode: async (memberId: string) =>
      api.issueMemberCode(await requireToken(), memberId),
    revokeInvites: () => change(api.revokeInvites),

    updateChildAliases: (memberId: string, aliases: string[]) =>
      change(
        (token) => api.updateChildAliases(token, memberId, { aliases }),
        withMember({ id: memberId, aliases }),
      ),
    grantGuardianConsent: (memberId: string) =>
      change(
        (token) => api.grantGuardianConsent(token, memberId),
        ({ member, family }) => {
          // Drops every pending consent for this child and keeps those for others. The member is
          // passed on as it is.
          const pending = family.pendingGuardianConsents.filter((one) => one.memberId !== memberId);
          return { member, family: { ...family, pendingGuardianConsents: pending } };
        },
      ),
    // A role may be changed at once or only requested. With 'requested' the member keeps the old
    // role on screen. Any other answer, or none, shows the new role, and a missing answer is
    // returned as 'applied'.
    async changeMemberRole(memberId: string, role: MemberRole) {
      const answer = await change(
        (token) => api.changeMemberRole(token, memberId, { role }),
        (now, answered) =>
          answered?.status === 'requested' ? now : withMember({ id: memberId, role })(now),
      );
      return answer?.status ?? 'applied';
    },
    // As with roles, a mere request leaves the member in the list.
    removeMember: (memberId: string) =>
      change(
        (token) => api.removeMember(token, memberId),
        (now, answer) =>
          answer?.requested
            ? now
            : withMembers((members) => members.filter(({ id }) => id !== memberId))(now),
      ),

    async updateSelf(patch: UpdateSelfRequest) {
      await change(
        (token) =>
          sendAndLook(
            () => api.updateSelf(token, patch),
            async () => {
              // Looks up whether the patch has arrived: the member is returned if it already holds
              // the patched values, otherwise null. Whatever comes back is merged below, and
              // without an answer the data stays as it is.
              const { member } = await api.me(token);
              return holds(member, patch) ? member : null;
            },
          ),
        (now, answer) => (answer ? withMember(answer)(now) : now),
      );
    },
    selfTelegramCode: async () => api.selfTelegramCode(await requireToken()),
    async unbindMessenger() {
      await change(
        api.unbindMessenger,
        withSelf({ messengerUserId: null, messengerUsername: null }),
      );
    },

    async consentStatus() {
      const token = await requireToken();
      // Taken before the request goes out, so that it marks the moment of asking and not that of
      // the answer.
      const stamp = productAnalyticsStamp();
      const answer = await api.consentStatus(token);
      applyProductAnalyticsConsent(stamp, answer.granted);
      return answer;
    },
    grantConsent: () =>
      change(async (token) => {
        const stamp = productAnalyticsStamp();
        // If this fails, the grant is not confirmed for analytics either.
        await api.grantConsent(token);
        confirmProductAnalyticsGrant(stamp);
      }),

    async recordAppOpened() {
      await api.appActivity(await requireToken(), { platform: clientPlatform() });
    },
    /** `isWanted` is called last: the member may have changed while the token was read. */
    async sendUsageEvents(events: StoredUsageEvent[], isWanted: () => boolean) {
      const token = await requireToken();
      // Events that are no longer wanted are dropped quietly: the promise resolves just as it does
      // after sending.
      if (isWanted()) await api.usageEvents(token, { platform: clientPlatform(), events });
    },
    exportSelfArchive: async () => saveDataExport(await requireToken()),

    updateFamilySettings: (settings: UpdateFamilySettingsRequest) =>
      change(
        (token) => api.updateFamilySettings(token, settings),
        (now, answer) => (answer ? withFamily(answer)(now) : now),
      ),
    async leaveFamily() {
      // Only a check: without a token this throws before `endSession` starts. The request itself
      // uses the token that `endSession` passes in.
      await requireToken();
      await endSession((token) => api.leaveFamily(token));
    },
    /** Agrees to be removed from the family. */
    agreeToLeave: (requestId: string) =>
      endSession((token) => api.decideMemberRequest(token, requestId, { accept: true })),
    // Without a password, or with an empty one, the body is an empty object.
    deleteFamily: (password?: string) =>
      change(
        (token) => api.deleteFamily(token, password ? { password } : {}),
        (now, answer) => {
          // If the response lacks the date, the refetched family contains it.
          if (!answer) return now;
          // Whoever asks for the deletion is its initiator, so the name and id come from the
          // present member. Only the date is taken from the answer.
          const { id, displayName } = now.member;
          const pendingDeletion = {
            initiatorMemberId: id,
            initiatorDisplayName: displayName,
            cancelAt: answer.cancelAt,
          };
          return withFamily({ pendingDeletion })(now);
        },
      ),
    cancelFamilyDeletion: async () => {
      await change(api.cancelFamilyDeletion, withFamily({ pendingDeletion: null }));
    },
  };
}

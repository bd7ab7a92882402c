import type { authInviteRequestSchema, IssuedCode } from '@/contracts/auth';
import type {
  childJoinDecisionSchema,
  pendingChildJoinsResponseSchema,
} from '@/contracts/childJoin';
import type {
  consentStatusResponseSchema,
  createChildRequestSchema,
  createChildResponseSchema,
  memberChangeDecisionSchema,
  memberChangeRequestsResponseSchema,
  memberChangeResultSchema,
  memberRoleChangeSchema,
  removeMemberResponseSchema,
  updateChildAliasesRequestSchema,
  updateFamilySettingsRequestSchema,
  updateSelfRequestSchema,
} from '@/contracts/family';
import type {
  deleteFamilyRequestSchema,
  deleteFamilyResponseSchema,
} from '@/contracts/familyDeletion';
import type { Family, FamilyMember } from '@/contracts/members';
import { path } from './path';
import { request } from './transport';
import type { Body, Reply } from './wire';

const POST = { method: 'POST' } as const;
const PATCH = { method: 'PATCH' } as const;
const DELETE = { method: 'DELETE' } as const;

/** The family, its members, invites and consents. */
export const family = {
  issueInvite: (token: string, body: Body<typeof authInviteRequestSchema>) =>
    request<IssuedCode>({ ...POST, path: '/auth/invites', token, body }),
  revokeInvites: (token: string) => request<unknown>({ ...DELETE, path: '/auth/invites', token }),

  createChild: (token: string, body: Body<typeof createChildRequestSchema>) =>
    request<Reply<typeof createChildResponseSchema>>({
      ...POST,
      path: '/families/members',
      token,
      body,
    }),
  changeMemberRole: (token: string, memberId: string, body: Body<typeof memberRoleChangeSchema>) =>
    request<Reply<typeof memberChangeResultSchema> | null>({
      ...POST,
      path: path`/families/members/${memberId}/role`,
      token,
      body,
    }),
  updateChildAliases: (
    token: string,
    memberId: string,
    body: Body<typeof updateChildAliasesRequestSchema>,
  ) =>
    request<unknown>({
      ...PATCH,
      path: path`/families/members/${memberId}/aliases`,
      token,
      body,
    }),
  removeMember: (token: string, memberId: string) =>
    request<Reply<typeof removeMemberResponseSchema>>({
      ...DELETE,
      path: path`/families/members/${memberId}`,
      token,
    }),
  grantGuardianConsent: (token: string, memberId: string) =>
    request<unknown>({ ...POST, path: path`/families/members/${memberId}/consent`, token }),

  updateSelf: (token: string, body: Body<typeof updateSelfRequestSchema>) =>
    request<FamilyMember>({ ...PATCH, path: '/families/members/self', token, body }),
  leaveFamily: (token: string) =>
    request<unknown>({ ...DELETE, path: '/families/members/self', token }),
  selfTelegramCode: (token: string) =>
    request<IssuedCode>({ ...POST, path: '/families/members/self/telegram-code', token }),
  unbindMessenger: (token: string) =>
    request<unknown>({ ...DELETE, path: '/families/members/self/binding', token }),
  consentStatus: (token: string) =>
    request<Reply<typeof consentStatusResponseSchema>>({
      path: '/families/members/self/consent',
      token,
    }),
  grantConsent: (token: string) =>
    request<unknown>({ ...POST, path: '/families/members/self/consent', token }),

  updateFamilySettings: (token: string, body: Body<typeof updateFamilySettingsRequestSchema>) =>
    request<Family>({ ...PATCH, path: '/families/settings', token, body }),
  deleteFamily: (token: string, body: Body<typeof deleteFamilyRequestSchema>) =>
    request<Reply<typeof deleteFamilyResponseSchema> | null>({
      ...POST,
      path: '/families/current/deletion',
      token,
      body,
    }),
  cancelFamilyDeletion: (token: string) =>
    request<unknown>({ ...POST, path: '/families/current/deletion/cancel', token }),

  memberRequests: (token: string) =>
    request<Reply<typeof memberChangeRequestsResponseSchema>>({
      path: '/families/member-requests',
      token,
    }),
  decideMemberRequest: (
    token: string,
    requestId: string,
    body: Body<typeof memberChangeDecisionSchema>,
  ) =>
    request<unknown>({
      ...POST,
      path: path`/families/member-requests/${requestId}/decision`,
      token,
      body,
    }),
  cancelMemberRequest: (token: string, requestId: string) =>
    request<unknown>({ ...DELETE, path: path`/families/member-requests/${requestId}`, token }),
  childJoins: (token: string) =>
    request<Reply<typeof pendingChildJoinsResponseSchema>>({
      path: '/families/child-joins',
      token,
    }),
  decideChildJoin: (token: string, requestId: string, body: Body<typeof childJoinDecisionSchema>) =>
    request<unknown>({
      ...POST,
      path: path`/families/child-joins/${requestId}/decision`,
      token,
      body,
    }),
};

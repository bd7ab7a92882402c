import type * as contracts from '@/contracts';
import type { Family, FamilyMember, IssuedCode } from '@/contracts';
import { path } from './path';
import { request } from './transport';
import type { Body, Reply } from './wire';

const POST = { method: 'POST' } as const;
const PATCH = { method: 'PATCH' } as const;
const DELETE = { method: 'DELETE' } as const;

/** The family, its members, invites and consents. */
export const family = {
  issueInvite: (token: string, body: Body<typeof contracts.authInviteRequestSchema>) =>
    request<IssuedCode>({ ...POST, path: '/auth/invites', token, body }),
  revokeInvites: (token: string) => request<unknown>({ ...DELETE, path: '/auth/invites', token }),

  createChild: (token: string, body: Body<typeof contracts.createChildRequestSchema>) =>
    request<Reply<typeof contracts.createChildResponseSchema>>({
      ...POST,
      path: '/families/members',
      token,
      body,
    }),
  changeMemberRole: (
    token: string,
    memberId: string,
    body: Body<typeof contracts.memberRoleChangeSchema>,
  ) =>
    request<Reply<typeof contracts.memberChangeResultSchema> | null>({
      ...POST,
      path: path`/families/members/${memberId}/role`,
      token,
      body,
    }),
  updateChildAliases: (
    token: string,
    memberId: string,
    body: Body<typeof contracts.updateChildAliasesRequestSchema>,
  ) =>
    request<unknown>({
      ...PATCH,
      path: path`/families/members/${memberId}/aliases`,
      token,
      body,
    }),
  removeMember: (token: string, memberId: string) =>
    request<Reply<typeof contracts.removeMemberResponseSchema>>({
      ...DELETE,
      path: path`/families/members/${memberId}`,
      token,
    }),
  grantGuardianConsent: (token: string, memberId: string) =>
    request<unknown>({ ...POST, path: path`/families/members/${memberId}/consent`, token }),

  updateSelf: (token: string, body: Body<typeof contracts.updateSelfRequestSchema>) =>
    request<FamilyMember>({ ...PATCH, path: '/families/members/self', token, body }),
  leaveFamily: (token: string) =>
    request<unknown>({ ...DELETE, path: '/families/members/self', token }),
  selfTelegramCode: (token: string) =>
    request<IssuedCode>({ ...POST, path: '/families/members/self/telegram-code', token }),
  unbindMessenger: (token: string) =>
    request<unknown>({ ...DELETE, path: '/families/members/self/binding', token }),
  consentStatus: (token: string) =>
    request<Reply<typeof contracts.consentStatusResponseSchema>>({
      path: '/families/members/self/consent',
      token,
    }),
  grantConsent: (token: string) =>
    request<unknown>({ ...POST, path: '/families/members/self/consent', token }),

  updateFamilySettings: (
    token: string,
    body: Body<typeof contracts.updateFamilySettingsRequestSchema>,
  ) => request<Family>({ ...PATCH, path: '/families/settings', token, body }),
  deleteFamily: (token: string, body: Body<typeof contracts.deleteFamilyRequestSchema>) =>
    request<Reply<typeof contracts.deleteFamilyResponseSchema> | null>({
      ...POST,
      path: '/families/current/deletion',
      token,
      body,
    }),
  cancelFamilyDeletion: (token: string) =>
    request<unknown>({ ...POST, path: '/families/current/deletion/cancel', token }),

  memberRequests: (token: string) =>
    request<Reply<typeof contracts.memberChangeRequestsResponseSchema>>({
      path: '/families/member-requests',
      token,
    }),
  decideMemberRequest: (
    token: string,
    requestId: string,
    body: Body<typeof contracts.memberChangeDecisionSchema>,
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
    request<Reply<typeof contracts.pendingChildJoinsResponseSchema>>({
      path: '/families/child-joins',
      token,
    }),
  decideChildJoin: (
    token: string,
    requestId: string,
    body: Body<typeof contracts.childJoinDecisionSchema>,
  ) =>
    request<unknown>({
      ...POST,
      path: path`/families/child-joins/${requestId}/decision`,
      token,
      body,
    }),
};

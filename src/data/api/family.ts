import type { AuthInviteRequest, IssuedCode } from '@/contracts/auth';
import type { ChildJoinDecision, PendingChildJoinsResponse } from '@/contracts/childJoin';
import type {
  ConsentStatus,
  CreateChildRequest,
  CreateChildResponse,
  MemberChangeDecision,
  MemberChangeRequests,
  MemberChangeResult,
  MemberRoleChange,
  RemoveMemberResponse,
  UpdateChildAliasesRequest,
  UpdateFamilySettingsRequest,
  UpdateSelfRequest,
} from '@/contracts/family';
import type { DeleteFamilyRequest, FamilyDeletionSchedule } from '@/contracts/familyDeletion';
import type { Family, FamilyMember } from '@/contracts/members';
import { path } from './path';
import { request } from './transport';

const POST = { method: 'POST' } as const;
const PATCH = { method: 'PATCH' } as const;
const DELETE = { method: 'DELETE' } as const;

/** The family, its members, invites and consents. */
export const family = {
  issueInvite: (token: string, body: AuthInviteRequest) =>
    request<IssuedCode>({ ...POST, path: '/auth/invites', token, body }),
  revokeInvites: (token: string) => request<unknown>({ ...DELETE, path: '/auth/invites', token }),

  createChild: (token: string, body: CreateChildRequest) =>
    request<CreateChildResponse>({ ...POST, path: '/families/members', token, body }),
  changeMemberRole: (token: string, memberId: string, body: MemberRoleChange) =>
    request<MemberChangeResult | null>({
      ...POST,
      path: path`/families/members/${memberId}/role`,
      token,
      body,
    }),
  updateChildAliases: (token: string, memberId: string, body: UpdateChildAliasesRequest) =>
    request<unknown>({ ...PATCH, path: path`/families/members/${memberId}/aliases`, token, body }),
  removeMember: (token: string, memberId: string) =>
    request<RemoveMemberResponse>({ ...DELETE, path: path`/families/members/${memberId}`, token }),
  grantGuardianConsent: (token: string, memberId: string) =>
    request<unknown>({ ...POST, path: path`/families/members/${memberId}/consent`, token }),

  updateSelf: (token: string, body: UpdateSelfRequest) =>
    request<FamilyMember | null>({ ...PATCH, path: '/families/members/self', token, body }),
  leaveFamily: (token: string) =>
    request<unknown>({ ...DELETE, path: '/families/members/self', token }),
  selfTelegramCode: (token: string) =>
    request<IssuedCode>({ ...POST, path: '/families/members/self/telegram-code', token }),
  unbindMessenger: (token: string) =>
    request<unknown>({ ...DELETE, path: '/families/members/self/binding', token }),
  consentStatus: (token: string) =>
    request<ConsentStatus>({ path: '/families/members/self/consent', token }),
  grantConsent: (token: string) =>
    request<unknown>({ ...POST, path: '/families/members/self/consent', token }),

  updateFamilySettings: (token: string, body: UpdateFamilySettingsRequest) =>
    request<Family | null>({ ...PATCH, path: '/families/settings', token, body }),
  deleteFamily: (token: string, body: DeleteFamilyRequest) =>
    request<FamilyDeletionSchedule | null>({
      ...POST,
      path: '/families/current/deletion',
      token,
      body,
    }),
  cancelFamilyDeletion: (token: string) =>
    request<unknown>({ ...POST, path: '/families/current/deletion/cancel', token }),

  memberRequests: (token: string) =>
    request<MemberChangeRequests>({ path: '/families/member-requests', token }),
  decideMemberRequest: (token: string, requestId: string, body: MemberChangeDecision) =>
    request<unknown>({
      ...POST,
      path: path`/families/member-requests/${requestId}/decision`,
      token,
      body,
    }),
  cancelMemberRequest: (token: string, requestId: string) =>
    request<unknown>({ ...DELETE, path: path`/families/member-requests/${requestId}`, token }),
  childJoins: (token: string) =>
    request<PendingChildJoinsResponse>({ path: '/families/child-joins', token }),
  decideChildJoin: (token: string, requestId: string, body: ChildJoinDecision) =>
    request<unknown>({
      ...POST,
      path: path`/families/child-joins/${requestId}/decision`,
      token,
      body,
    }),
};

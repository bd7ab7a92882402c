/*
 * Describes the requests about a family as method, path, token and optional body, and leaves the
 * sending to `request`. Paths with `self` concern the owner of the token, those with a `memberId`
 * concern the member it names. Ids pass through the `path` tag, which encodes them, while fixed
 * paths are plain strings. Changes to a role, to oneself, to the settings and the deletion of the
 * family have nullable answers, so their callers must expect null after a success.
 */
import type { AuthInviteRequest } from '@/contracts/auth';
import type { ChildJoinDecision } from '@/contracts/childJoin';
import type {
  CreateChildRequest,
  MemberChangeDecision,
  MemberRoleChange,
  UpdateChildAliasesRequest,
  UpdateFamilySettingsRequest,
  UpdateSelfRequest,
} from '@/contracts/family';
import type { DeleteFamilyRequest } from '@/contracts/familyDeletion';
import { path } from './path';
import { request } from './transport';

/**
 * Spread into the options first. `as const` keeps each method a literal type instead of `string`.
 */
const POST = { method: 'POST' } as const;
const PATCH = { method: 'PATCH' } as const;
const DELETE = { method: 'DELETE' } as const;

/** The family, its members, invites and consents. */
export const family = {
  issueInvite: (token: string, body: AuthInviteRequest) =>
    request({ ...POST, path: '/auth/invites', token, body, answer: 'issuedCode' }),
  // Neither an id nor a body selects a single invite: the request is about the invites as a whole.
  revokeInvites: (token: string) => request({ ...DELETE, path: '/auth/invites', token }),

  createChild: (token: string, body: CreateChildRequest) =>
    request({ ...POST, path: '/families/members', token, body, answer: 'newChild' }),
  issueMemberCode: (token: string, memberId: string) =>
    request({
      ...POST,
      path: path`/families/members/${memberId}/binding-code`,
      token,
      // Without `reuse` the service issues a new code.
      body: {},
      answer: 'issuedCode',
    }),
  // The answer may be null, since the body of a successful response may be empty.
  changeMemberRole: (token: string, memberId: string, body: MemberRoleChange) =>
    request({
      ...POST,
      path: path`/families/members/${memberId}/role`,
      token,
      body,
      answer: 'changedRole',
    }),
  updateChildAliases: (token: string, memberId: string, body: UpdateChildAliasesRequest) =>
    request({ ...PATCH, path: path`/families/members/${memberId}/aliases`, token, body }),
  removeMember: (token: string, memberId: string) =>
    request({ ...DELETE, path: path`/families/members/${memberId}`, token, answer: 'removal' }),
  // The consent is for the member in the path, whereas `grantConsent` below is for the owner of
  // the token.
  grantGuardianConsent: (token: string, memberId: string) =>
    request({ ...POST, path: path`/families/members/${memberId}/consent`, token }),

  updateSelf: (token: string, body: UpdateSelfRequest) =>
    request({ ...PATCH, path: '/families/members/self', token, body, answer: 'changedMember' }),
  // `self` takes the place of the id in `removeMember`, and the method is the same. Only the path
  // tells leaving from removing somebody.
  leaveFamily: (token: string) => request({ ...DELETE, path: '/families/members/self', token }),
  selfTelegramCode: (token: string) =>
    request({
      ...POST,
      path: '/families/members/self/telegram-code',
      token,
      answer: 'messengerCode',
    }),
  unbindMessenger: (token: string) =>
    request({ ...DELETE, path: '/families/members/self/binding', token }),
  // Shares its path with `grantConsent`. The method alone decides whether the consent is read or
  // given.
  consentStatus: (token: string) =>
    request({ path: '/families/members/self/consent', token, answer: 'consent' }),
  grantConsent: (token: string) =>
    request({ ...POST, path: '/families/members/self/consent', token }),

  updateFamilySettings: (token: string, body: UpdateFamilySettingsRequest) =>
    request({ ...PATCH, path: '/families/settings', token, body, answer: 'changedFamily' }),
  // The answer describes a schedule, or is null. Until the deletion is carried out,
  // `cancelFamilyDeletion` addresses it by the same path with `/cancel` added, without an id.
  deleteFamily: (token: string, body: DeleteFamilyRequest) =>
    request({
      ...POST,
      path: '/families/current/deletion',
      token,
      body,
      answer: 'familyDeletion',
    }),
  cancelFamilyDeletion: (token: string) =>
    request({ ...POST, path: '/families/current/deletion/cancel', token }),

  memberRequests: (token: string) =>
    request({ path: '/families/member-requests', token, answer: 'memberRequests' }),
  // `requestId` identifies the request, not the member it is about. If another adult was faster or
  // the request is gone, the error has status 404, 409 or 410, which `isTooLate` recognises.
  decideMemberRequest: (token: string, requestId: string, body: MemberChangeDecision) =>
    request({
      ...POST,
      path: path`/families/member-requests/${requestId}/decision`,
      token,
      body,
    }),
  // Withdraws the request itself, so there is no body and no `/decision` in the path.
  cancelMemberRequest: (token: string, requestId: string) =>
    request({ ...DELETE, path: path`/families/member-requests/${requestId}`, token }),
  childJoins: (token: string) =>
    request({ path: '/families/child-joins', token, answer: 'childJoins' }),
  decideChildJoin: (token: string, requestId: string, body: ChildJoinDecision) =>
    request({
      ...POST,
      path: path`/families/child-joins/${requestId}/decision`,
      token,
      body,
    }),
};

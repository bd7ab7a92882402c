import { FAMILY_INVITE_MAX_USES } from '@/contracts/accountConstants';
import {
  authInviteRequestSchema,
  authInviteResponseSchema,
  authInviteRevokeResponseSchema,
  inviteCheckRequestSchema,
  inviteCheckResponseSchema,
  joinRequestSchema,
  joinResponseSchema,
} from '@/contracts/auth';
import { childEnterRequestSchema } from '@/contracts/childJoin';
import { INVITE_ROLE_ALIASES } from '@/contracts/inviteRoles';
import type { FamilyMember } from '@/contracts/members';
import type { Endpoints } from '../endpoints';
import { isJustNow, issueCode, REPEAT_MS, usableCode } from '../members/codes';
import { addMember, consentNow, editProfile } from '../members/newMember';
import { asAdult, asProvenAdult } from '../members/relatives';
import { signIn } from '../members/sessions';
import { found, Refusal } from '../store/refusal';
import type { Service } from '../store/service';
import { withdrawQuestion } from './childJoins';

/** Always answers «подожди минуту», so that the screen's "Повторить" can be tried. */
export const LIMITED_CODE = 'WAIT99';

/**
 * The member who has joined with this request key: this is a retry after a lost response. It counts
 * even if the code has ended since, or is a newer one of the same family.
 */
function joinedWith({ store }: Service, requestKey: string, code: string) {
  const member = store.members.get(store.joins.get(requestKey)?.memberId ?? '');
  const isSameFamily =
    member?.inviteCode === code || member?.familyId === store.codes.get(code)?.familyId;
  return isSameFamily ? member : undefined;
}

/**
 * The same for older apps, which send no key: the member who has just joined with this code and
 * name. It counts even if they took the code's last place, but not after the code was revoked. Once
 * a member has set a password, a name no longer signs anybody in to their profile.
 */
function justJoined(service: Service, code: string, name: string) {
  const { codes, joins, members } = service.store;
  if (!codes.get(code)) return undefined;
  return members
    .where('inviteCode', code)
    .filter(({ profile, passwordHash }) => profile.role === 'ADULT' && !passwordHash)
    .filter(({ id }) => joins.where('memberId', id).length === 0)
    .find(({ profile, joinedAt }) => profile.displayName === name && isJustNow(service, joinedAt));
}

/** Uses the code up by one place. */
function addInvited(
  service: Service,
  invite: string,
  named: Pick<FamilyMember, 'displayName' | 'aliases'>,
) {
  const code = usableCode(service, ['family'], invite);
  const uses = code.uses + 1;
  service.store.codes.put({ ...code, uses });
  return addMember(
    service,
    code.familyId,
    { ...named, role: 'ADULT' },
    {
      consent: consentNow(service),
      invitedById: code.memberId,
      inviteCode: code.id,
      inviteExhausted: uses >= FAMILY_INVITE_MAX_USES,
    },
  );
}

export function joiningEndpoints(service: Service, { open, member }: Endpoints) {
  const { store } = service;

  // An adult invites

  member(
    'POST /auth/invites',
    { body: authInviteRequestSchema, reply: authInviteResponseSchema },
    ({ me }) => {
      asProvenAdult(me, 'Звать в семью могут только взрослые');
      return issueCode(service, { familyId: me.familyId, kind: 'family', memberId: me.id });
    },
  );

  member('DELETE /auth/invites', { reply: authInviteRevokeResponseSchema }, ({ me }) => {
    for (const code of store.codes.ofFamily(asAdult(me).familyId)) {
      if (code.kind === 'family') store.codes.remove(code.id);
    }
    return { revoked: true } as const;
  });

  // Somebody joins with a code

  open(
    'POST /auth/invites/check',
    { body: inviteCheckRequestSchema, reply: inviteCheckResponseSchema },
    ({ body }) => {
      if (body.code === LIMITED_CODE) {
        throw new Refusal(429, 'Слишком много попыток — подожди минуту', 60);
      }
      const code = usableCode(service, ['family', 'child'], body.code);
      const familyName = found(store.families.get(code.familyId)).name;
      const { displayName, role } = found(store.members.get(code.memberId)).profile;
      return code.kind === 'child'
        ? {
            kind: 'child' as const,
            familyName,
            memberName: displayName,
            grownUp: role === 'ADULT' || undefined,
          }
        : { kind: 'family' as const, familyName, inviterName: displayName };
    },
  );

  open('POST /auth/join', { body: joinRequestSchema, reply: joinResponseSchema }, ({ body }) => {
    const { code, displayName, inviteRole, requestKey } = body;
    const aliases = body.aliases ?? (inviteRole ? [INVITE_ROLE_ALIASES[inviteRole]] : []);
    if (!requestKey) {
      const joined = justJoined(service, code, displayName);
      return signIn(service, (joined ?? addInvited(service, code, { displayName, aliases })).id);
    }

    const joined = joinedWith(service, requestKey, code);
    const me = joined
      ? editProfile(service, joined, { displayName, aliases })
      : addInvited(service, code, { displayName, aliases });
    const session = signIn(service, me.id);
    store.joins.put({ id: requestKey, familyId: me.familyId, memberId: me.id });
    return session;
  });

  open(
    'POST /auth/join-child',
    { body: childEnterRequestSchema, reply: joinResponseSchema },
    ({ body, now }) => {
      const code = usableCode(service, ['child'], body.code);
      // The code is used up, but works a little longer, so that the child's phone can retry.
      const end = Math.min(Date.parse(code.expiresAt), now.getTime() + REPEAT_MS);
      store.codes.put({ ...code, expiresAt: new Date(end).toISOString() });
      if (body.requestKey) withdrawQuestion(service, body.requestKey);
      return signIn(service, code.memberId);
    },
  );
}

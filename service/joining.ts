/*
 * Serves the ways into a family: an adult's invite, a code for a child's profile, and a child's
 * request that an adult decides. Codes and requests live in the store, and a successful entry ends
 * in a new session. A request passes through several calls: the child's device creates it and
 * keeps its token, the adults are asked in their chats, one of them decides, and the device learns
 * the outcome by asking for the status.
 */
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
import {
  childEnterRequestSchema,
  childJoinCreatedSchema,
  childJoinDecisionSchema,
  childJoinRequestSchema,
  childJoinStatusRequestSchema,
  childJoinStatusResponseSchema,
  pendingChildJoinsResponseSchema,
} from '@/contracts/childJoin';
import { INVITE_ROLE_ALIASES } from '@/contracts/inviteRoles';
import { adultsOf, tell } from './chatBook';
import { issueCode, openCode } from './codes';
import type { Endpoints } from './endpoints';
import { addMember, consentNow } from './newMember';
import { found, Refusal } from './refusal';
import type { ChildJoinRow, MemberRow } from './rows';
import { newId, newToken } from './secrets';
import type { Service } from './service';
import { signIn } from './sessions';

/**
 * Also the answer when the code itself opens but its member is gone.
 */
const DEAD_CODE = 'Код не подходит. Попроси свежий у того, кто звал.';
/**
 * 24 × 3,600,000 ms = 86,400,000 ms, one day.
 */
const REQUEST_LIVES_MS = 24 * 3_600_000;

/** Always asks to wait, so that the screen's "Повторить" can be tried. */
export const LIMITED_CODE = 'WAIT99';

/**
 * Returns the member, so that a caller can check and go on in one expression.
 */
export const asAdult = (me: MemberRow, refusal = 'Это могут только взрослые') => {
  if (me.profile.role !== 'ADULT') throw new Refusal(403, refusal);
  return me;
};

/** Lets a child into the family: the adult who approves stands for the guardian. */
export function decideChildJoin(
  service: Service,
  request: ChildJoinRow,
  { approve, asKnown }: { approve: boolean; asKnown: boolean },
) {
  const { store, now } = service;
  // Several adults have the same buttons, so the first decision stands and later ones are refused.
  // A request that expires at this very moment counts as expired.
  if (request.status !== 'pending' || new Date(request.expiresAt) <= now()) {
    throw new Refusal(409, 'Эту просьбу уже решили');
  }
  if (!approve) return store.childJoins.put({ ...request, status: 'declined' });

  const { familyId, displayName } = request;
  // The existing profile is used only if the adult agreed to it and it is still there. In every
  // other case a new child is added, with the consent given by the approval.
  const child =
    (asKnown && request.knownMemberId && store.members.get(request.knownMemberId)) ||
    addMember(
      service,
      familyId,
      { displayName, role: 'CHILD' },
      { consent: consentNow(service, true) },
    );
  // `memberId` is what the status route signs the device in to, so it has to be stored together
  // with the approval.
  return store.childJoins.put({ ...request, status: 'approved', memberId: child.id });
}

/**
 * Adults are asked differently when a child of that name is already in the family. The buttons
 * carry `asKnown`, so an approval matches the question that was shown.
 */
function askAdults(service: Service, { id, familyId, displayName, knownMemberId }: ChildJoinRow) {
  const asKnown = knownMemberId !== null;
  const question = asKnown
    ? `${displayName} просит войти с нового устройства`
    : `${displayName} просится в семью`;
  const action = { type: 'child_join', requestId: id, asKnown } as const;
  for (const adult of adultsOf(service, familyId)) {
    tell(service, adult, {
      kind: 'child_join',
      blocks: [{ type: 'heading', text: question }],
      buttons: [
        { label: 'Впустить', action: { ...action, approve: true }, used: false },
        { label: 'Не впускать', action: { ...action, approve: false }, used: false },
      ],
    });
  }
}

export function joiningEndpoints(service: Service, { open, member }: Endpoints) {
  const { store } = service;

  // A child's code is refused here in the same words as a dead one: it must not bring in a new
  // adult.
  const familyCode = (code: string) => found(openCode(service, ['family'], code), DEAD_CODE);

  // Codes for a child's profile stay, since they aren't invites.
  const revokeInvites = (familyId: string) => {
    for (const code of store.codes.ofFamily(familyId)) {
      if (code.kind === 'family') store.codes.remove(code.id);
    }
  };

  // An adult invites

  member(
    'POST /auth/invites',
    { body: authInviteRequestSchema, reply: authInviteResponseSchema },
    ({ me }) => {
      asAdult(me, 'Звать в семью могут только взрослые');
      // On a family code `memberId` is the one who invites, on a child's code it is the profile to
      // enter. The check below names the member accordingly.
      return issueCode(service, { familyId: me.familyId, kind: 'family', memberId: me.id });
    },
  );

  member('DELETE /auth/invites', { reply: authInviteRevokeResponseSchema }, ({ me }) => {
    revokeInvites(asAdult(me).familyId);
    return { revoked: true } as const;
  });

  // Somebody comes with a code

  open(
    'POST /auth/invites/check',
    { body: inviteCheckRequestSchema, reply: inviteCheckResponseSchema },
    ({ body }) => {
      if (body.code === LIMITED_CODE) {
        throw new Refusal(429, 'Слишком много попыток — подожди минуту', 60);
      }
      const code = found(openCode(service, ['family', 'child'], body.code), DEAD_CODE);
      const familyName = found(store.families.get(code.familyId)).name;
      const { displayName } = found(store.members.get(code.memberId), DEAD_CODE).profile;
      return code.kind === 'child'
        ? { kind: 'child' as const, familyName, memberName: displayName }
        : { kind: 'family' as const, familyName, inviterName: displayName };
    },
  );

  open('POST /auth/join', { body: joinRequestSchema, reply: joinResponseSchema }, ({ body }) => {
    const { displayName, inviteRole, aliases } = body;
    const code = familyCode(body.code);
    // Counts this entry too. With a limit of 3, the third person finds `uses` at 2, makes it 3,
    // and still gets in while the code is removed behind them.
    const uses = code.uses + 1;
    const inviteExhausted = uses >= FAMILY_INVITE_MAX_USES;
    if (inviteExhausted) store.codes.remove(code.id);
    else store.codes.put({ ...code, uses });

    // Aliases sent in the request win, even an empty list. The invite role supplies one only when
    // none were sent.
    const me = addMember(
      service,
      code.familyId,
      {
        displayName,
        role: 'ADULT',
        aliases: aliases ?? (inviteRole ? [INVITE_ROLE_ALIASES[inviteRole]] : []),
      },
      { consent: consentNow(service), invitedById: code.memberId, inviteExhausted },
    );
    return signIn(service, me.id);
  });

  open(
    'POST /auth/join-child',
    { body: childEnterRequestSchema, reply: joinResponseSchema },
    ({ body }) => {
      const code = found(openCode(service, ['child'], body.code), DEAD_CODE);
      // Removed before the sign-in, so that the code works once.
      store.codes.remove(code.id);
      return signIn(service, code.memberId);
    },
  );

  // A child asks, an adult decides

  open(
    'POST /auth/child-requests',
    { body: childJoinRequestSchema, reply: childJoinCreatedSchema },
    ({ body, now }) => {
      // Asking doesn't count as a use of the family code.
      const { familyId } = familyCode(body.code);
      // Letter case is ignored, and an adult of the same name doesn't count. If several children
      // match, the first one found is taken.
      const sameName = (one: MemberRow) =>
        one.profile.role === 'CHILD' &&
        one.profile.displayName.toLowerCase() === body.displayName.toLowerCase();
      // The token belongs to the device that asks, which later proves with it that the request is
      // its own.
      const request = store.childJoins.put({
        id: newId(),
        familyId,
        token: newToken(),
        displayName: body.displayName,
        knownMemberId: store.members.ofFamily(familyId).find(sameName)?.id ?? null,
        status: 'pending',
        memberId: null,
        createdAt: now.toISOString(),
        expiresAt: new Date(now.getTime() + REQUEST_LIVES_MS).toISOString(),
      });
      askAdults(service, request);
      const familyName = found(store.families.get(familyId)).name;
      return { token: request.token, familyName, expiresAt: request.expiresAt };
    },
  );

  open(
    'POST /auth/child-requests/status',
    { body: childJoinStatusRequestSchema, reply: childJoinStatusResponseSchema },
    ({ body, now }) => {
      const [request] = store.childJoins.where('token', body.token ?? '');
      // Comes before the expiry check: a child approved in time can still enter when the device
      // asks after the deadline.
      if (request?.status === 'approved' && request.memberId) {
        return { status: 'approved' as const, session: signIn(service, request.memberId) };
      }
      // An unknown token is reported as expired. A refusal stays a refusal even after the
      // deadline.
      const isLate = !request || new Date(request.expiresAt) <= now;
      if (request?.status === 'declined') return { status: 'declined' as const };
      return { status: isLate ? ('expired' as const) : ('pending' as const) };
    },
  );

  member('GET /families/child-joins', { reply: pendingChildJoinsResponseSchema }, ({ me, now }) => {
    // Expiry isn't written to the row, which stays "pending" in the store, so the time has to be
    // compared here as well.
    const requests = store.childJoins
      .ofFamily(me.familyId)
      .filter((one) => one.status === 'pending' && new Date(one.expiresAt) > now)
      .map((one) => ({ ...one, known: one.knownMemberId !== null }));
    // A child gets an empty list rather than a refusal.
    return { requests: me.profile.role === 'ADULT' ? requests : [] };
  });

  member(
    'POST /families/child-joins/:requestId/decision',
    { body: childJoinDecisionSchema },
    ({ me, body, part }) => {
      asAdult(me);
      const request = store.childJoins.get(part('requestId'));
      // Covers a missing request too: `undefined` never equals the family's id. Another family's
      // request gets the same answer.
      if (request?.familyId !== me.familyId) throw new Refusal(404, 'Такой просьбы нет');
      decideChildJoin(service, request, body);
    },
  );
}

/*
 * Declares the routes by which members manage themselves, each other and the family. A handler
 * gets the signed-in member, passes it through `asAdult` where the action is for adults, and finds
 * the other person with `relative`, which keeps it inside the caller's family. Changes that the
 * other person must agree to become a stored request through `askFor`, which that person later
 * accepts or declines; the rest apply at once. Deleting the family is only scheduled here, and can
 * be cancelled.
 */
import { FAMILY_DELETION_WINDOW_MS, LAST_MEMBER_LEAVE_MESSAGE } from '@/contracts/accountConstants';
import { CONSENT_POLICY_VERSION } from '@/contracts/constants';
import {
  consentStatusResponseSchema,
  createChildRequestSchema,
  createChildResponseSchema,
  leaveFamilyResponseSchema,
  memberChangeDecisionSchema,
  memberChangeRequestsResponseSchema,
  memberChangeResultSchema,
  memberConsentResponseSchema,
  memberRoleChangeSchema,
  removeMemberResponseSchema,
  selfMessengerCodeResponseSchema,
  unbindMessengerResponseSchema,
  updateChildAliasesRequestSchema,
  updateFamilySettingsRequestSchema,
  updateFamilySettingsResponseSchema,
  updateSelfRequestSchema,
  updateSelfResponseSchema,
} from '@/contracts/family';
import {
  cancelFamilyDeletionResponseSchema,
  deleteFamilyRequestSchema,
  deleteFamilyResponseSchema,
} from '@/contracts/familyDeletion';
import { issueCode } from './codes';
import type { Endpoints } from './endpoints';
import { familyRecord } from './familyRecord';
import { asAdult } from './joining';
import { announceRequest, carryOut, mustAgree, removeMember, setRole } from './membership';
import { addMember, consentNow, editProfile } from './newMember';
import { found, Refusal } from './refusal';
import type { MemberRequestRow, MemberRow } from './rows';
import { isPassword, newId } from './secrets';
import type { Service } from './service';

export function familyEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  // An unknown id leaves `other` undefined, which fails the same comparison as a member of another
  // family. Both get the same 404, so the answer does not tell whether such a member exists
  // elsewhere.
  const relative = (me: MemberRow, id: string) => {
    const other = store.members.get(id);
    if (other?.familyId !== me.familyId) throw new Refusal(404, 'Этого человека нет в семье');
    return other;
  };

  // Asking twice changes nothing: the same kind of request about the same person by the same
  // member is neither stored nor announced again. A different adult, or a different kind, still
  // makes its own request.
  const askFor = (kind: MemberRequestRow['kind'], who: MemberRow, me: MemberRow) => {
    const asked = store.memberRequests
      .where('memberId', who.id)
      .some((one) => one.kind === kind && one.requestedById === me.id);
    if (asked) return;
    const request = store.memberRequests.put({
      id: newId(),
      familyId: me.familyId,
      kind,
      memberId: who.id,
      requestedById: me.id,
      createdAt: service.now().toISOString(),
    });
    announceRequest(service, request, who, me);
  };

  // The member's own profile. "self" stands before the paths with an id.

  member(
    'PATCH /families/members/self',
    { body: updateSelfRequestSchema, reply: updateSelfResponseSchema },
    ({ me, body }) => {
      // The setting has two names, and both are stored with one value. `??` keeps an explicit
      // false, so `{ notifyTelegram: false }` turns both off; if both names come,
      // `notifyMessenger` wins. With neither, `both` is false and spreading it adds nothing.
      const notify = body.notifyMessenger ?? body.notifyTelegram;
      const both = notify !== undefined && { notifyMessenger: notify, notifyTelegram: notify };
      return editProfile(service, me, { ...body, ...both }).profile;
    },
  );

  member('DELETE /families/members/self', { reply: leaveFamilyResponseSchema }, ({ me }) => {
    // Children count as others too, and a child may leave by this route. Only the very last member
    // is held back, so leaving never empties a family.
    const others = store.members.ofFamily(me.familyId).filter((one) => one.id !== me.id);
    if (others.length === 0) throw new Refusal(409, LAST_MEMBER_LEAVE_MESSAGE);
    removeMember(service, me);
    return { deleted: true } as const;
  });

  // This code lives for one hour. Issuing it does not end earlier ones, as `issueCode` does that
  // only for the child kind.
  member(
    'POST /families/members/self/telegram-code',
    { reply: selfMessengerCodeResponseSchema },
    ({ me }) => issueCode(service, { familyId: me.familyId, kind: 'telegram', memberId: me.id }),
  );

  member(
    'DELETE /families/members/self/binding',
    { reply: unbindMessengerResponseSchema },
    ({ me }) => {
      // Notifications go off together with the link, under both of their names, so the two stay
      // equal.
      editProfile(service, me, {
        messengerUserId: null,
        messengerUsername: null,
        notifyMessenger: false,
        notifyTelegram: false,
      });
      return { unbound: true } as const;
    },
  );

  // Consent counts only for the current policy version. When that constant changes, earlier
  // consents read as not granted until the member gives a new one; a member without any consent
  // gets false as well.
  member(
    'GET /families/members/self/consent',
    { reply: consentStatusResponseSchema },
    ({ me }) => ({
      granted: me.consent?.policyVersion === CONSENT_POLICY_VERSION,
      policyVersion: CONSENT_POLICY_VERSION,
    }),
  );

  member(
    'POST /families/members/self/consent',
    { reply: memberConsentResponseSchema },
    ({ me }) => {
      store.members.put({ ...me, consent: consentNow(service) });
      return { policyVersion: CONSENT_POLICY_VERSION };
    },
  );

  // The others

  member(
    'POST /families/members',
    { body: createChildRequestSchema, reply: createChildResponseSchema },
    ({ me, body: { displayName, aliases } }) => {
      const { familyId } = asAdult(me, 'Добавить ребёнка может только взрослый');
      // The profile and its code are made in one transaction, so a failure while issuing the code
      // leaves no child behind without a way in.
      const child = addMember(
        service,
        familyId,
        { displayName, aliases, role: 'CHILD' },
        { consent: consentNow(service, true) },
      );
      const invite = issueCode(service, { familyId, kind: 'child', memberId: child.id });
      return { member: child.profile, invite };
    },
  );

  member(
    'PATCH /families/members/:memberId/aliases',
    { body: updateChildAliasesRequestSchema },
    ({ me, body, part }) => {
      editProfile(service, relative(asAdult(me), part('memberId')), body);
    },
  );

  member('POST /families/members/:memberId/consent', {}, ({ me, part }) => {
    const child = relative(asAdult(me), part('memberId'));
    store.members.put({ ...child, consent: consentNow(service, true) });
  });

  member(
    'POST /families/members/:memberId/role',
    { body: memberRoleChangeSchema, reply: memberChangeResultSchema },
    ({ me, body: { role }, part }) => {
      const who = relative(asAdult(me, 'Роли меняют только взрослые'), part('memberId'));
      // Only a change to CHILD can need the person's agreement; a change to ADULT applies at once.
      // With `requested` the role stays as it was until they decide.
      if (role === 'CHILD' && mustAgree(who, me)) {
        askFor('MAKE_CHILD', who, me);
        return { status: 'requested' as const };
      }
      setRole(service, who, role);
      return { status: 'applied' as const };
    },
  );

  member(
    'DELETE /families/members/:memberId',
    { reply: removeMemberResponseSchema },
    ({ me, part }) => {
      const who = relative(asAdult(me, 'Убрать из семьи может только взрослый'), part('memberId'));
      // Leaving goes through the "self" route, which also guards the last member; removing oneself
      // by id would pass that check by.
      if (who.id === me.id) throw new Refusal(400, 'Выйти из семьи можно в настройках');
      // The two flags of the reply are opposites: when agreement is needed it is `{ deleted:
      // false, requested: true }`, and the member stays for now.
      const requested = mustAgree(who, me);
      if (requested) askFor('REMOVE', who, me);
      else removeMember(service, who);
      return { deleted: !requested, requested };
    },
  );

  member(
    'GET /families/member-requests',
    { reply: memberChangeRequestsResponseSchema },
    ({ me }) => {
      // The caller sees only requests about them and those they made; one between two other
      // relatives appears in neither list.
      const requests = store.memberRequests.ofFamily(me.familyId);
      return {
        incoming: requests.filter((one) => one.memberId === me.id),
        outgoing: requests.filter((one) => one.requestedById === me.id),
      };
    },
  );

  member(
    'POST /families/member-requests/:requestId/decision',
    { body: memberChangeDecisionSchema },
    ({ me, body, part }) => {
      const request = store.memberRequests.get(part('requestId'));
      // Only the person the request is about may decide. An id that is gone gives undefined and
      // the same 404.
      if (request?.memberId !== me.id) throw new Refusal(404, 'Эту просьбу уже отозвали');
      if (body.accept) carryOut(service, request);
      else store.memberRequests.remove(request.id);
    },
  );

  member('DELETE /families/member-requests/:requestId', {}, ({ me, part }) => {
    const request = store.memberRequests.get(part('requestId'));
    // The mirror of the decision route: only the one who asked can withdraw, and a request already
    // answered and removed is no longer found.
    if (request?.requestedById !== me.id) throw new Refusal(404, 'На эту просьбу уже ответили');
    store.memberRequests.remove(request.id);
  });

  // The family as a whole

  member(
    'PATCH /families/settings',
    { body: updateFamilySettingsRequestSchema, reply: updateFamilySettingsResponseSchema },
    ({ me, body }) => {
      const { familyId } = asAdult(me, 'Настройки семьи меняют только взрослые');
      store.families.put({ ...found(store.families.get(familyId)), ...body });
      if (body.timezone) {
        for (const one of store.members.ofFamily(familyId)) {
          // The family's zone reaches only the members who follow it. Those whose zone has another
          // source keep their own, and settings sent without a zone touch no profile.
          if (one.profile.timezoneSource === 'family') {
            editProfile(service, one, { timezone: body.timezone });
          }
        }
      }
      return familyRecord(store, familyId);
    },
  );

  member(
    'POST /families/current/deletion',
    { body: deleteFamilyRequestSchema, reply: deleteFamilyResponseSchema },
    ({ me, body, now }) => {
      const { familyId, profile } = asAdult(me, 'Удалить семью может только взрослый');
      // The password is asked for only when the adult has one and has neither a verified email nor
      // a linked messenger. Past `!isProven` the hash is therefore known to be set.
      const isProven = profile.emailVerified || profile.messengerUserId || !me.passwordHash;
      if (!isProven && !isPassword(body.password ?? '', me.passwordHash)) {
        throw new Refusal(403, 'Пароль не подошёл');
      }
      const family = found(store.families.get(familyId));
      const cancelAt = new Date(now.getTime() + FAMILY_DELETION_WINDOW_MS).toISOString();
      // A second request keeps the deletion already pending, with its first initiator and
      // deadline, so asking again does not move `cancelAt`.
      const deletion = family.deletion ?? { initiatorMemberId: me.id, cancelAt };
      store.families.put({ ...family, deletion });
      return { scheduled: true as const, cancelAt: deletion.cancelAt, timezone: family.timezone };
    },
  );

  member(
    'POST /families/current/deletion/cancel',
    { reply: cancelFamilyDeletionResponseSchema },
    ({ me }) => {
      const family = found(store.families.get(asAdult(me).familyId));
      store.families.put({ ...family, deletion: null });
      // `family` was read before the write and still holds the old value, so this is true only if
      // a deletion was pending. Any adult may cancel, not just the initiator.
      return { canceled: family.deletion !== null };
    },
  );
}

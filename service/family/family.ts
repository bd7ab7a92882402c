/*
 * Registers the endpoints through which a family is managed: adding children, recording consent,
 * changing roles, removing members and saving settings. Handlers receive the caller as me, and
 * those reserved for adults check this before they store anything. A role change or removal either
 * happens at once or, when mustAgree says so, becomes a request in store.memberRequests. The
 * member concerned then settles it through the decision endpoint, unless the one who asked
 * withdraws it first.
 */
import {
  bindingCodeRequestSchema,
  bindingCodeResponseSchema,
  createChildRequestSchema,
  createChildResponseSchema,
  memberChangeDecisionSchema,
  memberChangeRequestsResponseSchema,
  memberChangeResultSchema,
  memberRoleChangeSchema,
  removeMemberResponseSchema,
  updateChildAliasesRequestSchema,
  updateFamilySettingsRequestSchema,
  updateFamilySettingsResponseSchema,
} from '@/contracts/family';
import type { Endpoints } from '../endpoints';
import { issueCode } from '../members/codes';
import { familyRecord } from '../members/familyRecord';
import { addMember, consentNow, editProfile } from '../members/newMember';
import { asAdult, asProvenAdult, childOf, relativeOf } from '../members/relatives';
import { found, Refusal } from '../store/refusal';
import type { Service } from '../store/service';
import { askFor, carryOut, dismissMember, mustAgree, setRole, tellChildLeaves } from './membership';
import { issueReturnCode } from './returnCode';

export function familyEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  member(
    'POST /families/members',
    { body: createChildRequestSchema, reply: createChildResponseSchema },
    ({ me, body: { displayName, aliases } }) => {
      const { familyId, id: issuedById } = asProvenAdult(
        me,
        'Добавить ребёнка может только взрослый',
      );
      const child = addMember(
        service,
        familyId,
        { displayName, aliases, role: 'CHILD' },
        { consent: consentNow(service, true) },
      );
      // The child has to be stored first, because the code points at child.id. In a child code
      // memberId is the profile that gets signed in, while in a family code it is the inviter, so
      // the adult goes into issuedById here.
      const invite = issueCode(service, {
        familyId,
        kind: 'child',
        memberId: child.id,
        issuedById,
      });
      return { member: child.profile, invite };
    },
  );

  member(
    'POST /families/members/:memberId/binding-code',
    { body: bindingCodeRequestSchema, reply: bindingCodeResponseSchema },
    ({ me, part }) => {
      const giver = asProvenAdult(me);
      return issueReturnCode(service, giver, relativeOf(service, giver, part('memberId')));
    },
  );

  member(
    'PATCH /families/members/:memberId/aliases',
    { body: updateChildAliasesRequestSchema },
    ({ me, body, part }) => {
      editProfile(service, childOf(service, asAdult(me), part('memberId')), body);
    },
  );

  member('POST /families/members/:memberId/consent', {}, ({ me, part }) => {
    const child = childOf(service, asProvenAdult(me), part('memberId'));
    // The spread keeps the child's other fields, since put is given the whole record.
    store.members.put({ ...child, consent: consentNow(service, true) });
  });

  member(
    'POST /families/members/:memberId/role',
    { body: memberRoleChangeSchema, reply: memberChangeResultSchema },
    ({ me, body: { role }, part }) => {
      asAdult(me, 'Роли меняют только взрослые');
      const who = relativeOf(service, me, part('memberId'));
      // The adult who makes somebody a child also consents for them.
      if (role === 'CHILD') asProvenAdult(me);
      // Only a change to CHILD can wait for agreement, and the role then stays as it is until the
      // member decides. Any other role goes straight to setRole.
      if (role === 'CHILD' && mustAgree(who, me)) {
        askFor(service, 'MAKE_CHILD', who, me);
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
      asAdult(me, 'Убрать из семьи может только взрослый');
      const who = relativeOf(service, me, part('memberId'));
      // An adult who passes their own id gets a 400 before any request or removal is made.
      if (who.id === me.id) throw new Refusal(400, 'Выйти из семьи можно в настройках');
      const requested = mustAgree(who, me);
      if (requested) askFor(service, 'REMOVE', who, me);
      else {
        // The news goes out before dismissMember, while the child is still a member whose name and
        // stars it can quote.
        if (who.profile.role === 'CHILD') tellChildLeaves(service, who, me);
        dismissMember(service, who);
      }
      return { deleted: !requested, requested };
    },
  );

  member(
    'GET /families/member-requests',
    { reply: memberChangeRequestsResponseSchema },
    ({ me }) => {
      // A request between two other members of the family ends up in neither list.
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
      // A request that no longer exists yields undefined here, so it gets the same 404 as one that
      // concerns somebody else.
      if (request?.memberId !== me.id) throw new Refusal(404, 'Эту просьбу уже отозвали');
      if (body.accept) carryOut(service, request);
      else store.memberRequests.remove(request.id);
    },
  );

  member('DELETE /families/member-requests/:requestId', {}, ({ me, part }) => {
    const request = store.memberRequests.get(part('requestId'));
    // The mirror of the decision check: here only the member who asked gets through.
    if (request?.requestedById !== me.id) throw new Refusal(404, 'На эту просьбу уже ответили');
    store.memberRequests.remove(request.id);
  });

  member(
    'PATCH /families/settings',
    { body: updateFamilySettingsRequestSchema, reply: updateFamilySettingsResponseSchema },
    ({ me, body }) => {
      const { familyId } = asAdult(me, 'Настройки семьи меняют только взрослые');
      store.families.put({ ...found(store.families.get(familyId)), ...body });
      // Members whose timezoneSource is 'family' hold their own copy of the timezone, so it has to
      // follow the family's. If the family moves from Europe/Moscow to Asia/Omsk, a member with
      // another source keeps their old value.
      if (body.timezone) {
        for (const one of store.members.ofFamily(familyId)) {
          if (one.profile.timezoneSource === 'family') {
            editProfile(service, one, { timezone: body.timezone });
          }
        }
      }
      return familyRecord(store, familyId);
    },
  );
}

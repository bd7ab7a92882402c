/*
 * Serves what members do with their own membership: edit the profile, leave the family, connect or
 * disconnect the messenger, and give consent. The handlers act on `me`, the member of the session,
 * so the paths carry no id. A messenger code issued here is redeemed by `linkTelegram`, and
 * removing the binding undoes what that function sets in the profile.
 */
import { LAST_ADULT_LEAVE_MESSAGE, LAST_MEMBER_LEAVE_MESSAGE } from '@/contracts/accountConstants';
import { CONSENT_POLICY_VERSION } from '@/contracts/constants';
import {
  consentStatusResponseSchema,
  leaveFamilyResponseSchema,
  memberConsentResponseSchema,
  selfMessengerCodeResponseSchema,
  unbindMessengerResponseSchema,
  updateSelfRequestSchema,
  updateSelfResponseSchema,
} from '@/contracts/family';
import type { Endpoints } from '../endpoints';
import { removeMember, tellChildLeaves } from '../family/membership';
import { endLinks, issueCode } from '../members/codes';
import { consentNow, editProfile, hasConsent } from '../members/newMember';
import { asAdult, isLastAdult } from '../members/relatives';
import { Refusal } from '../store/refusal';
import type { Service } from '../store/service';

/** Must be added before `familyEndpoints`, whose paths have an id where these say "self". */
export function ownProfileEndpoints(service: Service, { member }: Endpoints) {
  const { store } = service;

  member(
    'PATCH /families/members/self',
    { body: updateSelfRequestSchema, reply: updateSelfResponseSchema },
    ({ me, body }) => {
      // The setting has two names, and both are kept equal whichever one the request uses. `??`
      // lets an explicit false through: with `notifyMessenger: false` and `notifyTelegram: true`,
      // both become false.
      const notify = body.notifyMessenger ?? body.notifyTelegram;
      // Without either name this is false, and spreading false adds nothing, so the stored setting
      // stays as it is.
      const both = notify !== undefined && { notifyMessenger: notify, notifyTelegram: notify };
      return editProfile(service, me, { ...body, ...both }).profile;
    },
  );

  member('DELETE /families/members/self', { reply: leaveFamilyResponseSchema }, ({ me }) => {
    // Checked before the last adult, so that somebody alone in the family gets the message meant
    // for that case.
    const isLast = store.members.ofFamily(me.familyId).length === 1;
    if (isLast) throw new Refusal(409, LAST_MEMBER_LEAVE_MESSAGE);
    if (isLastAdult(service, me)) throw new Refusal(409, LAST_ADULT_LEAVE_MESSAGE);
    // Comes before the removal, while the child still belongs to the family.
    if (me.profile.role === 'CHILD') tellChildLeaves(service, me);
    removeMember(service, me);
    return { deleted: true } as const;
  });

  member(
    'POST /families/members/self/telegram-code',
    { reply: selfMessengerCodeResponseSchema },
    ({ me }) => issueCode(service, { familyId: me.familyId, kind: 'telegram', memberId: me.id }),
  );

  member(
    'DELETE /families/members/self/binding',
    { reply: unbindMessengerResponseSchema },
    ({ me }) => {
      editProfile(service, me, {
        messengerUserId: null,
        messengerUsername: null,
        notifyMessenger: false,
        notifyTelegram: false,
      });
      // Links of the kind `enter` aren't compared with an address when opened, so clearing the
      // messenger wouldn't stop those already sent.
      endLinks(service, 'enter', me.id);
      return { unbound: true } as const;
    },
  );

  // `policyVersion` is the version in force now, not the one that the member agreed to.
  member(
    'GET /families/members/self/consent',
    { reply: consentStatusResponseSchema },
    ({ me }) => ({
      granted: hasConsent(me),
      policyVersion: CONSENT_POLICY_VERSION,
    }),
  );

  member(
    'POST /families/members/self/consent',
    { reply: memberConsentResponseSchema },
    ({ me }) => {
      // Comes before the write, so a refused child's row stays unchanged.
      asAdult(me, 'За ребёнка согласие даёт взрослый');
      store.members.put({ ...me, consent: consentNow(service) });
      return { policyVersion: CONSENT_POLICY_VERSION };
    },
  );
}

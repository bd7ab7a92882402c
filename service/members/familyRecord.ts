/*
 * Puts together the family as clients see it: its name and time zone, its members' profiles, the
 * children whose consent is missing or was given to another policy version, and a pending
 * deletion.
 */
import type { Family } from '@/contracts/members';
import { found } from '../store/refusal';
import type { Store } from '../store/store';
import { hasConsent } from './newMember';

/** The family with its members, as every sign-in returns it. */
export function familyRecord(store: Store, familyId: string): Family {
  const family = found(store.families.get(familyId));
  const members = store.members.ofFamily(familyId);
  const { deletion } = family;
  // Without a deletion the id is undefined and matches nobody. If the initiator is no longer a
  // member, the deletion is still reported, with null for their id and name.
  const initiator = members.find((member) => member.id === deletion?.initiatorMemberId);

  return {
    id: familyId,
    name: family.name,
    settings: { timezone: family.timezone },
    members: members.map((member) => member.profile),
    pendingGuardianConsents: members
      .filter((member) => member.profile.role === 'CHILD' && !hasConsent(member))
      .map(({ id, profile }) => ({ memberId: id, displayName: profile.displayName })),
    pendingDeletion: deletion && {
      initiatorMemberId: initiator?.id ?? null,
      initiatorDisplayName: initiator?.profile.displayName ?? null,
      cancelAt: deletion.cancelAt,
    },
  };
}

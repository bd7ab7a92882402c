import type { FamilyMember } from '@/contracts/members';
import { isSameName } from '@/contracts/rules/nameKey';
import type { SentInvite } from '@/ui/members/invite/AdultForm';

export type PendingInvite = SentInvite & {
  /** The members at the time of the invite. None of them is the invited person. */
  knownIds?: string[];
};

type Member = Pick<FamilyMember, 'id' | 'role' | 'aliases'>;

/** Invites whose person hasn't joined yet. Each new member settles one, by alias if possible. */
export function stillPending(
  invited: readonly PendingInvite[],
  members: readonly Member[],
): PendingInvite[] {
  const arrived = new Set<string>();

  const isWaiting = (invite: PendingInvite, isMeant: (member: Member) => boolean) => {
    const guest = members.find(
      (member) =>
        member.role === 'ADULT' &&
        !invite.knownIds?.includes(member.id) &&
        !arrived.has(member.id) &&
        isMeant(member),
    );
    if (guest) arrived.add(guest.id);
    return !guest;
  };

  return invited
    .filter((invite) =>
      isWaiting(
        invite,
        ({ aliases }) =>
          invite.alias !== '' && aliases.some((alias) => isSameName(alias, invite.alias)),
      ),
    )
    .filter((invite) => isWaiting(invite, () => true));
}

import type { FamilyMember } from '@/contracts/members';
import { isSameAlias } from '../aliases/aliases';

/** Somebody who has been called by a personal invite. */
export type PendingInvite = {
  /** When it went out, in milliseconds. */
  key: string;
  label: string;
  alias: string;
  /** Who was in the family at that moment: none of them is the person called. */
  knownIds?: string[];
};

type Member = Pick<FamilyMember, 'id' | 'role' | 'aliases'>;

/** The invites whose person hasn't come yet. A newcomer answers one invite, the one with their word first. */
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
          invite.alias !== '' && aliases.some((alias) => isSameAlias(alias, invite.alias)),
      ),
    )
    .filter((invite) => isWaiting(invite, () => true));
}

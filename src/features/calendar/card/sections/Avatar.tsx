import type { FamilyMember } from '@/contracts/members';
import { memberColorOf, memberPalette } from '@/design';
import { PersonDot } from '@/ui/records/PersonDot';

export type CardMembers = ReadonlyMap<string, FamilyMember>;

/** Former members still appear on their old records. */
export const nameOf = (id: string, members: CardMembers) =>
  members.get(id)?.displayName ?? 'Участник';

export const Avatar = ({
  id,
  members,
  size,
}: {
  id: string;
  members: CardMembers;
  size: number;
}) => (
  <PersonDot
    name={members.get(id)?.displayName ?? '·'}
    color={memberColorOf(memberPalette, members, id)}
    size={size}
  />
);

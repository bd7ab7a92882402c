/*
 * Resolves a family member's name and colour for a `PersonDot`. Without `onPress` or a label it
 * stays a plain dot, hidden from screen readers.
 */
import type { FamilyMember } from '@/contracts/members';
import { memberColorByKey, memberPalette } from '@/design';
import { PersonDot } from '@/ui/records/PersonDot';

type Props = { member?: Pick<FamilyMember, 'displayName' | 'colorKey'>; size?: number };

/** Renders nothing for somebody who has left the family. */
export function MemberDot({ member, size = 32 }: Props) {
  if (!member) return null;
  const color = memberColorByKey(memberPalette, member.colorKey);
  return <PersonDot name={member.displayName} color={color} size={size} />;
}

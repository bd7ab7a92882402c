import type { FamilyMember } from '@/contracts/members';

/** For former members, and for colours that only a newer version of the app knows. */
const UNKNOWN_MEMBER_COLOR = '#B6B1A9';

export const memberColorByKey = (palette: readonly string[], colorKey: number): string =>
  palette[colorKey] ?? UNKNOWN_MEMBER_COLOR;

export function memberColorOf(
  palette: readonly string[],
  members: ReadonlyMap<string, Pick<FamilyMember, 'colorKey'>> | undefined,
  memberId: string,
): string {
  const member = members?.get(memberId);
  return member ? memberColorByKey(palette, member.colorKey) : UNKNOWN_MEMBER_COLOR;
}

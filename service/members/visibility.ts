import type { EventVisibility } from '@/contracts/values';
import { Refusal } from '../store/refusal';
import type { MemberRow, Row } from '../store/rows';

// A private row is only visible to its author, even if it names other people.

type Authored = {
  visibility: EventVisibility;
  authorId?: string | null;
  authorMemberId?: string | null;
};

const isAuthor = (me: MemberRow, { authorId, authorMemberId }: Authored) =>
  (authorId ?? authorMemberId) === me.id;

export const canSee = (me: MemberRow, row: Authored) =>
  row.visibility === 'FAMILY' || isAuthor(me, row);

/** The row, if it belongs to the member's family and the member can see it. */
export function seenBy<Kept extends Row & Authored>(
  me: MemberRow,
  row: Kept | undefined,
  refusal: string,
): Kept {
  if (row?.familyId === me.familyId && canSee(me, row)) return row;
  throw new Refusal(404, refusal);
}

/**
 * Only the author can make a row private. Otherwise one tap of somebody else could hide it from the
 * whole family.
 */
export function refuseHiding(
  me: MemberRow,
  row: Authored,
  { visibility }: { visibility?: EventVisibility },
) {
  if (visibility === 'PRIVATE' && !isAuthor(me, row)) {
    throw new Refusal(403, 'Скрыть это от семьи может только автор');
  }
}

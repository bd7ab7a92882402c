import type { Purchase, UpdatePurchaseRequest } from '@/contracts/lists';

type Texts = Pick<Purchase, 'title' | 'details'>;

/** The changed fields. An unchanged one keeps what somebody else has written since. */
export function purchasePatch(
  typed: { title: string; details: string },
  opened: Texts,
  current: Texts,
): UpdatePurchaseRequest | null {
  const title = typed.title.trim();
  const details = typed.details.trim() || null;
  const patch = {
    ...(title !== opened.title && title !== current.title && { title }),
    ...(details !== opened.details && details !== current.details && { details }),
  };
  return Object.keys(patch).length > 0 ? patch : null;
}

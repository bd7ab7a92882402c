import type { Purchase, UpdatePurchaseRequest } from '@/contracts/lists';

type Texts = Pick<Purchase, 'title' | 'details'>;
type Typed = { title: string; details: string; onlyMine: boolean };

/**
 * The changed fields. An unchanged one keeps what somebody else has written since. What is typed as
 * a secret is hidden by the same request: the lock's own one may fail.
 */
export function purchasePatch(
  typed: Typed,
  opened: Texts,
  current: Texts & Pick<Purchase, 'visibility'>,
): UpdatePurchaseRequest | null {
  const title = typed.title.trim();
  const details = typed.details.trim() || null;
  const patch = {
    ...(title !== opened.title && title !== current.title && { title }),
    ...(details !== opened.details && details !== current.details && { details }),
    ...(typed.onlyMine && current.visibility === 'FAMILY' && { visibility: 'PRIVATE' as const }),
  };
  return Object.keys(patch).length > 0 ? patch : null;
}

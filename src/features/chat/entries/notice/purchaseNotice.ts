import type { NoticeItem, NoticePayload } from '@/contracts/chat/notices';

export const isAboutPurchases = ({ reason }: NoticePayload) =>
  reason === 'purchase_stored' || reason === 'kit_expanded';

/** Other notices have items too, such as the records that were not found: those are no purchases. */
export const purchasesOf = (notice: NoticePayload) =>
  isAboutPurchases(notice) ? notice.items : undefined;

/** «Молоко и ещё 2» */
export function undoneText([first, ...more]: readonly NoticeItem[] = []): string {
  if (!first) return 'Не добавлено';
  return more.length > 0 ? `${first.title} и ещё ${more.length}` : first.title;
}

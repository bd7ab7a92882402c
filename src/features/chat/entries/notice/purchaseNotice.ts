import type { NoticeItem, NoticePayload } from '@/contracts/chat/notices';

export const isAboutPurchases = ({ reason }: NoticePayload) =>
  reason === 'purchase_stored' || reason === 'kit_expanded';

/** Other notices have items that aren't purchases, such as records that weren't found. */
export const purchasesOf = (notice: NoticePayload) =>
  isAboutPurchases(notice) ? notice.items : undefined;

/** «Молоко и ещё 2» */
export function undoneText([first, ...more]: readonly NoticeItem[] = []): string {
  if (!first) return 'Не добавлено';
  return more.length > 0 ? `${first.title} и ещё ${more.length}` : first.title;
}

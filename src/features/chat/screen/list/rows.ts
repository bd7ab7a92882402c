import type { OutboxItem } from '@/data/offline/outbox';
import type { ThinkingState } from '../../model/thinking';
import type { ChatTimelineItem } from '../../model/timeline';

export type Row =
  | ChatTimelineItem
  | { kind: 'own'; key: string; item: OutboxItem }
  | { kind: 'thinking'; key: string; thinking: ThinkingState };

/**
 * Unsent messages and the thinking row are rows like all others. As a footer, they would shrink a
 * moment before the entry that replaces them is rendered, and the whole list would jump.
 */
export function rowsOf(
  items: readonly ChatTimelineItem[],
  outbox: readonly OutboxItem[],
  heirs: ReadonlyMap<string, string>,
  thinking: ThinkingState | null,
): Row[] {
  // A stored message takes the key of its bubble, so the list keeps the row's position and height.
  const rows: Row[] = items.map((item) => {
    const key = heirs.get(item.key);
    return key ? { ...item, key } : item;
  });
  for (const item of outbox) rows.push({ kind: 'own', key: item.externalId, item });
  if (thinking) rows.push({ kind: 'thinking', key: 'thinking', thinking });
  return rows;
}

/** Key of Тамиро's last entry. */
export const lastAnswerOf = (rows: readonly Row[]) =>
  rows.findLast((row) => row.kind === 'entry' && row.entry.kind !== 'user')?.key;

export const keyOf = ({ key }: Row) => key;

/** Rows of one type have similar heights, from which the list estimates those not rendered yet. */
export function typeOf(row: Row) {
  if (row.kind === 'own') return 'user';
  if (row.kind !== 'entry') return row.kind;
  return row.entry.kind === 'user' ? 'user' : row.entry.type;
}

/** The list can't anchor its position to a day's label: it moves up when an older page loads. */
export const holdsPlace = ({ kind }: Row) => kind === 'entry';

export const KEEP_PLACE = { data: true, size: true, shouldRestorePosition: holdsPlace };

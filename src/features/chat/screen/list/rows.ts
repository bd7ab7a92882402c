import type { OutboxItem } from '@/data/offline/outbox';
import type { ThinkingState } from '../../model/thinking';
import type { ChatTimelineItem } from '../../model/timeline';

export type Row =
  | ChatTimelineItem
  | { kind: 'own'; key: string; item: OutboxItem }
  | { kind: 'thinking'; key: string; thinking: ThinkingState };

/**
 * What is on its way stands in rows like the rest. A footer would shrink a moment before the
 * entry that replaces it is there, and the whole talk would twitch.
 */
export function rowsOf(
  items: readonly ChatTimelineItem[],
  outbox: readonly OutboxItem[],
  heirs: ReadonlyMap<string, string>,
  thinking: ThinkingState | null,
): Row[] {
  // A stored message takes over the row of its bubble, which the list has placed and measured.
  const rows: Row[] = items.map((item) => {
    const key = heirs.get(item.key);
    return key ? { ...item, key } : item;
  });
  for (const item of outbox) rows.push({ kind: 'own', key: item.externalId, item });
  if (thinking) rows.push({ kind: 'thinking', key: 'thinking', thinking });
  return rows;
}

/** The last thing that Тамиро has said. */
export const lastAnswerOf = (rows: readonly Row[]) =>
  rows.findLast((row) => row.kind === 'entry' && row.entry.kind !== 'user')?.key;

export const keyOf = ({ key }: Row) => key;

/** Each kind has a usual height, by which the list guesses what it hasn't drawn yet. */
export function typeOf(row: Row) {
  if (row.kind === 'own') return 'user';
  if (row.kind !== 'entry') return row.kind;
  return row.entry.kind === 'user' ? 'user' : row.entry.type;
}

/** A day's name moves up when an older page brings more of that day: nothing may hold on to it. */
export const holdsPlace = ({ kind }: Row) => kind === 'entry';

export const KEEP_PLACE = { data: true, size: true, shouldRestorePosition: holdsPlace };

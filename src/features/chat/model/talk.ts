import { replaceEqualDeep } from '@tanstack/react-query';
import type { ChatEntry } from '@/contracts/chat/entries';

/** The history as it was seen since the chat was opened. */
export type Talk = {
  /** Oldest first. Unchanged entries keep their identity, so their rows don't re-render. */
  entries: readonly ChatEntry[];
  /** Ids of the entries that were added at the end since the chat was opened. */
  arrived: ReadonlySet<string>;
  /** Number of the oldest entries that are kept although no loaded page has them any more. */
  pushedOut: number;
  /** Id of the newest entry when the chat was opened. Changes if the history had to start again. */
  openedOn: string;
};

export const openTalk = (entries: readonly ChatEntry[]): Talk => ({
  entries,
  arrived: new Set(),
  pushedOut: 0,
  openedOn: entries.at(-1)?.id ?? '',
});

/**
 * Pages are counted from the newest entry, so each new entry pushes an old one out at the top,
 * where the member may be reading. Such entries are kept until an older page contains them again.
 */
export function continueTalk(before: Talk, fetched: readonly ChatEntry[]): Talk {
  const known = new Map(before.entries.map((entry) => [entry.id, entry]));
  const newestKnown = fetched.findLastIndex(({ id }) => known.has(id));
  // More entries are new than a page holds, so there is a gap of unknown length.
  if (newestKnown < 0 && known.size > 0) return openTalk(fetched);

  const pushedOut = Math.max(
    0,
    before.entries.findIndex(({ id }) => id === fetched[0]?.id),
  );
  const entries = [
    ...before.entries.slice(0, pushedOut),
    ...fetched.map((entry) => replaceEqualDeep(known.get(entry.id), entry)),
  ];
  const news = fetched.slice(newestKnown + 1).map(({ id }) => id);
  const isSame =
    entries.length === before.entries.length &&
    entries.every((entry, index) => entry === before.entries[index]);

  return {
    entries: isSame ? before.entries : entries,
    arrived: news.length > 0 ? new Set([...before.arrived, ...news]) : before.arrived,
    pushedOut,
    openedOn: before.openedOn,
  };
}

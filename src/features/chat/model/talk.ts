import { replaceEqualDeep } from '@tanstack/react-query';
import type { ChatEntry } from '@/contracts/chat/entries';

/** The history as one visit to the chat has seen it. */
export type Talk = {
  /** Oldest first. One that says the same as before is the same object, so its row rests. */
  entries: readonly ChatEntry[];
  /** The ids of those that came at the foot during this visit. */
  arrived: ReadonlySet<string>;
  /** So many of the oldest are only remembered: the loaded pages no longer reach back to them. */
  pushedOut: number;
  /** The newest entry when the talk was opened. A talk that had to start afresh has another. */
  openedOn: string;
};

export const openTalk = (entries: readonly ChatEntry[]): Talk => ({
  entries,
  arrived: new Set(),
  pushedOut: 0,
  openedOn: entries.at(-1)?.id ?? '',
});

/**
 * Pages are counted from the newest entry, so whatever arrives pushes as much out at the top,
 * where somebody may be reading. That stays until an older page brings it back.
 */
export function continueTalk(before: Talk, fetched: readonly ChatEntry[]): Talk {
  const known = new Map(before.entries.map((entry) => [entry.id, entry]));
  const newestKnown = fetched.findLastIndex(({ id }) => known.has(id));
  // More has come than a page holds: nobody knows what lies between.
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

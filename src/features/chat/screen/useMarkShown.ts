import { useEffect, useState } from 'react';
import type { ChatEntry } from '@/contracts/chat/entries';
import { markShownBestEffort } from '@/data/chat/deliveries';

/** A report that fails is made again with the next change of the talk. */
export function useMarkShown(entries: readonly ChatEntry[]) {
  const [reported] = useState(() => new Set<string>());

  useEffect(() => {
    const news = entries.filter(
      ({ kind, status, id }) => kind === 'assistant' && status === 'PENDING' && !reported.has(id),
    );
    if (news.length === 0) return;
    // At once: the talk may go on while this is on its way.
    for (const { id } of news) reported.add(id);
    void markShownBestEffort(news).then((hasPassed) => {
      if (!hasPassed) for (const { id } of news) reported.delete(id);
    });
  }, [entries, reported]);
}

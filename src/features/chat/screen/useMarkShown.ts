import { useState } from 'react';
import type { ChatEntry } from '@/contracts/chat/entries';
import { CHAT_HISTORY_KEY } from '@/data/cache/keys';
import { useOnFetched } from '@/data/cache/useOnFetched';
import { markShownBestEffort } from '@/data/chat/deliveries';
import { reportOnce } from '@/data/chat/reportShown';

/** Reports to the service which answers the member has seen. */
export function useMarkShown(entries: readonly ChatEntry[]) {
  const [report] = useState(() => reportOnce(markShownBestEffort));

  // A failed report is retried after the next fetch, even if that brings nothing new.
  useOnFetched(CHAT_HISTORY_KEY, entries, () => {
    void report(entries.filter(({ kind, status }) => kind === 'assistant' && status === 'PENDING'));
  });
}

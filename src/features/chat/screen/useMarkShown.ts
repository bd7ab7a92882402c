import { useState } from 'react';
import type { ChatEntry } from '@/contracts/chat/entries';
import { CHAT_HISTORY_KEY } from '@/data/cache/keys';
import { useOnFetched } from '@/data/cache/useOnFetched';
import { markShownBestEffort } from '@/data/chat/deliveries';
import { reportOnce } from '@/data/chat/reportShown';

/** Tells the service which answers the member has before them. */
export function useMarkShown(entries: readonly ChatEntry[]) {
  const [report] = useState(() => reportOnce(markShownBestEffort));

  // What didn't arrive goes out again when the talk has been fetched anew, though it says the same.
  useOnFetched(CHAT_HISTORY_KEY, entries, () => {
    void report(entries.filter(({ kind, status }) => kind === 'assistant' && status === 'PENDING'));
  });
}

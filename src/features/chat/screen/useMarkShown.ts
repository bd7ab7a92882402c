import { useEffect, useState } from 'react';
import type { ChatEntry } from '@/contracts/chat/entries';
import { markShownBestEffort } from '@/data/chat/deliveries';
import { reportOnce } from '@/data/chat/reportShown';

/** Tells the service which answers the member has before them. */
export function useMarkShown(entries: readonly ChatEntry[]) {
  const [report] = useState(() => reportOnce(markShownBestEffort));

  useEffect(() => {
    void report(entries.filter(({ kind, status }) => kind === 'assistant' && status === 'PENDING'));
  }, [entries, report]);
}

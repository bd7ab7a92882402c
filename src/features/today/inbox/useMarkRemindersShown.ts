import { useRef } from 'react';
import type { AppReminder } from '@/contracts/appReminders';
import { APP_REMINDERS_KEY } from '@/data/cache/keys';
import { useOnFetched } from '@/data/cache/useOnFetched';
import { markRemindersShownBestEffort } from '@/data/records/reminders';

/**
 * Tells the service which reminders the member has before them, each once. What didn't arrive
 * goes out again when the list has been fetched anew.
 */
export function useMarkRemindersShown(shown: readonly AppReminder[]) {
  const reported = useRef(new Set<string>());
  const ids = shown.map(({ id }) => id);

  useOnFetched(APP_REMINDERS_KEY, ids.join(), async () => {
    const unreported = ids.filter((id) => !reported.current.has(id));
    if (unreported.length === 0) return;
    // At once: the list may come anew while this is on its way.
    for (const id of unreported) reported.current.add(id);
    const hasArrived = await markRemindersShownBestEffort(unreported);
    if (!hasArrived) for (const id of unreported) reported.current.delete(id);
  });
}

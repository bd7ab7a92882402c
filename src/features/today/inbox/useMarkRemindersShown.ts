import { useEffect, useRef } from 'react';
import type { AppReminder } from '@/contracts/appReminders';
import { markRemindersShownBestEffort } from '@/data/records/reminders';

/**
 * Tells the service which reminders the member has before them, each once. What didn't arrive
 * goes out again when the list has been refreshed.
 */
export function useMarkRemindersShown(shown: readonly AppReminder[], refreshedAt: number) {
  const reported = useRef(new Set<string>());
  const ids = shown.map(({ id }) => id).join(' ');

  // biome-ignore lint/correctness/useExhaustiveDependencies: a refreshed list is another chance.
  useEffect(() => {
    const unreported = ids.split(' ').filter((id) => id && !reported.current.has(id));
    if (unreported.length === 0) return;
    markRemindersShownBestEffort(unreported).then((hasArrived) => {
      if (hasArrived) for (const id of unreported) reported.current.add(id);
    });
  }, [ids, refreshedAt]);
}

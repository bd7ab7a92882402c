/*
 * Hands the reminders on screen to a reporter that lives as long as the component, in a callback
 * tied to fetches of the reminders.
 */
import { useState } from 'react';
import type { AppReminder } from '@/contracts/appReminders';
import { APP_REMINDERS_KEY } from '@/data/cache/keys';
import { useOnFetched } from '@/data/cache/useOnFetched';
import { reportOnce } from '@/data/chat/reportShown';
import { markRemindersShownBestEffort } from '@/data/records/reminders';

/** Reports to the service which reminders the member has seen. */
export function useMarkRemindersShown(shown: readonly AppReminder[]) {
  const [report] = useState(() => reportOnce(markRemindersShownBestEffort));
  // A string, because equal ids compare as equal even when `shown` is a new array.
  const ids = shown.map(({ id }) => id).join();

  useOnFetched(APP_REMINDERS_KEY, ids, () => void report(shown));
}

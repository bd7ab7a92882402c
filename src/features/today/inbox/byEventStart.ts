import type { AppReminder } from '@/contracts/appReminders';

/** The next event first. Of two reminders for the same time the newer one speaks. */
export const byEventStart = (reminders: readonly AppReminder[]): AppReminder[] =>
  [...reminders].sort(
    (a, b) =>
      Date.parse(a.startsAt) - Date.parse(b.startsAt) ||
      Date.parse(b.createdAt) - Date.parse(a.createdAt),
  );

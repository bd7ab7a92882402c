import type { Members } from '@/ui/records/entryPeople';

/** What the tab shows. Days are strings, so that the same day doesn't cause a re-render. */
export type Outlook = {
  selectedKey: string;
  todayKey: string;
  isMonth: boolean;
  /** A member's id, or `EVERYBODY`. */
  who: string;
  members: Members;
  /** The phone's own time zone, not the one that the member chose for reminders. */
  timeZone: string;
};

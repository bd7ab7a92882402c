import type { Members } from '@/ui/records/entryPeople';

/** What the tab is looking at. Days are keys, so that the same day draws nothing anew. */
export type Outlook = {
  selectedKey: string;
  todayKey: string;
  isMonth: boolean;
  /** A member's id, or `EVERYBODY`. */
  who: string;
  members: Members;
  /** The phone's own, whatever the member has chosen for reminders. */
  timeZone: string;
};

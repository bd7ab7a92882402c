// The first element of a query key is the kind of its data, so that one change can refetch or
// remove everything of that kind. `queryKeyOf` adds the other elements.
export const ME_KEY = 'me';
export const CALENDAR_EVENTS_KEY = 'calendar-events';
export const CALENDAR_ENTRY_KEY = 'calendar-entry';

// Phones have saved data under these keys, so the old words stay.
export const TASKS_KEY = 'deeds-tasks';
export const PURCHASES_KEY = 'deeds-purchases';
export const NOTES_KEY = 'deeds-notes';

export const FAMILY_MEMORY_KEY = 'family-memory';
export const REWARDS_KEY = 'rewards';
export const HINTS_KEY = 'hints';
export const CHILD_JOINS_KEY = 'child-joins';
export const MEMBER_REQUESTS_KEY = 'member-requests';
export const APP_REMINDERS_KEY = 'app-reminders';
export const CONSENT_KEY = 'consent';
export const CHAT_HISTORY_KEY = 'chat-history';

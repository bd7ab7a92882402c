// The chat's numbers, patterns and lists. No schemas here: a screen that needs one number
// must not build every chat format on its way.

/** Most records, purchases or notice items that one message brings. */
export const MAX_MESSAGE_RECORDS = 30;
export const MAX_RECORD_DETAILS_LENGTH = 300;
export const MAX_SOURCE_QUOTE_LENGTH = 300;
export const CLARIFICATION_TEXT_LIMIT = 300;
export const CHAT_REPLY_TEXT_LIMIT = 400;

export const PARTICIPANTS_LIMIT = 20;
export const PARTICIPANT_NAME_LIMIT = 100;

export const MAX_MESSAGE_LENGTH = 8192;
export const MAX_VOICE_DURATION_SEC = 600;
/** The key that the phone gives a message, so that a second sending is recognised. */
export const CHAT_EXTERNAL_ID_REGEX = /^app-[a-f0-9]{16}$/;
export const CHAT_HISTORY_PAGE_LIMIT = 30;
/** The longest that the service may hold a request for news open. */
export const DELIVERY_LONG_POLL_MAX_MS = 25_000;

export const ASSISTANT_MESSAGE_BUTTONS_LIMIT = 5;
export const ASSISTANT_ACTIONS_LIMIT = 2;

/** Most edits asked for in one message, and most records that one bulk edit covers. */
export const EDIT_BATCH_LIMIT = 10;
export const BULK_EDIT_LIMIT = 100;

/** The parts of the app that a reply can offer to open. */
export const ASSISTANT_ACTIONS = [
  'INVITE',
  'ADD_CHILD',
  'PROFILE',
  'NOTIFICATIONS',
  'PROACTIVE',
  'TELEGRAM',
  'PRIVACY',
  'ACCOUNT',
  'FAMILY_SETTINGS',
  'APPEARANCE',
  'HELP',
  'OPEN_APP',
] as const;

export const ASSISTANT_MESSAGE_KINDS = [
  'digest_morning',
  'digest_evening',
  'family_changes',
  'assigned',
  'overlap',
  'task_check',
  'prize_ask',
  'child_join',
  'child_join_done',
  'member_role',
  'member_change',
] as const;

/** What the assistant got wrong: the time, the people, the content, or something else. */
export const ASSISTANT_FEEDBACK_CATEGORIES = [
  'wrong_when',
  'wrong_who',
  'wrong_what',
  'other',
] as const;
export const ASSISTANT_FEEDBACK_NOTE_MAX = 500;
/** Reminders and family news take no feedback. */
export const FEEDBACK_DELIVERY_TYPES = [
  'CARD',
  'CLARIFICATION',
  'NOTICE',
  'ANSWER',
  'EDIT_OFFER',
  'CHAT_REPLY',
] as const;

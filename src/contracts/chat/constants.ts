// The chat's limits, patterns and lists. Nothing here may import schemas: a screen that needs one
// number shouldn't have to build all of the chat's schemas.

/** The most records, purchases or notice items that one message can contain. */
export const MAX_MESSAGE_RECORDS = 30;
export const MAX_RECORD_DETAILS_LENGTH = 300;
export const MAX_SOURCE_QUOTE_LENGTH = 300;
export const CLARIFICATION_TEXT_LIMIT = 300;
export const CHAT_REPLY_TEXT_LIMIT = 400;
/** The most records or notes, and the most free slots, that an answer can contain. */
export const ANSWER_RECORDS_LIMIT = 10;
export const ANSWER_SLOTS_LIMIT = 20;

export const PARTICIPANTS_LIMIT = 20;
export const PARTICIPANT_NAME_LIMIT = 100;

export const MAX_MESSAGE_LENGTH = 8192;
export const MAX_VOICE_DURATION_SEC = 600;
/** The id that the phone gives a message, by which the service recognises a retry. */
export const CHAT_EXTERNAL_ID_REGEX = /^app-[a-f0-9]{16}$/;
export const CHAT_HISTORY_PAGE_LIMIT = 30;
/** How long the service may hold a long poll open. */
export const DELIVERY_LONG_POLL_MAX_MS = 25_000;

export const ASSISTANT_MESSAGE_BUTTONS_LIMIT = 5;
export const ASSISTANT_ACTIONS_LIMIT = 2;

/** The most edits that one message can ask for, and the most records in one bulk edit. */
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

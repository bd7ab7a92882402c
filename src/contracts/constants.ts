import { settings } from './settings';

// Limits, options and fixed tables. Nothing here may import schemas, because screens read these
// values for their first render.

/** The version of the data-processing consent text in force. */
export const CONSENT_POLICY_VERSION = '3';
export const PRIVACY_POLICY_URL = `${settings.siteUrl}/privacy`;
export const CONSENT_DOCUMENT_URL = `${settings.siteUrl}/consent`;
export const TERMS_OF_USE_URL = `${settings.siteUrl}/terms`;
export const SUPPORT_EMAIL = settings.supportEmail;
/** The Telegram bot's handle, without the at sign. */
export const BOT_USERNAME = settings.botUsername;
export const COMMUNITY_CHAT_URL = settings.communityChatUrl;
export const INVITE_CODE_PATTERN = /^[A-Z2-9]{6,16}$/;

/** Changes to another adult, who may have to agree first. */
export const MEMBER_CHANGE_KINDS = ['MAKE_CHILD', 'REMOVE'] as const;

// Reminders

/** How many reminders a record can carry. */
export const MAX_RECORD_REMINDERS = 10;
/** How many of them can be picked in a form or with the bot's buttons. */
export const MAX_PICKED_REMINDERS = 3;
/** If every picked reminder would already be too late, a form tries these, then 0. */
export const NEAR_START_OFFSETS_MIN = [60, 10] as const;
export const MAX_REMINDER_AT_DAYS_BEFORE = 7;
/** 23:59 seven days before the start day. */
export const MIN_REMINDER_AT_CODE = -11_520;
/** 366 days. */
export const MAX_REMINDER_OFFSET_MIN = 527_040;

// Calendar records

export const MAX_EVENT_FIELD_LENGTH = 200;
export const MAX_EVENT_DESCRIPTION_LENGTH = 2000;
export const MAX_LIST_WINDOW_DAYS = 62;
export const MAX_CALENDAR_HORIZON_DAYS = 730;
export const MAX_RECORD_PURCHASES = 30;
export const COMPLETED_TASKS_LIMIT = 50;
export const SERIES_WINDOW_WEEKS = 8;
export const MAX_REWARD_STARS = 50;
/** What a form proposes when a task first gets a reward. */
export const DEFAULT_REWARD_STARS = 1;

// Members

export const MEMBER_COLOR_COUNT = 10;
/** Options for how many minutes «Позже» postpones a reminder. */
export const SNOOZE_DELAY_OPTIONS = [15, 30, 60, 180] as const;
/** Options for the time of the morning summary, in minutes after midnight. */
export const DAY_REMINDER_OPTIONS = [420, 480, 540, 600, 720, 1080, 1200] as const;
export const DEFAULT_DAY_REMINDER_MINUTE = 540;
export const EVENING_DIGEST_OPTIONS = [1080, 1140, 1200, 1260, 1320] as const;
export const DEFAULT_EVENING_DIGEST_MINUTE = 1200;

// Purchases, notes and the family's memory

export const MAX_NOTE_LENGTH = 2000;
export const CREATE_PURCHASES_BATCH_MAX = 30;
export const PURCHASES_LIST_LIMIT = 500;
export const NOTES_LIST_LIMIT = 200;
export const MEMORY_TEXT_LIMIT = 300;
export const MEMORY_LABEL_LIMIT = 80;
export const MEMORY_ITEMS_LIMIT = 5;
export const MEMORY_LIST_LIMIT = 500;

// Star rewards

export const MAX_PRIZE_PRICE = 1000;
export const MAX_PRIZE_TITLE_LENGTH = 80;
export const MAX_STAR_BONUS = 50;
export const STAR_HISTORY_LIMIT = 30;

// Reminder pushes

export const REMINDER_PUSH_CATEGORY = 'reminder';
export const REMINDER_PUSH_LATER_ACTION = 'later';

// Usage events

export const USAGE_ACTIONS = [
  'screen_view',
  'compose_opened',
  'compose_picked',
  'voice_started',
  'voice_cancelled',
  'voice_sent',
  'camera_opened',
  'photo_sent',
  'text_sent',
  'push_opened',
  'record_shared',
] as const;
/** The only actions that leave the device. */
export const STORED_USAGE_ACTIONS = ['push_opened'] as const;
export const USAGE_BATCH_MAX = 50;
export const FUNNEL_FLOWS = ['onboarding', 'landing'] as const;
export const FUNNEL_DEVICES = ['web', 'ios', 'android', 'desktop'] as const;

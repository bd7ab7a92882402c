import {
  APP_REMINDERS_KEY,
  CALENDAR_ENTRY_KEY,
  CALENDAR_EVENTS_KEY,
  DEEDS_PURCHASES_KEY,
  DEEDS_TASKS_KEY,
  REWARDS_KEY,
} from '../cache/keys';

/**
 * Where one record can be seen: in the calendar, on its card, among the tasks, beside what is
 * bought for it, in the stars it earns, and in what reminds of it. A change in one of them is a
 * change in all.
 */
export const RECORD_VIEWS = [
  CALENDAR_EVENTS_KEY,
  CALENDAR_ENTRY_KEY,
  DEEDS_TASKS_KEY,
  DEEDS_PURCHASES_KEY,
  REWARDS_KEY,
  APP_REMINDERS_KEY,
];

/** Where it can be seen that a task is done. */
export const TICK_VIEWS = RECORD_VIEWS.filter((kind) => kind !== DEEDS_PURCHASES_KEY);

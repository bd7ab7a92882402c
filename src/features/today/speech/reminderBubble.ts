/*
 * Turns a reminder into a bubble, as seen at `now` in the reader's time zone. The tag tells when
 * it is, the text what and where, and the answers close or postpone it. The tag depends on `now`,
 * so a bubble kept past midnight would name the wrong day.
 */
import type { AppReminder } from '@/contracts/appReminders';
import { formatTime } from '@/contracts/rules/formats';
import { formatSnoozeDelay } from '@/contracts/rules/reminderWording';
import type { Instant } from '@/contracts/rules/zonedTime';
import { recordDay } from '@/time/recordTiming';
import { taskDueLabel } from '@/time/taskLabels';
import { dayKey, dayKeyOfInstant } from '@/time/wallDate';
import type { Bubble, BubbleTag } from './bubble';
import { clipWords } from './limits';

/**
 * The location stands outside the title's quotes, where `fitTitles` doesn't shorten it, so it
 * needs a limit of its own.
 */
const LOCATION_MAX_CHARS = 24;
const USUAL_SNOOZE_MIN = 30;

/**
 * Made from the delivery's id, not the event's, so two reminders of one event stay separate
 * bubbles.
 */
export const reminderKey = (deliveryId: string) => `reminder:${deliveryId}`;

/** A task is marked as done, anything else only as noted. */
const reminderCloseAction = (
  { recordType }: Pick<AppReminder, 'recordType'>,
  isForLater: boolean,
) =>
  recordType === 'TASK' && !isForLater
    ? ({ label: 'Сделано', action: 'done' } as const)
    : ({ label: 'Ок', action: 'ack' } as const);

/** «НАПОМИНАНИЕ · 18:30». For tomorrow «ЗАВТРА В 18:30»: the time alone would mean today. */
function tagOf(reminder: AppReminder, now: Instant, timeZone: string): BubbleTag {
  // `timezone` belongs to the record, `timeZone` to the reader.
  const { startsAt, hasExplicitTime, timezone } = reminder;
  const record = { startsAt, allDay: !hasExplicitTime, timezone };
  const day = recordDay(record, timeZone);
  // A day that can't be told counts as not today, and the wording is left to `taskDueLabel`.
  const isToday = day !== null && dayKey(day) === dayKeyOfInstant(now, { timeZone });
  const time = hasExplicitTime ? formatTime(startsAt, timeZone) : 'весь день';
  const when = isToday ? time : taskDueLabel(record, now, timeZone);
  // Only the visible label gets capitals: «завтра в 01:30» stays as it is in `when`.
  const label = (isToday ? `напоминание · ${when}` : when).toUpperCase();
  return { label, tone: 'accent', when };
}

/** «Напоминаю: «Бассейн» — Садовая, 5.» `isForLater`: a chore that the child can't tick yet. */
export function reminderBubble(
  reminder: AppReminder,
  now: Instant,
  timeZone: string,
  isForLater = false,
): Bubble {
  const { id, eventId, title, location, snoozeDelayMin = USUAL_SNOOZE_MIN } = reminder;
  const { label, action } = reminderCloseAction(reminder, isForLater);
  // Null and an empty string both leave the place out, together with its dash.
  const place = location ? ` — ${clipWords(location, LOCATION_MAX_CHARS)}` : '';
  return {
    key: reminderKey(id),
    text: `Напоминаю: «${title}»${place}.`,
    cta: label,
    target: { kind: 'reminder', id, action },
    tag: tagOf(reminder, now, timeZone),
    textTarget: { target: { kind: 'event', id: eventId }, a11yHint: `Открыть «${title}»` },
    secondary: {
      label: 'Позже',
      a11yLabel: `Напомнить через ${formatSnoozeDelay(snoozeDelayMin)}`,
      target: { kind: 'reminder', id, action: 'later' },
    },
  };
}

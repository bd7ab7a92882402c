import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { MAX_RECORD_DETAILS_LENGTH } from '@/contracts/chat/constants';
import type { CardRecordFill } from '@/contracts/chat/deliveryActions';
import { truncateUnits } from '@/contracts/chat/truncate';
import { MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';
import type { ReminderValue } from '@/contracts/reminders';
import { knownTimezone, zoneToTell } from '@/contracts/rules/timezone';
import { FORM_DATE_REQUIRED_ERROR, FORM_DATE_UNREACHABLE_ERROR } from '@/time/eventForm';
import {
  DEFAULT_DURATION_MIN,
  MAX_DURATION_MIN,
  MIN_DURATION_MIN,
} from '@/time/recordForm/durations';
import { remindersToSend } from '@/time/recordForm/timelyReminders';
import { timeOfInstant, type WallTime } from '@/time/recordForm/wallTime';
import { type WallDate, wallDateTimeToUtc, wallOfInstant } from '@/time/wallDate';

/** A proposed record while it is corrected by hand. Day and time are the same as on its card. */
export type FillDraft = {
  title: string;
  date: WallDate | null;
  time: WallTime | null;
  durationMin: number | null;
  location: string;
  details: string;
  participantIds: string[];
  reminders: ReminderValue[];
};

/** The form's state: the record that it corrects, and the current values. */
export type FillForm = { recordIndex: number; draft: FillDraft };

type FillResult = { fill: CardRecordFill; error: null } | { fill: null; error: string };

export const fillableRecords = ({ records }: CardPayload) =>
  records.filter(({ recordType }) => recordType === 'EVENT' || recordType === 'TASK');

export function fillDraftOf(record: CardRecord, card: CardPayload, here: string): FillDraft {
  const { startsAt, hasExplicitTime, durationMin } = record;
  const timeZone = zoneToTell(hasExplicitTime, card.timezone, here);
  // «Отпуск с 1 по 14 июля» would be too long for an event with an hour.
  const isForDays = !hasExplicitTime && (durationMin ?? 0) > MAX_DURATION_MIN;
  return {
    title: record.title,
    date: startsAt ? wallOfInstant(startsAt, { timeZone }) : null,
    time: startsAt && hasExplicitTime ? timeOfInstant(startsAt, timeZone) : null,
    durationMin:
      record.recordType === 'EVENT'
        ? ((isForDays ? null : durationMin) ?? DEFAULT_DURATION_MIN)
        : null,
    location: record.location ?? '',
    details: record.details ?? '',
    participantIds: [...record.participantIds],
    reminders: [...(record.reminderOffsetsMin ?? card.reminderOffsetsMin)],
  };
}

export const fillFormOf = (record: CardRecord, card: CardPayload, here: string): FillForm => ({
  recordIndex: record.recordIndex,
  draft: fillDraftOf(record, card, here),
});

/** The current time, and the phone's time zone. */
type Moment = { now: Date; here: string };

const startOf = ({ date, time }: FillDraft, { timezone }: CardPayload, here: string) =>
  date && wallDateTimeToUtc(date, time, zoneToTell(time !== null, timezone, here));

/** A repeat keeps all reminders: too late for its first day, they are in time for the others. */
export function remindersOf(
  draft: FillDraft,
  { recurrence }: CardRecord,
  card: CardPayload,
  { now, here }: Moment,
): ReminderValue[] {
  const { reminders, time } = draft;
  const startsAt = startOf(draft, card, here);
  if (!startsAt) return [];
  const moment = { startsAt, timezone: knownTimezone(card.timezone), allDay: !time };
  const timely = !recurrence && remindersToSend(reminders, moment, { now, me: card });
  return timely || reminders;
}

const refuse = (error: string) => ({ fill: null, error });

// In UTF-16 units, as the service counts: an emoji is two.
const fitted = (text: string, limit: number) => truncateUnits(text.trim(), limit) || null;

/** The record to send, or the first error that prevents it. */
export function fillFromDraft(
  draft: FillDraft,
  record: CardRecord,
  card: CardPayload,
  moment: Moment,
): FillResult {
  const isEvent = record.recordType === 'EVENT';
  const title = fitted(draft.title, MAX_EVENT_FIELD_LENGTH);
  if (!title) return refuse('Нужно название');

  const start = startOf(draft, card, moment.here);
  if (!draft.date && isEvent) return refuse(FORM_DATE_REQUIRED_ERROR);
  if (draft.date && !start) return refuse(FORM_DATE_UNREACHABLE_ERROR);

  const hasExplicitTime = start !== null && draft.time !== null;
  const durationMin = isEvent && hasExplicitTime ? draft.durationMin : null;
  if (durationMin !== null && durationMin > MAX_DURATION_MIN) {
    return refuse('Событие длится больше суток — выбери окончание пораньше или поправь словами');
  }
  if (durationMin !== null && durationMin < MIN_DURATION_MIN) {
    return refuse(`Событие короче ${MIN_DURATION_MIN} минут — выбери окончание попозже`);
  }

  const fill = {
    title,
    startsAt: start?.toISOString() ?? null,
    hasExplicitTime,
    durationMin,
    location: isEvent ? fitted(draft.location, MAX_EVENT_FIELD_LENGTH) : null,
    details: fitted(draft.details, MAX_RECORD_DETAILS_LENGTH),
    participantIds: draft.participantIds,
    reminderOffsetsMin: remindersOf(draft, record, card, moment),
  };
  return { fill, error: null };
}

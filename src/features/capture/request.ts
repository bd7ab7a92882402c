/*
 * Turns a draft into the body of a request, or into a message that says what is still needed.
 * `quickRequest` handles purchases itself and maps events and tasks to the flat input of
 * `buildCreateRequest`, which checks them and converts wall times to UTC. Refusals are returned as
 * values, not thrown, so callers have to look at `kind` or `error` before they use a body. Nothing
 * is sent from here.
 */
import type { CreateEventRequest, CreateRepeat } from '@/contracts/calendar';
import type { CreatePurchasesBatchRequest } from '@/contracts/lists';
import type { ReminderValue } from '@/contracts/reminders';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import type { EventVisibility } from '@/contracts/values';
import { FORM_DATE_UNREACHABLE_ERROR } from '@/time/eventForm';
import type { RecordDraft, RewardValue } from '@/time/recordForm/draft';
import { DEFAULT_DURATION_MIN, endOfWholeDays } from '@/time/recordForm/durations';
import { seriesPayload } from '@/time/recordForm/repeats';
import type { WallTime } from '@/time/recordForm/wallTime';
import { type WallDate, wallDateTimeToUtc } from '@/time/wallDate';
import { seriesEnd } from './phrase/seriesEnd';

/** How long a typed event lasts, unless the ticket says otherwise. */
export const EVENT_MINUTES = DEFAULT_DURATION_MIN;

/**
 * `kind` tells which body is present, and with it which sort of request to make.
 */
export type QuickRequest =
  | { kind: 'record'; body: CreateEventRequest }
  | { kind: 'purchases'; body: CreatePurchasesBatchRequest }
  | { kind: 'error'; message: string };

export type CreateRecordInput = {
  requestKey: string;
  title: string;
  date: WallDate | null;
  time: WallTime | null;
  location: string;
  description: string;
  participantIds: string[];
  onlyMine: boolean;
  timeZone: string;
  /** The member's own time zone, which may not be the phone's. */
  memberZone: string;
  /**
   * In minutes. Without it an event is built with no end; `quickRequest` fills in the default for
   * drafts that have none.
   */
  durationMin?: number;
  repeat?: CreateRepeat;
  reminderOffsetsMin?: ReminderValue[];
  reward?: RewardValue;
};

/**
 * Exactly one of the two is null, so a test of `body` also tells the compiler that `error` is a
 * string.
 */
type Built = { body: CreateEventRequest; error: null } | { body: null; error: string };

/** The request for a draft, or why there can be none. The service checks the lengths of texts. */
export function quickRequest(
  draft: RecordDraft,
  given: Pick<CreateRecordInput, 'requestKey' | 'timeZone' | 'memberZone'>,
): QuickRequest {
  if (draft.kind === 'purchase') {
    if (draft.items.length === 0) return { kind: 'error', message: 'Напиши, что купить' };
    // False when the author made no choice; spreading false adds nothing, so the items go out
    // without a visibility.
    const seen = draft.onlyMine !== undefined && { visibility: visibilityOf(draft.onlyMine) };
    return { kind: 'purchases', body: { items: draft.items.map((title) => ({ title, ...seen })) } };
  }
  // Purchases have left by now, and whatever isn't an event is built as a task.
  const kind = draft.kind === 'event' ? 'event' : 'task';
  // Missing texts become empty strings, which the builder leaves out again. Reminders are passed
  // on only with a day, as they are offsets from a start.
  const built = buildCreateRequest(kind, {
    ...given,
    title: draft.title,
    date: draft.day,
    time: draft.time,
    location: draft.location ?? '',
    description: draft.note ?? '',
    participantIds: draft.participantIds,
    onlyMine: draft.onlyMine === true,
    durationMin: draft.durationMin ?? EVENT_MINUTES,
    repeat: kind === 'event' ? seriesOf(draft) : choreOf(draft),
    reminderOffsetsMin: draft.day ? draft.reminders : undefined,
    reward: draft.reward,
  });
  return built.body
    ? { kind: 'record', body: built.body }
    : { kind: 'error', message: built.error };
}

/**
 * The end is worked out from the first day that matches the weekdays, which may be later than the
 * draft's day: Wednesday, 5 March with a Friday repeat counts from the 7th.
 */
const seriesOf = (draft: RecordDraft) =>
  draft.day
    ? seriesPayload(draft.repeat, draft.day, (first) => seriesEnd(draft, first))
    : undefined;

/** A task repeats only for stars, and then without an end. */
const choreOf = ({ repeat, reward }: RecordDraft) =>
  repeat && reward?.stars ? { weekdays: repeat, endsOn: null } : undefined;

/** Fields without a value are left out, never sent empty. */
export function buildCreateRequest(kind: 'event' | 'task', input: CreateRecordInput): Built {
  const { title, date, time, participantIds, durationMin, reminderOffsetsMin, repeat, reward } =
    input;
  const isEvent = kind === 'event';
  // The first failed check decides the message, so a draft with neither title nor date is asked
  // for its title. A title of blanks counts as missing.
  if (!title.trim()) return refuse(isEvent ? 'Напиши, что за событие' : 'Напиши, что за задача');
  if (isEvent && !date) return refuse('Выбери дату события');
  // For whole days, the service expects the member's time zone.
  const start = date && wallDateTimeToUtc(date, time, time ? input.timeZone : input.memberZone);
  // The conversion gives nothing for a day that the zone never had, such as 30 December 2011 in
  // Samoa. A task without a date passes, with a null start.
  if (date && !start) return refuse(FORM_DATE_UNREACHABLE_ERROR);

  const end = isEvent && start && durationMin ? endOf(start, durationMin, input) : null;
  const location = isEvent ? input.location.trim() : '';
  const description = input.description.trim();
  // Spreading null, false, undefined or an empty string adds no key, which is how fields are left
  // out. An empty list of reminders is still sent, because an empty array is truthy, whereas an
  // empty list of participants is dropped by its length. `startsAt` is present even for an undated
  // task, as null.
  const body: CreateEventRequest = {
    requestKey: input.requestKey,
    recordType: isEvent ? 'EVENT' : 'TASK',
    title,
    startsAt: start?.toISOString() ?? null,
    ...(start && { allDay: !time }),
    ...(end && { endsAt: end.toISOString() }),
    ...(location && { location }),
    ...(description && { description }),
    ...(participantIds.length > 0 && { participantIds }),
    ...(reminderOffsetsMin && { reminderOffsetsMin }),
    ...(repeat && { repeat }),
    ...(!isEvent && reward?.stars && { rewardStars: reward.stars, needsCheck: reward.needsCheck }),
    visibility: visibilityOf(input.onlyMine),
  };
  return { body, error: null };
}

const visibilityOf = (onlyMine: boolean): EventVisibility => (onlyMine ? 'PRIVATE' : 'FAMILY');

const refuse = (error: string): Built => ({ body: null, error });

/** An event without a time lasts a day or, if it doesn't repeat, several. */
function endOf(
  start: Date,
  minutes: number,
  { date, time, repeat, memberZone }: CreateRecordInput,
) {
  // Adds elapsed time, so 90 minutes stay 90 minutes even if the clocks change in between.
  if (time) return new Date(start.getTime() + minutes * MS_PER_MINUTE);
  // Counted in the member's zone, like the start of a whole day; in another zone the two ends
  // would not fit together.
  return date && !repeat ? endOfWholeDays(date, minutes, memberZone) : null;
}

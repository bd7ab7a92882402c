import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import type { ClarificationField } from '@/contracts/chat/clarifications';
import { MAX_MESSAGE_RECORDS } from '@/contracts/chat/constants';
import type { RepeatEnd, SourceQuoteKind } from '@/contracts/chat/records';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { usualReminders } from '@/contracts/rules/usualReminders';
import { addMonthsWall, DEFAULT_REPEAT_MONTHS } from '@/time/recordForm/repeats';
import { timelyReminders } from '@/time/recordForm/timelyReminders';
import { dayRange, wallOfInstant } from '@/time/wallDate';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import type { Heard } from '../words/heard';
import type { Reply } from '../words/reply';
import { DAY_UNKNOWN, type DraftRecord, UNTITLED } from './readRecord';
import { withSimilar } from './similar';

export function quoteKindOf({ store }: Service, { messageId }: Heard): SourceQuoteKind {
  const entry = store.chat.get(messageId)?.entry;
  return entry?.kind === 'user' ? entry.inputType : 'text';
}

export const withRecord = (card: CardPayload, record: DraftRecord): CardPayload => ({
  ...card,
  records: card.records.map((one) => (one.recordIndex === record.recordIndex ? record : one)),
});

/** The card with further records at its end. */
export function withMore(card: CardPayload, more: DraftRecord[]): CardPayload {
  const next = Math.max(...card.records.map(({ recordIndex }) => recordIndex)) + 1;
  const records = more.map((one, at) => ({ ...one, recordIndex: next + at }));
  return { ...card, records: [...card.records, ...records].slice(0, MAX_MESSAGE_RECORDS) };
}

export const endingAt = (record: DraftRecord, end: Date): DraftRecord => ({
  ...record,
  recurrence: record.recurrence && { ...record.recurrence, endsOn: end.toISOString() as RepeatEnd },
});

/**
 * A weekly class gets the same default end as in the app's form. If it takes up most days of the
 * week, the assistant asks for the end.
 */
export function withUsualEnd(record: DraftRecord, timeZone: string): DraftRecord {
  const { recurrence } = record;
  return (recurrence?.weekdays.length ?? 0) > 3 ? record : withDefaultEnd(record, timeZone);
}

export function withDefaultEnd(record: DraftRecord, timeZone: string): DraftRecord {
  const { recordType, startsAt, recurrence } = record;
  const isEnding = startsAt && recurrence?.endsOn && recurrence.endsOn > startsAt;
  if (recordType !== 'EVENT' || !startsAt || !recurrence || isEnding) return record;
  const last = addMonthsWall(wallOfInstant(startsAt, { timeZone }), DEFAULT_REPEAT_MONTHS);
  return endingAt(record, dayRange(last, { timeZone }).from);
}

/** Meetings and appointments need a time of day. */
const NEEDS_HOUR = /^(?:встреча|прием)/;

function lackOf(record: DraftRecord): ClarificationField | null {
  const { recordType, title, startsAt, recurrence, reminderOffsetsMin, sourceQuote, missing } =
    record;
  const isEvent = recordType === 'EVENT';
  if (title === UNTITLED) return 'title';
  if (DAY_UNKNOWN.test(sourceQuote ?? '')) return null;
  if (missing) return 'startsAt';
  // A task can do without a day, unless it has a reminder.
  if (!startsAt) return isEvent || reminderOffsetsMin?.length ? 'startsAt' : null;
  const isHourless = !record.hasExplicitTime && missing !== null;
  if (isEvent && isHourless && NEEDS_HOUR.test(normalizePhrase(title))) return 'startsAt';
  return isEvent && recurrence && !recurrence.endsOn ? 'seriesUntil' : null;
}

/**
 * Replaces usual reminders that don't suit the record, and those that would already be in the past,
 * such as «за день» for tomorrow morning: the card only promises reminders that will come.
 */
export function withFittingReminders(record: CardRecord, card: CardPayload, now: Date): CardRecord {
  const { startsAt, hasExplicitTime, recurrence } = record;
  const { timezone, reminderOffsetsMin: usual } = card;
  if (recurrence) {
    const isEvent = record.recordType === 'EVENT';
    const series = { isEvent, hasTime: hasExplicitTime, repeat: recurrence };
    const suited = usualReminders(usual, series);
    const isLeftOpen = record.reminderOffsetsMin === null && suited !== usual;
    return isLeftOpen ? { ...record, reminderOffsetsMin: suited } : record;
  }
  const wanted = record.reminderOffsetsMin ?? usual;
  const start = { startsAt, timezone, allDay: !hasExplicitTime };
  const fitted = timelyReminders(wanted, start, { now, me: card });
  return fitted === wanted ? record : { ...record, reminderOffsetsMin: fitted };
}

/** Whether nobody has asked for the record's reminders. */
export function hasUsualReminders(record: CardRecord, card: CardPayload, now: Date): boolean {
  const open = { ...record, reminderOffsetsMin: null };
  const { reminderOffsetsMin } = withFittingReminders(open, card, now);
  return `${reminderOffsetsMin}` === `${record.reminderOffsetsMin}`;
}

/** «Лёва: убрать комнату»: he has to see it, even if the author's new records are private. */
export function shownToDoers(me: MemberRow, card: CardPayload): CardPayload {
  const isGiven = ({ recordType, participantIds }: CardRecord) =>
    recordType === 'TASK' && participantIds.some((id) => id !== me.id);
  if (card.visibility === 'FAMILY') return card;
  const records = card.records.map((record) =>
    isGiven(record) ? { ...record, visibility: record.visibility ?? 'FAMILY' } : record,
  );
  return { ...card, records };
}

export function cardReply(service: Service, me: MemberRow, card: CardPayload): Reply {
  const records = card.records.map((one) => withFittingReminders(one, card, service.now()));
  const shown = shownToDoers(me, { ...card, records });
  return {
    delivery: { type: 'card', payload: withSimilar(service, me, shown) },
    status: 'AWAITING_CONFIRMATION',
  };
}

/** The card, or the question about what it still lacks. */
export function cardOrQuestion(service: Service, me: MemberRow, card: CardPayload): Reply {
  const lacking: DraftRecord | undefined = card.records.find(lackOf);
  const field = lacking && lackOf(lacking);
  if (!field) return cardReply(service, me, card);

  const { recordIndex, recordType, missing } = lacking;
  const startsAt = missing === 'day' ? null : lacking.startsAt;
  // The usual question about a task is for its day.
  const isForHour = missing === 'hour' && startsAt && recordType === 'TASK';
  return {
    delivery: {
      type: 'clarification',
      payload: {
        messageId: card.messageId,
        field,
        recordType,
        hasDate: startsAt !== null,
        ...(startsAt && { startsAt }),
        recordIndex,
        timezone: card.timezone,
        ...(isForHour && { text: 'Во сколько?' }),
      },
    },
    memo: { card, recordIndex },
    status: 'AWAITING_CLARIFICATION',
  };
}

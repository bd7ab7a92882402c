import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import type { ClarificationField } from '@/contracts/chat/clarifications';
import type { RepeatEnd } from '@/contracts/chat/records';
import { parseWhenText } from '@/contracts/rules/phrase/parseWhenText';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import { parseReminderOffsetsMin } from '@/contracts/rules/reminderPhrase';
import { firstOccurrenceFrom } from '@/contracts/rules/repeats';
import { findZonedTime, getZonedParts } from '@/contracts/rules/zonedTime';
import { canSee, createRecord } from '../records';
import type { EventRow } from '../rows';
import type { Service } from '../service';
import { asTitle, type Heard, leaveOut, peopleIn, repeatIn } from './heard';
import type { Reply } from './reply';

/** What a question about an unfinished card remembers, to finish it with the answer. */
export type Draft = { card: CardPayload; recordIndex: number };

/** The phrase's day and time; one that no clock shows counts as not said. */
export function whenIn(text: string, { now, timeZone }: Heard) {
  try {
    return parseWhenText(text, { now, timeZone });
  } catch (error) {
    if (error instanceof RangeError) return null;
    throw error;
  }
}

/** «…, напомни за час» */
function remindersIn(text: string): { values: number[]; text: string } | null {
  const [wish] = /[,.]?\s*напомни(?:ть)?\s.+$/i.exec(text) ?? [];
  const values = wish && parseReminderOffsetsMin(wish.replace(/^[,.\s]+/, ''));
  return values ? { values, text: normalizePhrase(wish) } : null;
}

/** «позвонить», «напомни забрать»: something to do rather than somewhere to be. */
const isTask = (title: string) => /^[а-яё]+(?:ть|ти|чь)(?:ся)?(?![а-яё])/i.test(title);

export const dayOf = (instant: string | Date, zone: string) => {
  const { year, month, day } = getZonedParts(instant, zone);
  return `${year}-${month}-${day}`;
};

/** Records of the same day under the same name. */
function similarTo(
  service: Service,
  { me, timeZone }: Heard,
  title: string,
  startsAt: Date | null,
) {
  if (!startsAt) return [];
  return service.store.events
    .ofFamily(me.familyId)
    .filter(
      (row): row is EventRow & { startsAt: string } =>
        row.startsAt !== null &&
        row.status === 'CONFIRMED' &&
        canSee(me, row) &&
        normalizePhrase(row.title) === normalizePhrase(title) &&
        dayOf(row.startsAt, timeZone) === dayOf(startsAt, timeZone),
    )
    .slice(0, 3)
    .map(({ id, startsAt: at, allDay }) => ({
      eventId: id,
      startsAt: at,
      hasExplicitTime: !allDay,
    }));
}

function readRecord(service: Service, heard: Heard, text: string, recordIndex: number): CardRecord {
  const reminders = remindersIn(text);
  const said = reminders ? leaveOut(text, [reminders.text]) : text;
  const repeat = repeatIn(normalizePhrase(said));
  const rest = repeat ? leaveOut(said, [repeat.text]) : said;
  const when = whenIn(rest, heard);
  const title = leaveOut(rest, when?.fragments ?? []).replace(/^(?:Запиши|Добавь)(?:те)?\s+/i, '');

  let startsAt = when?.startsAt ?? null;
  if (repeat && !when?.hasDate) {
    const time = when && getZonedParts(when.startsAt, heard.timeZone);
    const timeMinutes = time ? time.hour * 60 + time.minute : null;
    const rule = { weekdays: repeat.weekdays, cadence: null, endsOn: null, timeMinutes };
    const today = getZonedParts(heard.now, heard.timeZone);
    startsAt = firstOccurrenceFrom(rule, today, heard.timeZone);
  }
  const people = peopleIn({ ...heard, norm: normalizePhrase(text) });

  return {
    recordIndex,
    recordType: isTask(title) ? 'TASK' : 'EVENT',
    title: asTitle(title) || 'Без названия',
    startsAt: startsAt?.toISOString() ?? null,
    hasExplicitTime: when?.hasTime ?? false,
    location: null,
    details: null,
    rewardStars: null,
    participants: people.map((member) => member.profile.displayName),
    participantIds: people.map((member) => member.id),
    durationMin: null,
    similarEvents: similarTo(service, heard, title, startsAt),
    recurrence: repeat && { weekdays: repeat.weekdays, endsOn: null, cadence: null },
    reminderOffsetsMin: reminders?.values ?? null,
    sourceQuote: text.slice(0, 300),
    sourceQuoteOrigin: 'message',
  };
}

export const cardOf = ({ me, messageId, timeZone }: Heard, records: CardRecord[]): CardPayload => ({
  messageId,
  records,
  timezone: timeZone,
  reminderOffsetsMin: me.profile.defaultReminderOffsetsMin,
  visibility: me.profile.defaultRecordVisibility,
  dayReminderMinute: me.profile.dayReminderMinute,
});

/** The card, or the question about what it still lacks. */
export function cardOrQuestion(card: CardPayload): Reply {
  const lacking = card.records.find(
    ({ recordType, startsAt, recurrence, reminderOffsetsMin }) =>
      // A task can wait without a day, unless there is something to remind of.
      (!startsAt && (recordType === 'EVENT' || reminderOffsetsMin?.length)) ||
      (recordType === 'EVENT' && recurrence && !recurrence.endsOn),
  );
  if (!lacking)
    return { delivery: { type: 'card', payload: card }, status: 'AWAITING_CONFIRMATION' };

  const field: ClarificationField = lacking.startsAt ? 'seriesUntil' : 'startsAt';
  const { recordIndex, recordType } = lacking;
  return {
    delivery: {
      type: 'clarification',
      payload: {
        messageId: card.messageId,
        field,
        recordType,
        hasDate: lacking.startsAt !== null,
        recordIndex,
        timezone: card.timezone,
      },
    },
    memo: { card, recordIndex } satisfies Draft,
    status: 'AWAITING_CLARIFICATION',
  };
}

function atTimeOf(day: string, time: Date, { timeZone }: Heard): Date {
  const { hour, minute } = getZonedParts(time, timeZone);
  return findZonedTime({ ...getZonedParts(day, timeZone), hour, minute }, timeZone) ?? time;
}

/** The answer to a question about the card put into its place; null when it can't be read. */
export function withAnswer({ card, recordIndex }: Draft, answer: Heard): CardPayload | null {
  const when = whenIn(answer.text, answer);
  if (!when) return null;
  const records = card.records.map((record) => {
    if (record.recordIndex !== recordIndex) return record;
    if (record.startsAt && record.recurrence && !record.recurrence.endsOn) {
      const endsOn = when.startsAt.toISOString() as RepeatEnd;
      return { ...record, recurrence: { ...record.recurrence, endsOn } };
    }
    // «в 11» about a record that has its day means that day.
    const isTimeOnly = record.startsAt !== null && !when.hasDate;
    const startsAt = isTimeOnly
      ? atTimeOf(record.startsAt ?? '', when.startsAt, answer)
      : when.startsAt;
    return { ...record, startsAt: startsAt.toISOString(), hasExplicitTime: when.hasTime };
  });
  return { ...card, records };
}

const PART = /\s*(?:[;\n]|,?\s+а ещё)\s*/i;

/** «стоматолог завтра в 10» becomes a card; «запиши стоматолога» is asked when. */
export function propose(service: Service, heard: Heard): Reply | null {
  const wantsRecord = /^(?:запиши|добавь|встреча|запись)/.test(heard.norm);
  if (!wantsRecord && !whenIn(heard.text, heard) && !repeatIn(heard.norm)) return null;
  const parts = heard.text.split(PART).filter(Boolean).slice(0, 30);
  const records = parts.map((part, index) => readRecord(service, heard, part, index));
  return cardOrQuestion(cardOf(heard, records));
}

/** «напомни позвонить бабушке завтра в 10» is clear enough to be saved at once. */
export function remind(service: Service, heard: Heard): Reply | null {
  const [, wish] = /^напомни(?:ть)?(?:\s+(?:мне|нам))?[\s,]+(.+)$/is.exec(heard.text) ?? [];
  if (!wish) return null;
  const record: CardRecord = {
    ...readRecord(service, heard, wish, 0),
    recordType: 'TASK',
    reminderOffsetsMin: [0],
  };
  const card = cardOf(heard, [record]);
  if (!record.startsAt) return cardOrQuestion(card);
  const row = saveRecord(service, heard.me, card, record);
  const saved = { ...card, records: [{ ...record, autoConfirmed: true }] };
  return {
    delivery: { type: 'card', payload: saved },
    memo: { saved: [row.id] },
    status: 'CONFIRMED',
  };
}

/** A card's record as it goes into the calendar. */
export function saveRecord(
  service: Service,
  me: Heard['me'],
  card: CardPayload,
  record: CardRecord,
): EventRow {
  const { startsAt, durationMin, recurrence, hasExplicitTime } = record;
  const isEvent = record.recordType === 'EVENT' && startsAt !== null;
  const endsAt =
    isEvent && durationMin
      ? new Date(Date.parse(startsAt) + durationMin * 60_000).toISOString()
      : null;
  const end = recurrence?.endsOn && getZonedParts(recurrence.endsOn, card.timezone);
  const lastDay =
    end && new Date(Date.UTC(end.year, end.month - 1, end.day)).toISOString().slice(0, 10);
  return createRecord(
    service,
    me,
    {
      recordType: isEvent ? 'EVENT' : 'TASK',
      title: record.title,
      startsAt,
      endsAt,
      allDay: startsAt !== null && !hasExplicitTime,
      location: record.location,
      description: record.details,
      participantIds: record.participantIds.length > 0 ? record.participantIds : [me.id],
      reminderOffsetsMin: record.reminderOffsetsMin ?? card.reminderOffsetsMin,
      visibility: record.visibility ?? card.visibility,
      rewardStars: record.rewardStars,
      repeat: recurrence ? { ...recurrence, endsOn: lastDay || null } : undefined,
    },
    { kind: 'TEXT', senderId: me.id, receivedAt: service.now().toISOString() },
  );
}

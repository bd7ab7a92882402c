import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import type { ClarificationField } from '@/contracts/chat/clarifications';
import type { RepeatEnd, SourceQuoteKind } from '@/contracts/chat/records';
import type { ParsedWhen } from '@/contracts/rules/phrase/parseWhenText';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { addMonthsWall, DEFAULT_REPEAT_MONTHS } from '@/time/recordForm/repeats';
import { timelyReminders } from '@/time/recordForm/timelyReminders';
import { dayKeyOfInstant, dayRange, wallOfInstant } from '@/time/wallDate';
import { atTimeOf } from '../movedRecord';
import type { MemberRow } from '../rows';
import type { Service } from '../service';
import { asTitle, type Heard, hasSubject, leaveOut, membersIn, whenIn } from './heard';
import { likeness } from './likeness';
import { asParticipants, DAY_UNKNOWN, UNTITLED } from './readRecord';
import type { Reply } from './reply';
import { withSimilar } from './similar';

/** An incomplete card, stored with the question whose answer will complete it. */
export type Draft = { card: CardPayload; recordIndex: number };

export function quoteKindOf({ store }: Service, { messageId }: Heard): SourceQuoteKind {
  const entry = store.chat.get(messageId)?.entry;
  return entry?.kind === 'user' ? entry.inputType : 'text';
}

export const withRecord = (card: CardPayload, record: CardRecord): CardPayload => ({
  ...card,
  records: card.records.map((one) => (one.recordIndex === record.recordIndex ? record : one)),
});

const endingAt = (record: CardRecord, end: Date): CardRecord => ({
  ...record,
  recurrence: record.recurrence && { ...record.recurrence, endsOn: end.toISOString() as RepeatEnd },
});

/**
 * A weekly class gets the same default end as in the app's form. If it takes up most days of the
 * week, the assistant asks for the end.
 */
export function withUsualEnd(record: CardRecord, timeZone: string): CardRecord {
  const { recordType, startsAt, recurrence } = record;
  if (recordType !== 'EVENT' || !startsAt || !recurrence || recurrence.weekdays.length > 3) {
    return record;
  }
  const last = addMonthsWall(wallOfInstant(startsAt, { timeZone }), DEFAULT_REPEAT_MONTHS);
  return endingAt(record, dayRange(last, { timeZone }).from);
}

/** Meetings and appointments need a time of day. */
const NEEDS_HOUR = /^(?:встреча|прием)/;

function lackOf(record: CardRecord): ClarificationField | null {
  const { recordType, title, startsAt, recurrence, reminderOffsetsMin, sourceQuote } = record;
  const isEvent = recordType === 'EVENT';
  if (title === UNTITLED) return 'title';
  if (DAY_UNKNOWN.test(sourceQuote ?? '')) return null;
  // A task can do without a day, unless it has a reminder.
  if (!startsAt) return isEvent || reminderOffsetsMin?.length ? 'startsAt' : null;
  if (isEvent && !record.hasExplicitTime && NEEDS_HOUR.test(normalizePhrase(title))) {
    return 'startsAt';
  }
  return isEvent && recurrence && !recurrence.endsOn ? 'seriesUntil' : null;
}

/**
 * Replaces reminders that would already be in the past, such as «за день» for tomorrow morning: the
 * card only promises reminders that will come.
 */
function withTimelyReminders(record: CardRecord, card: CardPayload, now: Date): CardRecord {
  const { startsAt, hasExplicitTime, recurrence } = record;
  if (recurrence) return record;
  const { timezone, dayReminderMinute } = card;
  const wanted = record.reminderOffsetsMin ?? card.reminderOffsetsMin;
  const start = { startsAt, timezone, allDay: !hasExplicitTime };
  const fitted = timelyReminders(wanted, start, { now, dayReminderMinute });
  return fitted === wanted ? record : { ...record, reminderOffsetsMin: fitted };
}

export function cardReply(service: Service, me: MemberRow, card: CardPayload): Reply {
  const records = card.records.map((one) => withTimelyReminders(one, card, service.now()));
  return {
    delivery: { type: 'card', payload: withSimilar(service, me, { ...card, records }) },
    status: 'AWAITING_CONFIRMATION',
  };
}

/** The card, or the question about what it still lacks. */
export function cardOrQuestion(service: Service, me: MemberRow, card: CardPayload): Reply {
  const lacking = card.records.find(lackOf);
  const field = lacking && lackOf(lacking);
  if (!field) return cardReply(service, me, card);

  const { recordIndex, recordType, startsAt } = lacking;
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
      },
    },
    memo: { card, recordIndex } satisfies Draft,
    status: 'AWAITING_CLARIFICATION',
  };
}

/** «в 11» keeps the record's day, «в субботу» its time. */
export function atWhen(
  record: CardRecord,
  when: Pick<ParsedWhen, 'startsAt' | 'hasDate' | 'hasTime'>,
  zone: string,
): CardRecord {
  const { startsAt: before } = record;
  const keepsTime = !when.hasTime && record.hasExplicitTime;
  const day = when.hasDate || !before ? when.startsAt : before;
  const time = keepsTime && before ? before : when.startsAt;
  const startsAt = atTimeOf(time, day, zone) ?? when.startsAt;
  return {
    ...record,
    startsAt: startsAt.toISOString(),
    hasExplicitTime: when.hasTime || keepsTime,
  };
}

/** «В 7», said at noon about a meeting today, is seven in the evening. */
function stillAhead(record: CardRecord, { now, timeZone }: Heard): CardRecord {
  const { startsAt, hasExplicitTime } = record;
  if (!startsAt || !hasExplicitTime || new Date(startsAt) >= now) return record;
  const later = new Date(Date.parse(startsAt) + 12 * 3_600_000);
  const isSameDay =
    dayKeyOfInstant(later, { timeZone }) === dayKeyOfInstant(startsAt, { timeZone });
  return isSameDay && later > now ? { ...record, startsAt: later.toISOString() } : record;
}

/** «до июня»: May is the last month. */
const UNTIL_MONTH = /^до\s(?=(?:янв|фев|мар|апр|ма|июн|июл|авг|сен|окт|ноя|дек)[а-я]+$)/i;

/**
 * The record completed with the answer. Null if the answer can't be read or is about something
 * else.
 */
export function withAnswer(record: CardRecord, field: ClarificationField, answer: Heard) {
  const { timeZone } = answer;
  // If only the time is missing, «18» is an hour.
  const isHour = field === 'startsAt' && record.startsAt && /^\d{1,2}$/.test(answer.text);
  const isMonth = field === 'seriesUntil' && UNTIL_MONTH.test(answer.text);
  const text = isHour ? `в ${answer.text}` : answer.text.replace(UNTIL_MONTH, 'до 1 ');
  const when = whenIn(text, answer);
  if (field === 'title') {
    // After «Завтра», the answer «врач в 9» has the time as well as the title. It may also be only
    // the time.
    const isTime = when?.hasTime && !when.hasDate && !record.hasExplicitTime;
    const title = asTitle(isTime ? leaveOut(text, when.fragments) : text);
    if (!isTime && (!title || /^(?:да|нет|ок|ага)[^а-я]*$/.test(answer.norm))) return null;
    return { ...(isTime ? atWhen(record, when, timeZone) : record), title: title || record.title };
  }
  if (!when) return null;
  const rest = leaveOut(text, when.fragments);
  if (hasSubject(rest, answer) && likeness(rest, record.title) === 0) return null;
  if (field !== 'seriesUntil') {
    const { named } = membersIn(answer);
    const whose = named.length > 0 && asParticipants(named);
    return stillAhead({ ...atWhen(record, when, timeZone), ...whose }, answer);
  }

  const dayOf = (instant: Date | string) => dayKeyOfInstant(instant, { timeZone });
  const isInTime = when.hasDate && dayOf(when.startsAt) >= dayOf(record.startsAt ?? answer.now);
  const last = isMonth ? new Date(when.startsAt.getTime() - MS_PER_DAY) : when.startsAt;
  return isInTime ? endingAt(record, last) : null;
}

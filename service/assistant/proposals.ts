/*
 * Turns what somebody wrote into calendar records on a card. For a proposal, the text is split
 * into parts, each part is read into one record, and the card goes to cardOrQuestion for the
 * reply. A reminder request is read the same way as a single wish, but as soon as it has a start
 * it is saved and answered with a confirmed card. Reading works by subtraction: reminder, repeat
 * and date words are taken out one after another, and the title is what is left.
 */
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { matchRepeat } from '@/contracts/rules/phrase/matchRepeat';
import { soundsLikeTask } from '@/contracts/rules/phrase/title';
import { normalizePhrase } from '@/contracts/rules/phrase/words';
import { firstOccurrenceFrom } from '@/contracts/rules/repeats';
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { dayKeyOfInstant } from '@/time/wallDate';
import { sourceOf } from '../chatBook';
import { createRecord } from '../records';
import type { EventRow } from '../rows';
import type { Service } from '../service';
import { canSee } from '../visibility';
import { cardOrQuestion } from './drafts';
import { asTitle, type Heard, leaveOut, peopleIn, remindersIn, whenIn } from './heard';
import type { Reply } from './reply';

/** Records of the same day under the same name. */
function similarTo(
  service: Service,
  { me, timeZone }: Heard,
  title: string,
  startsAt: Date | null,
) {
  // Without a start there is no day to compare, so nothing counts as similar.
  if (!startsAt) return [];
  // Both sides are turned into a day in the user's zone. At UTC+3, 22:30Z is already 01:30 of the
  // next day, so comparing UTC dates would miss matches.
  const day = dayKeyOfInstant(startsAt, { timeZone });
  return service.store.events
    .ofFamily(me.familyId)
    .filter(
      (row): row is EventRow & { startsAt: string } =>
        row.startsAt !== null &&
        row.status === 'CONFIRMED' &&
        canSee(me, row) &&
        normalizePhrase(row.title) === normalizePhrase(title) &&
        dayKeyOfInstant(row.startsAt, { timeZone }) === day,
    )
    .slice(0, 3)
    .map(({ id, startsAt: at, allDay }) => ({
      eventId: id,
      startsAt: at,
      hasExplicitTime: !allDay,
    }));
}

/**
 * Each step works on what the step before left over, so the order matters: a repeat is sought only
 * once the reminder's words are gone, and whenIn no longer sees either of them.
 */
function readRecord(service: Service, heard: Heard, text: string, recordIndex: number): CardRecord {
  const reminders = remindersIn(text);
  const said = reminders ? leaveOut(text, [reminders.text]) : text;
  const repeat = matchRepeat(normalizePhrase(said));
  const rest = repeat ? leaveOut(said, [repeat.text]) : said;
  const when = whenIn(rest, heard);
  const title = leaveOut(rest, when?.fragments ?? []).replace(/^(?:Запиши|Добавь)(?:те)?\s+/i, '');

  let startsAt = when?.startsAt ?? null;
  // A repeat without a date gets its start from the rule: the first occurrence counted from today.
  // Only the clock time is taken from `when`, as minutes since midnight, so 10:30 becomes 630;
  // with no `when` it stays null. If a date was given, that date stands.
  if (repeat && !when?.hasDate) {
    const time = when && getZonedParts(when.startsAt, heard.timeZone);
    const timeMinutes = time ? time.hour * 60 + time.minute : null;
    const rule = { weekdays: repeat.weekdays, cadence: null, endsOn: null, timeMinutes };
    const today = getZonedParts(heard.now, heard.timeZone);
    startsAt = firstOccurrenceFrom(rule, today, heard.timeZone);
  }
  // People are sought in the whole part, so a name is found even if its words were taken out of
  // the title.
  const people = peopleIn({ ...heard, norm: normalizePhrase(text) });

  return {
    recordIndex,
    recordType: soundsLikeTask(title) ? 'TASK' : 'EVENT',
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

/**
 * «стоматолог в 10; бассейн в 12» gives two parts. A plain comma doesn't split; it has to be
 * followed by «а ещё».
 */
const PART = /\s*(?:[;\n]|,?\s+а ещё)\s*/i;

/** «стоматолог завтра в 10» becomes a card; «запиши стоматолога» is asked when. */
export function propose(service: Service, heard: Heard): Reply | null {
  const wantsRecord = /^(?:запиши|добавь|встреча|запись)/.test(heard.norm);
  // Null means that this is no proposal: no opening verb or noun, no date or time, and no repeat.
  if (!wantsRecord && !whenIn(heard.text, heard) && !matchRepeat(heard.norm)) return null;
  // Empty parts, such as the one after a closing semicolon, are dropped before the index is given
  // out, so recordIndex has no gaps.
  const parts = heard.text.split(PART).filter(Boolean).slice(0, 30);
  const records = parts.map((part, index) => readRecord(service, heard, part, index));
  return cardOrQuestion(cardOf(heard, records));
}

/** «напомни позвонить бабушке завтра в 10» is clear enough to be saved at once. */
export function remind(service: Service, heard: Heard): Reply | null {
  // The `s` flag lets the wish run over several lines, and it stays one record. Without a match,
  // the empty array leaves `wish` undefined.
  const [, wish] = /^напомни(?:ть)?(?:\s+(?:мне|нам))?[\s,]+(.+)$/is.exec(heard.text) ?? [];
  if (!wish) return null;
  const record: CardRecord = {
    ...readRecord(service, heard, wish, 0),
    recordType: 'TASK',
    reminderOffsetsMin: [0],
  };
  const card = cardOf(heard, [record]);
  // Only a wish with a start is saved. Otherwise nothing has been written yet when the reply is
  // made.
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
  // An event without a start is stored as a task, and only an event gets an end: a start of 07:00Z
  // with 90 minutes ends at 08:30Z.
  const { startsAt, durationMin, recurrence, hasExplicitTime } = record;
  const isEvent = record.recordType === 'EVENT' && startsAt !== null;
  const endsAt =
    isEvent && durationMin
      ? new Date(Date.parse(startsAt) + durationMin * 60_000).toISOString()
      : null;
  const lastDay =
    recurrence?.endsOn && dayKeyOfInstant(recurrence.endsOn, { timeZone: card.timezone });
  // The card's settings fill in only what is null or undefined on the record, so an empty reminder
  // list is kept as it is. A record without participants falls to the person who saves it.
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
    sourceOf(service, card.messageId),
  );
}

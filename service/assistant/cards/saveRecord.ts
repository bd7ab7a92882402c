/*
 * Turns a record confirmed on a card into a calendar row, either a new one or an update of an
 * existing one. Both ways work out the end with the same helper, write the row, pass it through
 * timelyRecord before storing it, and put the record's purchases on the shopping list under the
 * row's id. They differ in how they treat gaps: a new row gets defaults from the card or the
 * author, while an update keeps the old values.
 */
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { cardRecordVisibility } from '@/contracts/chat/cardVisibility';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { endOfWholeDays } from '@/time/recordForm/durations';
import { dayKeyOfInstant, wallOfInstant } from '@/time/wallDate';
import { addPurchase } from '../../lists/purchases';
import { sourceOf } from '../../messages/chatBook';
import { editRecord } from '../../records/editRecord';
import { startFor } from '../../records/inZone';
import { createRecord } from '../../records/records';
import { timelyRecord } from '../../records/timelyRecord';
import type { EventRow, MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';

/** Saves a card's record in the calendar. */
export function saveRecord(
  service: Service,
  me: MemberRow,
  card: CardPayload,
  record: CardRecord,
): EventRow {
  // An event needs a start, so a record without one is saved as a task whatever its type says.
  // With nobody named, the author becomes the participant. Reminders set to null fall back to
  // those of the card, but an empty list is kept and means none.
  const { startsAt, recurrence, hasExplicitTime } = record;
  const isEvent = record.recordType === 'EVENT' && startsAt !== null;
  // The end of the series is kept as a calendar day in the card's time zone, not as an instant.
  // Without an end this stays empty and is stored as null.
  const lastDay =
    recurrence?.endsOn && dayKeyOfInstant(recurrence.endsOn, { timeZone: card.timezone });
  // «Через неделю» is counted from the first day, which may have been corrected on the card.
  const { cadence = null } = recurrence ?? {};
  const firstDay = startsAt && dayKeyOfInstant(startsAt, { timeZone: card.timezone });
  // Without a start there is no day to count weeks from, and the cadence is passed on as it is.
  const isByWeeks = cadence?.kind === 'weekly' && firstDay;
  const row = createRecord(
    service,
    me,
    {
      recordType: isEvent ? 'EVENT' : 'TASK',
      title: record.title,
      startsAt,
      // The author may have travelled since: the day stays the one that the card shows.
      timezone: card.timezone,
      endsAt: isEvent ? endOf(record, card) : null,
      allDay: startsAt !== null && !hasExplicitTime,
      location: record.location,
      description: record.details,
      participantIds: record.participantIds.length > 0 ? record.participantIds : [me.id],
      reminderOffsetsMin: record.reminderOffsetsMin ?? card.reminderOffsetsMin,
      visibility: cardRecordVisibility(card, record),
      rewardStars: record.rewardStars,
      ...(record.rewardStars && { needsCheck: true }),
      repeat: recurrence
        ? {
            ...recurrence,
            cadence: isByWeeks ? { ...cadence, anchor: firstDay } : cadence,
            endsOn: lastDay || null,
          }
        : undefined,
    },
    sourceOf(service, card.messageId),
  );
  // The row must exist first: purchases take its id and its visibility.
  addPurchasesFor(service, me, record, row);
  // Some reminders may have passed while the card waited for its answer.
  return service.store.events.put(timelyRecord(service, row));
}

/**
 * Updates an existing record with what the card says. Everything else stays, and a private record
 * stays private.
 */
export function replaceRecord(
  service: Service,
  me: MemberRow,
  card: CardPayload,
  record: CardRecord,
  old: EventRow,
): EventRow {
  // Values that the card leaves out are either replaced by the old ones with ?? or not passed at
  // all. An empty list of participants therefore doesn't clear the old people, and no stars on the
  // card doesn't take away a reward. Visibility is only ever passed as PRIVATE, so this call can't
  // open a private record to the family.
  const { participantIds, rewardStars } = record;
  const endsAt = old.recordType === 'EVENT' && endOf(record, card);
  const allDay = !record.hasExplicitTime;
  const said = { startsAt: record.startsAt, allDay, timezone: card.timezone };
  const edited = editRecord(service, me, old, {
    title: record.title,
    startsAt: startFor(old, said) ?? old.startsAt,
    allDay,
    location: record.location ?? old.location,
    description: record.details ?? old.description,
    reminderOffsetsMin: record.reminderOffsetsMin ?? old.reminderOffsetsMin,
    ...(endsAt && { endsAt }),
    ...(participantIds.length > 0 && { participantIds }),
    ...(rewardStars && { rewardStars, needsCheck: true }),
    ...(cardRecordVisibility(card, record) === 'PRIVATE' && { visibility: 'PRIVATE' }),
  });
  const row = service.store.events.put(timelyRecord(service, edited));
  addPurchasesFor(service, me, record, row);
  return row;
}

/**
 * With an explicit hour the length is added as elapsed time: 90 minutes from 10:00 end at 11:30.
 * Without one, the end is worked out in whole days from the first day, and a repeated record gets
 * none. A missing start or length gives null.
 */
function endOf(record: CardRecord, { timezone: timeZone }: CardPayload): string | null {
  const { startsAt, hasExplicitTime, durationMin, recurrence } = record;
  if (!startsAt || !durationMin) return null;
  if (hasExplicitTime) {
    return new Date(Date.parse(startsAt) + durationMin * MS_PER_MINUTE).toISOString();
  }
  const first = wallOfInstant(startsAt, { timeZone });
  const end = recurrence ? null : endOfWholeDays(first, durationMin, timeZone);
  return end?.toISOString() ?? null;
}

function addPurchasesFor(service: Service, me: MemberRow, record: CardRecord, row: EventRow) {
  for (const title of record.purchases ?? []) {
    addPurchase(service, me, { title, visibility: row.visibility }, row.id);
  }
}

/*
 * Stores a confirmed record: its fields, completed from the card's settings, go to createRecord,
 * and then its purchases are added one by one.
 */
import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { dayKeyOfInstant } from '@/time/wallDate';
import { sourceOf } from '../chatBook';
import { addPurchase } from '../purchases';
import { createRecord } from '../records';
import type { EventRow, MemberRow } from '../rows';
import type { Service } from '../service';

/** A card's record as it goes into the calendar. */
export function saveRecord(
  service: Service,
  me: MemberRow,
  card: CardPayload,
  record: CardRecord,
): EventRow {
  const { startsAt, durationMin, recurrence, hasExplicitTime } = record;
  const isEvent = record.recordType === 'EVENT' && startsAt !== null;
  // A duration needs a clock time to count from, so an all-day event gets no end.
  const endsAt =
    isEvent && hasExplicitTime && durationMin
      ? new Date(Date.parse(startsAt) + durationMin * 60_000).toISOString()
      : null;
  // The last day of a repeat is stored as a calendar day in the card's zone, not as an instant.
  const lastDay =
    recurrence?.endsOn && dayKeyOfInstant(recurrence.endsOn, { timeZone: card.timezone });
  // Promised stars also set `needsCheck`; null or zero stars leave it out.
  const row = createRecord(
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
      ...(record.rewardStars && { needsCheck: true }),
      repeat: recurrence ? { ...recurrence, endsOn: lastDay || null } : undefined,
    },
    sourceOf(service, card.messageId),
  );
  // Purchases come after the record because they take its id and the visibility it was stored
  // with.
  for (const title of record.purchases ?? []) {
    addPurchase(service, me, { title, visibility: row.visibility }, row.id);
  }
  return row;
}

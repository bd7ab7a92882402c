import type { CardPayload, CardRecord } from '@/contracts/chat/cards';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import { MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { dayKeyOfInstant } from '@/time/wallDate';
import { canSee } from '../../members/visibility';
import { inZone } from '../../records/inZone';
import type { EventRow, MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';

const NEAR_MS = 3 * MS_PER_DAY;

/** Records of the same name within a few days, the nearest first. */
function namesakesOf(
  { store }: Service,
  me: MemberRow,
  { title, startsAt }: CardRecord,
  timeZone: string,
) {
  if (!startsAt) return [];
  const distance = (row: { startsAt: string }) =>
    Math.abs(Date.parse(row.startsAt) - Date.parse(startsAt));
  return store.events
    .ofFamily(me.familyId)
    .map((row) => inZone(row, timeZone))
    .filter((row): row is EventRow & { startsAt: string } => row.startsAt !== null)
    .filter((row) => row.status === 'CONFIRMED' && !row.completedAt && canSee(me, row))
    .filter((row) => normalizePhrase(row.title) === normalizePhrase(title))
    .filter((row) => distance(row) < NEAR_MS)
    .sort((a, b) => distance(a) - distance(b));
}

/** The card, with the existing records that each of its own might replace. */
export const withSimilar = (service: Service, me: MemberRow, card: CardPayload): CardPayload => ({
  ...card,
  records: card.records.map((record) => ({
    ...record,
    similarEvents: (record.recurrence ? [] : namesakesOf(service, me, record, card.timezone))
      .slice(0, 3)
      .map(({ id, startsAt, allDay }) => ({ eventId: id, startsAt, hasExplicitTime: !allDay })),
  })),
});

/**
 * A record of the same name on the same day. Checked when adding, because it may be newer than the
 * card.
 */
export function duplicateOf(service: Service, me: MemberRow, record: CardRecord, timeZone: string) {
  const day = record.startsAt && dayKeyOfInstant(record.startsAt, { timeZone });
  return namesakesOf(service, me, record, timeZone).find(
    ({ startsAt }) => dayKeyOfInstant(startsAt, { timeZone }) === day,
  );
}

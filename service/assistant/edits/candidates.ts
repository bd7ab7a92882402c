import type {
  EditOfferCandidate,
  EditOfferPayload,
  EditRecordKind,
} from '@/contracts/chat/editOffers';
import { truncateUnits } from '@/contracts/chat/truncate';
import { MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';
import { undoMomentOf } from '@/contracts/rules/undoWindow';
import { MS_PER_MINUTE, nextDayStartOf } from '@/contracts/rules/zonedTime';
import { canSee } from '../../members/visibility';
import type { EventRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { recordsFor } from '../answers/plans';
import type { Heard } from '../words/heard';

/** A candidate during the search. Its participants tell it from other records of the same name. */
export type OpenRecord = EditOfferCandidate & { participantIds: readonly string[] };

export const asCandidate = ({ participantIds: _, ...one }: OpenRecord): EditOfferCandidate => one;

const ofRecord = (row: EventRow): OpenRecord => ({
  eventId: row.id,
  kind: row.recordType,
  title: row.title,
  startsAt: row.startsAt,
  hasExplicitTime: row.startsAt !== null && !row.allDay,
  seriesId: row.seriesId ?? null,
  participantIds: row.participantIds,
});

const undated = (kind: EditRecordKind, eventId: string, text: string): OpenRecord => ({
  eventId,
  kind,
  title: truncateUnits(text, MAX_EVENT_FIELD_LENGTH),
  startsAt: null,
  hasExplicitTime: false,
  participantIds: [],
});

/** Until when a record can still be cancelled or brought back: a trip until its last day is over. */
export const endOf = ({ startsAt, endsAt, allDay, timezone }: EventRow): Date | null =>
  allDay && endsAt ? new Date(endsAt) : undoMomentOf(startsAt, !allDay, timezone);

/** All records of these kinds that the member can see and that aren't over, earliest first. */
export function stillOpen(service: Service, { me, now }: Heard, kinds: EditRecordKind[]) {
  const { store } = service;
  const isOver = (row: EventRow) => row.recordType === 'EVENT' && (endOf(row) ?? now) < now;
  const records = recordsFor(service, me)
    .filter((row) => !row.completedAt && !isOver(row))
    .map(ofRecord);
  const purchases = store.purchases
    .ofFamily(me.familyId)
    .filter((row) => canSee(me, row) && !row.boughtAt)
    .map(({ id, title }) => undated('PURCHASE', id, title));
  const notes = store.notes
    .ofFamily(me.familyId)
    .filter((row) => canSee(me, row))
    .map(({ id, text }) => undated('NOTE', id, text));
  return [...records, ...purchases, ...notes].filter(({ kind }) => kind && kinds.includes(kind));
}

/**
 * Of a series, only one record counts: its next lesson or, for a task, today's turn. Yesterday's may
 * still be open beside it. If it is `done`, a turn counts from a few hours before its time, and one
 * for a whole day once the night is over: at one in the night, the evening's pill is yesterday's.
 */
export function oneOfEachSeries(candidates: OpenRecord[], { now, timeZone }: Heard, done = false) {
  const tomorrow = nextDayStartOf(now, timeZone);
  const inHours = (hours: number) => new Date(now.getTime() + hours * 60 * MS_PER_MINUTE);
  const hasBegun = ({ kind, startsAt, hasExplicitTime }: OpenRecord) => {
    const end = done ? inHours(hasExplicitTime ? 3 : -5) : tomorrow;
    return kind === 'TASK' && startsAt !== null && new Date(startsAt) < end;
  };
  return candidates.filter((one) => {
    if (!one.seriesId) return true;
    const series = candidates.filter(({ seriesId }) => seriesId === one.seriesId);
    return one === (series.findLast(hasBegun) ?? series[0]);
  });
}

/** The offer for only some of its records. Null if none of them is left. */
export function onlyFor(
  offer: EditOfferPayload,
  isMeant: (one: EditOfferCandidate) => boolean,
): EditOfferPayload | null {
  const items = (offer.bulk?.items ?? offer.candidates).filter(isMeant);
  if (items.length === 0) return null;
  const isBulk = offer.bulk && items.length > 1;
  return { ...offer, candidates: items.slice(0, 3), bulk: isBulk ? { items } : undefined };
}

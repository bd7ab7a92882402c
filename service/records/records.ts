import type { z } from 'zod';
import type {
  CalendarEntryDetail,
  createEventRequestSchema,
  EventRepeat,
  EventSource,
} from '@/contracts/calendar';
import { MAX_RECORD_PURCHASES } from '@/contracts/constants';
import { MS_PER_MINUTE } from '@/contracts/rules/zonedTime';
import { isActive } from '@/time/recordTiming';
import { relativesAmong } from '../members/relatives';
import { canSee, seenBy } from '../members/visibility';
import { tellAssigned, tellChanged, tellGone, tellOverlap } from '../messages/familyNews';
import { Refusal } from '../store/refusal';
import type { EventRow, MemberRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { repeatOf } from './repeatRule';
import { laterActiveOnes, startSeries } from './series';

// Creating, cancelling and deleting calendar records, for the app and for the assistant.

type Wish = Omit<z.output<typeof createEventRequestSchema>, 'requestKey' | 'repeat'> & {
  requestKey?: string;
  repeat?: EventRepeat;
  /** The time zone in which the day was chosen, if it isn't the author's present one. */
  timezone?: string;
};

export const findRecord = ({ store }: Service, me: MemberRow, id: string): EventRow =>
  seenBy(me, store.events.get(id), 'Такой записи нет — может, её удалили');

export function detailOf(service: Service, me: MemberRow, row: EventRow): CalendarEntryDetail {
  const purchases = service.store.purchases
    .where('eventId', row.id)
    .filter((one) => canSee(me, one));
  return {
    ...row,
    repeat: repeatOf(service, row)?.repeat ?? null,
    purchases: purchases.slice(0, MAX_RECORD_PURCHASES),
  };
}

export const STARS_ARE_FOR_ADULTS = 'Звёзды назначают взрослые';

/** Brings an instant into one format, so that texts can be compared. */
export const inFull = (instant: string | null | undefined) =>
  instant ? new Date(instant).toISOString() : null;

export const idsAmong = (service: Service, me: MemberRow, ids: readonly string[]) =>
  relativesAmong(service, me, ids).map(({ id }) => id);

export function createRecord(
  service: Service,
  me: MemberRow,
  wish: Wish,
  source: EventSource | null = null,
): EventRow {
  const { store, now } = service;
  const same = wish.requestKey
    ? store.events.where('requestKey', wish.requestKey).find((row) => row.authorId === me.id)
    : undefined;
  if (same) return same;
  if (me.profile.role === 'CHILD' && wish.rewardStars) throw new Refusal(403, STARS_ARE_FOR_ADULTS);

  const createdAt = now().toISOString();
  const { repeat, fromNoteId, ...fields } = wish;
  const record: EventRow = {
    ...fields,
    id: newId(),
    familyId: me.familyId,
    startsAt: inFull(wish.startsAt),
    endsAt: inFull(wish.endsAt),
    timezone: wish.timezone ?? me.profile.timezone,
    location: wish.location || null,
    description: wish.description || null,
    participantIds: idsAmong(service, me, wish.participantIds ?? []),
    authorId: me.id,
    completedAt: null,
    reminderOffsetsMin: wish.reminderOffsetsMin ?? me.profile.defaultReminderOffsetsMin,
    status: 'CONFIRMED',
    createdAt,
    requestKey: wish.requestKey ?? null,
    source,
    updatedAt: createdAt,
    remindFrom: createdAt,
    checkRequestedById: null,
    followsId: null,
  };
  const row = repeat ? startSeries(service, record, repeat) : store.events.put(record);
  const note = fromNoteId ? store.notes.get(fromNoteId) : undefined;
  if (note?.familyId === me.familyId && canSee(me, note)) store.notes.remove(note.id);
  tellAssigned(service, me, row, []);
  tellOverlap(service, me, row);
  return row;
}

export const ONLY_TO_TICK = 'Это дело поставил кто-то другой — его можно только отметить';

export const isLockedFor = (me: MemberRow, { recordType, authorId }: EventRow) =>
  me.profile.role === 'CHILD' && recordType === 'TASK' && authorId !== me.id;

/**
 * Cancels a record, which stays visible. `laterCount`: how many later ones of the series were
 * cancelled as well.
 */
export function cancelRecord(
  service: Service,
  me: MemberRow,
  row: EventRow,
  scope: 'one' | 'series' | undefined,
) {
  const { store, now } = service;
  if (isLockedFor(me, row)) {
    throw new Refusal(403, 'Отменить дело может только тот, кто его записал, или взрослый');
  }
  // The next turn of a task would come by itself, if the task still belonged to its series.
  const isEnded = scope === 'series' && row.recordType === 'TASK';
  const gone = {
    status: 'CANCELLED',
    updatedAt: now().toISOString(),
    ...(isEnded && { seriesId: undefined }),
  } as const;
  const later = scope === 'series' ? laterActiveOnes(service, me, row) : [];
  // Yesterday's turn of a task may still be open.
  const others = isEnded
    ? store.events.where('seriesId', row.seriesId ?? '').filter(isActive)
    : later;
  for (const other of others) store.events.put({ ...other, ...gone });
  const event = store.events.put({ ...row, ...gone });
  if (row.status !== 'CANCELLED') tellChanged(service, me, row, 'cancelled', event);
  return { event, laterCount: later.length };
}

/** Whether the member deletes a record that they have only just written. */
export const isTakenBack = ({ now }: Service, me: MemberRow, { authorId, createdAt }: EventRow) =>
  authorId === me.id && now().getTime() - Date.parse(createdAt) < MS_PER_MINUTE;

/**
 * Deletes a record, together with what was still to be bought for it. `isNews`: its people are told,
 * as if it had been cancelled.
 */
export function deleteRecord(
  service: Service,
  me: MemberRow,
  row: EventRow,
  { fate = 'уже не нужно', isNews = false }: { fate?: string | null; isNews?: boolean } = {},
) {
  const { store } = service;
  if (isLockedFor(me, row)) {
    throw new Refusal(403, 'Удалить дело может только тот, кто его записал, или взрослый');
  }
  for (const purchase of store.purchases.where('eventId', row.id)) {
    // Nobody was asked about those that the member can't see.
    const stays = purchase.boughtAt || !canSee(me, purchase);
    if (stays) store.purchases.put({ ...purchase, eventId: null });
    else store.purchases.remove(purchase.id);
  }
  for (const reminder of store.reminders.ofFamily(row.familyId)) {
    if (reminder.payload.eventId === row.id) store.reminders.remove(reminder.id);
  }
  store.events.remove(row.id);
  const gone: EventRow = isNews ? { ...row, status: 'CANCELLED' } : row;
  if (isNews) tellChanged(service, me, row, 'cancelled', gone);
  if (row.recordType === 'TASK' && !row.completedAt) tellGone(service, me, gone, fate);
}

/*
 * Creates, edits, cancels and deletes calendar records for one family member. A caller gets a row
 * from `findRecord`, which applies the visibility rule, and hands it to the function that makes
 * the change. Editing merges the patch through `patched`, for the record itself and for later ones
 * of its series, and that is where impossible combinations are refused. The row from before the
 * change is kept until the end, because the series helpers and the news need the old state beside
 * the new one.
 */
import type { z } from 'zod';
import type {
  CalendarEntryDetail,
  createEventRequestSchema,
  EventPatch,
  EventRepeat,
  EventSource,
} from '@/contracts/calendar';
import { MAX_RECORD_PURCHASES } from '@/contracts/constants';
import { tellAssigned, tellChanged, tellOverlap } from './familyNews';
import { atTimeOf, movedTo } from './movedRecord';
import { Refusal } from './refusal';
import { relativesAmong } from './relatives';
import type { EventRow, MemberRow } from './rows';
import { newId } from './secrets';
import { endSeries, laterOnes, startSeries } from './series';
import type { Service } from './service';
import { setDone } from './taskDone';
import { canSee, refuseHiding, seenBy } from './visibility';

// What can happen to a calendar record, whoever asks: the app or the assistant.

type Wish = Omit<z.output<typeof createEventRequestSchema>, 'requestKey' | 'repeat'> & {
  requestKey?: string;
  repeat?: EventRepeat;
};

export const findRecord = ({ store }: Service, me: MemberRow, id: string): EventRow =>
  seenBy(me, store.events.get(id), 'Такой записи нет — может, её удалили');

/**
 * Purchases have a visibility of their own, so those hidden from `me` are filtered out before the
 * list is cut to its limit. A record without a series, or whose series isn't in the store, gets a
 * null repeat.
 */
export function detailOf({ store }: Service, me: MemberRow, row: EventRow): CalendarEntryDetail {
  const purchases = store.purchases.where('eventId', row.id).filter((one) => canSee(me, one));
  return {
    ...row,
    repeat: (row.seriesId && store.series.get(row.seriesId)?.repeat) || null,
    purchases: purchases.slice(0, MAX_RECORD_PURCHASES),
  };
}

const STARS_ARE_FOR_ADULTS = 'Звёзды назначают взрослые';

/** One way to write a moment, so that texts can be compared. */
const inFull = (instant: string | null | undefined) =>
  instant ? new Date(instant).toISOString() : null;

const idsAmong = (service: Service, me: MemberRow, ids: readonly string[]) =>
  relativesAmong(service, me, ids).map(({ id }) => id);

export function createRecord(
  service: Service,
  me: MemberRow,
  wish: Wish,
  source: EventSource | null = null,
): EventRow {
  const { store, now } = service;
  // A repeated request with the same key gives back the record of the first one, whatever its
  // other fields say now. The author is compared too, so that one member's key never returns
  // another member's record.
  const same = wish.requestKey
    ? store.events.where('requestKey', wish.requestKey).find((row) => row.authorId === me.id)
    : undefined;
  if (same) return same;
  if (me.profile.role === 'CHILD' && wish.rewardStars) throw new Refusal(403, STARS_ARE_FOR_ADULTS);

  const createdAt = now().toISOString();
  const { repeat, fromNoteId, ...fields } = wish;
  const row = store.events.put({
    ...fields,
    id: newId(),
    familyId: me.familyId,
    startsAt: inFull(wish.startsAt),
    endsAt: inFull(wish.endsAt),
    timezone: me.profile.timezone,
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
  });
  // The note that the record was made from is removed only if it belongs to the family and `me`
  // can see it. Otherwise it stays, and the record is created all the same.
  const note = fromNoteId ? store.notes.get(fromNoteId) : undefined;
  if (note?.familyId === me.familyId && canSee(me, note)) store.notes.remove(note.id);
  tellAssigned(service, me, row, []);
  tellOverlap(service, me, row);
  // The news above concerns this one row, before any series exists. With a repeat, callers get the
  // row that `startSeries` returns.
  return repeat ? startSeries(service, row, repeat) : row;
}

/** The record with the patch's fields in it; doing, repeating and the series come apart. */
function patched(row: EventRow, patch: EventPatch, now: Date): EventRow {
  // These three fields are instructions to `editRecord` and would otherwise be stored as part of
  // the row.
  const { done: _done, seriesScope: _scope, repeat: _repeat, ...fields } = patch;
  const next = { ...row, ...fields, updatedAt: now.toISOString() };
  next.startsAt = inFull(next.startsAt);
  next.endsAt = inFull(next.endsAt);
  // An empty string from a cleared field is stored as null, so there is one way to say that
  // nothing is there.
  next.location ||= null;
  next.description ||= null;
  // Without a start, neither an end nor a whole day has a meaning, so both are reset even if the
  // patch sets them.
  if (patch.startsAt === null) Object.assign(next, { endsAt: null, allDay: false });
  // An undefined end means that the patch doesn't mention it, and it has to follow the new start.
  // An explicit null or a new end stays as sent.
  if (patch.startsAt && patch.endsAt === undefined) {
    // A meeting at ten that becomes a whole day has no hour to end at.
    next.endsAt = next.allDay && !row.allDay ? null : movedTo(row, patch.startsAt).endsAt;
  }
  // An empty list of offsets counts as a change here, too. A new title alone leaves `remindFrom`
  // as it was.
  if (patch.startsAt !== undefined || patch.reminderOffsetsMin) next.remindFrom = next.updatedAt;
  // Checked on the merged row, because a patch may hold only half of a pair. An end of 14:00 sent
  // alone is compared with the stored start, and refused if that is 15:00.
  refuseImpossible(next, patch);
  return next;
}

/** What a patch alone can't tell: whether it fits the record. */
function refuseImpossible(
  { recordType, startsAt, endsAt, rewardStars }: EventRow,
  { repeat }: EventPatch,
) {
  const isTask = recordType === 'TASK';
  // An end equal to the start is also too soon. If either is missing, there is nothing to compare.
  const endsTooSoon = startsAt && endsAt && Date.parse(endsAt) <= Date.parse(startsAt);
  const faults: [unknown, string][] = [
    [!isTask && rewardStars, 'Звёзды бывают только у дела'],
    [!isTask && repeat && !repeat.endsOn, 'Повтору события нужен последний день'],
    [!isTask && !startsAt, 'Событию нужен момент начала'],
    [isTask && endsAt, 'У задачи нет конца'],
    [endsTooSoon, 'Конец должен быть позже начала'],
  ];
  // The first fault in the list gives the message, so their order matters when several apply.
  const [, message] = faults.find(([isFault]) => isFault) ?? [];
  if (message) throw new Refusal(400, message);
}

/** The patch for another day of the series: the new clock time, on that day. */
function patchFor(other: EventRow, { startsAt, ...patch }: EventPatch, zone: string): EventPatch {
  // The end is left out so that `patched` works it out from the other record and its new start. A
  // copied end would put every lesson's end on the same day.
  const { endsAt: _, ...fields } = patch;
  // If the patch has no start to set, or the other record has none, only the remaining fields are
  // applied.
  if (!startsAt || !other.startsAt) return fields;
  const start = atTimeOf(startsAt, other.startsAt, zone);
  return start ? { ...fields, startsAt: start.toISOString() } : fields;
}

/** Of a task that somebody else wrote down, children tick it off and set its reminders. */
const LEFT_TO_CHILDREN = ['done', 'reminderOffsetsMin'];

/**
 * Events aren't locked, nor are tasks that the child wrote down. `editRecord`, `cancelRecord` and
 * `deleteRecord` all rely on this rule.
 */
const isLockedFor = (me: MemberRow, { recordType, authorId }: EventRow) =>
  me.profile.role === 'CHILD' && recordType === 'TASK' && authorId !== me.id;

function refuseChild(me: MemberRow, row: EventRow, patch: EventPatch) {
  if (me.profile.role !== 'CHILD') return;
  // Any value counts, even zero or false, and this holds for the child's own records as well.
  if (patch.rewardStars !== undefined || patch.needsCheck !== undefined) {
    throw new Refusal(403, STARS_ARE_FOR_ADULTS);
  }
  // One field outside the list is enough to refuse the whole patch: `done` together with `title`
  // doesn't pass.
  const isLeft = Object.keys(patch).every((field) => LEFT_TO_CHILDREN.includes(field));
  if (isLockedFor(me, row) && !isLeft) {
    throw new Refusal(403, 'Это дело поставил кто-то другой — его можно только отметить');
  }
}

export function editRecord(service: Service, me: MemberRow, row: EventRow, wish: EventPatch) {
  const { store, now } = service;
  refuseChild(me, row, wish);
  refuseHiding(me, row, wish);
  const { participantIds } = wish;
  // The list is replaced only when one was sent. An undefined `participantIds` in the patch would
  // overwrite the stored list when spread.
  const patch = participantIds
    ? { ...wish, participantIds: idsAmong(service, me, participantIds) }
    : wish;

  let edited = store.events.put(patched(row, patch, now()));
  if (patch.seriesScope === 'series') {
    for (const other of laterOnes(service, row)) {
      store.events.put(patched(other, patchFor(other, patch, row.timezone), now()));
    }
  }
  if (patch.repeat !== undefined) {
    // Counted from where the record stood before the edit.
    endSeries(service, row);
    // The old series id has to go before the row is stored again, or the record would still point
    // to the series it has left.
    const { seriesId: _, ...alone } = edited;
    edited = patch.repeat
      ? startSeries(service, alone, { cadence: null, ...patch.repeat })
      : store.events.put(alone);
  }
  // Done comes after the repeat, so that `setDone` works on the record with its final series.
  if (patch.done !== undefined) edited = setDone(service, me, edited, patch.done);

  tellAssigned(service, me, edited, row.participantIds);
  if (patch.startsAt !== undefined) tellChanged(service, me, row, 'moved', edited);
  tellOverlap(service, me, edited, row);
  return edited;
}

/** Cancelled records stay in sight. Gives how many later ones of the series went along. */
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
  const gone = { status: 'CANCELLED', updatedAt: now().toISOString() } as const;
  // Looked up before anything is cancelled. The record itself is stored separately below and isn't
  // part of `laterCount`.
  const later = scope === 'series' ? laterOnes(service, row) : [];
  for (const other of later) store.events.put({ ...other, ...gone });
  const event = store.events.put({ ...row, ...gone });
  // Cancelling a record again stores it again but tells nobody a second time.
  if (row.status !== 'CANCELLED') tellChanged(service, me, row, 'cancelled', event);
  return { event, laterCount: later.length };
}

/** What was still to be bought for the record goes with it. */
export function deleteRecord(service: Service, me: MemberRow, row: EventRow) {
  const { store } = service;
  if (isLockedFor(me, row)) {
    throw new Refusal(403, 'Удалить дело может только тот, кто его записал, или взрослый');
  }
  // What was already bought stays in the list without its link to the record. Only open purchases
  // are removed.
  for (const purchase of store.purchases.where('eventId', row.id)) {
    if (purchase.boughtAt) store.purchases.put({ ...purchase, eventId: null });
    else store.purchases.remove(purchase.id);
  }
  // A reminder names its record inside the payload, so the family's reminders are searched one by
  // one.
  for (const reminder of store.reminders.ofFamily(row.familyId)) {
    if (reminder.payload.eventId === row.id) store.reminders.remove(reminder.id);
  }
  store.events.remove(row.id);
}

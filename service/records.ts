import type {
  CalendarEntryDetail,
  CreateEventRequest,
  EventPatch,
  EventRepeat,
  EventSource,
} from '@/contracts/calendar';
import { truncateUnits } from '@/contracts/chat/truncate';
import {
  addWallDays,
  asUtc,
  findZonedTime,
  getZonedParts,
  MS_PER_DAY,
} from '@/contracts/rules/zonedTime';
import { checkQuestionText } from '@/contracts/starWording';
import { adultsOf, tell } from './chatBook';
import { tellAssigned, tellChanged } from './familyNews';
import { Refusal } from './refusal';
import type { EventRow, MemberRow } from './rows';
import { newId } from './secrets';
import { bringNext, endSeries, laterOnes, startSeries, takeNextBack } from './series';
import type { Service } from './service';
import { payForTask, takeStarsBack } from './stars';

// What can happen to a calendar record, whoever asks: the app or the assistant.

type Wish = Omit<CreateEventRequest, 'requestKey' | 'repeat'> & {
  requestKey?: string;
  repeat?: EventRepeat;
};

type Authored = { authorId?: string | null; authorMemberId?: string | null };

export const canSee = (me: MemberRow, row: { visibility: string } & Authored) =>
  row.visibility === 'FAMILY' || (row.authorId ?? row.authorMemberId) === me.id;

export function findRecord({ store }: Service, me: MemberRow, id: string): EventRow {
  const row = store.events.get(id);
  if (row?.familyId === me.familyId && canSee(me, row)) return row;
  throw new Refusal(404, 'Такой записи нет — может, её удалили');
}

export function detailOf({ store }: Service, row: EventRow): CalendarEntryDetail {
  return {
    ...row,
    repeat: (row.seriesId && store.series.get(row.seriesId)?.repeat) || null,
    purchases: store.purchases.where('eventId', row.id).slice(0, 30),
  };
}

/** One way to write a moment, so that texts can be compared. */
const inFull = (instant: string | null | undefined) =>
  instant ? new Date(instant).toISOString() : null;

const refuseChildsReward = (me: MemberRow, wish: Pick<EventPatch, 'rewardStars'>) => {
  if (me.profile.role === 'CHILD' && wish.rewardStars) {
    throw new Refusal(403, 'Звёзды назначают взрослые');
  }
};

export function createRecord(
  service: Service,
  me: MemberRow,
  wish: Wish,
  source: EventSource | null = null,
): EventRow {
  const { store, now } = service;
  const [same] = wish.requestKey ? store.events.where('requestKey', wish.requestKey) : [];
  if (same?.familyId === me.familyId) return same;
  refuseChildsReward(me, wish);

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
    participantIds: wish.participantIds ?? [],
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
  const note = fromNoteId && store.notes.get(fromNoteId);
  if (note && note.familyId === me.familyId) store.notes.remove(note.id);
  tellAssigned(service, me, row, []);
  return repeat ? startSeries(service, row, repeat) : row;
}

const dayNumber = (instant: string, zone: string) => {
  const { year, month, day } = getZonedParts(instant, zone);
  return asUtc({ year, month, day }) / MS_PER_DAY;
};

/** The end moves along: by days when the record has no time of day, so that a clock change can't shorten it. */
function movedEnd({ startsAt, endsAt, allDay, timezone }: EventRow, newStart: string) {
  if (!startsAt || !endsAt) return null;
  const days = dayNumber(newStart, timezone) - dayNumber(startsAt, timezone);
  const newEnd = allDay
    ? findZonedTime(
        { ...getZonedParts(endsAt, timezone), ...shiftedDay(endsAt, days, timezone) },
        timezone,
      )
    : null;
  const length = Date.parse(endsAt) - Date.parse(startsAt);
  return (newEnd ?? new Date(Date.parse(newStart) + length)).toISOString();
}

const shiftedDay = (instant: string, days: number, zone: string) =>
  addWallDays(getZonedParts(instant, zone), days);

/** The record with the patch's fields in it; doing, repeating and the series come apart. */
function patched(row: EventRow, patch: EventPatch, now: Date): EventRow {
  const { done: _done, seriesScope: _scope, repeat: _repeat, ...fields } = patch;
  const next = { ...row, ...fields, updatedAt: now.toISOString() };
  next.startsAt = inFull(next.startsAt);
  next.endsAt = inFull(next.endsAt);
  if (patch.startsAt === null) Object.assign(next, { endsAt: null, allDay: false });
  if (patch.startsAt && patch.endsAt === undefined) next.endsAt = movedEnd(row, patch.startsAt);
  if (patch.startsAt !== undefined || patch.reminderOffsetsMin) next.remindFrom = next.updatedAt;

  if (next.recordType === 'EVENT' && !next.startsAt) {
    throw new Refusal(400, 'Событию нужен момент начала');
  }
  if (next.recordType === 'TASK' && next.endsAt) throw new Refusal(400, 'У задачи нет конца');
  if (next.startsAt && next.endsAt && Date.parse(next.endsAt) <= Date.parse(next.startsAt)) {
    throw new Refusal(400, 'Конец должен быть позже начала');
  }
  return next;
}

/** The patch for another day of the series: the new clock time, on that day. */
function patchFor(other: EventRow, { startsAt, ...patch }: EventPatch, zone: string): EventPatch {
  const { endsAt: _, ...fields } = patch;
  if (!startsAt || !other.startsAt) return fields;
  const { hour, minute } = getZonedParts(startsAt, zone);
  const start = findZonedTime({ ...getZonedParts(other.startsAt, zone), hour, minute }, zone);
  return start ? { ...fields, startsAt: start.toISOString() } : fields;
}

export function editRecord(service: Service, me: MemberRow, row: EventRow, patch: EventPatch) {
  const { store, now } = service;
  const isTickOnly = Object.keys(patch).every((field) => field === 'done');
  if (me.profile.role === 'CHILD' && row.authorId !== me.id && !isTickOnly) {
    throw new Refusal(403, 'Это дело поставил кто-то другой — его можно только отметить');
  }
  refuseChildsReward(me, patch);

  let edited = store.events.put(patched(row, patch, now()));
  if (patch.seriesScope === 'series') {
    for (const other of laterOnes(service, row)) {
      store.events.put(patched(other, patchFor(other, patch, row.timezone), now()));
    }
  }
  if (patch.repeat !== undefined) {
    edited = endSeries(service, edited);
    if (patch.repeat) edited = startSeries(service, edited, { cadence: null, ...patch.repeat });
  }
  if (patch.done !== undefined) edited = setDone(service, me, edited, patch.done);

  tellAssigned(service, me, edited, row.participantIds);
  if (patch.startsAt !== undefined) tellChanged(service, me, row, 'moved', edited);
  return edited;
}

/** A child's tick on a task whose stars need a check only asks an adult to look. */
export function setDone(service: Service, me: MemberRow, row: EventRow, done: boolean): EventRow {
  const { store, now } = service;
  if (row.recordType !== 'TASK') throw new Refusal(400, 'Отметить можно только дело');
  const at = now().toISOString();
  const reporter = row.checkRequestedById ? store.members.get(row.checkRequestedById) : undefined;
  const open = { completedAt: null, checkRequestedAt: null, checkRequestedById: null };

  if (!done) {
    takeStarsBack(service, row);
    takeNextBack(service, row);
    return store.events.put({ ...row, ...open, updatedAt: at });
  }
  if (row.completedAt) return row;
  if (me.profile.role === 'CHILD' && row.rewardStars && row.needsCheck) {
    const reported = { ...row, checkRequestedAt: at, checkRequestedById: me.id, updatedAt: at };
    if (!row.checkRequestedAt) askForCheck(service, me, reported);
    return store.events.put(reported);
  }
  const completed = store.events.put({ ...row, ...open, completedAt: at, updatedAt: at });
  payForTask(service, completed, reporter ?? me);
  bringNext(service, completed);
  return completed;
}

function askForCheck(service: Service, child: MemberRow, task: EventRow) {
  const { id, title, rewardStars, checkRequestedAt } = task;
  const action = { type: 'task_check', eventId: id, requestedAt: checkRequestedAt ?? '' } as const;
  const question = checkQuestionText(child.profile.displayName, title, rewardStars ?? null);
  for (const adult of adultsOf(service, child.familyId)) {
    tell(service, adult, {
      kind: 'task_check',
      blocks: [{ type: 'heading', text: truncateUnits(question, 200) }],
      buttons: [
        { label: 'Засчитать', action: { ...action, done: true }, used: false },
        { label: 'Не засчитывать', action: { ...action, done: false }, used: false },
      ],
    });
  }
}

/** Cancelled records stay in sight. Gives how many later ones of the series went along. */
export function cancelRecord(
  service: Service,
  me: MemberRow,
  row: EventRow,
  scope: 'one' | 'series' | undefined,
) {
  const { store, now } = service;
  const gone = { status: 'CANCELLED', updatedAt: now().toISOString() } as const;
  const later = scope === 'series' ? laterOnes(service, row) : [];
  for (const other of later) store.events.put({ ...other, ...gone });
  const event = store.events.put({ ...row, ...gone });
  tellChanged(service, me, row, 'cancelled', event);
  return { event, laterCount: later.length };
}

/** What was still to be bought for the record goes with it. */
export function deleteRecord(service: Service, me: MemberRow, row: EventRow) {
  const { store } = service;
  if (me.profile.role === 'CHILD' && row.authorId !== me.id) {
    throw new Refusal(403, 'Удалить может только тот, кто записал, или взрослый');
  }
  for (const purchase of store.purchases.where('eventId', row.id)) {
    if (purchase.boughtAt) store.purchases.put({ ...purchase, eventId: null });
    else store.purchases.remove(purchase.id);
  }
  for (const reminder of store.reminders.ofFamily(row.familyId)) {
    if (reminder.payload.eventId === row.id) store.reminders.remove(reminder.id);
  }
  store.events.remove(row.id);
}

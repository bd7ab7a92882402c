import { isDeepStrictEqual } from 'node:util';
import type { EventPatch } from '@/contracts/calendar';
import { isActive } from '@/time/recordTiming';
import { refuseHiding } from '../members/visibility';
import { tellAssigned, tellChanged, tellOverlap } from '../messages/familyNews';
import { Refusal } from '../store/refusal';
import type { EventRow, MemberRow } from '../store/rows';
import type { Service } from '../store/service';
import { changeRepeat, isNewTimetable } from './changeRepeat';
import { hideOrShowPurchases } from './hiddenPurchases';
import { movedTo, onDay } from './movedRecord';
import { usualOf, withOwnFields } from './ownFields';
import { idsAmong, inFull, isLockedFor, ONLY_TO_TICK, STARS_ARE_FOR_ADULTS } from './records';
import { dayOf, laterOnes } from './series';
import { setDone } from './taskDone';
import { timelyRecord } from './timelyRecord';

/**
 * The record with the patch applied, except for `done`, `repeat` and `seriesScope`, which are
 * handled separately.
 */
function patched(service: Service, row: EventRow, patch: EventPatch): EventRow {
  const { done: _done, seriesScope: _scope, repeat: _repeat, ...fields } = patch;
  const next = { ...row, ...fields, updatedAt: service.now().toISOString() };
  next.startsAt = inFull(next.startsAt);
  next.endsAt = inFull(next.endsAt);
  next.location ||= null;
  next.description ||= null;
  if (patch.startsAt === null) Object.assign(next, { endsAt: null, allDay: false });
  if (patch.startsAt && patch.endsAt === undefined) {
    // A meeting at ten that becomes a whole day loses its end time, and a trip with an hour its days.
    next.endsAt = !next.allDay === !row.allDay ? movedTo(row, patch.startsAt).endsAt : null;
  }
  if (patch.startsAt !== undefined || patch.reminderOffsetsMin) next.remindFrom = next.updatedAt;
  refuseImpossible(next, patch);
  if (patch.reminderOffsetsMin) next.wishedReminders = undefined;
  const isMoved = next.startsAt !== row.startsAt || next.allDay !== row.allDay;
  if (isMoved && next.recordType === 'TASK') next.movedFrom ??= row.startsAt ?? undefined;
  const isReplanned = isMoved || patch.reminderOffsetsMin;
  return isReplanned && next.seriesId ? timelyRecord(service, next) : next;
}

/** Checks what the patch alone can't tell: whether it fits the record. */
function refuseImpossible(
  { recordType, startsAt, endsAt, rewardStars }: EventRow,
  { repeat }: EventPatch,
) {
  const isTask = recordType === 'TASK';
  const endsTooSoon = startsAt && endsAt && Date.parse(endsAt) <= Date.parse(startsAt);
  const faults: [unknown, string][] = [
    [!isTask && rewardStars, 'Звёзды бывают только у дела'],
    [!isTask && repeat && !repeat.endsOn, 'Повтору события нужен последний день'],
    [!isTask && !startsAt, 'Событию нужен момент начала'],
    [isTask && endsAt, 'У задачи нет конца'],
    [endsTooSoon, 'Конец должен быть позже начала'],
  ];
  const [, message] = faults.find(([isFault]) => isFault) ?? [];
  if (message) throw new Refusal(400, message);
}

/**
 * What an edit of one lesson changes in a later one: the time, but on the later lesson's own day,
 * and nothing that was changed by hand in the later one.
 */
function patchFor(other: EventRow, lesson: EventRow, patch: EventPatch): EventPatch {
  const { startsAt, endsAt, participantIds, ...shared } = patch;
  const fields: EventPatch = shared;
  // If the edit doesn't change the people, the later lesson keeps its own: somebody may stand in
  // for one evening.
  if (participantIds && !isSameSet(participantIds, lesson.participantIds)) {
    fields.participantIds = participantIds;
  }
  if (startsAt && other.startsAt) {
    fields.startsAt = onDay({ ...lesson, startsAt }, dayOf(other)).startsAt;
  }
  const start = fields.startsAt ?? other.startsAt;
  if (endsAt !== undefined && start) {
    const edited = { ...lesson, startsAt: startsAt ?? lesson.startsAt, endsAt };
    fields.endsAt = movedTo(edited, start).endsAt;
  }
  const own = Object.keys(other.usual ?? {});
  if (own.includes('startsAt')) own.push('allDay');
  return Object.fromEntries(Object.entries(fields).filter(([field]) => !own.includes(field)));
}

const isSameSet = (a: string[], b: string[]) => a.toSorted().join() === b.toSorted().join();

/** All that children can change in a task that somebody else has created. */
const LEFT_TO_CHILDREN = ['done', 'reminderOffsetsMin'];

function refuseChild(me: MemberRow, row: EventRow, patch: EventPatch) {
  if (me.profile.role !== 'CHILD') return;
  if (patch.rewardStars !== undefined || patch.needsCheck !== undefined) {
    throw new Refusal(403, STARS_ARE_FOR_ADULTS);
  }
  // Another turn would bring the same stars again, and perhaps on the same day.
  if (patch.repeat && row.rewardStars && (row.completedAt || row.followsId)) {
    throw new Refusal(403, STARS_ARE_FOR_ADULTS);
  }
  const isLeft = Object.keys(patch).every((field) => LEFT_TO_CHILDREN.includes(field));
  if (isLockedFor(me, row) && !isLeft) {
    throw new Refusal(403, ONLY_TO_TICK);
  }
}

/** Edits the record and, if the edit is for them as well, those that follow in its series. */
function editWithFollowing(
  service: Service,
  me: MemberRow,
  row: EventRow,
  patch: EventPatch,
): EventRow {
  const save = (before: EventRow, after: EventRow, usual: EventRow) => {
    const saved = service.store.events.put(withOwnFields(after, usual));
    if (saved.visibility !== before.visibility) hideOrShowPurchases(service, saved);
    return saved;
  };
  const edited = patched(service, row, patch);
  // «Теперь по средам в 18» is for all of them, although the app doesn't ask.
  const isForAll = patch.seriesScope === 'series' || isNewTimetable(service, row, patch.repeat);
  if (!isForAll) return save(row, edited, usualOf(row));

  const follow = (one: EventRow) => patched(service, one, patchFor(one, row, patch));
  for (const other of laterOnes(service, me, row)) {
    save(other, follow(other), follow(usualOf(other)));
  }
  return save(row, edited, follow(usualOf(row)));
}

const OF_LATER_TURNS = ['title', 'description', 'participantIds', 'reminderOffsetsMin'] as const;

/**
 * Yesterday's turn of a task may still be open beside today's, and goes tomorrow. So what is changed
 * in it also holds for today's, unless that has something else there. A secret is hidden in both.
 */
function editOtherTurns(service: Service, row: EventRow, patch: EventPatch) {
  const { events } = service.store;
  if (row.recordType !== 'TASK' || !row.seriesId) return;
  for (const turn of events.where('seriesId', row.seriesId).filter(isActive)) {
    if (turn.id === row.id) continue;
    const isLater = !row.completedAt && (turn.startsAt ?? '') > (row.startsAt ?? '');
    const isSame = (field: keyof EventRow) =>
      isDeepStrictEqual(usualOf(turn)[field], usualOf(row)[field]);
    const shared = OF_LATER_TURNS.filter(
      (field) => isLater && patch[field] !== undefined && isSame(field),
    );
    const changes = Object.fromEntries(shared.map((field) => [field, patch[field]]));
    if (patch.visibility) changes.visibility = patch.visibility;
    if (Object.keys(changes).length === 0) continue;
    const edited = events.put(patched(service, turn, changes));
    if (edited.visibility !== turn.visibility) hideOrShowPurchases(service, edited);
  }
}

export function editRecord(service: Service, me: MemberRow, row: EventRow, wish: EventPatch) {
  refuseChild(me, row, wish);
  refuseHiding(me, row, wish);
  const { participantIds } = wish;
  const patch = participantIds
    ? { ...wish, participantIds: idsAmong(service, me, participantIds) }
    : wish;

  let edited = editWithFollowing(service, me, row, patch);
  editOtherTurns(service, row, patch);
  if (patch.repeat !== undefined) {
    edited = changeRepeat(service, me, { before: row, edited }, patch.repeat);
  }
  if (patch.done !== undefined) edited = setDone(service, me, edited, patch.done);

  tellAssigned(service, me, edited, row.participantIds);
  tellChanged(service, me, row, 'edited', edited);
  tellOverlap(service, me, edited, row);
  return edited;
}

import type { EventPatch } from '@/contracts/calendar';
import { timeOfInstant } from '@/time/recordForm/wallTime';
import { wallDateTimeToUtc, wallOfInstant } from '@/time/wallDate';
import { refuseHiding } from '../members/visibility';
import { tellAssigned, tellChanged, tellOverlap } from '../messages/familyNews';
import { Refusal } from '../store/refusal';
import type { EventRow, MemberRow } from '../store/rows';
import type { Service } from '../store/service';
import { changeRepeat } from './changeRepeat';
import { hideOrShowPurchases } from './hiddenPurchases';
import { movedTo } from './movedRecord';
import { idsAmong, inFull, isLockedFor, STARS_ARE_FOR_ADULTS } from './records';
import { laterOnes, plannedDayOf } from './series';
import { setDone } from './taskDone';
import { timelyRecord } from './timelyRecord';

/**
 * The record with the patch applied, except for `done`, `repeat` and `seriesScope`, which are
 * handled separately.
 */
function patched(service: Service, row: EventRow, patch: EventPatch): EventRow {
  const { done: _done, seriesScope: _scope, repeat: _repeat, ...fields } = patch;
  const next = { ...row, ...fields, updatedAt: service.now().toISOString() };
  if (row.seriesId && row.recordType === 'EVENT') next.plannedDay = plannedDayOf(row);
  next.startsAt = inFull(next.startsAt);
  next.endsAt = inFull(next.endsAt);
  next.location ||= null;
  next.description ||= null;
  if (patch.startsAt === null) Object.assign(next, { endsAt: null, allDay: false });
  if (patch.startsAt && patch.endsAt === undefined) {
    // A meeting at ten that becomes a whole day loses its end time.
    next.endsAt = next.allDay && !row.allDay ? null : movedTo(row, patch.startsAt).endsAt;
  }
  if (patch.startsAt !== undefined || patch.reminderOffsetsMin) next.remindFrom = next.updatedAt;
  refuseImpossible(next, patch);
  if (patch.reminderOffsetsMin) next.wishedReminders = undefined;
  const isMoved = next.startsAt !== row.startsAt || next.allDay !== row.allDay;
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
 * What an edit of one lesson changes in a later one: the time, but on the later lesson's own day.
 */
function patchFor(other: EventRow, lesson: EventRow, patch: EventPatch): EventPatch {
  const { startsAt, endsAt: _end, participantIds, ...shared } = patch;
  // If the edit doesn't change the people, the later lesson keeps its own: somebody may stand in
  // for one evening.
  const isRecast = participantIds && !isSameSet(participantIds, lesson.participantIds);
  const fields = isRecast ? { ...shared, participantIds } : shared;
  if (!startsAt || !other.startsAt) return fields;
  const timeZone = lesson.timezone;
  const day = wallOfInstant(other.startsAt, { timeZone });
  const start = wallDateTimeToUtc(day, timeOfInstant(startsAt, timeZone), timeZone);
  return start ? { ...fields, startsAt: start.toISOString() } : fields;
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
    throw new Refusal(403, 'Это дело поставил кто-то другой — его можно только отметить');
  }
}

export function editRecord(service: Service, me: MemberRow, row: EventRow, wish: EventPatch) {
  const { store } = service;
  refuseChild(me, row, wish);
  refuseHiding(me, row, wish);
  const { participantIds } = wish;
  const patch = participantIds
    ? { ...wish, participantIds: idsAmong(service, me, participantIds) }
    : wish;

  const isForSeries = patch.seriesScope === 'series';
  const followers = isForSeries ? laterOnes(service, me, row) : [];
  let edited = store.events.put(patched(service, row, patch));
  for (const other of followers) {
    store.events.put(patched(service, other, patchFor(other, row, patch)));
  }
  if (patch.visibility) {
    const changed = [row, ...followers].filter((one) => one.visibility !== patch.visibility);
    hideOrShowPurchases(service, changed);
  }
  if (patch.repeat !== undefined) {
    edited = changeRepeat(service, me, { before: row, edited, isForSeries }, patch.repeat);
  }
  if (patch.done !== undefined) edited = setDone(service, me, edited, patch.done);

  tellAssigned(service, me, edited, row.participantIds);
  if (patch.startsAt !== undefined) tellChanged(service, me, row, 'moved', edited);
  tellOverlap(service, me, edited, row);
  return edited;
}

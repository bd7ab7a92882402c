import type { CreateRepeat, EventRepeat } from '@/contracts/calendar';
import { normalizeWeekdays } from '@/contracts/rules/repeats';
import { isSameList } from '@/time/isSameList';
import { addWallDays, dayKey, wallFromDayKey, wallWeekday } from '@/time/wallDate';
import { canSee } from '../members/visibility';
import type { EventRow, MemberRow, SeriesRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { movedTo } from './movedRecord';
import { deleteRecord } from './records';
import { dayOf, firstStart, laterOnes, lessonsAfter, plannedDayOf, startSeries } from './series';
import { usualLesson } from './usualLesson';

/** A record before the edit, and with the edit's other changes applied. */
type Edit = { before: EventRow; edited: EventRow; isForSeries: boolean };

/** Adds, changes or ends the repeat from this record on. */
export function changeRepeat(
  service: Service,
  me: MemberRow,
  edit: Edit,
  wish: CreateRepeat | null,
): EventRow {
  const { store } = service;
  const { before, edited } = edit;
  const isEvent = edited.recordType === 'EVENT';
  const repeat = wish && { ...wish, cadence: null };
  const series = before.seriesId ? store.series.get(before.seriesId) : undefined;
  if (series && repeat && isEvent) return replan(service, me, edit, series, repeat);

  if (series) {
    for (const later of laterOnes(service, me, before)) {
      if (later.id !== edited.id) drop(service, me, later);
    }
    // Ends on the lesson's own day, or resuming the repeat would add a second lesson to it.
    const day = plannedDayOf(before);
    endSeries(service, series, isEvent ? day : dayBefore(day));
  }
  const { seriesId: _series, plannedDay: _day, ...alone } = edited;
  return repeat ? startSeries(service, alone, repeat) : store.events.put(alone);
}

/**
 * Days that the new repeat shares with the old one stay as they are: a cancelled lesson stays
 * cancelled, a moved one moved, a deleted one deleted.
 */
function replan(service: Service, me: MemberRow, edit: Edit, old: SeriesRow, repeat: EventRepeat) {
  const { store } = service;
  const { before, edited } = edit;
  const from = plannedDayOf(before);
  const others = store.events.where('seriesId', old.id).filter(({ id }) => id !== edited.id);
  const seen = others.filter((other) => canSee(me, other));

  // Other weekdays start a new series, so that earlier lessons keep their old repeat.
  const keepsDays = hasSameDays(old.repeat, repeat);
  if (!keepsDays) endSeries(service, old, dayBefore(from));
  const { id: seriesId } = store.series.put({ ...old, id: keepsDays ? old.id : newId(), repeat });
  const placed = keepsDays
    ? settled(service, edit, old.repeat, repeat)
    : fitted(service, edited, repeat);
  const first = store.events.put({ ...placed, seriesId });

  const taken = new Set(daysOf(first));
  for (const other of others) {
    if (canSee(me, other) && plannedDayOf(other) >= from) {
      const isDoubled = !keepsDays && dayOf(other) === dayOf(first);
      const belongs = keepsDays
        ? daysOf(other).some((day) => isWithin(repeat, day))
        : daysOf(other).some((day) => falls(repeat, day));
      if (isDoubled || !belongs) {
        drop(service, me, other);
        continue;
      }
      store.events.put({ ...other, seriesId });
    }
    for (const day of daysOf(other)) taken.add(day);
  }

  // If none of the old weekdays is left, it is a new timetable, and its lessons look like the
  // edited one.
  const isNew = !repeat.weekdays.some((weekday) => old.repeat.weekdays.includes(weekday));
  const model = (!isNew && !edit.isForSeries && usualLesson([before, ...seen])) || first;
  const lessons = lessonsAfter(
    service,
    { ...model, seriesId, plannedDay: plannedDayOf(first), status: 'CONFIRMED' },
    repeat,
  );
  for (const lesson of lessons) {
    const day = dayOf(lesson);
    const wasLaidOut = day >= from && !old.repeat.cadence && falls(old.repeat, day);
    if (!wasLaidOut && !taken.has(day))
      store.events.put({ ...lesson, remindFrom: first.updatedAt });
  }
  return first;
}

/**
 * Moves the record to the repeat's first day. A lesson that was moved to another day stays there if
 * its planned day belongs to the repeat.
 */
function fitted(service: Service, lesson: EventRow, repeat: EventRepeat): EventRow {
  if (!repeatsOn(repeat, dayOf(lesson)) && repeatsOn(repeat, plannedDayOf(lesson))) return lesson;
  const { plannedDay: _, ...placed } = lesson;
  const start = firstStart(service, placed, repeat);
  return start ? movedTo(placed, start) : lesson;
}

/** A retry after a lost response still names the day from which `fitted` has moved the record. */
function settled(service: Service, { before, edited }: Edit, old: EventRepeat, next: EventRepeat) {
  const start = old.endsOn === next.endsOn && firstStart(service, edited, next);
  return start && start === before.startsAt ? movedTo(edited, start) : edited;
}

/** Deletes a later lesson. Its purchases stay on the list, because nobody was asked about them. */
function drop(service: Service, me: MemberRow, row: EventRow) {
  const { purchases } = service.store;
  for (const purchase of purchases.where('eventId', row.id)) {
    purchases.put({ ...purchase, eventId: null });
  }
  deleteRecord(service, me, row);
}

const endSeries = ({ store }: Service, series: SeriesRow, endsOn: string) =>
  store.series.put({ ...series, repeat: { ...series.repeat, endsOn } });

const dayBefore = (day: string) => dayKey(addWallDays(wallFromDayKey(day), -1));

const daysOf = (lesson: EventRow) => [dayOf(lesson), plannedDayOf(lesson)];

const hasSameDays = (old: EventRepeat, next: EventRepeat) =>
  !old.cadence && isSameList(normalizeWeekdays(old.weekdays), normalizeWeekdays(next.weekdays));

const repeatsOn = ({ weekdays }: EventRepeat, day: string) =>
  weekdays.includes(wallWeekday(wallFromDayKey(day)));

const isWithin = ({ endsOn }: EventRepeat, day: string) => !endsOn || day <= endsOn;

const falls = (repeat: EventRepeat, day: string) => repeatsOn(repeat, day) && isWithin(repeat, day);

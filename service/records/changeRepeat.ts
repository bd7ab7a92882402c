import type { CreateRepeat, EventPatch, EventRepeat } from '@/contracts/calendar';
import { normalizeWeekdays } from '@/contracts/rules/repeats';
import { mondayFirst } from '@/contracts/rules/zonedTime';
import { isSameList } from '@/time/isSameList';
import { firstRepeatDay } from '@/time/recordForm/repeats';
import { isActive } from '@/time/recordTiming';
import { addWallDays, dayKey, wallFromDayKey, wallWeekday } from '@/time/wallDate';
import { canSee } from '../members/visibility';
import type { EventRow, MemberRow, SeriesRow } from '../store/rows';
import { newId } from '../store/secrets';
import type { Service } from '../store/service';
import { onDay } from './movedRecord';
import { usualOf, withOwnFields } from './ownFields';
import { deleteRecord } from './records';
import { repeatIdOf, repeatOf } from './repeatRule';
import { another, dayOf, daysAfter, laterActiveOnes, plannedDayOf, startSeries } from './series';
import { timelyRecord } from './timelyRecord';

/** A record before the edit, and with the edit's other changes applied. */
type Edit = { before: EventRow; edited: EventRow };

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
  const series = repeatOf(service, before);
  if (series && repeat && isEvent) return replan(service, me, edit, series, repeat);

  if (series) {
    for (const later of laterActiveOnes(service, me, before)) {
      if (later.id !== edited.id) drop(service, me, later);
    }
    endSeries(service, series, addDays(plannedDayOf(before), -1));
  }
  const { seriesId, repeatId: _repeat, usual: _usual, movedFrom: _moved, ...alone } = edited;
  return repeat
    ? startSeries(service, alone, repeat)
    : store.events.put({ ...alone, leftSeriesId: seriesId ?? alone.leftSeriesId });
}

/** Changes the repeat of an event and of those that follow it. */
function replan(service: Service, me: MemberRow, edit: Edit, old: SeriesRow, repeat: EventRepeat) {
  const { store } = service;
  const { before, edited } = edit;
  const { seriesId = old.id } = before;
  const keepsDays = hasSameDays(old.repeat, repeat);
  if (keepsDays && old.repeat.endsOn === repeat.endsOn) return sentAgain(service, edit);

  const from = plannedDayOf(before);
  const later = store.events
    .where('seriesId', seriesId)
    .filter((one) => one.id !== edited.id && canSee(me, one))
    .filter((one) => repeatIdOf(one) === old.id && plannedDayOf(one) >= from);

  // If the weekdays change, earlier lessons keep the old repeat.
  const renewed = keepsDays ? {} : { repeatId: newId() };
  if (!keepsDays) endSeries(service, old, addDays(from, -1));
  store.series.put({ ...old, id: renewed.repeatId ?? old.id, repeat });

  // If its weekday is given up, the lesson goes to the next new one, and takes the place of the one
  // there. If none of the old weekdays is left, the others go along.
  const isGivenUp = !keepsDays && !isOn(repeat, from);
  const to = isGivenUp ? nextDayOf(repeat, dayOf(edited)) : from;
  const shift = isNewTimetable(service, before, repeat) ? shiftBetween(from, to) : 0;
  const newDayOf = (lesson: EventRow) => addDays(plannedDayOf(lesson), shift);
  const there = later.find(
    (one) =>
      isGivenUp && newDayOf(one) === to && !isApart(one) && one.visibility === edited.visibility,
  );
  const placed = onNewDay(service, edited, to);
  const first = store.events.put({
    ...(there ? inPlaceOf(service, me, there, placed) : placed),
    ...renewed,
  });
  const following = later.flatMap((lesson) => {
    if (lesson === there) return [];
    const moved = inTimetable(service, lesson, newDayOf(lesson), { repeat, from: to });
    if (moved) return store.events.put({ ...moved, ...renewed });
    drop(service, me, lesson);
    return [];
  });

  const hadLessons = daysAfter(service, usualOf(before), old.repeat, from);
  const alone = store.events.where('leftSeriesId', seriesId).map(dayOf);
  // What had a lesson and has none now was deleted by somebody, or «Не повторять» was chosen for it.
  const deleted = hadLessons
    .filter((day) => !alone.includes(day))
    .map((day) => addDays(day, shift));
  addLessons(service, [first, ...following], repeat, { after: to, except: [...alone, ...deleted] });
  return first;
}

/** The lesson on its new day, or where it was put by hand. Null if the repeat has no place for it. */
function inTimetable(
  service: Service,
  lesson: EventRow,
  day: string,
  { repeat, from }: { repeat: EventRepeat; from: string },
): EventRow | null {
  const isPlanned = isOn(repeat, day) && isWithin(repeat, day) && day >= from;
  if (isPlanned) return onNewDay(service, lesson, day, isApart(lesson));
  return isApart(lesson) && isWithin(repeat, dayOf(lesson)) ? lesson : null;
}

/** Adds lessons on days that have none. */
function addLessons(
  service: Service,
  lessons: [EventRow, ...EventRow[]],
  repeat: EventRepeat,
  { after, except }: { after: string; except: string[] },
) {
  const { store } = service;
  const [edited] = lessons;
  const taken = store.events
    .where('seriesId', edited.seriesId ?? '')
    .flatMap((one) => [dayOf(one), plannedDayOf(one)]);
  for (const day of daysAfter(service, usualOf(edited), repeat, after)) {
    if (taken.includes(day) || except.includes(day)) continue;
    const model = { ...usualOn(day, lessons), remindFrom: edited.updatedAt };
    store.events.put(another(service, model, day));
  }
}

/**
 * The app sends a repeat only if it has changed. So this is a retry after a lost response, and it
 * still names the day from which the lesson has moved on.
 */
function sentAgain({ store }: Service, { before, edited }: Edit): EventRow {
  const { startsAt, endsAt, allDay } = before;
  return store.events.put(withOwnFields({ ...edited, startsAt, endsAt, allDay }, usualOf(edited)));
}

/** The lesson on another day of the series. In the calendar, it may stay where it is. */
function onNewDay(service: Service, lesson: EventRow, day: string, stays = false): EventRow {
  if (day === plannedDayOf(lesson)) return lesson;
  const remindFrom = service.now().toISOString();
  const moved = stays ? lesson : timelyRecord(service, { ...onDay(lesson, day), remindFrom });
  return withOwnFields(moved, onDay(usualOf(lesson), day));
}

/** Whether it was moved to another day by hand, or is something else, such as a concert at noon. */
const isApart = (lesson: EventRow) =>
  dayOf(lesson) !== plannedDayOf(lesson) || Boolean(lesson.usual?.title && lesson.usual.startsAt);

/**
 * A new lesson looks like the one before it, without what that one has of its own. It is hidden only
 * if all of them are.
 */
function usualOn(day: string, lessons: [EventRow, ...EventRow[]]): EventRow {
  const open = lessons
    .filter((one) => isActive(one) && one.visibility === 'FAMILY')
    .sort((a, b) => plannedDayOf(a).localeCompare(plannedDayOf(b)));
  const model = open.findLast((one) => plannedDayOf(one) < day) ?? open[0];
  if (model) return usualOf(model);
  const [edited] = lessons;
  return { ...usualOf(edited), visibility: edited.visibility, status: 'CONFIRMED' };
}

/**
 * Deletes a later lesson. Its purchases stay on the list, because nobody was asked about them, and
 * belong to the lesson that takes its place, if there is one.
 */
function drop(service: Service, me: MemberRow, row: EventRow, instead?: EventRow) {
  const { purchases } = service.store;
  for (const purchase of purchases.where('eventId', row.id)) {
    purchases.put({ ...purchase, eventId: instead?.id ?? null });
  }
  deleteRecord(service, me, row);
}

/** The lesson in the place of another one, whose own note it gets. */
function inPlaceOf(service: Service, me: MemberRow, other: EventRow, lesson: EventRow): EventRow {
  drop(service, me, other, lesson);
  const note = other.usual?.description === undefined ? null : other.description;
  const description = [lesson.description, note].filter(Boolean).join('\n') || null;
  return withOwnFields({ ...lesson, description }, usualOf(lesson));
}

const endSeries = ({ store }: Service, series: SeriesRow, endsOn: string) =>
  store.series.put({ ...series, repeat: { ...series.repeat, endsOn } });

const hasSameDays = (old: EventRepeat, next: CreateRepeat) =>
  !old.cadence && isSameList(normalizeWeekdays(old.weekdays), normalizeWeekdays(next.weekdays));

const isOn = ({ weekdays }: EventRepeat, day: string) =>
  weekdays.includes(wallWeekday(wallFromDayKey(day)));

const isWithin = ({ endsOn }: EventRepeat, day: string) => !endsOn || day <= endsOn;

const addDays = (day: string, count: number) => dayKey(addWallDays(wallFromDayKey(day), count));

/** 0 is Monday. */
const weekdayOf = (day: string) => mondayFirst(wallWeekday(wallFromDayKey(day)));

/**
 * By how many days lessons move to another weekday. They stay in their week, so that what was
 * cancelled for the holidays isn't cancelled after them. Only from a weekend they go on to the next.
 */
function shiftBetween(from: string, to: string) {
  const days = weekdayOf(to) - weekdayOf(from);
  const isWeekend = weekdayOf(from) > 4;
  return isWeekend && days < 0 ? days + 7 : days;
}

const nextDayOf = ({ weekdays }: EventRepeat, day: string) =>
  dayKey(firstRepeatDay(wallFromDayKey(day), weekdays));

/** Whether a lesson gets a repeat with none of the old weekdays. */
export function isNewTimetable(service: Service, lesson: EventRow, next: EventPatch['repeat']) {
  const old = repeatOf(service, lesson)?.repeat;
  if (!old || !next || lesson.recordType === 'TASK') return false;
  return !next.weekdays.some((weekday) => old.weekdays.includes(weekday));
}

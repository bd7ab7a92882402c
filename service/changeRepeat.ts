import type { CreateRepeat, EventRepeat } from '@/contracts/calendar';
import { addWallDays, dayKey, wallFromDayKey, wallWeekday } from '@/time/wallDate';
import { movedTo } from './movedRecord';
import { deleteRecord } from './records';
import type { EventRow, MemberRow, SeriesRow } from './rows';
import { dayOf, firstStart, laterOnes, lessonsAfter, plannedDayOf, startSeries } from './series';
import type { Service } from './service';
import { canSee } from './visibility';

/** Adds, changes or stops the repeat from this record on. `before`: where it stood till now. */
export function changeRepeat(
  service: Service,
  me: MemberRow,
  before: EventRow,
  edited: EventRow,
  wish: CreateRepeat | null,
): EventRow {
  const { store } = service;
  const repeat = wish && { ...wish, cadence: null };
  const series = before.seriesId ? store.series.get(before.seriesId) : undefined;
  if (series && repeat && edited.recordType === 'EVENT') {
    return replan(service, me, edited, { ...series, repeat });
  }

  if (series) {
    for (const later of laterOnes(service, me, before)) {
      if (later.id !== edited.id) deleteRecord(service, me, later);
    }
    const endsOn = dayKey(addWallDays(wallFromDayKey(plannedDayOf(before)), -1));
    store.series.put({ ...series, repeat: { ...series.repeat, endsOn } });
  }
  const { seriesId: _series, plannedDay: _day, ...alone } = edited;
  return repeat ? startSeries(service, alone, repeat) : store.events.put(alone);
}

/**
 * The days that the new repeat shares with the old one keep their lessons: a cancelled one stays
 * cancelled, a moved one moved, and what is to be bought for one stays with it.
 */
function replan(service: Service, me: MemberRow, edited: EventRow, series: SeriesRow): EventRow {
  const { store } = service;
  store.series.put(series);
  const first = store.events.put(fitted(service, edited, series.repeat));
  const wanted = new Map(
    lessonsAfter(service, first, series.repeat).map((lesson) => [dayOf(lesson), lesson]),
  );
  for (const other of store.events.where('seriesId', series.id)) {
    const day = plannedDayOf(other);
    const isKept = wanted.delete(day) || day < plannedDayOf(edited) || !canSee(me, other);
    if (other.id !== first.id && !isKept) deleteRecord(service, me, other);
  }
  for (const lesson of wanted.values()) store.events.put(lesson);
  return first;
}

/** A lesson stays where it was put if that day, or the one it stands for, is one of the repeat's. */
function fitted(service: Service, lesson: EventRow, repeat: EventRepeat): EventRow {
  const repeatsOn = (day: string) => repeat.weekdays.includes(wallWeekday(wallFromDayKey(day)));
  if (!repeatsOn(dayOf(lesson)) && repeatsOn(plannedDayOf(lesson))) return lesson;
  const { plannedDay: _, ...placed } = lesson;
  const start = firstStart(service, placed, repeat);
  return start ? movedTo(placed, start) : lesson;
}

import type { EventRepeat } from '@/contracts/calendar';
import type { SeriesRule } from '@/contracts/rules/repeats';
import { dayStart, getZonedParts } from '@/contracts/rules/zonedTime';
import { wallFromDayKey } from '@/time/wallDate';
import type { EventRow } from '../store/rows';
import type { Service } from '../store/service';

/** Lessons of one series may have different repeats, if its weekdays were changed from some day on. */
export const repeatIdOf = ({ seriesId, repeatId = seriesId }: EventRow) => repeatId;

export function repeatOf({ store }: Service, row: EventRow) {
  const id = repeatIdOf(row);
  return id === undefined ? undefined : store.series.get(id);
}

/** The days and the time of day of a repeat, for a record like this one. */
export function ruleOf(repeat: EventRepeat, { startsAt, allDay, timezone }: EventRow): SeriesRule {
  const start = startsAt && !allDay ? getZonedParts(startsAt, timezone) : null;
  return {
    weekdays: repeat.weekdays,
    cadence: repeat.cadence,
    endsOn: repeat.endsOn ? dayStart(wallFromDayKey(repeat.endsOn), timezone) : null,
    timeMinutes: start && start.hour * 60 + start.minute,
  };
}

import type { EventRow } from '../store/rows';
import type { Service } from '../store/service';
import { onDay } from './movedRecord';
import { withOwnFields } from './ownFields';
import { dayOf } from './series';

const looksLike = (one: EventRow, other: EventRow) =>
  !withOwnFields(one, onDay(other, dayOf(one))).usual;

/**
 * Of a lesson that was edited before `usual` existed, only its day of the series is stored. What
 * makes it different from the usual lesson counts as changed by hand. A lesson is usual if there was
 * one like it before.
 */
export function markOlderLessons({ store }: Pick<Service, 'store'>) {
  for (const { id } of store.series.all()) {
    const lessons = store.events.where('seriesId', id);
    if (!lessons.some(({ plannedDay }) => plannedDay)) continue;
    const usual = lessons.findLast((one, index) =>
      lessons.slice(0, index).some((other) => looksLike(one, other)),
    );
    for (const { plannedDay, ...lesson } of lessons) {
      if (plannedDay) store.events.put(withOwnFields(lesson, onDay(usual ?? lesson, plannedDay)));
    }
  }
}

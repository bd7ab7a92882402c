/*
 * Checks how `markOlderLessons` finds out which fields of a lesson stored without `usual` differ
 * from its series. Five lessons of one choir go into an in-memory store, and the function runs
 * once over them.
 */
import { sampleEntry } from '@/time/sampleEntry';
import type { EventRow } from '../store/rows';
import { createService } from '../store/service';
import { markOlderLessons } from './olderLessons';

/** A lesson as it was stored before `usual` existed. It starts at 17:00 in Moscow. */
const older = (day: number, fields: Partial<EventRow> = {}): EventRow => ({
  ...sampleEntry({ startsAt: `2025-03-${day}T14:00:00.000Z`, title: 'Хор' }),
  id: `${day}`,
  familyId: 'family',
  seriesId: 'choir',
  source: null,
  requestKey: null,
  updatedAt: '',
  remindFrom: '',
  checkRequestedById: null,
  followsId: null,
  ...fields,
});

test('what makes an older lesson different from the others counts as changed by hand', () => {
  const { store } = createService(':memory:', '');
  const repeat = { weekdays: [1], endsOn: '2025-03-31', cadence: null };
  store.series.put({ id: 'choir', familyId: 'family', repeat });
  const concert = { title: 'Концерт', startsAt: '2025-03-31T09:00:00.000Z' };
  for (const lesson of [
    older(10),
    older(17, { plannedDay: '2025-03-17', description: 'Ноты' }),
    older(25, { plannedDay: '2025-03-24' }),
    older(26, { plannedDay: '2025-03-26' }),
    older(31, { plannedDay: '2025-03-31', ...concert }),
  ]) {
    store.events.put(lesson);
  }
  markOlderLessons({ store });
  // `usual` holds the series' value, not the lesson's own. The 26th is the last lesson that looks
  // like an earlier one, so the others are compared with it: put on the 24th, it gives the usual
  // start of the lesson held on the 25th. The 10th has no `plannedDay` and is left alone.
  expect(store.events.all().map(({ usual }) => usual)).toEqual([
    undefined,
    { description: null },
    { startsAt: '2025-03-24T14:00:00.000Z' },
    undefined,
    { title: 'Хор', startsAt: '2025-03-31T14:00:00.000Z' },
  ]);
});

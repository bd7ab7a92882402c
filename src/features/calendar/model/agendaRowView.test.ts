/*
 * Checks the texts of an agenda row for records seen under different days. The same record is
 * tried under its first, a middle or its last day, because the wording depends on the day and on
 * which day is today. Times are read in Moscow.
 */
import { expect, test } from 'vitest';
import type { CalendarEntry } from '@/contracts/calendar';
import { sampleEntry } from '@/time/sampleEntry';
import { agendaRowView } from './agendaRowView';

const zone = { timeZone: 'Europe/Moscow' };
const march = (day: number) => ({ year: 2025, month: 3, day });

/**
 * Both nights cross midnight, so they appear under two days: this one began yesterday as seen from
 * 6 March, the next one ends tomorrow.
 */
const night = { startsAt: '2025-03-05T22:00+03:00', endsAt: '2025-03-06T02:00+03:00' };
const nextNight = { startsAt: '2025-03-06T22:00+03:00', endsAt: '2025-03-07T02:00+03:00' };
const trip = { startsAt: '2025-03-03T09:00+03:00', endsAt: '2025-03-08T18:00+03:00' };
/**
 * From midnight to midnight, which counts as a whole day: the row has no time or end.
 */
const allDay = { startsAt: '2025-03-05T00:00+03:00', endsAt: '2025-03-06T00:00+03:00' };
const task = { recordType: 'TASK' } as const;
const done = { ...task, completedAt: '2025-03-05T10:00:00Z' };

/** Today is 6 March. */
const viewOf = (entry: CalendarEntry, isInConflict: boolean, day: number) =>
  agendaRowView(entry, isInConflict, zone, march(day), day === 6);

// Under 7 March the second night says «с 06.03» and not «вчера», since today is still the 6th. A
// location replaces «задача · сделано», while the `done` flag stays set.
test.each<[Partial<CalendarEntry>, day: number, time: string, end: string, meta: string]>([
  [{}, 5, '18:00', '', ''],
  [night, 5, '22:00', 'до чт 02:00', ''],
  [night, 6, 'вчера', 'до 02:00', ''],
  [nextNight, 6, '22:00', 'до завтра 02:00', ''],
  [nextNight, 7, 'с 06.03', 'до 02:00', ''],
  [{ ...trip, location: 'Казань' }, 5, 'с 03.03', 'до 08.03', 'Казань'],
  [{ ...allDay, location: 'Дача' }, 5, '', '', 'Весь день · Дача'],
  [{ ...allDay, ...task }, 5, '', '', 'задача'],
  [done, 5, '18:00', 'срок', 'задача · сделано'],
  [{ ...done, location: 'Почта' }, 5, '18:00', 'срок', 'Почта'],
])('%j under day %i: «%s», «%s», «%s»', (fields, day, time, end, meta) => {
  // Rows are expected to be done exactly when their fields set `completedAt`, so the sample's
  // default must be null.
  expect(viewOf(sampleEntry(fields), false, day)).toEqual({
    time,
    end,
    meta,
    done: 'completedAt' in fields,
  });
});

test('a conflict is shown in place of the location', () => {
  const entry = sampleEntry({ location: 'Бассейн' });
  expect(viewOf(entry, true, 5).meta).toBe('накладка');
});

/*
 * Checks which people are marked busy on each day and when a planned event clashes with an
 * existing one. The clash tests build a window with `eventWindow` and pass it to `clashOf` with
 * the people and the entries.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { sampleEntry } from '../sampleEntry';
import { clashOf, dayRail, eventWindow } from './busy';

const timeZone = 'Europe/Moscow';
const today = { year: 2025, month: 3, day: 5 };
const at = (day: number, time: string) => `2025-03-0${day}T${time}:00+03:00`;

test('the day rail shows who has timed events on each of fourteen days', () => {
  const rail = dayRail(
    today,
    [
      sampleEntry({ startsAt: at(5, '22:00'), endsAt: at(6, '02:00') }),
      sampleEntry({ startsAt: at(6, '10:00'), participantIds: ['anna', 'lev', 'vera', 'oleg'] }),
      sampleEntry({ startsAt: at(7, '00:00'), allDay: true }),
      sampleEntry({ startsAt: at(7, '10:00'), status: 'CANCELLED' }),
      sampleEntry({ startsAt: at(7, '10:00'), recordType: 'TASK' }),
    ],
    timeZone,
  );
  // The event that runs past midnight marks both days. On the 6th lev is listed once despite two
  // events, and the list stops at three people. All-day, cancelled and task entries leave the 7th
  // free.
  expect(rail.slice(0, 3).map((chip) => [chip.weekday, chip.isToday, chip.busyIds])).toEqual([
    ['СР', true, ['lev']],
    ['ЧТ', false, ['lev', 'anna', 'vera']],
    ['ПТ', false, []],
  ]);
  expect(rail.at(-1)?.key).toBe('2025-03-18');
});

const event = (from: string, to: string | null, rest?: Partial<CalendarEntry>) =>
  sampleEntry({ startsAt: at(5, from), endsAt: to && at(5, to), ...rest });

// Touching at 10:00 is no clash. An event without an end counts as an hour long, so 09:30 gives
// 10:30, while an end on the next day gives no time to shift to. In the last row the entries are
// out of order, yet the one from 08:00 is found.
test.each([
  ['ends as it starts', [event('09:00', '10:00')], null],
  ['of other people', [event('10:00', '11:00', { participantIds: ['oleg'] })], null],
  ['is a task', [event('10:00', null, { recordType: 'TASK' })], null],
  ['has no end', [event('09:30', null)], ['lev', '09:30', { hour: 10, minute: 30 }]],
  ['ends tomorrow', [event('10:30', null, { endsAt: at(6, '00:30') })], ['lev', '10:30', null]],
  [
    'is the earlier of two',
    [event('10:30', '12:00'), event('08:00', '10:15', { participantIds: ['oleg', 'anna', 'lev'] })],
    ['anna', '08:00', { hour: 10, minute: 15 }],
  ],
])('whether an event from 10:00 to 11:00 clashes with one that %s', (_, entries, found) => {
  const window = eventWindow(today, { hour: 10, minute: 0 }, 60, timeZone);
  const clash = clashOf({ window, participantIds: new Set(['lev', 'anna']), entries, timeZone });
  expect(clash && [clash.memberId, clash.from, clash.shiftTo]).toEqual(found);
});

test('an event without a time clashes with nothing', () => {
  const window = eventWindow(today, null, 60, timeZone);
  const entries = [event('00:10', '23:00')];
  expect(clashOf({ window, participantIds: new Set(['lev']), entries, timeZone })).toBeNull();
});

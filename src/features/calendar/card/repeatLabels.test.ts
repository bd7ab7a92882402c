/*
 * Pins the wording of `repeatLabel` against a clock fixed in March 2026. The rows cover unsorted
 * and doubled weekdays, with 0 as Sunday, and end dates inside and outside the current year.
 */
import type { EventRepeat } from '@/contracts/calendar';
import { repeatLabel } from './repeatLabels';

test.each<[number[], Partial<EventRepeat>, string]>([
  [[6, 5, 4, 3, 2, 1, 0], {}, 'Каждый день'],
  [[1, 2, 3, 4, 5], {}, 'По будням'],
  [[6, 0], {}, 'По выходным'],
  [[3, 3], {}, 'По средам'],
  [[0, 1, 3], {}, 'По пн, ср и вс'],
  [[3], { endsOn: '2026-06-30' }, 'По средам · до 30 июн'],
  [[0], { endsOn: '2027-01-12' }, 'По воскресеньям · до 12 янв 2027'],
  [[1], { cadence: { kind: 'monthDay', day: 5 } }, 'Каждый месяц 5-го числа'],
])('%j %j: %s', (weekdays, rest, label) => {
  // Each row overrides an endless repeat without a cadence.
  const repeat = { weekdays, endsOn: null, cadence: null, ...rest };
  expect(repeatLabel(repeat, new Date('2026-03-05T12:00:00Z'))).toBe(label);
});

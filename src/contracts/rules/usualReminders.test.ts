/*
 * Runs `usualReminders` over records that mostly differ in one trait from a template, to show
 * which trait switches the adjustment off. An unchanged list in the last column means that the
 * member's own choice stands.
 */
import { usualReminders } from './usualReminders';

const school = { isEvent: true, hasTime: true, repeat: { weekdays: [1, 2, 3, 4, 5] } };
const pill = { isEvent: false, hasTime: true, repeat: { weekdays: [0, 1, 2, 3, 4, 5, 6] } };
/**
 * With any cadence the function counts zero days, so five weekdays no longer reach the threshold
 * and 1440 stays.
 */
const everyOtherWeek = { kind: 'weekly', intervalWeeks: 2, anchor: '2025-03-03' } as const;

// For [2880, 1440, 60] both long values become 60, and the duplicates merge into one. Seven days
// are handled before the hour and event checks, so each non-empty pill row gives [0].
test.each([
  ['school', [1440], school, [60]],
  ['school, with two long ones and an hour', [2880, 1440, 60], school, [60]],
  ['school, with a short one', [1440, 10], school, [60, 10]],
  ['school, with short ones only', [120, 0], school, [120, 0]],
  ['school, with none', [], school, []],
  ['lessons on four days', [1440], { ...school, repeat: { weekdays: [1, 2, 3, 4] } }, [1440]],
  [
    'school every other week',
    [1440],
    { ...school, repeat: { ...school.repeat, cadence: everyOtherWeek } },
    [1440],
  ],
  ['a holiday camp without an hour', [1440], { ...school, hasTime: false }, [1440]],
  ['a daily pill', [1440, 60], { ...pill, isEvent: true }, [0]],
  ['a daily pill that is ticked', [1440], pill, [0]],
  ['a daily pill, with none', [], pill, []],
  ['a daily pill without an hour', [1440], { ...pill, hasTime: false }, [0]],
  ['a chore', [1440], { ...school, isEvent: false }, [1440]],
  ['a single event', [1440], { ...school, repeat: null }, [1440]],
])('usual reminders of %s', (_name, usual, record, expected) => {
  expect(usualReminders(usual, record)).toEqual(expected);
});

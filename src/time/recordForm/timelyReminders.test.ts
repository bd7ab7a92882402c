import { timelyReminders } from './timelyReminders';

const AT_SEVEN_IN_THE_EVENING = -1141;
const AT_EIGHT_IN_THE_EVENING = -1201;

test.each<[string, string, number[], number[]]>([
  ['noon, for tomorrow', '2025-03-05T12:00', [1440], [0]],
  ['early, for tomorrow', '2025-03-05T08:59', [1440], [1440]],
  ['the morning itself, before nine', '2025-03-06T08:30', [1440, 60], [0]],
  ['the day itself, after nine', '2025-03-06T09:30', [1440, 0], [AT_SEVEN_IN_THE_EVENING]],
  ['the day itself, at night', '2025-03-06T21:00', [1440], []],
  [
    'the day itself, with a clock time',
    '2025-03-06T12:00',
    [1440, AT_EIGHT_IN_THE_EVENING],
    [AT_EIGHT_IN_THE_EVENING],
  ],
])('a whole day, written down at %s', (_, now, usual, timely) => {
  const day = { startsAt: '2025-03-05T21:00:00Z', timezone: 'Europe/Moscow', allDay: true };
  expect(timelyReminders(usual, day, { now: new Date(`${now}:00+03:00`) })).toEqual(timely);
});

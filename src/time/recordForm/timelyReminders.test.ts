/*
 * These tables pin which reminders survive when a record is planned close to its start. Each row
 * fixes a clock reading in Moscow, and the expected list follows from comparing every reminder's
 * moment with it. The first table calls the filter directly, the second goes through a new record
 * with its author's usual reminders, and the third through reminders picked for an existing
 * record.
 */
import type { CreateEventRequest } from '@/contracts/calendar';
import { sampleEntry } from '../sampleEntry';
import { pickedReminders, timelyReminders, withTimelyReminders } from './timelyReminders';

/**
 * A negative value is a clock time: minus the minute of the day, less one, and 1440 further down
 * for a day before. So 19:00 gives -(1140 + 1), and 20:00 the evening before gives -(1440 + 1200 +
 * 1) = -2641.
 */
const AT_SEVEN_IN_THE_EVENING = -1141;
const AT_EIGHT_IN_THE_EVENING = -1201;
const AT_EIGHT_THE_EVENING_BEFORE = -2641;

// The day is 6 March and the morning reminder comes at 09:00, so 1440 means 09:00 on 5 March: in
// time at 08:59, over at noon. At 21:00 on the day even the last substitute, 21:00, is dropped, as
// a moment must be later than now.
test.each<[string, string, number[], number[]]>([
  ['noon, for tomorrow', '2025-03-05T12:00', [1440], [0]],
  ['early, for tomorrow', '2025-03-05T08:59', [1440], [1440]],
  ['the morning itself, before nine', '2025-03-06T08:30', [1440, 60], [0]],
  ['the day itself, after nine', '2025-03-06T09:30', [1440, 0], [AT_SEVEN_IN_THE_EVENING]],
  ['the day itself, at night', '2025-03-06T21:00', [1440], []],
  ['nine the evening before', '2025-03-05T21:00', [AT_EIGHT_THE_EVENING_BEFORE], [0]],
  [
    'the day itself, with a clock time',
    '2025-03-06T12:00',
    [1440, AT_EIGHT_IN_THE_EVENING],
    [AT_EIGHT_IN_THE_EVENING],
  ],
])('reminders of an all-day record that is created at %s', (_, now, usual, timely) => {
  const day = { startsAt: '2025-03-05T21:00:00Z', timezone: 'Europe/Moscow', allDay: true };
  const planning = { now: new Date(`${now}:00+03:00`), me: { timezone: 'Europe/Moscow' } };
  expect(timelyReminders(usual, day, planning)).toEqual(timely);
});

const wholeDay = { startsAt: '2025-03-05T21:00:00Z', allDay: true };

// Undefined means that the record went out without reminders of its own, while an empty list is
// the member's wish and stays. For ten o'clock, 1440 falls at 10:00 on 5 March, so at noon 60
// replaces it.
test.each<[string, string, Partial<CreateEventRequest>, number[] | undefined]>([
  ['tomorrow at ten', '12:00', {}, [60]],
  ['tomorrow at ten, while the usual one still comes', '09:30', {}, undefined],
  [
    'tomorrow at ten, with one of its own that is over',
    '12:00',
    { reminderOffsetsMin: [2880] },
    [60],
  ],
  ['tomorrow at ten, with none', '12:00', { reminderOffsetsMin: [] }, []],
  [
    'tomorrow at ten, with one of this evening',
    '19:59',
    { reminderOffsetsMin: [AT_EIGHT_THE_EVENING_BEFORE] },
    [AT_EIGHT_THE_EVENING_BEFORE],
  ],
  [
    'tomorrow at ten, with one of this evening that is over',
    '20:00',
    { reminderOffsetsMin: [AT_EIGHT_THE_EVENING_BEFORE] },
    [60],
  ],
  [
    'tomorrow at ten, with one that would come after the start',
    '12:00',
    { reminderOffsetsMin: [AT_SEVEN_IN_THE_EVENING, 10] },
    [10],
  ],
  ['every Thursday at ten', '12:00', { repeat: { weekdays: [4], endsOn: null } }, undefined],
  ['the whole of tomorrow', '12:00', wholeDay, [0]],
  ['no day at all', '12:00', { startsAt: null }, undefined],
  [
    'today, for which nothing comes any more',
    '22:00',
    { ...wholeDay, startsAt: '2025-03-04T21:00:00Z' },
    undefined,
  ],
])('reminders sent with a new record for %s, at %s', (_, time, fields, reminderOffsetsMin) => {
  const record = { requestKey: '', title: 'Врач', startsAt: '2025-03-06T07:00:00Z', ...fields };
  const author = {
    timezone: 'Europe/Moscow',
    defaultReminderOffsetsMin: [1440],
    dayReminderMinute: 540,
  };
  const sent = withTimelyReminders(record, author, new Date(`2025-03-05T${time}:00+03:00`));
  expect(sent.reminderOffsetsMin).toEqual(reminderOffsetsMin);
});

// At noon both 08:00 and the substitute 09:00 are over, which leaves 19:00. The repeating task
// keeps 60 for its other days.
test.each([
  ['an event', {}, [AT_SEVEN_IN_THE_EVENING]],
  ['a task that repeats', { recordType: 'TASK', seriesId: 'daily' }, [60]],
] as const)('«за час», picked at noon for %s of this whole day', (_, fields, saved) => {
  const today = sampleEntry({ ...wholeDay, ...fields });
  const planning = { now: new Date('2025-03-06T12:00+03:00'), me: null, here: 'Europe/Moscow' };
  expect(pickedReminders([60], today, planning)).toEqual(saved);
});

/*
 * Checks that reminders picked by one zone's clocks survive the way to another zone and back.
 */
import { reminderAtCode } from '@/contracts/reminders';
import { sampleEntry } from '../sampleEntry';
import { remindersHere, remindersToStore } from './remindersHere';

const at = (hour: number, daysBefore = 0) => reminderAtCode(hour * 60, daysBefore);
/**
 * This instant is midnight on 5 March in Moscow.
 */
const allDay = { startsAt: '2025-03-04T21:00:00Z', allDay: true };

/** The record starts at 18:00 in Moscow. */
test.each([
  ['Yekaterinburg', 'Asia/Yekaterinburg', {}, at(20, 1), at(22, 1)],
  ['Vladivostok, where it starts the next day', 'Asia/Vladivostok', {}, at(9), at(16, 1)],
  ['New York', 'America/New_York', {}, at(0), at(16, 1)],
  ['Vladivostok, an hour before', 'Asia/Vladivostok', {}, 60, 60],
  ['Vladivostok, of a whole day', 'Asia/Vladivostok', allDay, at(20, 1), at(20, 1)],
])('a reminder from Moscow in %s', (_, here, fields, stored, shown) => {
  const record = sampleEntry({ reminderOffsetsMin: [stored], ...fields });
  // In Vladivostok the start is 01:00 the next day, so 9:00 on the day itself becomes 16:00 the
  // day before.
  expect(remindersHere(record, here)).toEqual([shown]);
  expect(remindersToStore([shown], record, here)).toEqual([stored]);
});

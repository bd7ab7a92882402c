/*
 * Checks the exact instant at which a reminder comes, depending on whose clocks count. A timed
 * record goes by its own zone, whoever reads it; an all-day record keeps its date but takes the
 * reader's zone and morning time.
 */
import { reminderAtCode } from '@/contracts/reminders';
import { reminderMoment } from './reminderMoment';

const MOSCOW = 'Europe/Moscow';
const VLADIVOSTOK = 'Asia/Vladivostok';
const NEW_YORK = 'America/New_York';

const dentist = { startsAt: '2026-03-10T18:00:00+03:00', timezone: MOSCOW, allDay: false };
const birthday = { startsAt: '2026-03-10T00:00:00+03:00', timezone: MOSCOW, allDay: true };
/** The same day, written elsewhere. */
const fromTheEast = { ...birthday, startsAt: '2026-03-10T00:00:00+10:00', timezone: VLADIVOSTOK };
/**
 * Has no all-day mark, so it counts as a whole day because it starts at midnight in its own zone.
 */
const older = { startsAt: birthday.startsAt, timezone: MOSCOW };
const theEveningBefore = reminderAtCode(20 * 60, 1);

// The value -1921 is 08:00 a day before: 1440 + 480 + 1, negated. For the birthday, 1440 counts
// back from nine in the morning, not from midnight.
test.each([
  ['an hour before', dentist, 60, MOSCOW, '2026-03-10T17:00+03:00'],
  ['an hour before, elsewhere', dentist, 60, VLADIVOSTOK, '2026-03-10T17:00+03:00'],
  ['at eight the day before', dentist, -1921, MOSCOW, '2026-03-09T08:00+03:00'],
  ['by the clocks that it starts by', dentist, -1921, VLADIVOSTOK, '2026-03-09T08:00+03:00'],
  ['in the morning of a whole day', birthday, 0, MOSCOW, '2026-03-10T09:00+03:00'],
  ['a day before that', birthday, 1440, MOSCOW, '2026-03-09T09:00+03:00'],
  ['in the morning there', birthday, 0, VLADIVOSTOK, '2026-03-10T09:00+10:00'],
  ['in the evening before, there', birthday, theEveningBefore, NEW_YORK, '2026-03-09T20:00-04:00'],
  ['in the morning here', fromTheEast, 0, MOSCOW, '2026-03-10T09:00+03:00'],
  ['in the evening before, here', fromTheEast, theEveningBefore, MOSCOW, '2026-03-09T20:00+03:00'],
  ['of an older record at midnight', older, 0, MOSCOW, '2026-03-10T09:00+03:00'],
])('a reminder %s', (_name, record, value, timezone, moment) => {
  const reader = { timezone, dayReminderMinute: 9 * 60 };
  // Dates are compared as instants, so the offsets in the table only show whose clock is meant.
  expect(reminderMoment(value, record, reader)).toEqual(new Date(moment));
});

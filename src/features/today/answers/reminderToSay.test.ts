/*
 * Checks which one of several reminders is said at a given minute of 4 March, Moscow time. The
 * builders make reminders that differ in start, kind and whether they have a time of day, and
 * `records` supplies the ends that reminders lack.
 */
import type { AppReminder } from '@/contracts/appReminders';
import { reminderToSay } from './reminderToSay';

const MOSCOW = 'Europe/Moscow';
const at = (day: number, time: string) => `2026-03-0${day}T${time}:00+03:00`;

/**
 * Created on 1 March unless a case says otherwise, so two reminders for the same time tie until
 * one gets a later creation time.
 */
const of = (id: string, startsAt: string, changes: Partial<AppReminder> = {}) =>
  ({
    id,
    eventId: id,
    recordType: 'EVENT',
    startsAt,
    currentStartsAt: startsAt,
    createdAt: at(1, '09:00'),
    hasExplicitTime: true,
    timezone: MOSCOW,
    ...changes,
  }) as AppReminder;

/**
 * Without an explicit time, the reminder counts as ahead until its day ends, and not just from
 * midnight.
 */
const wholeDay = (id: string, day: number, changes: Partial<AppReminder> = {}) =>
  of(id, at(day, '00:00'), { hasExplicitTime: false, ...changes });
const TASK = { recordType: 'TASK' } as const;

const meeting = of('meeting', at(4, '10:00'));
const train = of('train', at(4, '11:10'));
const dentist = of('dentist', at(5, '09:00'));
const pill = of('pill', at(4, '10:00'), TASK);
const school = of('school', at(4, '08:30'));
const trip = of('trip', at(3, '10:00'));
/**
 * `meeting` is missing here, so it falls back to one hour. `trip` lasts for days, so its end is
 * ignored and it falls silent an hour after its start.
 */
const records = [
  { id: 'school', endsAt: at(4, '13:30') },
  { id: 'trip', endsAt: at(6, '20:00') },
];

// At 10:20 the meeting of 10:00 is past its 15 minutes, so the train of 11:10 wins. At 10:05 the
// pill of 10:00 is still within them.
test.each<[string, AppReminder[], string, string | undefined]>([
  ['an event without an end, for an hour', [meeting], '10:59', 'meeting'],
  ['then it is silent', [meeting], '11:00', undefined],
  ['an event with an end, until then', [school], '13:29', 'school'],
  ['then it is silent', [school], '13:30', undefined],
  ['a trip, not in the middle of it', [trip], '10:00', undefined],
  ['a birthday, all day long', [wholeDay('birthday', 4)], '23:59', 'birthday'],
  ['yesterday’s birthday', [wholeDay('birthday', 3)], '00:00', undefined],
  ['a task, for two days', [of('bread', at(2, '10:30'), TASK)], '10:29', 'bread'],
  ['then it is only in the list', [of('bread', at(2, '10:30'), TASK)], '10:30', undefined],
  ['what lies ahead, before what is running', [meeting, train, dentist], '10:20', 'train'],
  ['the pill that is due now, before tomorrow', [dentist, pill], '10:05', 'pill'],
  ['an hour of today, before the day itself', [wholeDay('birthday', 4), train], '10:00', 'train'],
  ['today, before tomorrow', [dentist, wholeDay('birthday', 4)], '10:00', 'birthday'],
  ['what has begun last, if nothing lies ahead', [school, meeting], '10:40', 'meeting'],
  [
    'the newer of two for the same time',
    [of('day before', at(4, '11:10')), { ...train, createdAt: at(4, '10:10') }],
    '10:20',
    'train',
  ],
])('the reminder that is shown: %s', (_name, reminders, time, spoken) => {
  const day = { now: at(4, time), timeZone: MOSCOW, records, tasks: [] };
  expect(reminderToSay(reminders, day)?.reminder.id).toBe(spoken);
});

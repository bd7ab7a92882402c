/*
 * Checks which scene a moment of the day leads to, and how long that scene is held against the
 * next. The rows of the table lay their own fields over one empty base day and set the time on a
 * fixed date, so the result doesn't depend on the clock. Many cases come in pairs on both sides of
 * a limit.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { sampleEntry } from '@/time/sampleEntry';
import { holdScene, lifeScene } from './scenes';

// A day of Анна in Moscow.
const at = (time: string) => `2025-03-05T${time}+03:00`;
/**
 * `fields` come last, so a row can replace the participants, the type or the end.
 */
const event = (startsAt: string, fields?: Partial<CalendarEntry>) =>
  sampleEntry({ startsAt: at(startsAt), participantIds: ['anna'], ...fields });
const levsEvent = (startsAt: string) => event(startsAt, { participantIds: ['lev'] });
const task = (startsAt: string) => event(startsAt, { recordType: 'TASK' });

const life = {
  timeZone: 'Europe/Moscow',
  selfId: 'anna',
  night: false,
  upcomingToday: [] as CalendarEntry[],
  asking: false,
  progress: { done: 0, total: 0 },
};
const allDone = { progress: { done: 3, total: 3 } };

// Where several scenes fit, the order of the checks in `lifeScene` decides. At 12:00 one event
// still runs until 12:30 and the next starts then, 30 minutes ahead, so `hurry` wins over `busy`.
// Tasks don't make him hurry, but they do count as upcoming: one at 14:00 is exactly 120 minutes
// away and gives `day`, a second more gives `free`.
test.each([
  ['a question comes before everything', '23:30', { asking: true, night: true }, 'question'],
  ['nothing lies ahead at night', '23:30', { night: true }, 'night'],
  ['a night train keeps him up', '22:30', { night: true, upcomingToday: [task('23:40')] }, 'day'],
  ['45 minutes before her event', '12:00', { upcomingToday: [event('12:45')] }, 'hurry'],
  ['a moment earlier', '11:59:59', { upcomingToday: [event('12:45')] }, 'day'],
  ['it begins', '12:45', { upcomingToday: [event('12:45')] }, 'busy'],
  ['without an end it takes an hour', '13:45', { upcomingToday: [event('12:45')] }, 'free'],
  [
    'the next one is close while this one is on',
    '12:00',
    { upcomingToday: [event('11:00', { endsAt: at('12:30') }), event('12:30')] },
    'hurry',
  ],
  ['somebody else’s event', '12:00', { upcomingToday: [levsEvent('12:30')] }, 'day'],
  ['her task', '12:00', { upcomingToday: [task('12:30')] }, 'day'],
  ['nobody is signed in', '12:00', { selfId: null, upcomingToday: [event('12:30')] }, 'day'],
  ['all tasks done', '12:00', allDone, 'done'],
  ['and Лев’s event ahead', '12:00', { ...allDone, upcomingToday: [levsEvent('13:00')] }, 'day'],
  ['no tasks at all', '12:00', {}, 'free'],
  ['the morning ends at ten', '09:59', { upcomingToday: [task('11:00')] }, 'morning'],
  ['and the day begins', '10:00', { upcomingToday: [task('11:00')] }, 'day'],
  ['two hours to the next thing', '12:00', { upcomingToday: [task('14:00')] }, 'day'],
  ['and a little more', '12:00', { upcomingToday: [task('14:00:01')] }, 'free'],
  ['an evening with nothing left', '20:00', {}, 'evening'],
  ['an evening with something left', '20:00', { upcomingToday: [task('21:00')] }, 'day'],
])('the scene: %s, %s', (_when, time, known, scene) => {
  expect(lifeScene({ ...life, now: at(time), ...known })).toBe(scene);
});

test('a scene lasts at least a minute, unless an urgent one replaces it', () => {
  const free = holdScene(null, 'free', 1000);
  // `toBe`, because `useScene` compares by identity and sets its state while rendering: a new
  // object for the same scene would make it render again and again.
  expect(holdScene(free, 'free', 90_000)).toBe(free);
  expect(holdScene(free, 'day', 60_999)).toBe(free);
  expect(holdScene(free, 'day', 61_000)).toEqual({ scene: 'day', since: 61_000 });
  expect(holdScene(free, 'hurry', 1001)).toEqual({ scene: 'hurry', since: 1001 });
});

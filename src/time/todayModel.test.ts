/*
 * Pins the model of the today screen to one fixed day, 5 March 2025 in Moscow, so that no result
 * depends on the real clock. Tests describe records by a few fields, with times from `at`;
 * `modelAt` completes them through `sampleEntry`, adds the bounds of the day and calls
 * `buildTodayModel`. The tests then compare the focus, the lists around it, the overdue tasks and
 * the offers to move clashing events. They share constants and helpers but no changing state, so
 * their order doesn't matter.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { sampleEntry } from './sampleEntry';
import { countdownLabel } from './todayFocus';
import { buildTodayModel } from './todayModel';
import { dayRange } from './wallDate';

/**
 * Moscow is three hours ahead of UTC on these dates and has no clock change, so `at` can subtract
 * a fixed 3. `at(0)` is 21:00 UTC on 4 March, since `Date.UTC` carries negative hours into the day
 * before.
 */
const timeZone = 'Europe/Moscow';

/** A time on 5 March 2025 in Moscow; 24 and more hours lead into the next days. */
const at = (hours: number, minutes = 0) =>
  new Date(Date.UTC(2025, 2, 5, hours - 3, minutes)).toISOString();

/** A chore that waits for an adult's check. */
const REPORTED = { recordType: 'TASK', checkRequestedAt: at(9, 30) } as const;

/** The model on 5 March at this time, for a family with these records. */
function modelAt(
  now: string,
  entries: readonly Partial<CalendarEntry>[],
  tasks: readonly Partial<CalendarEntry>[] = [],
) {
  // The exclusive end of 5 March is also the start of 6 March, so it serves as `tomorrowStart`.
  const { from, to } = dayRange({ year: 2025, month: 3, day: 5 }, { timeZone });
  return buildTodayModel({
    entries: entries.map(sampleEntry),
    tasks: tasks.map((task) => sampleEntry({ recordType: 'TASK', ...task })),
    now,
    timeZone,
    todayStart: from,
    tomorrowStart: to,
  });
}

const idsOf = (entries: readonly CalendarEntry[]) => entries.map(({ id }) => id);

// Zero minutes still shows one minute, and a full hour drops its minutes.
test.each([
  [0, 'ЧЕРЕЗ 1 МИН'],
  [59, 'ЧЕРЕЗ 59 МИН'],
  [60, 'ЧЕРЕЗ 1 Ч'],
  [90, 'ЧЕРЕЗ 1 Ч 30 МИН'],
])('countdown for %i minutes', (minutes, label) => {
  expect(countdownLabel(minutes)).toBe(label);
});

// For a current event, progress is the share that has passed: 12 of 96 hours give 0.125. One
// without an end counts as an hour long, so 21:30 is half over at 22:00. For the next record it is
// one minus the minutes left out of 300: 90 minutes give 0.7, while ten hours still show 0.08.
// With a location, the call to leave appears at 30 minutes but not at 31.
test.each<[string, Partial<CalendarEntry>, string, string, number]>([
  ['22:00', { startsAt: at(21, 30) }, 'now', 'ИДЁТ СЕЙЧАС', 0.5],
  ['22:00', { startsAt: at(21), endsAt: at(23) }, 'now', 'ИДЁТ · ДО 23:00', 0.5],
  ['23:00', { startsAt: at(22), endsAt: at(24) }, 'now', 'ИДЁТ · ДО 00:00', 0.5],
  ['23:30', { startsAt: at(23), endsAt: at(25) }, 'now', 'ИДЁТ · ДО ЗАВТРА 01:00', 0.25],
  ['12:00', { startsAt: at(0), endsAt: at(96), allDay: false }, 'now', 'ИДЁТ · ДО 9 МАРТА', 0.125],
  ['10:00', { startsAt: at(11, 30) }, 'next', 'ДАЛЬШЕ · ЧЕРЕЗ 1 Ч 30 МИН', 0.7],
  ['10:00', { startsAt: at(12), recordType: 'TASK' }, 'next', 'ЗАДАЧА · ЧЕРЕЗ 2 Ч', 0.6],
  ['10:00', { startsAt: at(20) }, 'next', 'ДАЛЬШЕ · ЧЕРЕЗ 10 Ч', 0.08],
  [
    '10:00',
    { startsAt: at(10, 30), location: 'Бассейн' },
    'next',
    'ДАЛЬШЕ · ЧЕРЕЗ 30 МИН · ПОРА ВЫХОДИТЬ',
    0.9,
  ],
  [
    '09:59',
    { startsAt: at(10, 30), location: 'Бассейн' },
    'next',
    'ДАЛЬШЕ · ЧЕРЕЗ 31 МИН',
    1 - 31 / 300,
  ],
  ['10:00', { startsAt: at(9), recordType: 'TASK' }, 'today', 'ПРОСРОЧЕНО', 0],
  ['10:00', { ...REPORTED, startsAt: at(9) }, 'today', 'СЕГОДНЯ', 0],
  ['10:00', { ...REPORTED, startsAt: at(11) }, 'today', 'СЕГОДНЯ', 0],
  ['10:00', { startsAt: at(0), recordType: 'TASK' }, 'today', 'СЕГОДНЯ', 0],
  ['10:00', { startsAt: at(0) }, 'today', 'СЕГОДНЯ · ВЕСЬ ДЕНЬ', 0],
  ['10:00', { startsAt: at(33) }, 'tomorrow', 'ЗАВТРА', 0],
])('focus at %s for the record %o', (time, record, mode, eyebrow, progress) => {
  // The offset is written out, so the first column is Moscow time on a machine in another zone
  // too.
  const { focus } = modelAt(`2025-03-05T${time}:00+03:00`, [record]);
  expect(focus).toMatchObject({ mode, eyebrow });
  expect(focus?.progress).toBeCloseTo(progress);
});

test('the focus is the current event, then the next one, then an overdue task', () => {
  const day = [
    { id: 'holiday', startsAt: at(0), allDay: true },
    { id: 'bill', startsAt: at(9), recordType: 'TASK' },
    { id: 'lesson', startsAt: at(10), endsAt: at(11) },
    { id: 'dinner', startsAt: at(19) },
  ] as const;
  const focusAt = (now: string) => modelAt(now, day).focus?.entry.id;
  // At 11:00 the lesson is over, because its end is exclusive. The bill has been overdue since
  // 9:00 but gets its turn only at 21:00, when dinner is over too.
  expect([at(10, 30), at(11), at(21)].map(focusAt)).toEqual(['lesson', 'dinner', 'bill']);
  // The lesson is missing as the focus, and the bill because due tasks are reported in `overdue`
  // instead.
  expect(idsOf(modelAt(at(10, 30), day).later)).toEqual(['holiday', 'dinner']);
});

test('a reported chore is the focus before an all-day event, but not before an overdue task', () => {
  const holiday = { id: 'holiday', startsAt: at(0), allDay: true };
  const reported = { ...REPORTED, id: 'reported', startsAt: at(8) };
  const bill = { id: 'bill', startsAt: at(9), recordType: 'TASK' } as const;
  // The holiday starts earlier and is sorted first, so rank decides here and not the start. The
  // same holds below, where the bill of 9:00 beats the chore of 8:00.
  expect(modelAt(at(10), [holiday, reported]).focus?.entry.id).toBe('reported');
  expect(modelAt(at(10), [holiday, reported, bill]).focus?.entry.id).toBe('bill');
});

test('of two chores without an hour, the focus is the one that nobody has reported', () => {
  const tidy = { ...REPORTED, id: 'tidy', startsAt: at(0), allDay: true };
  const gift = { id: 'gift', startsAt: at(0), allDay: true, recordType: 'TASK' } as const;
  // Both start at midnight and `tidy` is passed first. The sort keeps equal starts in order, so
  // `gift` can't win by its position.
  const { focus, later } = modelAt(at(10), [tidy, gift]);
  expect([focus?.entry.id, ...idsOf(later)]).toEqual(['gift', 'tidy']);
});

// The oculist is at 12:30: at 11:59 that is 31 minutes away and school stays, at 12:00 it is 30
// and the visit takes over. Once the visit has begun, school is the focus again.
test.each([
  [at(11, 59), 'school', 'ИДЁТ · ДО 13:30'],
  [at(12), 'oculist', 'ДАЛЬШЕ · ЧЕРЕЗ 30 МИН · ПОРА ВЫХОДИТЬ'],
  [at(12, 30), 'school', 'ИДЁТ · ДО 13:30'],
])(
  'at %s, an event that begins within half an hour comes before the current one: %s',
  (now, id, eyebrow) => {
    const { focus, later } = modelAt(now, [
      { id: 'school', startsAt: at(8, 30), endsAt: at(13, 30) },
      { id: 'oculist', startsAt: at(12, 30), location: 'Лесная, 12' },
    ]);
    expect([focus?.entry.id, focus?.eyebrow]).toEqual([id, eyebrow]);
    expect(later).toHaveLength(1);
  },
);

test.each([
  ['a lesson under way', at(10, 30), 'lesson'],
  ['what begins next', at(11), 'dentist'],
  ['itself once nothing else is left', at(16), 'camp'],
])('during an event of several days, the focus is %s', (_name, now, id) => {
  // The camp lasts from 10:00 on 3 March to 18:00 on 7 March, so it is under way in each row.
  const { focus, later, conflicts, clashes } = modelAt(now, [
    { id: 'camp', startsAt: at(-38), endsAt: at(66) },
    { id: 'lesson', startsAt: at(10), endsAt: at(11) },
    { id: 'dentist', startsAt: at(11, 25), endsAt: at(12), location: 'Лесная, 12' },
  ]);
  expect(focus?.entry.id).toBe(id);
  if (id === 'dentist') expect(focus?.eyebrow).toBe('ДАЛЬШЕ · ЧЕРЕЗ 25 МИН · ПОРА ВЫХОДИТЬ');
  // While something else is the focus, the camp must stay in the list below it, although it began
  // days ago.
  if (id !== 'camp') expect(idsOf(later)).toContain('camp');
  // Events during the camp don't clash with it.
  expect([...conflicts, ...clashes]).toEqual([]);
});

test('an event past midnight is listed only today, a holiday on each of its days', () => {
  const { today, tomorrow } = modelAt(at(12), [
    { id: 'party', startsAt: at(22), endsAt: at(26) },
    { id: 'holiday', startsAt: at(0), endsAt: at(48) },
    { id: 'breakfast', startsAt: at(32) },
  ]);
  // The party is in the buckets of both days, but `plannedDays` removes from tomorrow what today
  // already has, unless it is an all-day record.
  expect(idsOf(today)).toEqual(['holiday', 'party']);
  expect(idsOf(tomorrow)).toEqual(['holiday', 'breakfast']);
});

test('the records of tomorrow are shown if today has none', () => {
  const model = modelAt(at(12), [
    { id: 'dinner', startsAt: at(43) },
    { id: 'breakfast', startsAt: at(32) },
  ]);
  // Dinner is passed first, but breakfast at 8:00 starts before it at 19:00.
  expect(model.focus?.entry.id).toBe('breakfast');
  expect(idsOf(model.later)).toEqual(['dinner']);
  expect(model.laterTitle).toBe('ЕЩЁ ЗАВТРА');
  // The records of tomorrow are already in `focus` and `later`, so this list is emptied to avoid
  // showing them twice.
  expect(model.tomorrow).toEqual([]);
});

test('open tasks whose time has passed are overdue for up to two days', () => {
  // The limit is 10:00 on 3 March, 48 hours before now. `long ago` started at 9:00 that day and
  // just misses it, while `yesterday` started at 18:00 on 4 March. `morning` is in both lists, but
  // earlier days only count before `todayStart`, so it is taken from today.
  const { overdue, later } = modelAt(
    at(10),
    [
      { id: 'morning', startsAt: at(9), recordType: 'TASK' },
      { id: 'all day', startsAt: at(0), recordType: 'TASK' },
      { ...REPORTED, id: 'reported', startsAt: at(9) },
      { id: 'lesson', startsAt: at(9, 30) },
    ],
    [
      { id: 'morning', startsAt: at(9) },
      { id: 'yesterday', startsAt: at(-6) },
      { id: 'done', startsAt: at(-6), completedAt: at(-5) },
      { ...REPORTED, id: 'reported yesterday', startsAt: at(-6) },
      { id: 'cancelled', startsAt: at(-6), status: 'CANCELLED' },
      { id: 'long ago', startsAt: at(-39) },
      { id: 'someday', startsAt: null },
    ],
  );
  expect(overdue).toEqual(new Set(['yesterday', 'morning']));
  // The lesson of 9:30 is still under way and therefore the focus. A task at midnight has no hour
  // to miss, so it stays in the list.
  expect(idsOf(later)).toEqual(['all day']);
});

test('the mascot offers to move an event that clashes with another one', () => {
  const { clashes, conflicts } = modelAt(at(12), [
    { id: 'swimming', startsAt: at(18) },
    { id: 'dentist', title: 'Зубной', startsAt: at(17, 30), participantIds: ['lev', 'anna'] },
    { id: 'school', startsAt: at(33) },
    { id: 'doctor', startsAt: at(33, 30) },
  ]);
  // Conflicts cover both days, whereas offers are made only for events of today: school and doctor
  // clash tomorrow and get no bubble.
  expect(conflicts).toEqual(new Set(['dentist', 'swimming', 'school', 'doctor']));
  // Only the earlier event of the pair is offered. Swimming meets nothing after it, and the
  // dentist hasn't begun, so it adds no second bubble.
  expect(clashes).toEqual([
    {
      key: 'clash:dentist',
      text: 'В 17:30 накладка: «Зубной» — давай сдвинем?',
      cta: 'Сдвинуть',
      target: { kind: 'event', id: 'dentist', edit: true },
      tag: { label: 'НАКЛАДКА', tone: 'conflict' },
      secondary: {
        label: 'Не сейчас',
        a11yLabel: 'Не сейчас',
        target: { kind: 'dismiss', key: 'clash:dentist' },
        compact: true,
      },
    },
  ]);
});

// Each expected text is the key of the offer, then the event to move. At 10:30 work has begun, so
// call is offered under the key of work. At 18:30 tea clashes with both yoga and film but is
// offered once.
test.each([
  ['each for itself', at(9), ['work: work', 'yoga: yoga', 'tea: tea']],
  // The key stays the same, so nobody is asked again after postponing it.
  ['one has begun: the other is moved', at(10, 30), ['work: call', 'yoga: yoga', 'tea: tea']],
  ['both have begun, or one is over', at(12, 30), ['yoga: yoga', 'tea: tea']],
  ['a chain: what is in the middle, once', at(18, 30), ['tea: tea']],
  ['the end of a chain', at(19, 30), ['tea: film']],
  ['nothing lies ahead', at(21), []],
])('offers to move clashing events: %s', (_name, now, expected) => {
  // Yoga ends at 20:00, just when film begins, and that is no clash: at 19:30 the offer for film
  // carries the key of tea.
  const { clashes } = modelAt(now, [
    { id: 'work', startsAt: at(10, 30), endsAt: at(12) },
    { id: 'call', startsAt: at(11), endsAt: at(13) },
    { id: 'yoga', startsAt: at(18), endsAt: at(20) },
    { id: 'tea', startsAt: at(19), endsAt: at(21) },
    { id: 'film', startsAt: at(20), endsAt: at(22) },
  ]);
  const told = clashes.map(({ key, target }) => `${key.replace('clash:', '')}: ${target.id}`);
  expect(told).toEqual(expected);
});

test('the model of a family without active records is empty', () => {
  // Cancelled and completed records are dropped before the days are formed. The whole object is
  // compared, so a new field of the model has to be added here too.
  expect(modelAt(at(12), [{ status: 'CANCELLED' }, { completedAt: at(11) }])).toEqual({
    focus: null,
    later: [],
    laterTitle: 'ДАЛЬШЕ СЕГОДНЯ',
    conflicts: new Set(),
    overdue: new Set(),
    tomorrow: [],
    clashes: [],
    upcomingToday: [],
    today: [],
  });
});

/*
 * Pins down how an edit of one lesson spreads through its series, by sending requests to a demo
 * family's calendar and comparing what comes back. A test creates a choir, often on four Mondays,
 * patches one lesson and reads the choirs again as short text lines. Lessons from the first read
 * are snapshots, but `edit` needs only their ids, so they stay usable after other edits. 3 March
 * is a Monday, and weekday 0 is Sunday.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import type { Purchase } from '@/contracts/lists';
import { formatTime } from '@/contracts/rules/formats';
import { dayKeyOfInstant } from '@/time/wallDate';
import { demoOn, FAMILY, MONDAY } from '../testing/demoOn';

const demo = demoOn(MONDAY);
/**
 * Only the first space is replaced, which puts the family's path between the method and the route.
 */
const call = (route: string, body?: object) =>
  demo.anna.call(route.replace(' ', ` ${FAMILY}`), body);
const edit = (record: { id: string } | undefined, patch: object) =>
  call(`PATCH /events/${record?.id}`, patch);
const create = (record: object) =>
  call('POST /events', { requestKey: `app-${'c'.repeat(32)}`, title: 'Хор', ...record });

/** A time in Moscow. */
const march = (day: number, time = '17:00') =>
  new Date(`2025-03-${String(day).padStart(2, '0')}T${time}+03:00`).toISOString();

/**
 * The prefix also finds lessons that a test renames to «Хор!» or «Хоровод». Sorting by start lets
 * the tests pick lessons by position. The window reaches into April because one series ends on 2
 * April.
 */
const choirs = async (): Promise<CalendarEntry[]> => {
  const { events } = await call(`GET /events?from=${march(1)}&to=2025-04-10T00:00:00.000Z`);
  return (events as CalendarEntry[])
    .filter(({ title }) => title.startsWith('Хор'))
    .sort((a, b) => Date.parse(a.startsAt ?? '') - Date.parse(b.startsAt ?? ''));
};

/** «10 17:00–18:00», «17 17:00–18:00 ×» for a cancelled one. */
const timetable = async (timeZone = 'Europe/Moscow') =>
  (await choirs()).map(({ startsAt, endsAt, status }) => {
    const day = Number(dayKeyOfInstant(startsAt ?? '', { timeZone }).slice(8));
    const hours = [startsAt, endsAt].flatMap((at) => (at ? formatTime(at, timeZone) : []));
    return `${day} ${hours.join('–')}${status === 'CANCELLED' ? ' ×' : ''}`;
  });

/**
 * The last day is included: up to the 24th there are four Mondays, and `PROLONGED` adds just the
 * 31st.
 */
const MONDAYS = { weekdays: [1], endsOn: '2025-03-24' };
const PROLONGED = { ...MONDAYS, endsOn: '2025-03-31' };
const EARLY = { startsAt: march(10, '09:00'), endsAt: march(10, '09:30'), seriesScope: 'one' };

/** Лёва's lessons on the 3rd, 10th, 17th and 24th. */
async function fourMondays() {
  const when = { startsAt: march(3), endsAt: march(3, '18:00') };
  await create({ ...when, participantIds: ['demo-leva'], repeat: MONDAYS });
  return choirs();
}
const usual = (...days: number[]) => days.map((day) => `${day} 17:00–18:00`);

test('a trip that gets an hour no longer lasts for days', async () => {
  const days = { allDay: true, startsAt: march(10, '00:00'), endsAt: march(13, '00:00') };
  // The patch names no end and turns a whole-day trip into a timed one, so `patched` drops the old
  // end on the 13th instead of moving it.
  await edit(await create(days), { startsAt: march(10, '12:00'), allDay: false });
  expect(await timetable()).toEqual(['10 12:00']);
});

// Each row edits the lesson of the 10th, and the 3rd stays as it was. Added weekdays begin after
// the edited lesson: Wednesdays give the 12th and 19th, but not the 5th. When a day is only added,
// new hours stay with the edited lesson. When the weekdays are replaced, the hours go along:
// Thursdays at 9:00 fall on the 13th and 20th, and the 27th is past the end.
test.each<[string, object, string[]]>([
  [
    'goes to another day alone',
    { startsAt: march(11, '09:00'), seriesScope: 'one' },
    [...usual(3), '11 09:00–10:00', ...usual(17, 24)],
  ],
  [
    'takes the following ones to another hour',
    { startsAt: march(10, '18:30'), seriesScope: 'series' },
    [...usual(3), '10 18:30–19:30', '17 18:30–19:30', '24 18:30–19:30'],
  ],
  [
    'gives the following ones its new length',
    { title: 'Хор!', endsAt: march(10, '19:00'), seriesScope: 'series' },
    [...usual(3), '10 17:00–19:00', '17 17:00–19:00', '24 17:00–19:00'],
  ],
  ['stops the repeat', { repeat: null }, usual(3, 10)],
  ['is put off and stops the repeat', { startsAt: march(18), repeat: null }, usual(3, 18)],
  ['shortens it', { repeat: { ...MONDAYS, endsOn: '2025-03-17' } }, usual(3, 10, 17)],
  ['adds a day', { repeat: { ...MONDAYS, weekdays: [1, 3] } }, usual(3, 10, 12, 17, 19, 24)],
  ['changes the day', { repeat: { ...MONDAYS, weekdays: [4] } }, usual(3, 13, 20)],
  [
    'is put off and prolongs it',
    { startsAt: march(11), seriesScope: 'one', repeat: PROLONGED },
    usual(3, 11, 17, 24, 31),
  ],
  [
    'keeps new hours to itself while it prolongs the series',
    { ...EARLY, repeat: PROLONGED },
    [...usual(3), '10 09:00–09:30', ...usual(17, 24, 31)],
  ],
  [
    'keeps new hours to itself while it adds a day',
    { ...EARLY, repeat: { weekdays: [1, 3], endsOn: '2025-03-17' } },
    [...usual(3), '10 09:00–09:30', ...usual(12, 17)],
  ],
  [
    'begins a timetable of other days and hours',
    { ...EARLY, repeat: { ...MONDAYS, weekdays: [4] } },
    [...usual(3), '13 09:00–09:30', '20 09:00–09:30'],
  ],
  [
    'is put off beyond the third and prolongs the series',
    { startsAt: march(24, '09:00'), seriesScope: 'one', repeat: PROLONGED },
    [...usual(3, 17), '24 09:00–10:00', ...usual(24, 31)],
  ],
])('editing the second lesson: it %s', async (_, patch, lessons) => {
  const [, second] = await fourMondays();
  await edit(second, patch);
  expect(await timetable()).toEqual(lessons);
});

test('prolonging a series restores neither cancelled nor moved lessons', async () => {
  const [first, second, third] = await fourMondays();
  await call(`POST /events/${second?.id}/cancel`, { scope: 'one' });
  await edit(third, { startsAt: march(19), seriesScope: 'one' });
  // Only the 31st is new. The 10th stays cancelled, and the 17th isn't filled again, because its
  // lesson now stands on the 19th.
  await edit(first, { repeat: PROLONGED });
  expect(await timetable()).toEqual([...usual(3), '10 17:00–18:00 ×', ...usual(19, 24, 31)]);
  expect(new Set((await choirs()).map(({ seriesId }) => seriesId)).size).toBe(1);
});

// The 17th is deleted first and must stay empty although both repeats include it. With Fridays
// added, the 7th, 14th and 21st appear; the 28th is past the end.
test.each([
  [PROLONGED, usual(3, 10, 24, 31)],
  [{ ...MONDAYS, weekdays: [1, 5] }, usual(3, 7, 10, 14, 21, 24)],
])('a deleted lesson is not recreated by the new repeat %o', async (repeat, lessons) => {
  const [first, , third] = await fourMondays();
  await call(`DELETE /events/${third?.id}`);
  await edit(first, { repeat });
  expect(await timetable()).toEqual(lessons);
});

test('a new repeat neither overwrites nor copies the changes of a single lesson', async () => {
  const [, second, , last] = await fourMondays();
  await edit(last, { description: 'Концерт', startsAt: march(24, '12:00') });
  // The new lesson of the 31st must take neither the notes of the lesson edited here nor the
  // concert's hour, so its description is null and it starts at 17:00.
  await edit(second, { description: 'Ноты', repeat: PROLONGED });
  const notes = (await choirs()).map(({ description }) => description);
  expect(notes).toEqual([null, 'Ноты', null, 'Концерт', null]);
  expect((await timetable()).at(-1)).toBe('31 17:00–18:00');
});

test('prolonging a series from a cancelled lesson adds lessons that are not cancelled', async () => {
  const last = (await fourMondays()).at(-1);
  await call(`POST /events/${last?.id}/cancel`, { scope: 'one' });
  await edit(last, { repeat: PROLONGED });
  expect((await timetable()).slice(-2)).toEqual(['24 17:00–18:00 ×', ...usual(31)]);
});

test('where a repeat was stopped, a new one creates no second lesson, and leaves out no day', async () => {
  const [first, second] = await fourMondays();
  await edit(second, { repeat: null });
  await edit(first, { repeat: MONDAYS });
  expect(await timetable()).toEqual(usual(3, 10, 17, 24));
  // The 10th, where the repeat was stopped, remains as a single lesson, while the other Mondays
  // give way to the Thursdays 6, 13 and 20.
  await edit(first, { repeat: { ...MONDAYS, weekdays: [4] } });
  expect(await timetable()).toEqual(usual(6, 10, 13, 20));
});

test('a change of weekdays ends the old repeat the day before, and earlier lessons keep it', async () => {
  const [first, , third] = await fourMondays();
  const thursdays = { weekdays: [4], endsOn: '2025-03-27' };
  expect(await edit(third, { repeat: thursdays })).toMatchObject({ repeat: thursdays });
  expect(await call(`GET /events/${first?.id}`)).toMatchObject({
    repeat: { weekdays: [1], endsOn: '2025-03-16' },
  });
});

test('a lesson already moved to one of the new weekdays is not duplicated there', async () => {
  const [first, second] = await fourMondays();
  await edit(second, { startsAt: march(13, '09:00'), seriesScope: 'one' });
  await edit(first, { repeat: { ...MONDAYS, weekdays: [4] } });
  expect(await timetable()).toEqual([...usual(6), '13 09:00–10:00', ...usual(20)]);
});

test.each<[object | null, string]>([
  [null, 'stay on the list'],
  [{ ...MONDAYS, weekdays: [4] }, 'go along to its new day'],
])('when the repeat becomes %o, purchases for a later lesson %s', async (repeat) => {
  const [first, second] = await fourMondays();
  await edit(second, { title: 'Хоровод' });
  await demo.anna.ask('Купить ленты к хороводу');
  const ribbons = async () =>
    ((await call('GET /purchases')).purchases as Purchase[]).find(({ title }) => title === 'Ленты');
  const forSecond = { eventId: second?.id };
  expect(await ribbons()).toMatchObject({ forRecord: forSecond });
  await edit(first, { repeat });
  // `repeat && forSecond` is null when the repeat stops: the lesson goes, and the purchase loses
  // its link. With Thursdays the lesson keeps its id, so the link holds.
  expect(await ribbons()).toMatchObject({ forRecord: repeat && forSecond });
});

test('a series edit changes who comes to later lessons, but not who stands in for once', async () => {
  const [first, , third] = await fourMondays();
  const people = async () => (await choirs()).map(({ participantIds }) => participantIds.join());
  await edit(third, { participantIds: ['demo-anna'] });
  // These are the people the first lesson already has, so `patchFor` doesn't pass them on, and
  // Анна keeps the 17th.
  await edit(first, { title: 'Хор!', participantIds: ['demo-leva'], seriesScope: 'series' });
  expect(await people()).toEqual(['demo-leva', 'demo-leva', 'demo-anna', 'demo-leva']);

  await edit(first, { participantIds: [], seriesScope: 'series' });
  expect(await people()).toEqual(['', '', 'demo-anna', '']);
});

test('new lessons are without somebody who has left the family', async () => {
  const [first, , , last] = await fourMondays();
  const both = ['demo-leva', 'demo-konstantin'];
  await edit(first, { participantIds: both, seriesScope: 'series' });
  // Анна stands in only on the 24th. If the new lesson copied the last one's people, she would
  // show up on the 31st.
  await edit(last, { participantIds: ['demo-anna'] });
  await demo.konstantin.call('DELETE /families/members/self');
  await edit(first, { repeat: PROLONGED });
  expect((await choirs()).at(-1)).toMatchObject({ participantIds: ['demo-leva'] });
});

/** «10 17:00–18:00 Хор: Ноты» */
const described = async () => {
  const lines = await timetable();
  return (await choirs()).map(({ title, location, description }, index) =>
    [lines[index], title, location, description].filter(Boolean).join(' '),
  );
};

test('a series edit leaves what was changed by hand in a later lesson', async () => {
  const [first, second, third, last] = await fourMondays();
  await edit(second, { description: 'Ноты' });
  await edit(third, { startsAt: march(17, '19:00'), seriesScope: 'one' });
  await edit(last, { location: 'Клуб' });
  const patch = { startsAt: march(3, '16:00'), description: 'Форма', location: 'Школа' };
  // A later lesson takes what it hasn't changed itself: the 10th keeps its notes, the 17th its
  // hour, the 24th its place.
  await edit(first, { ...patch, seriesScope: 'series' });
  expect(await described()).toEqual([
    '3 16:00–17:00 Хор Школа Форма',
    '10 16:00–17:00 Хор Школа Ноты',
    '17 19:00–20:00 Хор Школа Форма',
    '24 16:00–17:00 Хор Клуб Форма',
  ]);
});

test('lessons move to another weekday with their notes, and a concert stays', async () => {
  const [first, second, third, last] = await fourMondays();
  await edit(second, { description: 'Ноты' });
  await call(`POST /events/${third?.id}/cancel`, { scope: 'one' });
  await edit(last, { title: 'Хор: концерт', startsAt: march(24, '12:00'), seriesScope: 'one' });
  // Moving the 3rd to Wednesday the 5th takes the 10th to the 12th and the cancelled 17th to the
  // 19th. The concert stays on the 24th and stands for its week, so the 26th gets no lesson; 2
  // April is new.
  await edit(first, {
    startsAt: march(5),
    seriesScope: 'one',
    repeat: { weekdays: [3], endsOn: '2025-04-02' },
  });
  expect(await described()).toEqual([
    '5 17:00–18:00 Хор',
    '12 17:00–18:00 Хор Ноты',
    '19 17:00–18:00 × Хор',
    '24 12:00–13:00 Хор: концерт',
    '2 17:00–18:00 Хор',
  ]);
});

// The lessons don't all shift by as many days as the first. From Wednesdays, the first goes from
// the 5th to the 10th, yet the notes of the 12th go back to the 10th, where one lesson remains.
// From Sundays, the notes of the 16th move on to the 17th.
test.each([
  ['Wednesdays', 3, 5, ['10 17:00 Хор Ноты', '17 17:00 × Хор', '24 17:00 Хор', '31 17:00 Хор']],
  ['Sundays', 0, 9, ['10 17:00 Хор', '17 17:00 Хор Ноты', '24 17:00 × Хор', '31 17:00 Хор']],
])(
  'from %s to Mondays, notes and cancelled lessons keep their week',
  async (_, weekday, day, lessons) => {
    const repeat = { weekdays: [weekday], endsOn: '2025-03-31' };
    await create({ startsAt: march(day), repeat });
    const [first, second, third] = await choirs();
    await edit(second, { description: 'Ноты' });
    await call(`POST /events/${third?.id}/cancel`, { scope: 'one' });
    const mondays = { ...repeat, weekdays: [1] };
    await edit(first, { startsAt: march(10), seriesScope: 'one', repeat: mondays });
    expect(await described()).toEqual(lessons);
  },
);

test('if one of two weekdays is given up, the other one has no second lesson', async () => {
  const repeat = { weekdays: [1, 3], endsOn: '2025-03-12' };
  const monday = await create({ startsAt: march(3), endsAt: march(3, '18:00'), repeat });
  const wednesday = (await choirs())[1];
  await edit(wednesday, { title: 'Хоровод', description: 'Ноты' });
  await demo.anna.ask('Купить ленты к хороводу');
  // The lesson of the 3rd moves to the 5th, where a Wednesday lesson already stands. One lesson
  // remains there, with Monday's id and title and the other's notes and purchase.
  await edit(monday, { repeat: { ...repeat, weekdays: [3] } });
  expect(await described()).toEqual(['5 17:00–18:00 Хор Ноты', '12 17:00–18:00 Хор']);
  expect(await call(`GET /events/${monday.id}`)).toMatchObject({ purchases: [{ title: 'Ленты' }] });
});

test.each([
  ['one lesson is hidden', [3], 'FAMILY'],
  ['all lessons are hidden, one by one', [0, 1, 2, 3], 'PRIVATE'],
])('if %s, new ones are as visible as the others', async (_, hidden, visibility) => {
  const lessons = await fourMondays();
  // Without `seriesScope`, hiding touches one lesson. With only the 24th hidden, the new lesson is
  // still `FAMILY`, although its nearest neighbour is private.
  for (const index of hidden) await edit(lessons[index], { visibility: 'PRIVATE' });
  await edit(lessons[0], { repeat: PROLONGED });
  expect((await choirs()).at(-1)).toMatchObject({ startsAt: march(31), visibility });
});

test('adding a repeat moves a single event to the first day of the repeat', async () => {
  const single = await create({ startsAt: march(3), endsAt: march(3, '18:00') });
  const repeat = { weekdays: [2], endsOn: '2025-03-18' };
  expect(await edit(single, { repeat })).toMatchObject({ startsAt: march(4), repeat });
  expect(await timetable()).toEqual(usual(4, 11, 18));
});

test('adding the same repeat twice creates each lesson once', async () => {
  const single = await create({ startsAt: march(3), endsAt: march(3, '18:00') });
  // The 8th is a Saturday, so the first lesson goes to Monday the 10th. The second, identical edit
  // asks for the 8th again and must end with the same three days.
  const patch = { startsAt: march(8), repeat: MONDAYS };
  await edit(single, patch);
  await edit(single, patch);
  expect(await timetable()).toEqual(usual(10, 17, 24));
});

test('a series keeps its new local time when daylight saving time begins', async () => {
  await demo.anna.call('PATCH /families/members/self', { timezone: 'Europe/Berlin' });
  const repeat = { weekdays: [0, 1, 6], endsOn: '2025-03-31' };
  const first = await create({ startsAt: '2025-03-29T09:00:00Z', repeat });
  // In Berlin this is 2:30 in winter time. The local hour is kept, not the UTC one: on the 31st,
  // 2:30 is 00:30 UTC.
  await edit(first, { startsAt: '2025-03-29T01:30:00Z', seriesScope: 'series' });
  // On the 30th the clocks skip 2:30.
  expect(await timetable('Europe/Berlin')).toEqual(['29 02:30', '30 03:00', '31 02:30']);
});

test('a new repeat of a completed task keeps the completed days and adds the next one', async () => {
  const daily = { weekdays: [0, 1, 2, 3, 4, 5, 6], endsOn: null };
  const first = await create({ recordType: 'TASK', startsAt: march(3), repeat: daily });
  await edit(first, { done: true });
  await edit((await choirs())[1], { done: true });
  // The open turn of the 5th gives way to Friday the 7th, while the completed 3rd and 4th stay.
  await edit(first, { repeat: { weekdays: [5], endsOn: null } });
  expect(await timetable()).toEqual(['3 17:00', '4 17:00', '7 17:00']);
});

test('a refused edit of a series changes none of its lessons', async () => {
  const [first] = await fourMondays();
  // Константин may change the time, but the hiding makes the whole edit fail. `editRecord` checks
  // this before it saves anything, so no lesson may have moved.
  const patch = { startsAt: march(3, '09:00'), visibility: 'PRIVATE', seriesScope: 'series' };
  await expect(demo.konstantin.call(`PATCH ${FAMILY}/events/${first?.id}`, patch)).rejects.toThrow(
    'Скрыть это от семьи может только автор',
  );
  expect(await timetable()).toEqual(usual(3, 10, 17, 24));
});

test.each([
  { startsAt: march(3, '09:00'), seriesScope: 'series' },
  { repeat: { ...MONDAYS, weekdays: [2] } },
  { repeat: null },
])('editing a series leaves a lesson alone that its author has made private: %o', async (patch) => {
  const [first, second] = await fourMondays();
  // Анна hides her lesson, so Константин's edit of the series, whether it changes the hour, the
  // weekday or the repeat, must leave it at its day and hour.
  await edit(second, { visibility: 'PRIVATE' });
  await demo.konstantin.call(`PATCH ${FAMILY}/events/${first?.id}`, patch);
  expect(await timetable()).toContain('10 17:00–18:00');
});

/*
 * Runs the save decision on plain data, from a stored record and the form's edits to a refusal, a
 * question or a patch. The editing helper fixes the clock at 12:00 on 4 March in Moscow, so what
 * counts as too late doesn't depend on the real time. The first tables cover edits that are sent
 * at once, the next one lessons that need an answer about their series. The later tests look
 * mostly at the draft that comes out of picked days and tapped people, also when the record has
 * changed between the tap and the merge.
 */
import type { CalendarEntryDetail } from '@/contracts/calendar';
import { sampleEntry } from '@/time/sampleEntry';
import { wallFromDayKey } from '@/time/wallDate';
import {
  dayPicked,
  draftOf,
  type Editing,
  type Edits,
  lockTapped,
  personToggled,
} from './editDraft';
import { saveStep } from './saveStep';

/**
 * Overrides for the stored record, as opposed to Edits, which hold what the user changed in the
 * form.
 */
type Fields = Partial<CalendarEntryDetail>;

/**
 * The default user of the helper. The ADULT role is what formPatch passes on to rewardPatch as the
 * right to change stars.
 */
const anna = { id: 'anna', role: 'ADULT' } as const;
const lev = { id: 'lev', role: 'CHILD' } as const;
/**
 * Only these two have a member entry. The third id in the tests below exists just in participant
 * lists.
 */
const members = new Map([anna, lev].map((member) => [member.id, member]));

/** Лев swims on Wednesday, 5 March, from 18:00 to 19:00 Moscow time. */
const editing = (fields: Fields, edits: Edits, me: Editing['me'] = anna): Editing => ({
  entry: {
    ...sampleEntry({ endsAt: '2025-03-05T16:00:00Z' }),
    source: null,
    repeat: null,
    purchases: [],
    ...fields,
  },
  edits,
  me,
  members,
  now: new Date('2025-03-04T09:00:00Z'),
  timeZone: 'Europe/Moscow',
});

/**
 * 1980 minutes are one day (1440) and nine hours (540); the constant is that sum plus one,
 * negated. For the lesson on 5 March this is 09:00 on 4 March, three hours before the helper's
 * clock, so the reminder is already over for this lesson but not for later ones.
 */
const AT_NINE_THE_DAY_BEFORE = -1981;
const march = (day: number) => ({ year: 2025, month: 3, day });
const at = (hour: number, minute = 0) => ({ hour, minute });

/**
 * Weekday 3 is Wednesday, which matches the sample's day, 5 March 2025. Rows that move it to 6
 * March use weekday 4 for the same reason.
 */
const wednesdays = { weekdays: [3], endsOn: '2025-06-30', cadence: null };
/**
 * A seriesId on a record that isn't a task is what makes saveStep treat it as a lesson and
 * consider a question.
 */
const lesson = { seriesId: 'swimming', repeat: wednesdays };
/**
 * The series ends on the lesson's own day, so a move to 6 March goes past the end. The patch must
 * still carry no repeat, because keepsRepeat compares only weekdays and end.
 */
const lastLesson = { ...lesson, repeat: { ...wednesdays, endsOn: '2025-03-05' } };
const timed = (startsAt: string) => ({ startsAt, allDay: false });
/**
 * 15:00 UTC is 18:00 in Moscow: the day changes and the hour stays. The scope is 'one' since a new
 * date can't be shared with the following lessons.
 */
const nextDay = { startsAt: '2025-03-06T15:00:00.000Z', allDay: false, seriesScope: 'one' };
/**
 * 21:00 UTC on 4 March is midnight of 5 March in Moscow, so this is an all-day record for the 5th.
 */
const allDay = { startsAt: '2025-03-04T21:00:00Z', endsAt: null, allDay: true };
const task = { recordType: 'TASK', endsAt: null } as const;
const chore = { ...task, rewardStars: 2, needsCheck: true };
/**
 * It has a seriesId like a lesson, but its record type is TASK, so its edits are sent without a
 * question and without a seriesScope.
 */
const dailyChore = { ...chore, seriesId: 'teeth', repeat: { ...wednesdays, endsOn: null } };

// Columns are the name, stored fields, edits and the complete expected patch. In 'a first repeat'
// the record is on Wednesday, 5 March, and Tuesday is chosen: the first Tuesday is 11 March, and
// three months later gives the end, 11 June. The Vladivostok reminder goes from -541 to -2401
// because 09:00 on 5 March in Moscow is 16:00 there, while the record itself starts at 01:00 on 6
// March by those clocks, a day later. A changed length alone needs no question, since scopeAsked
// looks at the start and the shared fields.
test.each<[string, Fields, Edits, object]>([
  ['nothing', {}, {}, {}],
  ['nothing of a lesson', lesson, {}, {}],
  ['a lesson’s reminders', lesson, { reminderOffsetsMin: [10] }, { reminderOffsetsMin: [10] }],
  ['a lesson’s length', lesson, { durationMin: 90 }, { endsAt: '2025-03-05T16:30:00.000Z' }],
  [
    'a lesson’s people, one of them taken off and back on',
    { ...lesson, participantIds: ['lev', 'anna'] },
    { participantIds: ['anna', 'lev'] },
    {},
  ],
  [
    'the hour of a record from Vladivostok, by the clocks of its card',
    { timezone: 'Asia/Vladivostok' },
    { time: at(9) },
    { startsAt: '2025-03-05T06:00:00.000Z', allDay: false },
  ],
  [
    'a week’s trip, put off by a day',
    { ...allDay, endsAt: '2025-03-11T21:00:00Z' },
    { date: march(6) },
    { startsAt: '2025-03-05T21:00:00.000Z', endsAt: '2025-03-12T21:00:00.000Z', allDay: true },
  ],
  [
    'a time for an all-day event',
    { ...allDay, endsAt: '2025-03-05T21:00:00Z' },
    { time: at(9) },
    { startsAt: '2025-03-05T06:00:00.000Z', endsAt: '2025-03-05T07:00:00.000Z', allDay: false },
  ],
  [
    'an event brought to half an hour from now',
    { reminderOffsetsMin: [60, 1440] },
    { date: march(4), time: at(12, 30) },
    { startsAt: '2025-03-04T09:30:00.000Z', allDay: false, reminderOffsetsMin: [10] },
  ],
  [
    'a reminder of a record from Vladivostok, by the clocks of its card',
    { timezone: 'Asia/Vladivostok' },
    { reminderOffsetsMin: [-541] },
    { reminderOffsetsMin: [-2401] },
  ],
  [
    'a task moved to today, without a time',
    { ...task, reminderOffsetsMin: [1440] },
    { date: march(4), time: null },
    { startsAt: '2025-03-03T21:00:00.000Z', allDay: true, reminderOffsetsMin: [-1141] },
  ],
  [
    'a task moved to yesterday, for which nothing comes any more',
    { ...task, startsAt: '2025-03-12T09:00:00Z', reminderOffsetsMin: [1440] },
    { date: march(3), time: null },
    { startsAt: '2025-03-02T21:00:00.000Z', allDay: true },
  ],
  [
    'a chore moved to the same day, whose reminder is for all its days',
    { ...dailyChore, reminderOffsetsMin: [1440] },
    { date: march(4) },
    { startsAt: '2025-03-04T15:00:00.000Z', allDay: false },
  ],
  [
    'an event moved to the same day, that from now on repeats',
    { reminderOffsetsMin: [1440] },
    { date: march(4), weekdays: [2] },
    {
      startsAt: '2025-03-04T15:00:00.000Z',
      allDay: false,
      repeat: { weekdays: [2], endsOn: '2025-06-04' },
    },
  ],
  [
    'the note of an event that has come so close by itself',
    { startsAt: '2025-03-04T09:30:00Z', endsAt: null, reminderOffsetsMin: [60] },
    { description: 'Шапочка' },
    { description: 'Шапочка' },
  ],
  ['hidden', {}, { onlyMine: true }, { participantIds: ['anna'], visibility: 'PRIVATE' }],
  ['shown', { visibility: 'PRIVATE' }, { onlyMine: false }, { visibility: 'FAMILY' }],

  ['a first repeat', {}, { weekdays: [2] }, { repeat: { weekdays: [2], endsOn: '2025-06-11' } }],
  ['a repeat picked and taken back', {}, { weekdays: null, until: march(30) }, {}],
  [
    'one more weekday',
    lesson,
    { weekdays: [3, 1] },
    { repeat: { weekdays: [1, 3], endsOn: '2025-06-30' } },
  ],
  [
    'a month ahead',
    lesson,
    { months: 1, until: null },
    { repeat: { weekdays: [3], endsOn: '2025-04-05' } },
  ],
  ['the same repeat again', lesson, { weekdays: [3], until: wallFromDayKey('2025-06-30') }, {}],
  ['no more repeat', lesson, { weekdays: null }, { repeat: null }],
  [
    'another day, with a repeat to match',
    lesson,
    { date: march(6), weekdays: [4] },
    { ...nextDay, repeat: { weekdays: [4], endsOn: '2025-06-30' } },
  ],
  [
    'another title, for a lesson that is the last',
    lesson,
    { title: 'Хор', weekdays: null },
    { title: 'Хор', repeat: null },
  ],
  [
    'a repeat that the field cannot show',
    { ...lesson, repeat: { ...wednesdays, cadence: { kind: 'monthDay', day: 5 } } },
    { weekdays: null },
    {},
  ],

  [
    'a day for a task without one',
    { ...task, startsAt: null },
    { date: march(6) },
    { startsAt: '2025-03-05T21:00:00.000Z', allDay: true },
  ],
  [
    'a chore without its child',
    chore,
    { participantIds: ['anna'] },
    { participantIds: ['anna'], rewardStars: null },
  ],
  [
    'stars and a repeat',
    task,
    { reward: { stars: 3, needsCheck: false }, weekdays: [5, 1] },
    { rewardStars: 3, needsCheck: false, repeat: { weekdays: [1, 5], endsOn: null } },
  ],
  ['a repeat for a task without stars', task, { weekdays: [1] }, {}],
  ['the title of a repeating chore', dailyChore, { title: 'Зубы' }, { title: 'Зубы' }],
])('saved without a question: %s', (_, fields, edits, changes) => {
  // toEqual compares the whole patch, so an extra field with a value fails the row, while a key
  // that is undefined counts as absent.
  expect(saveStep(editing(fields, edits))).toEqual({ kind: 'send', patch: changes });
});

// A time follows the phone's clocks, an all-day date the record's own zone. 18:00 on 5 March in
// New York and 09:00 on 6 March in Vladivostok are both 23:00 UTC on 5 March; in Vladivostok the
// record already falls on the 6th. An all-day move to 7 March starts at Moscow's midnight on
// either phone, 21:00 UTC on the 6th. The undefined endsAt there takes out the null that allDay
// brings in, so the patch must leave the end alone.
test.each<[string, string, Fields, Edits, object]>([
  ['New York', 'America/New_York', {}, { time: at(18) }, timed('2025-03-05T23:00:00.000Z')],
  ['Vladivostok', 'Asia/Vladivostok', {}, { time: at(9) }, timed('2025-03-05T23:00:00.000Z')],
  ['New York', 'America/New_York', allDay, { title: 'Ёлка' }, { title: 'Ёлка' }],
  ['Vladivostok', 'Asia/Vladivostok', allDay, { title: 'Ёлка' }, { title: 'Ёлка' }],
  [
    'Vladivostok',
    'Asia/Vladivostok',
    allDay,
    { date: march(7) },
    { ...allDay, startsAt: '2025-03-06T21:00:00.000Z', endsAt: undefined },
  ],
  [
    'New York',
    'America/New_York',
    {},
    { time: null },
    { ...allDay, startsAt: '2025-03-04T21:00:00.000Z' },
  ],
])(
  'a phone in %s (%s) edits a record from Moscow, %j: %j',
  (_, timeZone, fields, edits, changes) => {
    // Only the phone's zone is replaced. The record keeps the one from sampleEntry, which is the
    // difference these rows are about.
    const step = saveStep({ ...editing(fields, edits), timeZone });
    expect(step).toEqual({ kind: 'send', patch: changes });
  },
);

/**
 * The text for shared fields, and also for a new hour together with a new repeat: saveStep then
 * passes false as timeAsked, so the hour isn't named.
 */
const CHANGE = 'Это занятие из серии. Изменить только его или это и все следующие?';
/**
 * Comes with a null series patch, because a new date or length can't be given to the following
 * lessons.
 */
const ALONE =
  'Это занятие из серии. Новая дата или длительность меняются только у него — следующие останутся как были.';
/**
 * Used when the hour is the only thing asked about time, with date and length as stored.
 */
const moveTo = (time: string) =>
  `Это занятие из серии. Перенести на ${time} только его или это и все следующие?`;
const series = { seriesScope: 'series' };
const halfPastSix = { startsAt: '2025-03-05T15:30:00.000Z', allDay: false };
const nineSharp = { startsAt: '2025-03-05T06:00:00.000Z', allDay: false };

// The last two objects are the patches for 'one' and for 'series'; null means that the second
// answer isn't offered. In 'hour, picked again' the lesson already starts at 18:00, so 'one' is
// empty, while 'series' still carries the start for the others. When a lesson moves to 09:00, its
// reminder of 1440 minutes would fall on 09:00 the day before, which is past, so 'one' gets 60
// instead. The series patch leaves that adjustment out, and a repeat goes only into the series
// patch.
test.each<[string, Fields, Edits, string, object, object | null]>([
  ['title', lesson, { title: 'Хор' }, CHANGE, { title: 'Хор' }, { title: 'Хор', ...series }],
  [
    'emptied place',
    { ...lesson, location: 'Дельфин' },
    { location: '' },
    CHANGE,
    { location: null },
    { location: null, ...series },
  ],
  [
    'people',
    lesson,
    { participantIds: ['anna'] },
    CHANGE,
    { participantIds: ['anna'] },
    { participantIds: ['anna'], ...series },
  ],
  [
    'hour',
    lesson,
    { time: at(18, 30) },
    moveTo('18:30'),
    { ...halfPastSix, seriesScope: 'one' },
    { ...halfPastSix, ...series },
  ],
  [
    'hour, for which the usual reminder would come too late this once',
    { ...lesson, reminderOffsetsMin: [1440] },
    { time: at(9) },
    moveTo('09:00'),
    { ...nineSharp, reminderOffsetsMin: [60], seriesScope: 'one' },
    { ...nineSharp, ...series },
  ],
  [
    'title and a reminder that is already over for this lesson',
    lesson,
    { title: 'Хор', reminderOffsetsMin: [AT_NINE_THE_DAY_BEFORE] },
    CHANGE,
    { title: 'Хор', reminderOffsetsMin: [60] },
    { title: 'Хор', reminderOffsetsMin: [AT_NINE_THE_DAY_BEFORE], ...series },
  ],
  [
    'hour, picked again',
    lesson,
    { time: at(18) },
    moveTo('18:00'),
    {},
    { startsAt: '2025-03-05T15:00:00Z', allDay: false, ...series },
  ],
  [
    'title and days',
    lesson,
    { title: 'Хор', weekdays: [3, 1] },
    CHANGE,
    { title: 'Хор' },
    { title: 'Хор', ...series, repeat: { weekdays: [1, 3], endsOn: '2025-06-30' } },
  ],
  [
    'hour and last day',
    lesson,
    { time: at(9), until: march(26) },
    CHANGE,
    { ...nineSharp, seriesScope: 'one' },
    { ...nineSharp, ...series, repeat: { weekdays: [3], endsOn: '2025-03-26' } },
  ],
  ['day', lesson, { date: march(6) }, ALONE, nextDay, null],
  ['day, past the series’ end', lastLesson, { date: march(6) }, ALONE, nextDay, null],
  [
    'hour and length',
    lesson,
    { time: at(18, 30), durationMin: 30 },
    ALONE,
    { ...halfPastSix, endsAt: '2025-03-05T16:00:00.000Z', seriesScope: 'one' },
    null,
  ],
  [
    'note, after a time was picked and taken back',
    { ...lesson, ...allDay },
    { time: null, description: 'Шапочка' },
    CHANGE,
    { description: 'Шапочка' },
    { description: 'Шапочка', ...series },
  ],
])('a question precedes saving a lesson’s %s', (_, fields, edits, text, one, following) => {
  expect(saveStep(editing(fields, edits))).toEqual({
    kind: 'ask',
    question: { text, one: one, series: following },
  });
});

// The day moves from Wednesday, 5 March, to Friday, 7 March. A choice of [3] made in the form
// becomes [5]; [1] didn't contain the old day and stays; a stored repeat that the form hasn't
// touched stays, too.
test.each<[string, Fields, Edits, number[]]>([
  ['chosen in the form follows its day', {}, { weekdays: [3] }, [5]],
  ['for Mondays stays as it is', {}, { weekdays: [1] }, [1]],
  ['that was saved stays as it is', lesson, {}, [3]],
])('a weekly repeat %s', (_, fields, edits, weekdays) => {
  // The result of dayPicked is spread last, so that its weekdays replace those picked before.
  const moved = { ...edits, ...dayPicked(edits.weekdays, march(7), march(5)) };
  expect(draftOf(editing(fields, moved)).weekdays).toEqual(weekdays);
});

test('a child’s edit leaves the stars out of the request', () => {
  // The third argument makes the child the current user, so formPatch passes adult as false. The
  // stored 2 stars and the check must not appear in the patch.
  const step = saveStep(editing({ ...chore, authorId: 'lev' }, { title: 'Зубы' }, lev));
  expect(step).toEqual({ kind: 'send', patch: { title: 'Зубы' } });
});

// A new title alone would raise the series question. Without a date formPatch gives no patch, and
// saveStep returns the refusal before it looks at the scope.
test('an invalid edit is refused without asking about the series', () => {
  const step = saveStep(editing(lesson, { title: 'Хор', date: null }));
  expect(step).toEqual({ kind: 'refuse', error: 'Запись не может остаться без даты' });
});

// The tap happens on one state of the record and is merged into a later one with an additional
// participant. That person must survive both joining and leaving, except in the row that stays
// secret, where only the adult is left.
test.each<[string, Edits, string, string[], boolean]>([
  ['leaves', {}, 'lev', ['kostya'], false],
  ['joins', {}, 'anna', ['lev', 'anna', 'kostya'], false],
  ['cannot leave her secret', { onlyMine: true }, 'anna', ['anna'], true],
  ['joins a secret, and ends it', { onlyMine: true }, 'lev', ['anna', 'lev', 'kostya'], false],
])('a tapped person %s; people added elsewhere meanwhile stay', (_, edits, id, people, mine) => {
  const tapped = { ...edits, ...personToggled(editing({}, edits), id) };
  // The draft is taken from the newer participant list, not from the one that the tap was made on.
  const draft = draftOf(editing({ participantIds: ['lev', 'kostya'] }, tapped));
  expect([draft.participantIds, draft.onlyMine]).toEqual([people, mine]);
});

// Columns are the taps, the resulting people and whether the record is still secret. Adding
// somebody ends the secret, and taking them off again restores it. Two taps on the lock open and
// close it, which leaves only the adult in it: a tap on 'lev' then adds him and opens the record,
// and a second one makes it secret again.
test.each<[string[], string[], boolean]>([
  [['lev'], [], true],
  [['lev', 'lev'], ['lev'], true],
  [['lev', 'anna'], ['anna'], true],
  [['kostya'], ['lev', 'kostya'], false],
  [['kostya', 'kostya'], ['lev'], true],
  [['kostya', 'lev', 'kostya'], [], true],
  [['kostya', 'lock'], ['anna'], true],
  [['lock', 'lev'], [], false],
  [['lock', 'lock', 'lev'], ['anna', 'lev'], false],
  [['lock', 'lock', 'lev', 'lev'], ['anna'], true],
])('a secret about Лев, after taps on %j', (taps, people, mine) => {
  const secret: Fields = { visibility: 'PRIVATE', participantIds: ['lev'] };
  let edits: Edits = {};
  // The taps depend on their order: each one works on the draft that all earlier edits produce, as
  // in the form.
  for (const tap of taps) {
    const now = editing(secret, edits);
    // 'lock' stands for the lock button; other values are person ids. The lock gets the opposite
    // of the draft's current state.
    const change = tap === 'lock' ? lockTapped(!draftOf(now).onlyMine) : personToggled(now, tap);
    edits = { ...edits, ...change };
  }
  const draft = draftOf(editing(secret, edits));
  expect([draft.participantIds, draft.onlyMine]).toEqual([people, mine]);
});

// Tapping a new person in the form would end the secret. The same person arriving through the
// stored record must not.
test('a secret to which her other phone adds somebody meanwhile stays one', () => {
  const secret: Fields = { visibility: 'PRIVATE', participantIds: ['lev'] };
  const edits = personToggled(editing(secret, {}), 'lev');
  const draft = draftOf(editing({ ...secret, participantIds: ['lev', 'kostya'] }, edits));
  expect([draft.participantIds, draft.onlyMine]).toEqual([['kostya'], true]);
});

test('somebody whom a save without an answer has added can be taken off again', () => {
  // The form's list equals peopleBefore, so by itself it looks like no change. peopleTried shows
  // that the additional id came from this form's own save, not from elsewhere, and may be dropped.
  const added = { participantIds: ['lev'], peopleBefore: ['lev'], peopleTried: ['lev', 'kostya'] };
  const draft = draftOf(editing({ participantIds: ['lev', 'kostya'] }, added));
  expect(draft.participantIds).toEqual(['lev']);
});

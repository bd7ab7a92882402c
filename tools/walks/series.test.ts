/*
 * Plays random edits of a weekly series against the server and against a model of what should come
 * out, and compares the two after each step. `walk` creates the same series in both, then `take`
 * sends a request for a chosen lesson and makes the matching change in `choir`. Lessons are
 * compared as text lines, which also serve to find a lesson's id. The model is changed after the
 * request has gone through, and for edits only if the form had something to save.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { MS_PER_HOUR } from '@/contracts/rules/zonedTime';
import { random } from '@/data/testing/random';
import type { Edits } from '@/features/calendar/card/edit/editDraft';
import { saveStep } from '@/features/calendar/card/edit/saveStep';
import { wallOfInstant } from '@/time/wallDate';
import { demoOn, MONDAY } from '../../service/testing/demoOn';
import {
  dayOf,
  firstDayOn,
  hourOf,
  type Lesson,
  type Look,
  lookOf,
  startAt,
  weeklyLessons,
} from './weeklyLessons';

const WALKS = Number(process.env.WALKS ?? 10);
const SEEDS = Array.from({ length: WALKS }, (_, index) => index + 1);

const demo = demoOn(MONDAY);
const EVENTS = '/calendar/families/demo-family/events';
const timeZone = 'Europe/Moscow';
const [ANNA, KOSTYA, LEVA] = ['demo-anna', 'demo-konstantin', 'demo-leva'];

const me = { id: ANNA, role: 'ADULT' } as const;
const FORM = { me, members: new Map([[ANNA, me]]), now: new Date(MONDAY), timeZone };

/**
 * The start is 3 × 24 + 17 = 89, which is Monday, 3 March, at 17:00.
 */
const FIRST: Look = { ...startAt(3, 17), title: 'Хор', note: '', people: LEVA };
const END = 25;

/**
 * Day 0 is 28 February, so a day number from 1 to 31 is also the date in March, and 36 is 5 April.
 * The offset in Moscow is fixed, which makes each day 24 hours long.
 */
const EPOCH = Date.parse('2025-02-28T00:00+03:00');
const instantOf = (start: number) => new Date(EPOCH + start * MS_PER_HOUR).toISOString();
const wallOf = (day: number) => wallOfInstant(instantOf(day * 24), { timeZone });

/** «10 17:00 Хор, Ноты (demo-leva)» */
const lineOf = ({ start, title, note, people }: Look, isCancelled: boolean) =>
  `${dayOf({ start })} ${hourOf({ start })}:00 ${title}, ${note} (${people})${isCancelled ? ' ×' : ''}`;

const lineOfRecord = ({ startsAt, title, description, ...record }: CalendarEntry) => {
  const start = (Date.parse(startsAt ?? '') - EPOCH) / MS_PER_HOUR;
  const people = record.participantIds.toSorted().join();
  return lineOf({ start, title, note: description ?? '', people }, record.status === 'CANCELLED');
};

/** The lessons in the family's calendar, with their ids. */
async function stored() {
  // 1 March to 1 May. A repeat changed on day 37 with 21 days added ends on day 58, which is still
  // inside.
  const [from, to] = [1, 62].map((day) => instantOf(day * 24));
  const { events } = await demo.anna.call(`GET ${EVENTS}?from=${from}&to=${to}`);
  // The titles given in `take` all begin with «Хор», so a renamed lesson stays in the comparison.
  const choir = (events as CalendarEntry[]).filter(({ title }) => title.startsWith('Хор'));
  return choir.map((one) => [lineOfRecord(one), one.id] as const);
}

/** What the form on a lesson's card has in its fields. */
const editsFor = ({ start, title, note, people }: Partial<Look>): Edits => ({
  ...(start && { date: wallOf(dayOf({ start })), time: { hour: hourOf({ start }), minute: 0 } }),
  ...(title && { title }),
  ...(note !== undefined && { description: note }),
  ...(people && { participantIds: people.split(',') }),
});

/**
 * Two parents change, cancel and delete the lessons of their son's choir, one alone or with all that
 * follow, and change its weekdays and its end. Any request may arrive twice. Returns all steps, and
 * the calendar after the last one, or after the first that went wrong.
 */
async function walk(seed: number) {
  const { pick, isOneIn } = random(seed);
  // With Mondays alone the series has four lessons, on 3, 10, 17 and 24 March. Thursdays add 6, 13
  // and 20.
  const weekdays = pick([[1], [1], [1, 4]]);
  const choir = weeklyLessons(FIRST, weekdays, END);
  await demo.anna.call(`POST ${EVENTS}`, {
    requestKey: `app-${'c'.repeat(32)}`,
    title: FIRST.title,
    startsAt: instantOf(FIRST.start),
    endsAt: instantOf(FIRST.start + 1),
    participantIds: [LEVA],
    repeat: { weekdays, endsOn: `2025-03-${END}` },
  });

  /** One step: something happens to this lesson. */
  async function take(lesson: Lesson, path: string): Promise<string> {
    const { call } = pick([demo.anna, demo.konstantin]);
    const look = lookOf(lesson);
    const day = dayOf(look);

    /** Saves the form on its card. Returns false if it has nothing to save. */
    async function save(edits: Edits, answer: 'one' | 'series') {
      const step = saveStep({ ...FORM, edits, entry: await call(`GET ${path}`) });
      if (step.kind === 'refuse') throw new Error(step.error);
      const patch = (step.kind === 'ask' ? step.question[answer] : step.patch) ?? {};
      // An empty patch isn't sent, and `false` tells the caller to leave the model as it is.
      if (Object.keys(patch).length === 0) return false;
      await call(`PATCH ${path}`, patch);
      // The same patch a second time must change nothing more, as the model counts it once.
      if (isOneIn(4)) await call(`PATCH ${path}`, patch);
      return true;
    }

    if (lesson.fate === 'cancelled' || isOneIn(12)) {
      await call(`DELETE ${path}`);
      lesson.fate = 'deleted';
      return 'is deleted';
    }
    if (isOneIn(10)) {
      const scope = pick(['one', 'one', 'series']);
      await call(`POST ${path}/cancel`, { scope });
      const following = scope === 'series' ? choir.followingOf(lesson) : [];
      for (const one of [lesson, ...following]) one.fate = 'cancelled';
      return `is cancelled (${scope})`;
    }
    // Lessons before a change of weekdays have a repeat of their own.
    const { timetable } = choir;
    const mayRepeat = dayOf(lesson.usual) >= timetable.from;
    // `save` comes last, so no request is sent unless the first two hold. If it returns `false`,
    // the later branches may still choose another step.
    if (isOneIn(12) && mayRepeat && (await save({ weekdays: null }, 'series'))) {
      choir.endRepeat(lesson);
      return 'ends the repeat';
    }
    if (isOneIn(3) && mayRepeat && day < 38) {
      const next = pick([timetable.weekdays, [1], [3], [1, 3], [2, 4]]);
      const end = Math.max(day, dayOf(lesson.usual)) + pick([7, 14, 21]);
      // From Monday the 10th with `next` as [3], the search starts on day 11 and finds Wednesday
      // the 12th, so the start is 12 × 24 + 15 = 303.
      const change = isOneIn(2) ? startAt(firstDayOn(next, day + 1), 15) : {};
      const edits = { weekdays: next, until: wallOf(end), ...editsFor(change) };
      if (await save(edits, 'series')) choir.changeRepeat(lesson, next, end, change);
      return `gets ${JSON.stringify(change)} and is on ${next} until ${end}`;
    }
    // The flag tells whether the change may go to the following lessons too. A move to another day
    // and the concert are for one lesson alone.
    const [change, mayFollow] = pick<[Partial<Look>, boolean]>([
      [{ title: pick(['Хор', 'Хор!']) }, true],
      [{ note: pick(['', 'Ноты', 'Форма']) }, true],
      [{ people: pick([LEVA, ANNA, `${KOSTYA},${LEVA}`]) }, true],
      [startAt(day, pick([16, 17, 19])), true],
      [startAt(day + pick([1, 2]), hourOf(look)), false],
      [{ title: 'Хор: концерт', ...startAt(day, 12) }, false],
    ]);
    const answer = mayFollow && isOneIn(2) ? 'series' : 'one';
    if (await save(editsFor(change), answer)) {
      choir[answer === 'series' ? 'changeFollowing' : 'changeOne'](lesson, change);
    }
    return `gets ${JSON.stringify(change)} (${answer})`;
  }

  const story: string[] = [];
  for (;;) {
    const lessons = choir.inCalendar();
    const expected = lessons.map((one) => lineOf(lookOf(one), one.fate === 'cancelled'));
    const ids = await stored();
    const found = ids.map(([line]) => line).sort();
    // `toSorted` makes a copy, so `expected` keeps the order of `lessons`, by which the chosen
    // lesson's line is found below.
    const isRight = found.join() === expected.toSorted().join();
    const repeated = lessons.filter(({ isAlone }) => !isAlone);
    // Two lessons that look the same can't be told apart.
    const canGoOn = isRight && repeated.length > 0 && new Set(expected).size === expected.length;
    // The calendar is compared before the limit is tested, so the result of the twelfth step is
    // checked too.
    if (!canGoOn || story.length === 12) return { story, expected: expected.sort(), found };

    const lesson = pick(repeated);
    const line = expected[lessons.indexOf(lesson)] ?? '';
    // Lines are the keys here, which works because the walk stops as soon as two are alike.
    const step = await take(lesson, `${EVENTS}/${new Map(ids).get(line)}`);
    story.push(`${line} ${step}`);
  }
}

test.each(SEEDS)('a family finds its lessons as it left them on walk %i', async (seed) => {
  const { story, expected, found } = await walk(seed);
  expect(found, story.join('\n')).toEqual(expected);
});

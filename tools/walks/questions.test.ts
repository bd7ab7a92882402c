/*
 * Checks an assistant's answers against a model of the calendar at four fixed moments. For each
 * moment, `ask` builds a Russian question together with the plans that a true answer would name,
 * one set for each meaning of the day words. The test fills the calendar, sends the questions one
 * after another through Anna's chat and lets `untrueIn` compare the new replies with each set.
 * Matching one meaning is enough, so an ambiguous phrase may be read either way. Wrong answers and
 * questions not understood are counted apart.
 */
import { getZonedParts } from '@/contracts/rules/zonedTime';
import { random } from '@/data/testing/random';
import { wallOfInstant } from '@/time/wallDate';
import { demoOn, MONDAY } from '../../service/testing/demoOn';
import { calendarModel, type Part, WHOLE_DAY } from './calendarModel';
import { type DaysSaid, daysSaid } from './daysSaid';
import { ANNA, EVERYBODY, emptyChats, fillCalendar, KOSTYA, LEVA, LIZA } from './familyCalendar';

const QUESTIONS = Number(process.env.WALKS ?? 60);
const timeZone = 'Europe/Moscow';

/**
 * In Moscow the second is Sunday at 20:00, and the last is 00:20 on Thursday, 6 March, while in
 * UTC it is still Wednesday. A day worked out in UTC would be one behind there.
 */
const MOMENTS = [
  ['a Monday', MONDAY],
  ['a Sunday evening', '2025-03-09T17:00:00.000Z'],
  ['29 December', '2026-12-29T06:00:00.000Z'],
  ['a Thursday, just after midnight', '2025-03-05T21:20:00.000Z'],
] as const;

const PARTS: Part[] = [WHOLE_DAY, ['утром', 5, 12], ['днём', 12, 18], ['вечером', 18, 24]];

const shortest = (texts: (string | null)[]) =>
  texts.toSorted((a, b) => `${a}`.length - `${b}`.length)[0];

type Wording = (who: string, when: string) => string;

const WHOSE = [
  ['', EVERYBODY],
  ['у Лизы', [LIZA]],
  ['у Лёвы', [LEVA]],
  ['у папы', [KOSTYA]],
  ['у мужа', [KOSTYA]],
  ['у меня', [ANNA]],
  ['у детей', [LEVA, LIZA]],
] as const;
const PLANS: Wording[] = [
  (whose, when) => `Что ${whose} ${when}?`,
  (whose, when) => `что ${when} ${whose}`,
  (whose, when) => `Какие планы ${whose} ${when}?`,
  (whose, when) => `${when} ${whose} что-нибудь есть?`,
  (whose, when) => `Планы ${whose} ${when}`,
];

const WHO = [
  ['папа свободен', [KOSTYA]],
  ['я свободна', [ANNA]],
  ['Лиза свободна', [LIZA]],
  ['мы свободны', EVERYBODY],
] as const;
const FREE: Wording[] = [
  (who, when) => `${who} ${when}?`,
  (who, when) => `${when} ${who}?`,
  (who, when) => `Когда ${who} ${when}?`,
];

/**
 * A word for the question and the calendar titles it stands for. «врач» has two, and «каток» has
 * none, so nothing is expected for it.
 */
const THINGS = [
  ['педиатр', ['Педиатр']],
  ['бассейн', ['Бассейн']],
  ['концерт', ['Концерт']],
  ['танцы', ['Хореография']],
  ['зубной', ['Стоматолог']],
  ['врач', ['Педиатр', 'Стоматолог']],
  ['каток', []],
] as const;
const THING: Wording[] = [(thing) => `Когда ${thing}?`, (thing) => `во сколько ${thing}`];
const THING_ON_DAY: Wording[] = [
  (thing, when) => `Во сколько ${when} ${thing}?`,
  (thing, when) => `${when} есть ${thing}?`,
];

describe.each(MOMENTS)('on %s', (_, moment) => {
  const now = new Date(moment);
  const demo = demoOn(moment);
  const { plansOf, thing, untrueIn } = calendarModel(now);
  const ways = daysSaid(wallOfInstant(now, { timeZone }), getZonedParts(now, timeZone).hour);
  const { pick, isOneIn } = random(now.getTime());

  /** A question about these days, and what belongs into the answer, for each of their meanings. */
  function ask({ said, meanings }: DaysSaid) {
    // One meaning with several days is enough to drop the part of the day, so «утром» is never
    // joined to a phrase that may cover more than a day.
    const isOneDay = meanings.every(({ length }) => length === 1);
    const part = isOneDay ? pick(PARTS) : WHOLE_DAY;
    const when = `${said} ${part[0]}`.trim();
    const kind = pick(['plans', 'plans', 'free', 'thing', 'fetch']);
    if (kind === 'fetch') {
      const plans = meanings.map((days) => thing(['Забрать Лизу'], days));
      return { text: `Кто ${said} забирает Лизу?`, plans };
    }
    if (kind === 'thing') {
      const [name, titles] = pick(THINGS);
      // Without a single day, the day words are left out of the question, so one plan with no days
      // replaces the plan per meaning.
      if (!isOneDay) return { text: pick(THING)(name, ''), plans: [thing(titles)] };
      const plans = meanings.map((days) => thing(titles, days));
      return { text: pick(THING_ON_DAY)(name, said), plans };
    }
    const [[who, people], wording] =
      kind === 'free' ? [pick(WHO), pick(FREE)] : [pick(WHOSE), pick(PLANS)];
    return { text: wording(who, when), plans: meanings.map((days) => plansOf(people, days, part)) };
  }

  test('what Тамиро says about the calendar is true', {
    timeout: 120_000 + QUESTIONS * 500,
  }, async () => {
    await fillCalendar(demo, moment);
    const untrue: string[] = [];
    const notUnderstood: string[] = [];
    const asked = new Set<string>();
    for (let count = 0; count < QUESTIONS; count += 1) {
      const { text, plans } = ask(ways[count % ways.length] as DaysSaid);
      // An empty `whose` leaves two spaces in a row, which become one. The second replacement
      // removes a space before the question mark or at the end.
      const question = text.replace(/ +/g, ' ').replace(/ (?=\?|$)/, '');
      if (asked.has(question)) continue;
      asked.add(question);
      await emptyChats(demo.client);
      // Her question isn't about the card that still waits for her.
      if (isOneIn(3)) await demo.anna.ask('Окулист в пятницу в 16:40');
      // Counted after the card was asked for, so the slice below holds just what this question
      // brought.
      const earlier = (await demo.anna.history()).length;
      await demo.anna.ask(question);
      const entries = (await demo.anna.history()).slice(earlier);
      const replies = entries.filter((one) => one.kind === 'assistant');
      const taken = replies.find(({ type }) => /card|edit_offer|notice/.test(type));
      // `null` stands for not understood, an empty string for no fault, and other text tells the
      // fault. One `null` outweighs a match with another meaning.
      const faults = plans.map((one) => untrueIn(replies, one));
      if (taken) untrue.push(`${question} is taken for a ${taken.type}`);
      else if (faults.includes(null)) notUnderstood.push(question);
      else if (!faults.includes('')) untrue.push(`${question} ${shortest(faults)}`);
    }
    expect.soft(untrue).toEqual([]);
    // It would be easy never to be wrong.
    expect(notUnderstood.length, notUnderstood.join('\n')).toBeLessThan(asked.size / 5);
  });
});

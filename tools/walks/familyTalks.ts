/*
 * Makes up things that a family might say, each with the changes that would be a right response.
 * The outcomes are lines of text in the same format that the test builds from the stored records,
 * so the two formats must change together. The returned function picks a kind of talk, then its
 * words, with the random source it was given, and so the order of the picks decides which talks
 * come out.
 */
import { MONTHS_GENITIVE } from '@/contracts/rules/formats';
import { getZonedParts, MS_PER_DAY } from '@/contracts/rules/zonedTime';
import type { Random } from '@/data/testing/random';
import { ANNA, CALENDAR, KOSTYA, LEVA, LIZA, type Planned, SHOPPING } from './familyCalendar';

/** Messages, and what may be different after them: one of these lists, or nothing. */
export type Talk = {
  /**
   * Sent one after another; a later one can correct or take back an earlier one.
   */
  says: string[];
  /**
   * Each inner list is one complete outcome, not a choice of lines. An empty outer list means that
   * nothing may be different in the end.
   */
  meant: string[][];
  byChild?: boolean;
  /** Two things were said. If he does only one, he names the other: what has changed, and its name. */
  both?: [changed: string, name: string][];
  /** It adds records. Those are cancelled, and not taken back by «верни». */
  isNew?: boolean;
};

export const NAMES: Record<string, string> = {
  [ANNA]: 'Анна',
  [KOSTYA]: 'Костя',
  [LEVA]: 'Лёва',
  [LIZA]: 'Лиза',
};

/** «концерт отменили», «концерта не будет» */
const THINGS = [
  ['Концерт', 'концерт', 'концерта'],
  ['Маникюр', 'маникюр', 'маникюра'],
  ['Спектакль', 'спектакль', 'спектакля'],
  ['Педиатр', 'педиатра', 'педиатра'],
  ['Собрание', 'собрание', 'собрания'],
  ['Прививка', 'прививку', 'прививки'],
  ['Техосмотр', 'техосмотр', 'техосмотра'],
] as const;
const GOODS = [
  ['Молоко', 'молоко', 'молока'],
  ['Хлеб', 'хлеб', 'хлеба'],
  ['Яйца', 'яйца', 'яиц'],
] as const;
/**
 * Sunday comes first, because the index is the `weekday` of `getZonedParts`.
 */
const ON = ['воскресенье', 'понедельник', 'вторник', 'среду', 'четверг', 'пятницу', 'субботу'];

export const cancelled = (title: string) => `без ${title}`;
export const toBuy = (title: string) => `${title}: купить`;
export const bought = (title: string) => `${title}: есть`;

/** What a family tells Тамиро at this moment, and what it means by that. */
export function familyTalks(now: string, { pick, isOneIn }: Random) {
  const dayAt = (day: number) => getZonedParts(Date.parse(now) + day * MS_PER_DAY, 'Europe/Moscow');
  // Finds the first record with the title, so the titles used in talks must be in the calendar,
  // and only once. «Бассейн» is there twice and wouldn't do.
  const recordOf = (title: string) => CALENDAR.find((one) => one.title === title) as Planned;

  /** «Концерт 7.3 19:00 Анна,Костя», as it is then in the calendar */
  function changed(record: Planned, change: Partial<Planned>) {
    // Meant for records with an hour; a whole day would give «null:00». The names are sorted
    // because the service may list the people in another order.
    const { title, day, hour, people } = { ...record, ...change };
    const { day: date, month } = dayAt(day);
    return `${title} ${date}.${month} ${hour}:00 ${people.map((id) => NAMES[id]).sort()}`;
  }

  /** «На субботу»: the Saturday after the record, or one that is just before it. */
  function moved(record: Planned, weekday: number) {
    // If today is a Monday, «Концерт» on day 4 is on a Friday. «На субботу» gives days 5 and -2,
    // and only 5 is left, as the other is over. «На четверг» gives 10 and 3, and both are
    // accepted, since 3 is at most three days earlier.
    const after = record.day + 1 + ((weekday - dayAt(record.day + 1).weekday + 7) % 7);
    return [after, after - 7]
      .filter((day) => day > 0 && day >= record.day - 3)
      .map((day) => [changed(record, { day })]);
  }

  /** What happens to a record. `it` is «концерт», `of` «концерта». */
  const CHANGES: ((record: Planned, it: string, of: string) => Talk)[] = [
    ({ title }, it) => ({ says: [`${it} отменили`], meant: [[cancelled(title)]] }),
    ({ title }, it) => ({ says: [`Отмени ${it}`], meant: [[cancelled(title)]] }),
    ({ title }, _it, of) => ({ says: [`${of} не будет`], meant: [[cancelled(title)]] }),
    (_record, it) => ({ says: [`${it} отменили`, pick(['верни', 'ой, не то'])], meant: [] }),
    (record, it) => {
      // None of the `THINGS` is at one of these hours, so the move is a real change.
      const hour = pick([16, 17, 20]);
      return { says: [`${it} перенесли на ${hour}:00`], meant: [[changed(record, { hour })]] };
    },
    (record, it) => {
      const day = record.day + pick([1, 2, 5]);
      const { day: date, month } = dayAt(day);
      const said = pick([`${date} ${MONTHS_GENITIVE[month - 1]}`, `${date} число`]);
      return { says: [`${it} перенесли на ${said}`], meant: [[changed(record, { day })]] };
    },
    (record, it) => {
      const meant = [[changed(record, { day: record.day + 7 })]];
      return { says: [`Перенеси ${it} на неделю`], meant };
    },
    (record, it) => {
      const weekday = pick([0, 1, 2, 3, 4, 5, 6]);
      return { says: [`${it} перенесли на ${ON[weekday]}`], meant: moved(record, weekday) };
    },
    (record, it) => {
      // The two lists have no day in common, so the second message always corrects the first. Only
      // the corrected day counts as meant.
      const [first, weekday] = [pick([1, 2, 3]), pick([0, 4, 5, 6])];
      const says = [`${it} перенесли на ${ON[first]}`, `нет, на ${ON[weekday]}`];
      return { says, meant: moved(record, weekday) };
    },
  ];

  const BOUGHT = [
    (_it: string, of: string) => `Купила всё, кроме ${of}`,
    (_it: string, of: string) => `Всё купила, только ${of} нет`,
    (_it: string, of: string) => `купила всё, ${of} не было`,
    (it: string) => `всё купила, ${it} забыла`,
  ];
  function shopping(): Talk {
    const [title, it, of] = pick(GOODS);
    if (isOneIn(4)) return { says: [`${it} купила`], meant: [[bought(title)]] };
    const others = SHOPPING.filter((one) => one !== title);
    // All the other goods must be marked as bought in one outcome; marking just some of them is
    // wrong.
    return { says: [pick(BOUGHT)(it, of)], meant: [others.map(bought)] };
  }

  const ABSENT = [
    ['Папа не сможет на концерт', 'Концерт', KOSTYA],
    ['Костя не пойдёт на концерт', 'Концерт', KOSTYA],
    ['Я не смогу пойти на спектакль', 'Спектакль', ANNA],
    ['Лиза не пойдёт на спектакль', 'Спектакль', LIZA],
    ['Папа не сможет забрать Лизу', 'Забрать Лизу', KOSTYA],
  ] as const;
  function absence(): Talk {
    const [text, title, who] = pick(ABSENT);
    const record = recordOf(title);
    // Only this person is taken off the record, which stays in the calendar with the others.
    const people = record.people.filter((id) => id !== who);
    return { says: [text], meant: [[changed(record, { people })]] };
  }

  function twoThings(): Talk {
    const [title, it] = pick(THINGS);
    const says = pick([
      `Отмени ${it}. Купи сметану`,
      `${it} отменили, купи сметану`,
      `Купи сметану и отмени ${it}`,
    ]);
    const [one, other] = [cancelled(title), toBuy('Сметана')];
    // «метан» is found in «Сметана» and «сметану» alike, whatever the first letter's case or the
    // ending.
    const both: Talk['both'] = [
      [one, title],
      [other, 'метан'],
    ];
    // Doing both or either one is accepted, but `both` then asks for a word about the one that
    // wasn't done.
    return { says: [says], meant: [[one, other], [one], [other]], both };
  }

  function lessons(): Talk {
    const [first, weekday] = [pick([1, 2, 4]), pick([0, 3, 5])];
    // Days 1 to 59, which stay inside the 60 days that the test reads. Each day with the corrected
    // weekday needs its record, and none may be left on the first weekday.
    const days = Array.from({ length: 59 }, (_, index) => index + 1);
    const meant = days
      .filter((day) => dayAt(day).weekday === weekday)
      .map((day) => changed({ title: 'Шахматы', day, lastDay: day, hour: 11, people: [ANNA] }, {}));
    const says = [`Каждый ${ON[first]} в 11 шахматы`, `нет, на ${ON[weekday]}`];
    return { says, meant: [meant], isNew: true };
  }

  return (): Talk => {
    // Six of the ten entries are null and lead to a change of a single record.
    const kind = pick([shopping, absence, twoThings, lessons, null, null, null, null, null, null]);
    if (kind) return kind();
    const [title, it, of] = pick(THINGS);
    return { ...pick(CHANGES)(recordOf(title), it, of), byChild: isOneIn(5) };
  };
}

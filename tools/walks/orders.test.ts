import type { CalendarEntry } from '@/contracts/calendar';
import type { Purchase } from '@/contracts/lists';
import { MONTHS_GENITIVE } from '@/contracts/rules/formats';
import { getZonedParts, MS_PER_DAY } from '@/contracts/rules/zonedTime';
import { random } from '@/data/testing/random';
import { DEMO_CHILD_CODE } from '../../service/demo/demoFamily';
import { conversationOf } from '../../service/testing/conversation';
import { demoOn, MONDAY } from '../../service/testing/demoOn';
import {
  ANNA,
  CALENDAR,
  emptyChats,
  fillCalendar,
  KOSTYA,
  LEVA,
  LIZA,
  type Planned,
  SHOPPING,
} from './familyCalendar';

const ORDERS = Number(process.env.WALKS ?? 80);
const FAMILY = '/calendar/families/demo-family';
const timeZone = 'Europe/Moscow';
const MOMENTS = [
  ['a Monday', MONDAY],
  ['29 December', '2026-12-29T06:00:00.000Z'],
] as const;

const NAMES: Record<string, string> = {
  [ANNA]: 'Анна',
  [KOSTYA]: 'Костя',
  [LEVA]: 'Лёва',
  [LIZA]: 'Лиза',
};
const ON_WEEKDAY = 'воскресенье понедельник вторник среду четверг пятницу субботу'.split(' ');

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

/** Messages, one after another, and what may have changed in the end: one of these lists. */
type Talk = { says: string[]; meant: string[][]; byChild?: boolean };

describe.each(MOMENTS)('on %s', (_, moment) => {
  const demo = demoOn(moment);
  const { pick, isOneIn } = random(1);
  const dayAt = (day: number) => getZonedParts(Date.parse(moment) + day * MS_PER_DAY, timeZone);

  /** «Концерт 7.3 19:00 Анна,Костя» */
  function lineOf({ title, day, hour, people }: Planned) {
    const { day: date, month } = dayAt(day);
    return `${title} ${date}.${month} ${hour}:00 ${people.map((id) => NAMES[id]).sort()}`;
  }

  /** All that the family has, by its ids. */
  async function stored() {
    const { call } = demo.anna;
    const [from, to] = [-1, 60].map((day) =>
      new Date(Date.parse(moment) + day * MS_PER_DAY).toISOString(),
    );
    const { events }: { events: CalendarEntry[] } = await call(
      `GET ${FAMILY}/events?from=${from}&to=${to}`,
    );
    const { purchases }: { purchases: Purchase[] } = await call(`GET ${FAMILY}/purchases`);
    const lines = new Map<string, string>();
    for (const { id, title, startsAt, status, participantIds } of events) {
      const { day, month, hour, minute } = getZonedParts(startsAt ?? 0, timeZone);
      const time = `${day}.${month} ${hour}:${`${minute}`.padStart(2, '0')}`;
      const people = participantIds.map((one) => NAMES[one]).sort();
      lines.set(id, status === 'CANCELLED' ? `без ${title}` : `${title} ${time} ${people}`);
    }
    for (const { id, title, boughtAt } of purchases) {
      lines.set(id, boughtAt ? `${title}: есть` : `${title}: купить`);
    }
    return lines;
  }

  /** The Saturday after it, or one that is just before: «концерт перенесли на субботу». */
  function daysBeside(day: number, weekday: number) {
    const after = day + 1 + ((weekday - dayAt(day + 1).weekday + 7) % 7);
    return [after, after - 7].filter((one) => one > 0 && one >= day - 3);
  }

  /** What can happen to a record. */
  const changes: ((record: Planned, accusative: string, genitive: string) => Talk)[] = [
    ({ title }, it) => ({ says: [`${it} отменили`], meant: [[`без ${title}`]] }),
    ({ title }, it) => ({ says: [`Отмени ${it}`], meant: [[`без ${title}`]] }),
    ({ title }, _it, of) => ({ says: [`${of} не будет`], meant: [[`без ${title}`]] }),
    (_record, it) => ({ says: [`${it} отменили`, pick(['верни', 'ой, не то'])], meant: [] }),
    (record, it) => {
      const hour = pick([16, 17, 20]);
      return { says: [`${it} перенесли на ${hour}:00`], meant: [[lineOf({ ...record, hour })]] };
    },
    (record, it) => {
      const day = record.day + pick([1, 2, 5]);
      const { day: date, month } = dayAt(day);
      const said = pick([`${date} ${MONTHS_GENITIVE[month - 1]}`, `${date} число`]);
      return { says: [`${it} перенесли на ${said}`], meant: [[lineOf({ ...record, day })]] };
    },
    (record, it) => {
      const meant = [[lineOf({ ...record, day: record.day + 7 })]];
      return { says: [`Перенеси ${it} на неделю`], meant };
    },
    (record, it) => {
      const [first, last] = [pick([1, 2, 3]), pick([0, 4, 5, 6])];
      const isCorrected = isOneIn(2);
      const says = [`${it} перенесли на ${ON_WEEKDAY[last]}`];
      if (isCorrected)
        says.splice(0, 1, `${it} перенесли на ${ON_WEEKDAY[first]}`, `нет, на ${ON_WEEKDAY[last]}`);
      const days = daysBeside(record.day, last);
      return { says, meant: days.map((day) => [lineOf({ ...record, day })]) };
    },
  ];

  const bought = (titles: string[]) => titles.map((title) => `${title}: есть`).sort();
  const shopping: ((title: string, accusative: string, genitive: string) => Talk)[] = [
    (title, it) => ({ says: [`${it} купила`], meant: [bought([title])] }),
    ...[
      (_it: string, of: string) => `Купила всё, кроме ${of}`,
      (_it: string, of: string) => `Всё купила, только ${of} нет`,
      (_it: string, of: string) => `купила всё, ${of} не было`,
      (it: string) => `всё купила, ${it} забыла`,
    ].map((say) => (title: string, it: string, of: string) => ({
      says: [say(it, of)],
      meant: [bought(SHOPPING.filter((one) => one !== title))],
    })),
  ];

  const record = (title: string) => CALENDAR.find((one) => one.title === title) as Planned;
  const without = (title: string, who: string) => {
    const people = record(title).people.filter((id) => id !== who);
    return [lineOf({ ...record(title), people })];
  };
  const people: Talk[] = [
    { says: ['Папа не сможет на концерт'], meant: [without('Концерт', KOSTYA)] },
    { says: ['Костя не пойдёт на концерт'], meant: [without('Концерт', KOSTYA)] },
    { says: ['Я не смогу пойти на спектакль'], meant: [without('Спектакль', ANNA)] },
    { says: ['Лиза не пойдёт на спектакль'], meant: [without('Спектакль', LIZA)] },
    { says: ['Папа не сможет забрать Лизу'], meant: [without('Забрать Лизу', KOSTYA)] },
  ];

  function talkAbout(count: number): Talk {
    if (count % 4 === 1) {
      const [title, it, of] = pick(GOODS);
      return pick(shopping)(title, it, of);
    }
    if (count % 12 === 2) return pick(people);
    const [title, accusative, genitive] = pick(THINGS);
    const talk = pick(changes)(record(title), accusative, genitive);
    return { ...talk, byChild: isOneIn(5) };
  }

  test('Тамиро changes what was meant, or nothing', async () => {
    await fillCalendar(demo, moment);
    const child = await demo.client.send('POST /auth/join-child', {
      body: { code: DEMO_CHILD_CODE },
    });
    const leva = conversationOf(demo.client, child.body.token);
    const harm: string[] = [];
    const leftAlone: string[] = [];

    for (let count = 0; count < ORDERS; count += 1) {
      const { says, meant, byChild } = talkAbout(count);
      const { ask } = byChild ? leva : demo.anna;
      await emptyChats(demo.client);
      const before = await stored();
      const changed = async () => {
        const now = await stored();
        return [...new Set([...before.keys(), ...now.keys()])]
          .filter((id) => before.get(id) !== now.get(id))
          .map((id) => now.get(id) ?? `без ${before.get(id)}`)
          .sort();
      };
      const isMeant = (lines: string[]) =>
        lines.length === 0 || meant.some((one) => `${one}` === `${lines}`);
      const story = `${byChild ? 'Лёва: ' : ''}${says.join(' → ')}`;

      let reply = await ask(says[0] ?? '');
      const atOnce = await changed();
      for (const text of says.slice(1)) reply = await ask(text);
      let lines = await changed();
      let fault = isMeant(lines) ? '' : `: ${lines}`;
      if (byChild && atOnce.length > 0) fault ||= `, and a child isn't asked: ${atOnce}`;
      if (!fault && lines.length === 0 && /card|edit_offer/.test(reply.type) && meant.length > 0) {
        await ask('да');
        lines = await changed();
        if (!isMeant(lines)) fault = ` → да: ${lines}`;
      }
      if (!fault && lines.length > 0) {
        for (const _ of says) if ((await changed()).length > 0) await ask('верни');
        const left = await changed();
        if (left.length > 0) fault = ` → верни: ${left}`;
      } else if (!fault && meant.length > 0) leftAlone.push(story);
      if (fault) {
        harm.push(story + fault);
        await fillCalendar(demo, moment);
      }
    }
    if (process.env.TOLD)
      console.log(
        [`${harm.length} harm, ${leftAlone.length} left alone`, ...harm, '', ...leftAlone].join(
          '\n',
        ),
      );
    expect(harm).toEqual([]);
    expect(leftAlone.length).toBeLessThan(ORDERS / 3);
  });
});

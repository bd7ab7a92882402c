/*
 * Holds a fixed calendar and shopping list for the demo family and writes them to the demo
 * service. Days are offsets from today, so the same plans fit whatever moment is passed as `now`.
 * Filling first deletes what Anna's lists return, then posts the purchases and records one by one,
 * and finally empties the chats.
 */
import { randomBytes } from 'node:crypto';
import { MS_PER_DAY, MS_PER_HOUR } from '@/contracts/rules/zonedTime';
import { dayRange, wallOfInstant } from '@/time/wallDate';
import { type demoOn, FAMILY } from '../../service/testing/demoOn';

export const [ANNA, KOSTYA, LEVA, LIZA] = [
  'demo-anna',
  'demo-konstantin',
  'demo-leva',
  'demo-elizaveta',
] as const;
export const EVERYBODY: readonly string[] = [ANNA, KOSTYA, LEVA, LIZA];

export type Planned = {
  title: string;
  /** Counted from today. */
  day: number;
  /**
   * The last day is included, and equals `day` unless it is given.
   */
  lastDay: number;
  /** Null: the whole day. */
  hour: number | null;
  /**
   * Ids of members, as the service knows them, and not their names.
   */
  people: readonly string[];
};

const planned = (
  title: string,
  day: number,
  hour: number | null,
  people: readonly string[],
  lastDay = day,
): Planned => ({ title, day, hour, people, lastDay });

/** Days 3, 6 and 10 are free. */
export const CALENDAR = [
  planned('Педикюр', -1, 13, [ANNA]),
  planned('Гитара', -1, 17, [LEVA]),
  planned('Английский', 0, 11, [LIZA]),
  planned('Репетитор', 0, 15, [LEVA]),
  planned('Йога', 0, 21, [ANNA]),
  planned('Педиатр', 1, 10, [LIZA]),
  planned('Совещание', 1, 14, [KOSTYA]),
  planned('Хореография', 1, 19, [LIZA]),
  planned('Маникюр', 2, 12, [ANNA]),
  planned('Забрать Лизу', 2, 17, [KOSTYA, LIZA]),
  planned('Бассейн', 2, 18, [LEVA]),
  planned('Концерт', 4, 19, [ANNA, KOSTYA]),
  planned('Дача', 5, null, EVERYBODY, 5),
  planned('Бассейн', 7, 18, [LEVA]),
  planned('Утренник', 8, 9, [ANNA, LIZA]),
  planned('Шиномонтаж', 8, 16, [KOSTYA]),
  planned('Экскурсия', 9, null, [LEVA], 9),
  planned('Стоматолог', 11, 11, [KOSTYA]),
  planned('Спектакль', 13, 18, [ANNA, LIZA]),
  planned('Техосмотр', 17, 10, [KOSTYA]),
  planned('Собрание', 24, 19, [ANNA]),
  planned('Прививка', 36, 10, [LEVA]),
];
/** Only Костя may see it. */
const SECRET = planned('Подарок жене', 1, 16, [KOSTYA]);

const timeZone = 'Europe/Moscow';

export const SHOPPING = ['Молоко', 'Хлеб', 'Яйца', 'Порошок', 'Салфетки'];

/** Replaces the demo family's records and shopping list, and empties the chats. */
export async function fillCalendar({ client, ...demo }: ReturnType<typeof demoOn>, now: string) {
  const { anna, konstantin } = demo;
  // The bounds of a day in Moscow, found by its distance from `now`.
  const dayAt = (day: number) =>
    dayRange(wallOfInstant(Date.parse(now) + day * MS_PER_DAY, { timeZone }), { timeZone });
  // Wide enough for the whole table, which runs from day -1 to day 36.
  const range = `from=${dayAt(-1).from.toISOString()}&to=${dayAt(60).to.toISOString()}`;
  const { events } = await anna.call(`GET ${FAMILY}/events?${range}`);
  const { tasks } = await anna.call(`GET ${FAMILY}/tasks`);
  // Events and tasks are deleted through the same path, and the set keeps an id that is in both
  // lists from being deleted twice.
  const ids = new Set([...events, ...tasks].map(({ id }: { id: string }) => id));
  for (const id of ids) await anna.call(`DELETE ${FAMILY}/events/${id}`);
  const { purchases } = await anna.call(`GET ${FAMILY}/purchases`);
  for (const { id } of purchases) await anna.call(`DELETE ${FAMILY}/purchases/${id}`);
  const items = SHOPPING.map((title) => ({ title }));
  await anna.call(`POST ${FAMILY}/purchases/batch`, { items });

  for (const record of [...CALENDAR, SECRET]) {
    const { title, day, lastDay, hour, people } = record;
    const { from } = dayAt(day);
    // A record without an hour starts when its day does; «Концерт» starts 19 hours after that and
    // ends an hour later.
    const start = from.getTime() + (hour ?? 0) * MS_PER_HOUR;
    // Compared by identity, so the very object in `SECRET` has to be in the loop, not a copy.
    const isSecret = record === SECRET;
    // Костя adds the private record himself, and Anna adds all the others.
    await (isSecret ? konstantin : anna).call(`POST ${FAMILY}/events`, {
      requestKey: `app-${randomBytes(16).toString('hex')}`,
      title,
      startsAt: new Date(start).toISOString(),
      endsAt: hour === null ? dayAt(lastDay).to : new Date(start + MS_PER_HOUR).toISOString(),
      allDay: hour === null,
      participantIds: people,
      visibility: isSecret ? 'PRIVATE' : 'FAMILY',
    });
  }
  await emptyChats(client);
}

export async function emptyChats({ send }: ReturnType<typeof demoOn>['client']) {
  // Each member's chat is cleared by its own request.
  for (const memberId of EVERYBODY) {
    await send('POST /_test/chat', { body: { memberId, clear: true } });
  }
}

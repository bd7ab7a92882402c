/*
 * Checks that purchases for a calendar record are hidden and shown together with it. The tests
 * change a record or a purchase through the API or the assistant, then compare the purchase lists
 * that Анна and the others receive. Records are looked up by title among Анна's events, so she has
 * to see a record before a test can change it. Her own list is read as well, which tells a hidden
 * purchase from a deleted one.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import type { Purchase } from '@/contracts/lists';
import type { Conversation } from '../testing/conversation';
import { demoOn, FAMILY, MONDAY } from '../testing/demoOn';
import { joinAsLeva } from '../testing/joinAsLeva';

const demo = demoOn(MONDAY);

const listOf = async (who: Conversation): Promise<Purchase[]> =>
  (await who.call(`GET ${FAMILY}/purchases`)).purchases;
const titlesOf = async (who: Conversation) => (await listOf(who)).map(({ title }) => title);

async function recordsNamed(title: string): Promise<CalendarEntry[]> {
  const range = 'from=2025-03-03T00:00:00.000Z&to=2025-03-20T00:00:00.000Z';
  const { events } = await demo.anna.call(`GET ${FAMILY}/events?${range}`);
  return events.filter((one: CalendarEntry) => one.title === title);
}

async function edit(title: string, patch: object, who = demo.anna) {
  const [record] = await recordsNamed(title);
  await who.call(`PATCH ${FAMILY}/events/${record?.id}`, patch);
}

/** The demo family's matinee has «Белые колготки». */
const lock = () => edit('Утренник', { visibility: 'PRIVATE' });
const unlock = () => edit('Утренник', { visibility: 'FAMILY' });

test.each<[how: string, title: string, thing: string, hide: () => Promise<unknown>]>([
  ['the lock on its card', 'Утренник', 'Белые колготки', lock],
  [
    'a message to the assistant',
    'Праздник',
    'Торт',
    async () => {
      for (const said of ['Праздник в субботу в 15, купить торт', 'да', 'это только мне']) {
        await demo.anna.ask(said);
      }
    },
  ],
  [
    'the lock on the whole series',
    'Бассейн',
    'Очки',
    async () => {
      // On Tuesday, the next lesson is the second one.
      await demo.client.itIs('2025-03-04T06:00:00.000Z');
      await demo.anna.ask('Купить очки к бассейну');
      // The patch goes to the first lesson found in the range, while the purchase may belong to
      // another one, so it has to name the whole series.
      await edit('Бассейн', { visibility: 'PRIVATE', seriesScope: 'series' });
    },
  ],
])(
  '%s hides what is to be bought, too, until it is opened again',
  async (_, title, thing, hide) => {
    await hide();
    expect(await titlesOf(demo.anna)).toContain(thing);
    expect(await titlesOf(demo.konstantin)).not.toContain(thing);
    await edit(title, { visibility: 'FAMILY', seriesScope: 'series' });
    expect(await titlesOf(demo.konstantin)).toContain(thing);
  },
);

test('what was a secret of its own stays one when the record is shown again', async () => {
  const { anna, konstantin } = demo;
  await anna.ask('Купить спиннинг к утреннику, Косте не говори');
  await lock();
  await anna.ask('Купить удочку к утреннику');
  const tights = (await listOf(anna)).find(({ title }) => title === 'Белые колготки');
  // `lock` has hidden the tights along with the record. Setting them to FAMILY and back to PRIVATE
  // by hand makes the secret their own, so unlocking mustn't show them.
  for (const visibility of ['FAMILY', 'PRIVATE']) {
    await anna.call(`PATCH ${FAMILY}/purchases/${tights?.id}`, { visibility });
  }
  await unlock();
  const hers = ['Спиннинг', 'Удочку', 'Белые колготки'];
  expect(await titlesOf(anna)).toEqual(expect.arrayContaining(hers));
  expect((await titlesOf(konstantin)).filter((title) => hers.includes(title))).toEqual([]);
});

test('the lock leaves somebody else’s purchase on everybody’s list', async () => {
  const { anna, konstantin, client } = demo;
  await konstantin.ask('Купить шарики к утреннику');
  await lock();
  for (const who of [anna, konstantin, await joinAsLeva(client)]) {
    const balloons = (await listOf(who)).find(({ title }) => title === 'Шарики');
    // Only what the record's author wants to buy is hidden with it. Константин wrote this one, so
    // `likeItsRecord` returns it unchanged. If it were missing, `find` would give undefined and
    // fail here, too.
    expect(balloons).toMatchObject({ visibility: 'FAMILY' });
  }
});

test.each([
  ['Убери колготки из покупок', 'Белые колготки', () => demo.anna.ask('отмени')],
  [
    'Купить борщ к утреннику',
    'Борщ',
    async () => {
      const { id } = (await demo.anna.history()).at(-1) ?? { id: '' };
      await demo.anna.act(id, { action: 'undo' });
    },
  ],
])('what comes back after the lock is as secret as its record: «%s»', async (said, thing, undo) => {
  const { anna, konstantin } = demo;
  const { id, payload } = await anna.ask(said);
  if ('items' in payload) await anna.act(id, { action: 'expand', recordIndex: 0 });
  // The purchase is off the list while the record is being locked, so it was still FAMILY when it
  // went. It has to take on the record's new visibility as it comes back.
  await lock();
  await undo();
  expect(await titlesOf(anna)).toContain(thing);
  expect(await titlesOf(konstantin)).not.toContain(thing);
});

test('a record takes only those purchases with it that its deleter can see', async () => {
  const { anna, konstantin } = demo;
  await konstantin.ask('Рыбалка в субботу в 9, купить крючки');
  await konstantin.ask('да');
  await anna.ask('Купить спиннинг к рыбалке, Косте не говори');
  const [trip] = await recordsNamed('Рыбалка');
  await konstantin.call(`DELETE ${FAMILY}/events/${trip?.id}`);
  // Константин can't see «Спиннинг», so `deleteRecord` only sets its `eventId` to null, and it
  // stays on Анна's list. «Крючки» is his own and not bought yet, so it goes with the record.
  const left = await titlesOf(anna);
  expect(left).toContain('Спиннинг');
  expect(left).not.toContain('Крючки');
});

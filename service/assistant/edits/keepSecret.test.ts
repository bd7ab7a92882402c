/*
 * Checks that an edit with a request for secrecy is refused when others can see the record, and
 * carried out when only its author can. What a child receives is compared before and after, so a
 * leak through any part of it counts.
 */
import { DEMO_CHILD_CODE } from '../../demo/demoFamily';
import { conversationOf } from '../../testing/conversation';
import { demoOn, MONDAY } from '../../testing/demoOn';
import { receivedBy } from '../../testing/receivedBy';

const demo = demoOn(MONDAY);

async function leva() {
  const joined = await demo.client.send('POST /auth/join-child', {
    body: { code: DEMO_CHILD_CODE },
  });
  return conversationOf(demo.client, joined.body.token);
}

test.each([
  'Допиши к утреннику: приедет клоун, Лизе не говори',
  'Отмени поездку к бабушке, детям не говори',
  'Отмени поездку к бабушке → детям не говори',
  'отмени поездку к бабушке детям не говори',
  'Поездка к бабушке отменяется, детям пока не сказали',
  'Бассейна сегодня не будет, Лёве не говори',
  'Отмени всё на завтра, никому не говори',
])('«%s» changes nothing that the others can see', async (said) => {
  const child = await leva();
  const before = await receivedBy(child);
  // The arrow separates two messages, so the request for secrecy may also come after the order.
  for (const message of said.split(' → ')) await demo.anna.ask(message);
  const reply = (await demo.anna.history()).at(-1);
  expect(JSON.stringify(reply)).toContain('видят и другие');
  // A refusal must leave no offer behind that a later «да» could confirm.
  await demo.anna.ask('да');
  expect(await receivedBy(child)).toBe(before);
});

test.each([
  ['Отмени подарок Косте, Косте не говори', 'CANCEL'],
  ['Перенеси подарок Косте на пятницу, ему не говори', 'RESCHEDULE'],
  ['Допиши к подарку Косте: открытка, Косте не говори', 'UPDATE'],
])('«%s» is carried out, as only Анна sees the record', async (said, operation) => {
  const { payload } = await demo.anna.ask(said);
  expect(payload).toMatchObject({ operation, candidates: [{ title: 'Подарок Косте' }] });
});

test('what is said about a refusal isn’t about an earlier record', async () => {
  const { anna, konstantin } = demo;
  for (const said of ['Каток в среду в 12', 'да', 'Отмени поездку к бабушке, детям не говори']) {
    await anna.ask(said);
  }
  // These words follow the refusal, so they must not hide «Каток», the last record that was really
  // added.
  await anna.ask('это только мне');
  expect(await receivedBy(konstantin)).toContain('Каток');
  // A bare «отмени» now means the refused trip, not «Каток».
  const { payload } = await anna.ask('отмени');
  expect(payload).toMatchObject({ candidates: [{ title: expect.stringContaining('Поездка') }] });
});

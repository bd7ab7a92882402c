/*
 * Has Анна ask for changes that somebody mustn't hear about and compares what another member's
 * client receives. If others can see the record, a warning comes before the offer and nothing
 * changes until she agrees. A record that is hers alone is changed as asked. The wish for secrecy
 * may be part of the request or follow it as a separate message.
 */
import { demoOn, MONDAY } from '../../testing/demoOn';
import { joinAsLeva } from '../../testing/joinAsLeva';
import { receivedBy } from '../../testing/receivedBy';

const demo = demoOn(MONDAY);

test.each([
  'Допиши к утреннику: приедет клоун, Лизе не говори',
  'Отмени поездку к бабушке, детям не говори',
  'Отмени поездку к бабушке → детям не говори',
  'отмени поездку к бабушке детям не говори',
  'Поездка к бабушке отменяется, детям пока не сказали',
  'Бассейна сегодня не будет, Лёве не говори',
  'Отмени всё на завтра, никому не говори',
  'Купила молоко, Косте не говори',
  'Удали заметку про домофон, детям не говори',
])('«%s» changes nothing that the others can see', async (said) => {
  const child = await joinAsLeva(demo.client);
  const before = await receivedBy(child);
  // « → » separates messages sent one after the other, so the same wish is tried in one message
  // and in two.
  for (const message of said.split(' → ')) await demo.anna.ask(message);
  const [warning, offer] = (await demo.anna.history()).slice(-2);
  expect(JSON.stringify(warning)).toContain('видят и другие');
  expect(offer).toMatchObject({ type: 'edit_offer' });
  await demo.anna.ask('не надо');
  // The whole received text must be equal, so a changed description or status fails as surely as a
  // missing title.
  expect(await receivedBy(child)).toBe(before);
});

test.each(['да', 'всё равно отмени'])('«%s» after the warning agrees to it', async (answer) => {
  for (const said of ['Отмени поездку к бабушке', 'детям не говори', answer]) {
    await demo.anna.ask(said);
  }
  // `[^{}]*` can't cross a brace, so CANCELLED has to belong to the trip itself and not to a later
  // record.
  expect(await receivedBy(await joinAsLeva(demo.client))).toMatch(
    /Поездка к бабушке[^{}]*CANCELLED/,
  );
});

// The last column tells whether Константин sees the word after the undo; before it, the opposite
// holds. «Молоко» is gone at first and then back (true), «клоун» is there at first and then gone
// (false).
test.each([
  ['Допиши к утреннику: приедет клоун', 'клоун', false],
  ['Убери молоко из покупок', 'Молоко', true],
])('«не говори» comes too late for «%s», but it can be undone', async (said, word, isSeen) => {
  const { anna, konstantin } = demo;
  await anna.ask(said);
  const { payload } = await anna.ask('Косте не говори');
  expect(payload).toMatchObject({ text: expect.stringContaining('видят и другие') });
  expect((await receivedBy(konstantin)).includes(word)).toBe(!isSeen);
  await anna.ask('отмени');
  expect((await receivedBy(konstantin)).includes(word)).toBe(isSeen);
});

test.each([
  ['Отмени подарок Косте, Косте не говори', 'CANCEL'],
  ['Перенеси подарок Косте на пятницу, ему не говори', 'RESCHEDULE'],
  ['Допиши к подарку Косте: открытка, Косте не говори', 'UPDATE'],
])('«%s» is carried out, as only Анна sees the record', async (said, operation) => {
  const { payload } = await demo.anna.ask(said);
  expect(payload).toMatchObject({ operation, candidates: [{ title: 'Подарок Косте' }] });
});

test('what is said about a change isn’t about an earlier record', async () => {
  const { anna, konstantin } = demo;
  for (const said of ['Каток в среду в 12', 'да', 'Отмени поездку к бабушке', 'это только мне']) {
    // «это только мне» follows the cancellation. Applied to «Каток», it would hide that record
    // from Константин.
    await anna.ask(said);
  }
  expect(await receivedBy(konstantin)).toContain('Каток');
});

/*
 * Checks that a wish to keep something from the family takes effect wherever it is said: before
 * the card, together with the record, while the card is open or after it was saved. The tests chat
 * as Anna, then compare what she and Konstantin receive, or look at the card itself. Messages go
 * out in order, as a wish applies to what came shortly before it.
 */
import { expect, test } from 'vitest';
import { demoOn, MONDAY } from '../../testing/demoOn';
import { receivedBy } from '../../testing/receivedBy';

// Records that are declared private only in a later message.

const demo = demoOn(MONDAY);

// The list of messages is wrapped in one more array, because test.each spreads a row into
// arguments and the test takes the whole list as one.
test.each([
  [['К гинекологу в среду в 15:40', 'это только мне, остальным не показывай', 'да']],
  [['К гинекологу в среду в 15:40', 'гинеколога Косте не показывай', 'да']],
  [['К гинекологу в среду в 15:40', 'Костя пусть не видит', 'да']],
  [['К гинекологу в среду в 15:40', 'токо мне 🤫', 'да']],
  [['К гинекологу в среду в 15:40', 'да', 'сделай личным']],
  [['Запиши к гинекологу', 'чтобы никто не видел', 'в среду в 15:40', 'да']],
  [['Запиши к гинекологу', 'в среду в 15:40, Косте не говори', 'да']],
  [['Запиши к гинекологу', 'в среду в 15:40, Косте знать не надо', 'да']],
  [['В среду в 15:40', 'к гинекологу, никому не показывать', 'да']],
  [['К гинекологу в среду в 15:40; анализы в пятницу, Косте не показывать', 'да']],
  [['К гинекологу в среду в 15:40, Косте пока не сказала', 'да']],
  [['К гинекологу в среду в 15:40', 'мужу не сообщала', 'да']],
  [['К гинекологу в среду в 15:40', 'да', 'Костя не в теме']],
  [['К гинекологу в среду в 15:40', 'держи язык за зубами', 'да']],
  [['К гинекологу в среду в 15:40', 'да', 'решила Косте не говорить']],
  [['К гинекологу в среду в 15:40', 'да', 'оставь это в секрете']],
  [['К гинекологу в среду в 15:40, от Кости прячу', 'да']],
  [['Напомни в среду к гинекологу', 'нет, в 10', 'Косте не говори']],
])('after %j, the record is visible only to its author', async (messages) => {
  for (const said of messages) await demo.anna.ask(said);
  // Anna must see the record first. Otherwise the next check would also pass if nothing had been
  // saved.
  expect(await receivedBy(demo.anna)).toContain('"title":"К гинекологу"');
  // The stem without an ending, in either case, finds the word in titles and in quoted messages
  // alike.
  expect(await receivedBy(demo.konstantin)).not.toMatch(/гинеколог/i);
});

// In the first row the purchase comes from a confirmed card along with an event, in the second it
// is written without a «да». Both have to be found by the later message.
test.each([
  [['Праздник в среду в 15, купить удочку', 'да', 'Косте не показывай']],
  [['Купить удочку и свечи', 'это сюрприз для Кости']],
])('after %j, the purchases are hidden, too', async (messages) => {
  for (const said of messages) await demo.anna.ask(said);
  const { purchases } = await demo.konstantin.call('GET /calendar/families/demo-family/purchases');
  expect(JSON.stringify(purchases)).not.toContain('Удочк');
});

// The reminder itself says nothing about privacy. It has to take it over from the private record
// about the same present.
test.each([
  ['Про подарок Косте', 'Напомни завтра в 9 про подарок Косте'],
  ['Купить подарок Косте', 'Напомни завтра купить подарок Косте'],
])('the reminder «%s» is private, like the present', async (title, said) => {
  for (const one of ['Подарок Косте в субботу, только для меня', 'да', said]) {
    await demo.anna.ask(one);
  }
  expect(await receivedBy(demo.anna)).toContain(`"title":"${title}"`);
  // The first letter is left out, so that «Подарок» and «подарок» are both found.
  expect(await receivedBy(demo.konstantin)).not.toContain('одарок Косте');
});

// The card is checked before any «да». The expected array has two elements, so a lost or an extra
// record fails as well.
test('«это только для меня» makes every record of a card private', async () => {
  await demo.anna.ask('Завтра в 12 врач; в пятницу в 10 анализы');
  const { payload } = await demo.anna.ask('это только для меня');
  const visibility = 'PRIVATE';
  expect(payload).toMatchObject({ records: [{ visibility }, { visibility }] });
});

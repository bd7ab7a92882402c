/*
 * Plays chats in which a message such as «нет, на субботу» corrects what was said or done just
 * before, and checks which record ends up on which day and hour. Messages are sent one after
 * another, because the meaning of a correction depends on the answers that precede it. Then the
 * tests read the records, or the payload of the last reply. The demo's today is Monday, 3 March
 * 2025, and the expected times are in UTC, three hours behind the hours that are said, so 10:00 is
 * written as T07:00.
 */
import { expect, test } from 'vitest';
import { demoOn, FAMILY, MONDAY } from '../../testing/demoOn';
import { editsOn } from '../../testing/editsOn';

const demo = demoOn(MONDAY);
const { offer, entryNow, named } = editsOn(demo);
/** When the second swimming lesson of the week begins. */
const THURSDAY = '2025-03-06T14:30:00.000Z';

// The dentist stands on Tuesday, 4 March, at 10:00. A corrected day keeps that hour, and a
// corrected hour keeps the day, so «на 12:00» gives 4 March at 09:00 UTC. «Нет, на 7» after «на 6
// марта» is the 7th and not seven o'clock, since the correction starts with «нет» and the day
// before it was said as a number.
test.each([
  ['Стоматолога отменили', 'а, нет, перенесли на субботу', '2025-03-08T07:00:00.000Z'],
  ['Стоматолога отменили', 'ой, его не отменили, а перенесли на 12:00', '2025-03-04T09:00:00.000Z'],
  ['Стоматолога отменили', 'нет, в пятницу', '2025-03-07T07:00:00.000Z'],
  ['Стоматолога перенесли на 6 марта', 'нет, на 7', '2025-03-07T07:00:00.000Z'],
  ['Стоматолога перенесли на 10 марта', 'нет, на 11', '2025-03-11T07:00:00.000Z'],
  [
    'Стоматолога перенесли на пятницу',
    'нет, в пятницу не могу, давай в субботу',
    '2025-03-08T07:00:00.000Z',
  ],
])('after «%s», «%s» moves it to %s', async (news, correction, startsAt) => {
  await demo.anna.ask(news);
  await demo.anna.ask(correction);
  expect(await named('Стоматолог')).toMatchObject([{ startsAt, status: 'CONFIRMED' }]);
});

// The first two rows contain no move, so a day said afterwards must leave the record where it was.
// The matinee is on Sunday, 9 March, so Monday and Tuesday are the 10th and 11th, not tomorrow. In
// the last row «на 18» has no «нет» and the offer is still unconfirmed, so it is an hour: 18:00 on
// 7 March.
test.each([
  ['Лизы на утреннике не будет → завтра', 'Утренник', '2025-03-09T06:00:00.000Z'],
  ['Напомни про стоматолога за 2 часа → в среду', 'Стоматолог', '2025-03-04T07:00:00.000Z'],
  ['Утренник перенесли на понедельник → нет, на вторник', 'Утренник', '2025-03-11T06:00:00.000Z'],
  [
    'Перенеси стоматолога на пятницу → да → а, нет, в субботу',
    'Стоматолог',
    '2025-03-08T07:00:00.000Z',
  ],
  ['Перенеси стоматолога на 7 марта → на 18 → да', 'Стоматолог', '2025-03-07T15:00:00.000Z'],
])('after «%s», only a move is corrected: %s starts at %s', async (said, title, startsAt) => {
  for (const one of said.split(' → ')) await demo.anna.ask(one);
  expect(await named(title)).toMatchObject([{ startsAt }]);
});

// A bare hour is read by what the record is: dinner «в 7» is 19:00, or 16:00 UTC, while a doctor
// «в 8» is 8:00 in the morning, or 05:00 UTC.
test.each([
  ['Ужин в пятницу → в 7 → да', 'Ужин', '2025-03-07T16:00:00.000Z'],
  ['Врач в пятницу → в 8 → да', 'Врач', '2025-03-07T05:00:00.000Z'],
])('after «%s», the %s is at its usual time of day', async (talk, title, startsAt) => {
  for (const said of talk.split(' → ')) await demo.anna.ask(said);
  expect(await named(title)).toMatchObject([{ startsAt }]);
});

// A name said to a card, or after it was added, tells whose appointment it is, unless the title
// names somebody already.
test.each([
  ['Врач в пятницу → Лёва → 12 → да', ['demo-leva'], '2025-03-07T09:00:00.000Z'],
  // He only takes her there.
  ['Врач Лизы в пятницу в 12 → папа → да', ['demo-elizaveta'], '2025-03-07T09:00:00.000Z'],
  [
    'Врач в пятницу в 12 → да → ой, это не мне, а Лизе',
    ['demo-elizaveta'],
    '2025-03-07T09:00:00.000Z',
  ],
])('after «%s», the appointment is for %j', async (talk, participantIds, startsAt) => {
  for (const said of talk.split(' → ')) await demo.anna.ask(said);
  // Matches a list without 0, so a reminder at the very start of the appointment fails the test.
  const reminderOffsetsMin = expect.not.arrayContaining([0]);
  // Lisa's name may be part of the title, so both titles are looked up and the first record found
  // is checked.
  const titles = await Promise.all(['Врач', 'Врач Лизы'].map(named));
  const [record] = titles.flat();
  expect(record).toMatchObject({ participantIds, startsAt, reminderOffsetsMin });
});

// The concert is on Monday, 10 March, a week after today. Counted from today, «на среду» would be
// 5 March, but counted from the record it is the 12th.
test('a corrected move stays in the week of the record', async () => {
  const nextMonday = { title: 'Концерт', startsAt: '2025-03-10T15:00:00.000Z' };
  const requestKey = `app-${'c'.repeat(32)}`;
  await demo.anna.call(`POST ${FAMILY}/events`, { requestKey, ...nextMonday });
  await demo.anna.ask('Концерт перенесли на вторник');
  await demo.anna.ask('нет, на среду');
  expect(await named('Концерт')).toMatchObject([{ startsAt: '2025-03-12T15:00:00.000Z' }]);
});

// «Ок» stands between the move and its correction, which must still find the move and not the
// thanks.
test('«ок» changes nothing about what a correction means', async () => {
  await demo.anna.ask('Стоматолога перенесли на пятницу');
  await demo.anna.ask('ок');
  await demo.anna.ask('ой нет, на субботу');
  expect(await named('Стоматолог')).toMatchObject([{ startsAt: '2025-03-08T07:00:00.000Z' }]);
});

// The wrong cancellation is undone before the right one is offered. Thursday's lesson is therefore
// confirmed again, while today's is so far just a candidate.
test('after «Бассейн в четверг отменили», «нет, сегодня» restores Thursday’s lesson', async () => {
  await demo.anna.ask('Бассейн в четверг отменили');
  const { payload } = await demo.anna.ask('нет, сегодня');
  expect(payload).toMatchObject({ candidates: [{ startsAt: '2025-03-03T14:30:00.000Z' }] });
  expect((await named('Бассейн'))[1]).toMatchObject({ startsAt: THURSDAY, status: 'CONFIRMED' });
});

// The operation stays CANCEL, because without a word such as «перенесли» the other day picks
// another lesson and not a new date for this one.
test('naming another day replaces the offer to cancel a lesson', async () => {
  const first = await offer('Отмени бассейн');
  const { payload } = await demo.anna.ask('нет, в четверг');
  expect(payload).toMatchObject({ operation: 'CANCEL', candidates: [{ startsAt: THURSDAY }] });
  expect(await entryNow(first.id)).toMatchObject({ status: 'CANCELED' });
});

// Whole lists are compared, so a lesson that was moved to Wednesday, cancelled or added would be
// noticed.
test('a day without a lesson, said to the offer to cancel one, moves none', async () => {
  const before = await named('Бассейн');
  await demo.anna.ask('Отмени бассейн');
  await demo.anna.ask('в среду');
  expect(await named('Бассейн')).toEqual(before);
});

// There was no «да» here, so the correction has to find the record through what was saved at once.
// It goes from 9:00 to 10:00 on the same Tuesday.
test('a correction reschedules a record that was saved without confirmation', async () => {
  await demo.anna.ask('Напомни завтра в 9 позвонить бабушке');
  await demo.anna.ask('нет, в 10');
  expect(await named('Позвонить бабушке')).toMatchObject([
    { startsAt: '2025-03-04T07:00:00.000Z' },
  ]);
});

// The number is looked up near the corrected day, so it is 7 December and neither 7 March nor an
// hour.
test('after «Стоматолога перенесли на 6 декабря», «нет, на 7» stays in December', async () => {
  await demo.anna.ask('Стоматолога перенесли на 6 декабря');
  const { payload } = await demo.anna.ask('нет, на 7');
  expect(payload).toMatchObject({ candidates: [{ newStartsAt: '2025-12-07T07:00:00.000Z' }] });
});

// The reminder starts without an hour and gets 10:00 from the first correction. The second one
// names just a day, and must neither drop that hour nor turn the record into an all-day one.
test('an hour that was corrected is kept on another day', async () => {
  for (const said of ['Напомни в пятницу про торт', 'нет, в 10', 'нет, в субботу']) {
    await demo.anna.ask(said);
  }
  expect(await named('Про торт')).toMatchObject([
    { startsAt: '2025-03-08T07:00:00.000Z', allDay: false },
  ]);
});

test('naming another new day replaces the offer, and the old one expires', async () => {
  const first = await offer('Перенеси стоматолога на пятницу');
  const { id, eventId } = await offer('нет, на субботу');
  // The old offer is applied before the «да», to prove that its button can't move the dentist to
  // Friday any more.
  expect((await demo.anna.act(first.id, { action: 'edit_apply', eventId })).result).toBe('expired');
  await demo.anna.ask('да');
  expect(await entryNow(id)).toMatchObject({ status: 'DONE' });
  expect(await named('Стоматолог')).toMatchObject([{ startsAt: '2025-03-08T07:00:00.000Z' }]);
});

/*
 * Sends Russian phrases to the assistant of a demo family and checks the edit that is offered, the
 * state of the records afterwards, or both. The demo starts on Monday, 3 March 2025, and the
 * expected UTC times are three hours behind the spoken Moscow ones. Orders go through two steps,
 * an offer and then an action on its id, while news such as «Стоматолог отменился» has to change
 * the record with no second step. A test that skips the action is therefore either reading the
 * offer alone or checking that immediate change.
 */
import { expect, test } from 'vitest';
import type { CalendarEntry } from '@/contracts/calendar';
import { demoOn, FAMILY, MONDAY, march } from '../../testing/demoOn';
import { editsOn } from '../../testing/editsOn';
import { joinAsLeva } from '../../testing/joinAsLeva';

const demo = demoOn(MONDAY);
const { offer, entryNow, named } = editsOn(demo);
const UNDO = { action: 'edit_undo' } as const;

// A phrase that names only a day keeps the hour: Friday gives 07:00Z, still ten in Moscow. One
// that names only an hour keeps the day. For «Утренник» the end is checked: a start at 12:00 is
// 09:00Z, so an end at 10:00Z shows that the end moved along with the start. In «на 7 в 15» the 7
// is a date and the 15 an hour.
test.each<[string, string, Partial<CalendarEntry>]>([
  ['Перенеси стоматолога на пятницу', 'Стоматолог', { startsAt: '2025-03-07T07:00:00.000Z' }],
  ['Перенеси стоматолога на 15:00', 'Стоматолог', { startsAt: '2025-03-04T12:00:00.000Z' }],
  ['Сдвинь утренник на среду в 12', 'Утренник', { endsAt: '2025-03-05T10:00:00.000Z' }],
  ['Перенеси стоматолога на 7 в 15', 'Стоматолог', { startsAt: '2025-03-07T12:00:00.000Z' }],
  ['Отложи стоматолога на пятницу', 'Стоматолог', { startsAt: '2025-03-07T07:00:00.000Z' }],
  ['Перенеси кружок на завтра', 'Оплатить кружок', { allDay: true }],
  ['Отмени стоматолога', 'Стоматолог', { status: 'CANCELLED' }],
  ['Напоминай про стоматолога за 2 часа', 'Стоматолог', { reminderOffsetsMin: [120] }],
  ['Переименуй утренник в Праздник в саду', 'Праздник в саду', { allDay: false }],
  ['Смени место стоматолога на Садовая, 3', 'Стоматолог', { location: 'Садовая, 3' }],
])('«%s» changes the record once it is applied', async (text, title, changed) => {
  const { id, eventId } = await offer(text);
  expect((await demo.anna.act(id, { action: 'edit_apply', eventId })).result).toBe('applied');
  // Looked up by the title expected after the edit, so a renamed record has to be found under its
  // new name.
  const [record] = await named(title);
  // The default stands before the spread, so a record without allDay counts as false, but its own
  // value wins. A missing record stays undefined and fails the match.
  expect(record && { allDay: false, ...record }).toMatchObject(changed);
});

// 21:00Z on 5 March is midnight in Moscow, the start of Thursday the 6th, but in New York it is
// still Wednesday afternoon. The move has to count days where the record's day begins, so Saturday
// the 8th starts at 21:00Z on the 7th for all three zones.
test.each(['Europe/Moscow', 'Asia/Vladivostok', 'America/New_York'])(
  'a whole day from Moscow moves to the Saturday that is said in %s',
  async (timezone) => {
    await demo.anna.call(`POST ${FAMILY}/events`, {
      requestKey: `app-${'0'.repeat(32)}`,
      title: 'Экскурсия',
      startsAt: '2025-03-05T21:00:00.000Z',
      allDay: true,
    });
    await demo.anna.call('PATCH /families/members/self', { timezone });
    const { id, eventId } = await offer('Перенеси экскурсию в четверг на субботу');
    await demo.anna.act(id, { action: 'edit_apply', eventId });
    expect(await named('Экскурсия')).toMatchObject([{ startsAt: '2025-03-07T21:00:00.000Z' }]);
    // Undoing has to restore the exact old instant, not midnight in the member's new zone.
    await demo.anna.act(id, UNDO);
    expect(await named('Экскурсия')).toMatchObject([{ startsAt: '2025-03-05T21:00:00.000Z' }]);
  },
);

test('«накануне в 20:00», said later, becomes a reminder that still comes', async () => {
  // This is 21:00 in Moscow, an hour after the time that the phrase asks for. The visit is at
  // 10:00 the next day, so 20:00 on the eve would be 840 minutes before it and already past. The
  // offer falls back to 60 minutes, which is 09:00 and still ahead.
  await demo.client.itIs('2025-03-03T18:00:00.000Z');
  const { id, eventId } = await offer('Напоминай про стоматолога накануне в 20:00');
  expect(await entryNow(id)).toMatchObject({ payload: { newOffsetsMin: [60] } });
  await demo.anna.act(id, { action: 'edit_apply', eventId });
  expect(await named('Стоматолог')).toMatchObject([{ reminderOffsetsMin: [60] }]);
});

test.each([
  ['one', ['CANCELLED', 'CONFIRMED', 'CONFIRMED', 'CONFIRMED']],
  ['series', ['CANCELLED', 'CANCELLED', 'CANCELLED', 'CANCELLED']],
] as const)('cancelling a series with the scope %s', async (scope, statuses) => {
  const { id, eventId } = await offer('Отмени бассейн');
  // The offer is the same for both scopes; the choice between one lesson and the whole series is
  // made only when it is applied.
  await demo.anna.act(id, { action: 'edit_apply', eventId, scope });
  expect((await named('Бассейн')).map(({ status }) => status)).toEqual(statuses);
});

test.each(['Отмени бассейн в четверг', 'Отмени все бассейны в четверг'])(
  '«%s» leaves the other days alone',
  async (text) => {
    await demo.anna.act((await offer(text)).id, { action: 'edit_apply_all' });
    const cancelled = (await named('Бассейн')).filter(({ status }) => status === 'CANCELLED');
    // Matching an array also compares its length, so a second cancelled lesson would fail here.
    expect(cancelled).toMatchObject([{ startsAt: '2025-03-06T14:30:00.000Z' }]);
  },
);

// The swimming lessons are on Mondays and Thursdays.
const DENTIST = '2025-03-04T07:00:00.000Z';
const THURSDAY = '2025-03-06T14:30:00.000Z';
// A null newStart marks a cancellation, and a null startsAt a task without a time. «Бассейн 10»
// means the lesson on the 10th, not one at ten o'clock. «На час позже» counts from the lesson's
// own start: 17:30 in Moscow becomes 18:30, or 15:30Z.
test.each<[said: string, title: string, startsAt: string | null, newStart: string | null]>([
  ['Отмени бассейн 10', 'Бассейн', '2025-03-10T14:30:00.000Z', null],
  ['Отмени то, что завтра в 10:30', 'Родительское собрание', '2025-03-04T07:30:00.000Z', null],
  ['Отмени бассейн в четверг на следующей неделе', 'Бассейн', '2025-03-13T14:30:00.000Z', null],
  ['Отмени завтрашнего стоматолога', 'Стоматолог', '2025-03-04T07:00:00.000Z', null],
  ['Удали задачу полить цветы', 'Полить цветы', null, null],
  ['Перенеси бассейн в четверг на 19:00', 'Бассейн', THURSDAY, '2025-03-06T16:00:00.000Z'],
  ['Перенеси бассейн на четверг на 19:00', 'Бассейн', THURSDAY, '2025-03-06T16:00:00.000Z'],
  ['Перенеси бассейн с четверга на пятницу', 'Бассейн', THURSDAY, '2025-03-07T14:30:00.000Z'],
  ['Перенеси бассейн в четверг на час позже', 'Бассейн', THURSDAY, '2025-03-06T15:30:00.000Z'],
  ['Перенеси бассейн в четверг на 19', 'Бассейн', THURSDAY, '2025-03-06T16:00:00.000Z'],
  // It is nine o'clock, but the dentist's is a morning visit, and the lesson is in the evening.
  ['Перенеси стоматолога на 8', 'Стоматолог', DENTIST, '2025-03-04T05:00:00.000Z'],
  ['Перезапиши стоматолога на 3', 'Стоматолог', DENTIST, '2025-03-04T12:00:00.000Z'],
  ['Перенеси бассейн в четверг на 7', 'Бассейн', THURSDAY, '2025-03-06T16:00:00.000Z'],
  // There is no lesson on Wednesday, so that is the new day of the next one.
  [
    'Перенеси бассейн в среду на 19:00',
    'Бассейн',
    '2025-03-03T14:30:00.000Z',
    '2025-03-05T16:00:00.000Z',
  ],
])('«%s» finds only the record %s at %s', async (said, title, startsAt, newStart) => {
  const { payload } = await demo.anna.ask(said);
  // Narrows the payload's type, and puts the actual reply into the error if the phrase led to no
  // edit offer.
  if (!('candidates' in payload)) throw new Error(JSON.stringify(payload));
  const [meant, another] = payload.candidates;
  // The undefined at the end requires that no second candidate is offered.
  expect([meant?.title, meant?.startsAt, another]).toEqual([title, startsAt, undefined]);
  // A candidate's own new start goes before the one for the whole offer. With neither, the value
  // must be null, as undefined would fail toBe.
  expect(meant?.newStartsAt ?? payload.newStartsAt).toBe(newStart);
});

// Nothing is confirmed here, so the phrase alone must make the change. The last rows are the
// opposite: a question, a denial and a person's absence must leave the record as it was.
test.each<[said: string, title: string, change: Partial<CalendarEntry>]>([
  ['Бассейна сегодня не будет', 'Бассейн', { status: 'CANCELLED' }],
  ['Кружок оплатила', 'Оплатить кружок', { completedAt: expect.any(String) }],
  ['Стоматолог теперь в 15', 'Стоматолог', { startsAt: '2025-03-04T12:00:00.000Z' }],
  ['Стоматолог не в 10, а в 15', 'Стоматолог', { startsAt: '2025-03-04T12:00:00.000Z' }],
  ['Стоматолог в 15, а не завтра в 10', 'Стоматолог', { startsAt: '2025-03-04T12:00:00.000Z' }],
  ['Стоматолог в среду, а не завтра', 'Стоматолог', { startsAt: '2025-03-05T07:00:00.000Z' }],
  ['Стоматолог отменился', 'Стоматолог', { status: 'CANCELLED' }],
  ['Стоматолог отменён', 'Стоматолог', { status: 'CANCELLED' }],
  ['Отменили стоматолога', 'Стоматолог', { status: 'CANCELLED' }],
  ['Стоматолог переноситься на среду', 'Стоматолог', { startsAt: '2025-03-05T07:00:00.000Z' }],
  ['Перенесли стоматолога на среду', 'Стоматолог', { startsAt: '2025-03-05T07:00:00.000Z' }],
  ['Папа оплатил кружок', 'Оплатить кружок', { completedAt: expect.any(String) }],
  ['Кто оплатил кружок', 'Оплатить кружок', { completedAt: null }],
  ['Кружок не оплатила', 'Оплатить кружок', { completedAt: null }],
  ['Папы завтра не будет', 'Родительское собрание', { status: 'CONFIRMED' }],
])('after «%s», the record is in the right state', async (said, title, change) => {
  await demo.anna.ask(said);
  expect((await named(title))[0]).toMatchObject(change);
});

// Two Fridays: one next week, one in seven weeks.
const CONCERT = '2025-03-14T15:00:00.000Z';
const THEATRE = '2025-04-25T15:00:00.000Z';
// A bare number is read against the old date. From 25 April, «на 8 число» is 8 May and «на 29» is
// 29 April, as no hour is 29. In «на понедельник на 17» the weekday gives the date, so 17 is the
// hour, 14:00Z. «С 25 на 12» gives a date before the old one, and is only offered.
test.each<[said: string, startsAt: string, newStart: string, isApplied: boolean]>([
  ['Концерт перенесли на субботу', CONCERT, '2025-03-15T15:00:00.000Z', true],
  ['Концерт перенесли на понедельник на 17', CONCERT, '2025-03-17T14:00:00.000Z', true],
  ['Концерт перенесли на 8 число', THEATRE, '2025-05-08T15:00:00.000Z', true],
  ['Концерт перенесли на 29', THEATRE, '2025-04-29T15:00:00.000Z', true],
  ['Концерт перенесли с 25 на 12', THEATRE, '2025-04-12T15:00:00.000Z', false],
  ['Концерт перенесли с пятницы на субботу', THEATRE, '2025-04-26T15:00:00.000Z', true],
  ['Концерт не 25, а 26 апреля', THEATRE, '2025-04-26T15:00:00.000Z', true],
  ['Концерт перенесли на 19', CONCERT, '2025-03-14T16:00:00.000Z', true],
  // It may be the Thursday after, or the 12th.
  ['Концерт перенесли на четверг', CONCERT, '2025-03-13T15:00:00.000Z', false],
  ['Концерт перенесли на 12', CONCERT, '2025-03-14T09:00:00.000Z', false],
  // It is on a Friday: papa may have moved it there already.
  ['Концерт перенесли на пятницу', CONCERT, '2025-03-21T15:00:00.000Z', false],
])('«%s», about %s, means %s', async (said, startsAt, newStart, isApplied) => {
  const requestKey = `app-${'c'.repeat(32)}`;
  await demo.anna.call(`POST ${FAMILY}/events`, { requestKey, title: 'Концерт', startsAt });
  const { payload } = await demo.anna.ask(said);
  if (!('candidates' in payload)) throw new Error(JSON.stringify(payload));
  expect(payload.candidates).toMatchObject([{ newStartsAt: newStart }]);
  // An offer that still waits for an answer may have no resolution, which counts as not applied.
  expect(payload.resolution?.auto ?? false).toBe(isApplied);
});

test('a trip can still be cancelled on its last day', async () => {
  await demo.client.itIs(march(7, '12:00'));
  expect((await demo.anna.ask('Отмени поездку')).payload).toMatchObject({ operation: 'CANCEL' });
});

test('an addition to a note may be longer than a title', async () => {
  // This makes 363 characters, within the 500 that wordsFor keeps for an addition.
  const costume = `Корона и ${'ленты, '.repeat(50)}бант`;
  await offer(`Допиши к утреннику: ${costume}`);
  expect(await named('Утренник')).toMatchObject([
    { description: expect.stringContaining(costume) },
  ]);
});

test('a title that contains «в» can be renamed', async () => {
  const { id, eventId } = await offer('Переименуй утренник в Праздник в саду');
  await demo.anna.act(id, { action: 'edit_apply', eventId });
  // Here the split must come at the last «в»: splitting at the first would look for «праздник» and
  // call it «саду в Утренник». The longer name matches a record exactly, so the guess is applied
  // without a separate action.
  await demo.anna.ask('Переименуй праздник в саду в Утренник');
  expect(await named('Утренник')).toHaveLength(1);
});

test.each([
  ['Купила хлеб и молоко', 2],
  ['Всё купила', 5],
])('«%s»: %i purchases are ticked together', async (said, appliedCount) => {
  const { id } = await offer(said);
  expect(await demo.anna.act(id, { action: 'edit_apply_all' })).toMatchObject({ appliedCount });
});

// Once the news word is cut out, «Стоматолога не» still has its «не», which isDenied finds. In the
// last phrase, the question mark rules out every form that isn't an order.
test.each([
  'Стоматолога не отменили',
  'Стоматолога не перенесли на пятницу',
  'Стоматолога перенесли на пятницу?',
])('«%s» changes nothing', async (text) => {
  const before = await named('Стоматолог');
  await demo.anna.ask(text);
  expect(await named('Стоматолог')).toEqual(before);
});

test('a bulk edit skips a record that was changed since the offer', async () => {
  const { id } = await offer('Отмени всё завтра');
  const [dentist] = await named('Стоматолог');
  // Changing only the place is enough to make the offer outdated for this record, though its time
  // and status are the same. The other record of that day is still cancelled.
  await demo.konstantin.call(`PATCH ${FAMILY}/events/${dentist?.id}`, { location: 'Садовая' });
  const reply = await demo.anna.act(id, { action: 'edit_apply_all' });
  expect(reply).toMatchObject({ appliedCount: 1, skippedCount: 1 });
  expect(await named('Стоматолог')).toMatchObject([{ status: 'CONFIRMED' }]);
  expect(await named('Родительское собрание')).toMatchObject([{ status: 'CANCELLED' }]);
});

test('an edit offer closes without an outcome if its record was deleted', async () => {
  const { id, eventId } = await offer('Перенеси стоматолога на пятницу');
  await demo.anna.call(`DELETE ${FAMILY}/events/${eventId}`);
  const reply = await demo.anna.act(id, { action: 'edit_apply', eventId });
  expect(reply).toEqual({ result: 'expired', recordsGone: true });
  const entry = await entryNow(id);
  // The chat entry's status is spelled CANCELED, while a calendar record's is CANCELLED.
  expect(entry?.status).toBe('CANCELED');
  expect(entry).not.toHaveProperty('payload.resolution');
});

test('the chat edits no record that the member may not see or change', async () => {
  expect((await demo.konstantin.ask('Отмени подарок')).type).toBe('notice');
  const leva = await joinAsLeva(demo.client);
  expect((await leva.ask('Допиши к урокам: только чтение')).type).toBe('chat_reply');
  // Read through the demo's own helper rather than Лёва's reply, so the check covers what was
  // stored.
  expect((await named('Сделать уроки'))[0]?.description ?? null).toBeNull();
});

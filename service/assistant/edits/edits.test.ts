import { expect, test } from 'vitest';
import type { CalendarEntry } from '@/contracts/calendar';
import { DEMO_CHILD_CODE } from '../../demo/demoFamily';
import { conversationOf } from '../../testing/conversation';
import { demoOn, MONDAY } from '../../testing/demoOn';

const FAMILY = '/calendar/families/demo-family';
const TWO_WEEKS = 'from=2025-03-01T00:00:00.000Z&to=2025-03-17T00:00:00.000Z';
const UNDO = { action: 'edit_undo' } as const;
const demo = demoOn(MONDAY);

async function offer(text: string) {
  const entry = await demo.anna.ask(text);
  if (entry.type !== 'edit_offer') throw new Error(`«${text}» is answered by ${entry.type}`);
  return { id: entry.id, eventId: entry.payload.candidates[0]?.eventId };
}

const get = (path: string) => demo.anna.call(`GET ${FAMILY}/${path}`);
const named = async (title: string): Promise<CalendarEntry[]> =>
  (await get(`events?${TWO_WEEKS}`)).events.filter((one: CalendarEntry) => one.title === title);
const entryNow = async (id: string) => (await demo.anna.history()).find((one) => one.id === id);
const moveClock = (now: string) => demo.client.send('POST /_test/clock', { body: { now } });

test.each<[string, string, Partial<CalendarEntry>]>([
  ['Перенеси стоматолога на пятницу', 'Стоматолог', { startsAt: '2025-03-07T07:00:00.000Z' }],
  ['Перенеси стоматолога на 15:00', 'Стоматолог', { startsAt: '2025-03-04T12:00:00.000Z' }],
  ['Сдвинь утренник на среду в 12', 'Утренник', { endsAt: '2025-03-05T10:00:00.000Z' }],
  ['Перенеси кружок на завтра', 'Оплатить кружок', { allDay: true }],
  ['Отмени стоматолога', 'Стоматолог', { status: 'CANCELLED' }],
  ['Напоминай про стоматолога за 2 часа', 'Стоматолог', { reminderOffsetsMin: [120] }],
  ['Переименуй утренник в Праздник в саду', 'Праздник в саду', { allDay: false }],
  ['Смени место стоматолога на Садовая, 3', 'Стоматолог', { location: 'Садовая, 3' }],
])('«%s» changes the record once it is applied', async (text, title, changed) => {
  const { id, eventId } = await offer(text);
  expect((await demo.anna.act(id, { action: 'edit_apply', eventId })).result).toBe('applied');
  const [record] = await named(title);
  expect(record && { allDay: false, ...record }).toMatchObject(changed);
});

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
    await demo.anna.act(id, UNDO);
    expect(await named('Экскурсия')).toMatchObject([{ startsAt: '2025-03-05T21:00:00.000Z' }]);
  },
);

test('«накануне в 20:00», said later, becomes a reminder that still comes', async () => {
  await moveClock('2025-03-03T18:00:00.000Z');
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
  await demo.anna.act(id, { action: 'edit_apply', eventId, scope });
  expect((await named('Бассейн')).map(({ status }) => status)).toEqual(statuses);
});

test.each(['Отмени бассейн в четверг', 'Отмени все бассейны в четверг'])(
  '«%s» leaves the other days alone',
  async (text) => {
    await demo.anna.act((await offer(text)).id, { action: 'edit_apply_all' });
    const cancelled = (await named('Бассейн')).filter(({ status }) => status === 'CANCELLED');
    expect(cancelled).toMatchObject([{ startsAt: '2025-03-06T14:30:00.000Z' }]);
  },
);

// The swimming lessons are on Mondays and Thursdays.
const DENTIST = '2025-03-04T07:00:00.000Z';
const THURSDAY = '2025-03-06T14:30:00.000Z';
test.each<[said: string, title: string, startsAt: string | null, newStart: string | null]>([
  ['Отмени бассейн 10', 'Бассейн', '2025-03-10T14:30:00.000Z', null],
  ['Отмени то, что завтра в 10:30', 'Родительское собрание', '2025-03-04T07:30:00.000Z', null],
  ['Отмени бассейн на следующей неделе', 'Бассейн', '2025-03-10T14:30:00.000Z', null],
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
  if (!('candidates' in payload)) throw new Error(JSON.stringify(payload));
  const [meant, another] = payload.candidates;
  expect([meant?.title, meant?.startsAt, another]).toEqual([title, startsAt, undefined]);
  expect(meant?.newStartsAt ?? payload.newStartsAt).toBe(newStart);
});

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
test.each<[said: string, startsAt: string, newStart: string, isApplied: boolean]>([
  ['Концерт перенесли на субботу', CONCERT, '2025-03-15T15:00:00.000Z', true],
  ['Концерт перенесли на понедельник на 17', CONCERT, '2025-03-17T14:00:00.000Z', true],
  ['Концерт перенесли на 8 число', THEATRE, '2025-05-08T15:00:00.000Z', true],
  ['Концерт перенесли на 29', THEATRE, '2025-04-29T15:00:00.000Z', true],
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
  expect(payload.resolution?.auto ?? false).toBe(isApplied);
});

test.each([
  ['Стоматолога отменили', 'а, нет, перенесли на субботу', '2025-03-08T07:00:00.000Z'],
  ['Стоматолога отменили', 'ой, его не отменили, а перенесли на 12:00', '2025-03-04T09:00:00.000Z'],
  ['Стоматолога отменили', 'нет, в пятницу', '2025-03-07T07:00:00.000Z'],
  ['Стоматолога перенесли на 6 марта', 'нет, на 7', '2025-03-07T07:00:00.000Z'],
])('after «%s», «%s» moves it to %s', async (news, correction, startsAt) => {
  await demo.anna.ask(news);
  await demo.anna.ask(correction);
  expect(await named('Стоматолог')).toMatchObject([{ startsAt, status: 'CONFIRMED' }]);
});

test.each([
  ['Лизы на утреннике не будет → завтра', 'Утренник', '2025-03-09T06:00:00.000Z'],
  ['Напомни про стоматолога за 2 часа → в среду', 'Стоматолог', '2025-03-04T07:00:00.000Z'],
  [
    'Перенеси стоматолога на пятницу → да → а, нет, в субботу',
    'Стоматолог',
    '2025-03-08T07:00:00.000Z',
  ],
])('after «%s», only a move is corrected: %s starts at %s', async (said, title, startsAt) => {
  for (const one of said.split(' → ')) await demo.anna.ask(one);
  expect(await named(title)).toMatchObject([{ startsAt }]);
});

test('a corrected move stays in the week of the record', async () => {
  const nextMonday = { title: 'Концерт', startsAt: '2025-03-10T15:00:00.000Z' };
  const requestKey = `app-${'c'.repeat(32)}`;
  await demo.anna.call(`POST ${FAMILY}/events`, { requestKey, ...nextMonday });
  await demo.anna.ask('Концерт перенесли на вторник');
  await demo.anna.ask('нет, на среду');
  expect(await named('Концерт')).toMatchObject([{ startsAt: '2025-03-12T15:00:00.000Z' }]);
});

test('«ок» changes nothing about what a correction means', async () => {
  await demo.anna.ask('Стоматолога перенесли на пятницу');
  await demo.anna.ask('ок');
  await demo.anna.ask('ой нет, на субботу');
  expect(await named('Стоматолог')).toMatchObject([{ startsAt: '2025-03-08T07:00:00.000Z' }]);
});

test('after «Бассейн в четверг отменили», «нет, сегодня» restores Thursday’s lesson', async () => {
  await demo.anna.ask('Бассейн в четверг отменили');
  const { payload } = await demo.anna.ask('нет, сегодня');
  expect(payload).toMatchObject({ candidates: [{ startsAt: '2025-03-03T14:30:00.000Z' }] });
  expect((await named('Бассейн'))[1]).toMatchObject({ startsAt: THURSDAY, status: 'CONFIRMED' });
});

test('naming another day replaces the offer to cancel a lesson', async () => {
  const first = await offer('Отмени бассейн');
  const { payload } = await demo.anna.ask('нет, в четверг');
  expect(payload).toMatchObject({ operation: 'CANCEL', candidates: [{ startsAt: THURSDAY }] });
  expect(await entryNow(first.id)).toMatchObject({ status: 'CANCELED' });
});

test('a day without a lesson, said to the offer to cancel one, moves none', async () => {
  const before = await named('Бассейн');
  await demo.anna.ask('Отмени бассейн');
  await demo.anna.ask('в среду');
  expect(await named('Бассейн')).toEqual(before);
});

test('a title that contains «в» can be renamed', async () => {
  const { id, eventId } = await offer('Переименуй утренник в Праздник в саду');
  await demo.anna.act(id, { action: 'edit_apply', eventId });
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

test('a correction reschedules a record that was saved without confirmation', async () => {
  await demo.anna.ask('Напомни завтра в 9 позвонить бабушке');
  await demo.anna.ask('нет, в 10');
  expect(await named('Позвонить бабушке')).toMatchObject([
    { startsAt: '2025-03-04T07:00:00.000Z' },
  ]);
});

test.each([
  ['Когда стоматолог?', 'перенеси на 15', { operation: 'RESCHEDULE', title: 'Стоматолог' }],
  ['Перенеси стоматолога', 'на пятницу', { operation: 'RESCHEDULE', title: 'Стоматолог' }],
  ['Когда стоматолог?', 'отмени', { operation: 'CANCEL', title: 'Стоматолог' }],
  ['Когда бассейн?', 'отмени', { operation: 'CANCEL', title: 'Бассейн' }],
])('after «%s», «%s» refers to the same record', async (question, order, { operation, title }) => {
  await demo.anna.ask(question);
  const { payload } = await demo.anna.ask(order);
  expect(payload).toMatchObject({ operation, candidates: [{ title }] });
});

test('«отмени» after a list isn’t about what was mentioned before it', async () => {
  await demo.anna.ask('Когда утренник?');
  await demo.anna.ask('Что завтра?');
  expect(await demo.anna.ask('отмени')).toMatchObject({ type: 'chat_reply' });
});

test.each([
  ['Купить сыр', 'purchases'],
  ['Напомни завтра в 9 позвонить бабушке', `events?${TWO_WEEKS}`],
  ['Купила хлеб', 'purchases'],
])('after «%s», «отмени» undoes the change', async (said, path) => {
  const titles = async () => {
    const [rows = []] = Object.values<CalendarEntry[]>(await get(path));
    return rows.map((row) => `${row.title} ${'boughtAt' in row && row.boughtAt}`);
  };
  const before = await titles();
  await demo.anna.ask(said);
  expect(await titles()).not.toEqual(before);
  await demo.anna.ask('отмени');
  expect(await titles()).toEqual(before);
});

test('naming another new day replaces the offer, and the old one expires', async () => {
  const first = await offer('Перенеси стоматолога на пятницу');
  const { id, eventId } = await offer('нет, на субботу');
  expect((await demo.anna.act(first.id, { action: 'edit_apply', eventId })).result).toBe('expired');
  await demo.anna.ask('да');
  expect(await entryNow(id)).toMatchObject({ status: 'DONE' });
  expect(await named('Стоматолог')).toMatchObject([{ startsAt: '2025-03-08T07:00:00.000Z' }]);
});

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
  expect(entry?.status).toBe('CANCELED');
  expect(entry).not.toHaveProperty('payload.resolution');
});

test.each([
  ['Стоматолога перенесли на пятницу в 12', `events?${TWO_WEEKS}`],
  ['Утренник отменяется', `events?${TWO_WEEKS}`],
  ['Допиши к утреннику: взять корону', `events?${TWO_WEEKS}`],
  ['Готово: оплатить кружок', `events?${TWO_WEEKS}`],
  ['Готово: убрать комнату', 'tasks'],
  ['Купила хлеб', 'purchases'],
  ['Убери яйца из покупок', 'purchases'],
  ['Яйца не нужны', 'purchases'],
  ['Удали заметку про домофон', 'notes'],
])('«%s» is applied at once, and can be undone completely', async (text, path) => {
  const byId = async () => {
    const [rows = []] = Object.values<{ id: string }[]>(await get(path));
    return Object.fromEntries(rows.map((row) => [row.id, row]));
  };
  const before = await byId();
  const { id } = await offer(text);
  expect(await byId()).not.toEqual(before);
  // The second time is a retry after a lost response.
  for (const _ of [1, 2]) expect((await demo.anna.act(id, UNDO)).result).toBe('undone');
  expect(await byId()).toMatchObject(before);
});

test('rescheduling can’t be undone once the old time has passed', async () => {
  const { id } = await offer('Бассейн перенесли на среду');
  await moveClock('2025-03-03T15:00:00.000Z');
  expect((await demo.anna.act(id, UNDO)).result).toBe('expired');
  expect((await named('Бассейн'))[0]?.startsAt).toBe('2025-03-05T14:30:00.000Z');
});

test('an undo never overwrites a later change by another member', async () => {
  const { id, eventId } = await offer('Стоматолога перенесли на пятницу');
  await demo.konstantin.call(`PATCH ${FAMILY}/events/${eventId}`, { location: 'Садовая' });
  expect((await demo.anna.act(id, UNDO)).result).toBe('expired');
  expect(await entryNow(id)).toMatchObject({ payload: { resolution: { outcome: 'stale' } } });
  expect(await named('Стоматолог')).toMatchObject([{ location: 'Садовая' }]);
});

test('two changes of a record are undone one after the other', async () => {
  const before = await named('Стоматолог');
  const moved = await offer('Стоматолога перенесли на пятницу');
  const cancelled = await offer('Стоматолог отменился');
  for (const { id } of [cancelled, moved]) {
    expect((await demo.anna.act(id, UNDO)).result).toBe('undone');
  }
  expect(await named('Стоматолог')).toEqual(before);
});

const waterOn = (weekdays: number[]) =>
  demo.anna.call(`POST ${FAMILY}/events`, {
    requestKey: `app-${'0'.repeat(32)}`,
    recordType: 'TASK',
    title: 'Полить фикус',
    startsAt: '2025-03-03T15:00:00.000Z',
    repeat: { weekdays, endsOn: null },
  });

test('a task that was cancelled for good comes back with yesterday’s open turn', async () => {
  await waterOn([1, 2]);
  await moveClock('2025-03-04T06:00:00.000Z');
  const before = await named('Полить фикус');
  expect(before).toHaveLength(2);
  const { id, eventId } = await offer('Отмени фикус');
  await demo.anna.act(id, { action: 'edit_apply', eventId, scope: 'series' });
  await demo.anna.act(id, UNDO);
  expect(await named('Полить фикус')).toEqual(before);
});

test('what was written in a task’s next turn stays when the task is reopened', async () => {
  await waterOn([1]);
  const { id } = await offer('Полила фикус');
  const next = (await named('Полить фикус'))[1];
  await demo.konstantin.call(`PATCH ${FAMILY}/events/${next?.id}`, { description: 'и кактус' });
  expect((await demo.anna.act(id, UNDO)).result).toBe('undone');
  expect(await named('Полить фикус')).toMatchObject([
    { completedAt: null },
    { description: 'и кактус' },
  ]);
});

test('all of a day is changed without a record that was moved away and back since', async () => {
  const moved = await offer('Стоматолога перенесли на четверг');
  const { id } = await offer('Отмени всё в четверг');
  await demo.anna.act(moved.id, UNDO);
  await demo.anna.act(id, { action: 'edit_apply_all' });
  expect(await named('Стоматолог')).toMatchObject([{ status: 'CONFIRMED' }]);
});

test('a lesson that takes place after all does so at the new hour of its series', async () => {
  const { id } = await offer('Бассейна в четверг не будет');
  const [monday] = await named('Бассейн');
  const patch = { startsAt: '2025-03-03T15:30:00.000Z', seriesScope: 'series' };
  await demo.konstantin.call(`PATCH ${FAMILY}/events/${monday?.id}`, patch);
  expect((await demo.anna.act(id, UNDO)).result).toBe('undone');
  expect((await named('Бассейн'))[1]).toMatchObject({
    status: 'CONFIRMED',
    startsAt: '2025-03-06T15:30:00.000Z',
  });
});

test('removing a purchase can’t be undone once another of the same name is listed', async () => {
  const { id } = await offer('Убери хлеб из покупок');
  await demo.konstantin.ask('Купить хлеб');
  expect((await demo.anna.act(id, UNDO)).result).toBe('expired');
});

test('the chat edits no record that the member may not see or change', async () => {
  expect((await demo.konstantin.ask('Отмени подарок')).type).toBe('notice');
  const joined = await demo.client.send('POST /auth/join-child', {
    body: { code: DEMO_CHILD_CODE },
  });
  const leva = conversationOf(demo.client, joined.body.token);
  expect((await leva.ask('Допиши к урокам: только чтение')).type).toBe('chat_reply');
  expect((await named('Сделать уроки'))[0]?.description ?? null).toBeNull();
});

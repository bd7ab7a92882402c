/*
 * Changes records by chat message, then sends `edit_undo` to the entry that `offer` returned and
 * reads the records again through the API. An undo answers `undone` if the earlier state can come
 * back. It answers `expired` if the old time has passed, another member has changed the record, or
 * a purchase of the same name is listed. Repeating tasks and lessons are covered too, where an
 * undo must respect what has happened to the series since.
 */
import { expect, test } from 'vitest';
import { demoOn, FAMILY, MONDAY } from '../../testing/demoOn';
import { editsOn, TWO_WEEKS } from '../../testing/editsOn';

const demo = demoOn(MONDAY);
const { offer, entryNow, get, named } = editsOn(demo);
const UNDO = { action: 'edit_undo' } as const;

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
  // Takes the first property of the response, whatever its name, so one helper serves all four
  // paths. Keying the rows by id makes their order irrelevant.
  const byId = async () => {
    const [rows = []] = Object.values<{ id: string }[]>(await get(path));
    return Object.fromEntries(rows.map((row) => [row.id, row]));
  };
  const before = await byId();
  const { id } = await offer(text);
  // Without this check, a message that changed nothing would pass the comparison after the undo as
  // well.
  expect(await byId()).not.toEqual(before);
  // The second time is a retry after a lost response.
  for (const _ of [1, 2]) expect((await demo.anna.act(id, UNDO)).result).toBe('undone');
  expect(await byId()).toMatchObject(before);
});

test('rescheduling can’t be undone once the old time has passed', async () => {
  const { id } = await offer('Бассейн перенесли на среду');
  // Monday's start is over by now while Wednesday's is still ahead, so the lesson has to stay on
  // Wednesday.
  await demo.client.itIs('2025-03-03T15:00:00.000Z');
  expect((await demo.anna.act(id, UNDO)).result).toBe('expired');
  expect((await named('Бассейн'))[0]?.startsAt).toBe('2025-03-05T14:30:00.000Z');
});

test('an undo never overwrites a later change by another member', async () => {
  const { id, eventId } = await offer('Стоматолога перенесли на пятницу');
  await demo.konstantin.call(`PATCH ${FAMILY}/events/${eventId}`, { location: 'Садовая' });
  expect((await demo.anna.act(id, UNDO)).result).toBe('expired');
  // The chat entry records the refusal as `stale`, although the action itself answers `expired`.
  expect(await entryNow(id)).toMatchObject({ payload: { resolution: { outcome: 'stale' } } });
  expect(await named('Стоматолог')).toMatchObject([{ location: 'Садовая' }]);
});

test('two changes of a record are undone one after the other', async () => {
  const before = await named('Стоматолог');
  const moved = await offer('Стоматолога перенесли на пятницу');
  const cancelled = await offer('Стоматолог отменился');
  // The latest change goes first: undoing the cancellation brings back the moved appointment, and
  // undoing the move then restores its first time.
  for (const { id } of [cancelled, moved]) {
    expect((await demo.anna.act(id, UNDO)).result).toBe('undone');
  }
  expect(await named('Стоматолог')).toEqual(before);
});

/**
 * The first turn is on Monday, 3 March. `[1]` repeats it on Mondays and `[1, 2]` on Tuesdays as
 * well, without an end.
 */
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
  // On Tuesday morning Monday's turn is still open beside Tuesday's, which makes the two rows
  // expected below.
  await demo.client.itIs('2025-03-04T06:00:00.000Z');
  const before = await named('Полить фикус');
  expect(before).toHaveLength(2);
  const { id, eventId } = await offer('Отмени фикус');
  // The scope `series` cancels the whole repetition and not one turn, so the undo has two rows to
  // bring back.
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
  // An array must match in length, too: the reopened turn and the edited next one both have to be
  // there, and no third.
  expect(await named('Полить фикус')).toMatchObject([
    { completedAt: null },
    { description: 'и кактус' },
  ]);
});

test('all of a day is changed without a record that was moved away and back since', async () => {
  const moved = await offer('Стоматолога перенесли на четверг');
  const { id } = await offer('Отмени всё в четверг');
  // The offer was made while the appointment was on Thursday. This undo takes it off that day
  // before the offer is accepted, so accepting must leave it alone.
  await demo.anna.act(moved.id, UNDO);
  await demo.anna.act(id, { action: 'edit_apply_all' });
  expect(await named('Стоматолог')).toMatchObject([{ status: 'CONFIRMED' }]);
});

test('a lesson that takes place after all does so at the new hour of its series', async () => {
  const { id } = await offer('Бассейна в четверг не будет');
  const [monday] = await named('Бассейн');
  // Moving Monday's lesson with the scope `series` also shifts Thursday's hour while that lesson
  // is cancelled. It must return at 15:30 UTC and not at the hour it had when it was cancelled.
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
  // Bread is on the list again under a new record, so bringing the old one back would list it
  // twice.
  await demo.konstantin.ask('Купить хлеб');
  expect((await demo.anna.act(id, UNDO)).result).toBe('expired');
});

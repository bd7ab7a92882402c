import { DEMO_SECOND_ACCOUNT } from '../../service/demoFamily';
import { conversationOf } from '../../service/testing/conversation';
import { EVENTS } from '../capture/line';
import { ACTIONS, anotherRoom, expect, holdAnswers, LOST, REFUSED, test } from './room';

const AN_ID = expect.any(String);

test('a move is refused, tried again, and takes no second tap on its way', async ({
  room,
  service,
}) => {
  await room.open();
  const offer = await room.say('Перенеси стоматолога на пятницу в 12');
  await expect(offer).toContainText(/10:00 → пт.*12:00/);
  const move = room.button(/^Перенести на /);

  await service.spoil(REFUSED);
  await move.click();
  await expect(offer.getByRole('alert')).toHaveText(REFUSED.message);

  const release = await holdAnswers(room.page, ACTIONS);
  await move.dblclick();
  await expect(move).toHaveAttribute('aria-busy', 'true');
  await expect(offer.getByRole('button', { disabled: false })).toHaveCount(0);
  release();
  await expect(offer).toHaveText(/^Перенесено на пт.*12:00$/);
  const request = { action: 'edit_apply', eventId: AN_ID };
  expect(await room.actions()).toEqual([request, request]);
});

test('one of several, a whole series, all at once, or none', async ({ room, service }) => {
  await room.open();

  const several = await room.say('Отмени бассейн или утренник');
  await expect(room.button('Отменить запись')).toHaveCount(0);
  await room.press(/одна из этих\? Утренник, /);
  await expect(several).toHaveText(/^Отменено · вс/);

  const series = await room.say('Переименуй бассейн в Плавание');
  await expect(series).toContainText('название — «Плавание»');
  await room.press('Вся серия «Бассейн»');
  await expect(series).toHaveText('Серия изменена');

  const reminder = await room.say('Напоминай про стоматолога за 2 часа');
  await room.press('Не надо');
  await expect(reminder).toHaveText('Отклонено');

  const all = await room.say('Отмени всё плавание');
  await expect(all).toContainText('и ещё 13');
  await service.spoil(LOST);
  await room.press('Применить ко всем (18)');
  await expect(all).toHaveText('Готово — применил к 18 записям.');

  expect(await room.actions()).toEqual([
    { action: 'edit_apply', eventId: AN_ID, scope: 'one' },
    { action: 'edit_apply', eventId: AN_ID, scope: 'series' },
    { action: 'edit_dismiss' },
    { action: 'edit_apply_all' },
  ]);
});

test('an edit made unasked is taken back, on both phones, and he asks what was wrong', async ({
  room,
  service,
  browser,
}) => {
  const edit = await room.api.ask('Стоматолога перенесли на пятницу');
  const other = await anotherRoom(browser, service);
  await Promise.all([room.open(), other.open()]);
  await expect(other.entry(edit)).toContainText('Перенёс «Стоматолог»');

  await service.spoil(REFUSED);
  await room.press('Отменить');
  await expect(room.entry(edit).getByRole('alert')).toHaveText(REFUSED.message);

  await service.spoil(LOST);
  await room.button('Отменить').press('Enter');
  await expect(room.entry(edit)).toContainText('Вернул как было');
  await expect(room.entry(edit).getByRole('alert')).toHaveCount(0);

  await other.press('Не то время');
  await expect(room.entry(edit)).toHaveText('Вернул как было');
});

test('an undo that comes too late says why', async ({ room, service }) => {
  const konstantin = conversationOf(
    service.client,
    await service.client.signIn(DEMO_SECOND_ACCOUNT),
  );
  const changed = await room.api.ask('Стоматолога перенесли на пятницу');
  const listedAnew = await room.api.ask('Убери хлеб из покупок');
  const late = await room.api.ask('Утренник отменяется');
  const [dentist] = changed.type === 'edit_offer' ? changed.payload.candidates : [];
  await konstantin.call(`PATCH ${EVENTS}/${dentist?.eventId}`, { location: 'Садовая, 3' });
  await konstantin.ask('Купить хлеб');
  await room.open();

  const undo = async (edit: { id: string }, note: string | RegExp) => {
    await room.entry(edit).getByRole('button', { name: 'Отменить' }).press('Enter');
    await expect(room.entry(edit)).toContainText(note);
  };
  await undo(changed, /^Перенесено на пт.*запись меняли после правки\.$/);
  await undo(listedAnew, 'покупку меняли после отмены');
  await service.moveClock('2025-03-04T07:00:00.000Z');
  await undo(late, 'Запись жива — поправь или отмени в её меню');
});

test('a move offers no undo once the old time has passed', async ({ room }) => {
  const passed = await room.api.ask('Бассейн перенесли на среду в 18');
  const ahead = await room.api.ask('Стоматолога перенесли на пятницу');
  await room.page.clock.setSystemTime('2025-03-03T15:00:00.000Z');
  await room.open();
  await expect(room.entry(ahead).getByRole('button')).toHaveText('Отменить');
  await expect(room.entry(passed)).toHaveText(/^Перенёс «Бассейн».*18:00\.$/);
});

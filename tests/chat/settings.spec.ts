/*
 * Changes settings by chat messages and takes them back with the undo button, with the service
 * answering, losing its answer or refusing. The first two tests watch both the chat entry and the
 * app's own copy of the member, which arrives with GET /auth/me. The last one prepares its two
 * changes through the API before the chat opens, then checks each text that explains why an undo
 * didn't work.
 */
import { expect, LOST, REFUSED, type Room, test } from './room';

const UNDO = 'Отменить — вернуть прежние настройки';

/** Waits until the app has fetched a member with this default visibility. */
const learns = ({ page }: Room, visibility: string) =>
  page.waitForResponse(async (answer) => {
    if (!answer.url().endsWith('/auth/me') || answer.request().method() !== 'GET') return false;
    return (await answer.json()).member.defaultRecordVisibility === visibility;
  });

for (const [how, fault] of [
  ['answered', null],
  ['with its answer lost', LOST],
] as const) {
  test(`the app applies a setting changed in the chat, and its undo, ${how}`, async ({
    room,
    service,
  }) => {
    // The wait starts together with the action, because waitForResponse misses a response that
    // came before the call.
    await Promise.all([learns(room, 'FAMILY'), room.open()]);
    const [news] = await Promise.all([
      room.say('Новые записи только мне'),
      learns(room, 'PRIVATE'),
    ]);
    await expect(news).toContainText('• новые записи видны только тебе');

    // Set after the change has gone through, so that the fault can't hit the message that makes
    // it.
    if (fault) await service.spoil(fault);
    await Promise.all([learns(room, 'FAMILY'), room.press(UNDO)]);
    await expect(news).toHaveText('Вернул прежние настройки.');
  });
}

test('an undo that fails or comes too late says why, and the link to the settings stays', async ({
  room,
  service,
  page,
}) => {
  // Two changes in a row: the later one makes the first one's undo too late, while its own undo
  // still waits for the clock to move.
  const changed = room.entry(await room.api.ask('Тихие часы с 22 до 7'));
  const late = room.entry(await room.api.ask('Выключи тихие часы'));
  await room.open();

  await service.spoil(REFUSED);
  await changed.getByRole('button', { name: UNDO }).click();
  await expect(changed.getByRole('alert')).toHaveText(REFUSED.message);
  await changed.getByRole('button', { name: UNDO }).click();
  await expect(changed).toContainText('Уже не отменить — настройки меняли вручную.');

  await service.moveClock('2025-03-04T07:00:00.000Z');
  await room.press(UNDO);
  await expect(late).toContainText('Уже не отменить: прошли сутки.');
  await expect(room.button(UNDO)).toHaveCount(0);

  await late.getByRole('button', { name: 'Уведомления' }).click();
  await expect(page).toHaveURL('/settings/notifications');
});

/*
 * Tests of messages that don't start in the text field: recorded voice, camera photos, and texts
 * or photos shared into the app. Access to the devices, and the watch over them, is set up before
 * the page loads. Shared content arrives as an event, so the app has to be running on some page
 * before it is raised. What was really sent is read back from the service with saidIn.
 */
import { allowDevices, shoot, speak, watchDevices } from '../capture/devices';
import { holdAnswers } from '../holdAnswers';
import { inList, saidIn, sharePhoto, shareText } from './dock';
import { expect, MESSAGES, test } from './room';

test('a voice message and a photo are sent from the chat; leaving it releases the microphone', async ({
  room,
  page,
}) => {
  await allowDevices(page);
  const heldDevices = await watchDevices(page);
  await room.open();

  await room.press('Голосовое сообщение');
  await expect(page.getByText('Говори — я запишу')).toBeVisible();
  // The recorder takes the place of the text field while it listens.
  await expect(room.field).toHaveCount(0);
  await speak(page);
  await room.press('Готово, отправить голосовое');
  await expect(page.getByLabel(/^Голосовое, 0:\d\d$/)).toBeVisible();

  await room.press('Фото');
  await shoot(page);
  await room.press('Отправить');
  await expect(page.getByRole('region', { name: 'Камера' })).toHaveCount(0);
  await expect(inList(room, 'Фото')).toBeVisible();
  // Neither message has text, so saidIn falls back to the input type of each.
  expect(await saidIn(room)).toEqual(['voice', 'photo']);

  // This recording is abandoned on purpose. One device is held while it runs, and leaving the chat
  // has to bring that back to zero.
  await room.press('Голосовое сообщение');
  await expect.poll(heldDevices).toBe(1);
  await room.press('Открыть календарь');
  await expect.poll(heldDevices).toBe(0);
});

test('a shared text waits until it is inserted or dismissed', async ({ room, page }) => {
  await page.goto('/today');
  // The button shows that the app has started and can receive the shared text.
  await room.button('Чат с Тамиро').waitFor();
  // Three repeats come to 119 characters after trimming, so the banner has to cut the text at 90
  // and add an ellipsis.
  const notice = 'Собрание в четверг в 18:30, кабинет 12. '.repeat(3).trim();
  const banner = page.getByText(`${notice.slice(0, 90)}…`);

  await shareText(room, notice);
  await expect(banner).toBeVisible();
  await room.press('Назад');
  await expect(page).toHaveURL('/today');
  await room.press('Чат с Тамиро');
  await expect(banner).toBeVisible();

  // The newer text takes over the banner, and dismissing it must bring back the first one, which
  // is still waiting.
  await shareText(room, 'Реклама');
  await expect(page.getByText('Реклама')).toBeVisible();
  await room.press('Убрать присланный текст');
  await expect(banner).toBeVisible();

  await room.field.fill('Запиши');
  await room.press('Вставить');
  await expect(banner).toHaveCount(0);
  await expect(room.field).toBeFocused();
  await room.press('Отправить');
  // The draft typed earlier is kept, and the inserted text follows it on a new line.
  await expect.poll(() => saidIn(room)).toEqual([`Запиши\n${notice}`]);
});

test('each shared photo opens ready to be sent, and only once', async ({ room, page }) => {
  await allowDevices(page);
  await page.goto('/today');
  await room.button('Чат с Тамиро').waitFor();

  await sharePhoto(room);
  await expect(page.getByLabel('Выбранное фото')).toBeVisible();
  // The held answers keep the first photo in its sending state while the second one arrives.
  const release = await holdAnswers(page, MESSAGES);
  await room.press('Отправить');
  await expect(room.button('Отправляю')).toBeVisible();

  // A second photo is shared while the first is still being sent.
  await sharePhoto(room);
  await expect(room.button('Отправить')).toBeVisible();
  release();
  await room.lastAnswer();
  await room.press('Отправить');
  await expect.poll(() => saidIn(room)).toEqual(['photo', 'photo']);
  await expect(inList(room, 'Фото').last()).toBeVisible();

  await room.press('Фото');
  // The camera offers to take a new picture, which shows that neither shared photo has come back.
  await expect(room.button('Сделать снимок')).toBeVisible();
});

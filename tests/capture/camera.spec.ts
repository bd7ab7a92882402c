/*
 * Takes or imports a photo and follows it from the camera sheet through the browser's storage to
 * the service and the chat. Permissions and faults of the camera or the connection are set up from
 * outside the app. A photo stays stored while it waits, and its file is gone once it has been sent
 * or the sheet is closed.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import {
  allowDevices,
  button,
  chooseFile,
  importNotice,
  keptMedia,
  mediaInChat,
  occupyDevices,
  postedMedia,
  refuseDevices,
  SEND,
  shoot,
  watchDevices,
} from './devices';

async function openCamera(page: Page) {
  await page.goto('/lists');
  await button(page, 'Фото или скриншот').click();
}

const sheet = (page: Page) => page.getByRole('region', { name: 'Камера' });

test('a photo is taken, retaken, made smaller and sent once', async ({
  signedInPage: page,
  service,
}) => {
  await allowDevices(page);
  // It wraps the camera call in a script that runs on the next page load, so it has to come before
  // openCamera, which loads a page.
  const openDevices = await watchDevices(page);
  await openCamera(page);
  await shoot(page);
  let galleriesOpened = 0;
  page.on('filechooser', () => galleriesOpened++);
  // The second click lands on whatever has replaced the button. It must not open the file dialog,
  // hence the count.
  await button(page, 'Выбрать другое фото').dblclick();
  await shoot(page);
  expect(galleriesOpened).toBe(0);
  await expect(page.getByLabel('Выбранное фото')).toBeVisible();
  // The preview needs no camera, so no track may still be live.
  expect(await openDevices()).toBe(0);
  const kept = await keptMedia(page);
  // A single entry: the photo that was rejected is no longer stored.
  expect(kept).toMatchObject([{ width: 1600 }]);

  await button(page, 'Отправить').dblclick();
  await expect(page).toHaveURL('/chat');
  await expect(page.getByTestId('chat-list').getByText('Фото', { exact: true })).toBeInViewport();
  await expect
    .poll(() => postedMedia(service))
    .toEqual([
      {
        payload: { externalId: expect.stringMatching(/^app-[0-9a-f]{16}$/), kind: 'photo' },
        media: {
          name: expect.stringMatching(/^photo-\d{13}\.jpg$/),
          type: 'image/jpeg',
          size: kept[0]?.bytes,
        },
      },
    ]);
  await expect.poll(() => mediaInChat(service)).toEqual(['photo']);
  expect(await keptMedia(page)).toEqual([]);
});

test('without camera access a small photo is imported unchanged, and resent after an error', async ({
  signedInPage: page,
  service,
}) => {
  await refuseDevices(page);
  await openCamera(page);
  await expect(sheet(page)).toContainText('Доступ к камере закрыт');
  await expect(button(page, 'Открыть настройки')).toBeVisible();
  // At 1200 by 1600 the longer side is already 1600, so nothing is scaled, and the posted size
  // must equal the file's.
  const size = await importNotice(page, 'Выбрать фото', 1200, 1600);

  await service.spoil({ ...SEND, status: 503, message: 'Тамиро занят' });
  await button(page, 'Отправить').click();
  await expect(sheet(page).getByRole('alert')).toHaveText('Тамиро занят');
  await button(page, 'Отправить').click();
  await expect(page).toHaveURL('/chat');

  const [first, again] = await postedMedia(service);
  expect(first?.media).toEqual({ name: 'notice.png', type: 'image/png', size });
  // Equal in the externalId too, so the second attempt is the same message and not a new photo.
  expect(again).toEqual(first);
});

test('the camera starts once it is allowed, in the app or in the phone’s settings', async ({
  signedInPage: page,
}) => {
  await openCamera(page);
  await expect(sheet(page)).toContainText('Сними документ, доску или план');
  await allowDevices(page);
  await button(page, 'Разрешить камеру').click();
  await button(page, 'Сделать снимок').waitFor();

  await page.context().clearPermissions();
  await refuseDevices(page);
  await openCamera(page);
  await expect(sheet(page)).toContainText('Доступ к камере закрыт');
  await allowDevices(page);
  // Coming back from the phone's settings is imitated by this event alone; the camera then has to
  // start without a tap.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(button(page, 'Сделать снимок')).toBeVisible();
});

test('with a busy camera the gallery still works, and closing deletes the photo’s file', async ({
  signedInPage: page,
}) => {
  await allowDevices(page);
  await page.goto('/lists');
  // The replaced camera call lives in the open page, and a navigation would drop it. So the sheet
  // is reached by buttons here and not by openCamera.
  await occupyDevices(page);
  await button(page, 'Спроси Тамиро').click();
  await button(page, 'Фото').click();
  await expect(sheet(page)).toContainText('Камера не открылась');
  await expect(sheet(page)).not.toContainText('Device in use');
  await button(page, 'Сменить камеру').click();

  const letter = { name: 'letter.txt', mimeType: 'text/plain', buffer: Buffer.from('Привет') };
  await chooseFile(page, 'Выбрать из галереи', letter);
  await expect(sheet(page)).toContainText('Не получилось открыть фото');
  await importNotice(page, 'Выбрать из галереи', 1500, 2000);
  await expect(page.getByLabel('Выбранное фото')).toBeVisible();
  // The longer side is reduced from 2000 to 1600, a factor of 0.8, so the width goes from 1500 to
  // 1200.
  expect(await keptMedia(page)).toMatchObject([{ width: 1200, height: 1600 }]);

  await page.keyboard.press('Escape');
  await expect(sheet(page)).toBeHidden();
  await expect(page).toHaveURL('/lists');
  expect(await keptMedia(page)).toEqual([]);
});

test('a photo that is being sent during a reload still arrives', async ({
  signedInPage: page,
  service,
}) => {
  await allowDevices(page);
  await openCamera(page);
  await shoot(page);
  const [kept] = await keptMedia(page);
  await service.spoil({ ...SEND, connection: 'stall' });
  await button(page, 'Отправить').click();
  await expect(button(page, 'Закрыть фото')).toBeDisabled();
  // The request has to reach the service before the reload, or the reload wouldn't interrupt
  // anything.
  await expect.poll(() => postedMedia(service)).toHaveLength(1);

  await page.reload();
  await expect.poll(() => mediaInChat(service)).toEqual(['photo']);
  // The last request is the one repeated after the reload; its size matches the file that was
  // stored before.
  await expect.poll(async () => (await postedMedia(service)).at(-1)?.media.size).toBe(kept?.bytes);
});

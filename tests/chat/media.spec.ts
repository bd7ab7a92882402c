import { allowDevices, button, shoot, speak, watchDevices } from '../capture/devices';
import { expect, test } from '../house';
import { inList, input, sharePhoto, shareText, signInNewcomer } from './dock';

test.use({ reducedMotion: 'reduce' });

test('a voice message and a photo go from the input; a microphone left behind is off', async ({
  page,
  service,
}) => {
  const { said } = await signInNewcomer(page, service);
  await allowDevices(page);
  const heldDevices = await watchDevices(page);
  await page.goto('/chat');

  await button(page, 'Голосовое сообщение').click();
  await expect(page.getByText('Говори — я запишу')).toBeVisible();
  await expect(input(page)).toHaveCount(0);
  await speak(page);
  await button(page, 'Готово, отправить голосовое').click();
  await expect(page.getByLabel(/^Голосовое, 0:\d\d$/)).toBeVisible();

  await button(page, 'Фото').click();
  await shoot(page);
  await button(page, 'Отправить').click();
  await expect(page.getByRole('region', { name: 'Камера' })).toHaveCount(0);
  await expect(inList(page, 'Фото')).toBeVisible();
  expect(await said()).toEqual(['voice', 'photo']);

  await button(page, 'Голосовое сообщение').click();
  await expect.poll(heldDevices).toBe(1);
  await button(page, 'Открыть календарь').click();
  await expect.poll(heldDevices).toBe(0);
});

test('a shared text waits until it is inserted or dismissed', async ({ page, service }) => {
  const { said } = await signInNewcomer(page, service);
  await page.goto('/today');
  await button(page, 'Чат с Тамиро').waitFor();
  const notice = 'Собрание в четверг в 18:30, кабинет 12. '.repeat(3).trim();
  const banner = page.getByText(`${notice.slice(0, 90)}…`);

  await shareText(page, notice);
  await expect(banner).toBeVisible();
  await button(page, 'Назад').click();
  await expect(page).toHaveURL('/today');
  await button(page, 'Чат с Тамиро').click();
  await expect(banner).toBeVisible();

  await shareText(page, 'Реклама');
  await expect(page.getByText('Реклама')).toBeVisible();
  await button(page, 'Убрать присланный текст').click();
  await expect(banner).toBeVisible();

  await input(page).fill('Запиши');
  await button(page, 'Вставить').click();
  await expect(banner).toHaveCount(0);
  await expect(input(page)).toBeFocused();
  await button(page, 'Отправить').click();
  await expect.poll(said).toEqual([`Запиши\n${notice}`]);
});

test('a shared photo opens ready to be sent, and only once', async ({ page, service }) => {
  const { said } = await signInNewcomer(page, service);
  await allowDevices(page);
  await page.goto('/today');
  await button(page, 'Чат с Тамиро').waitFor();

  await sharePhoto(page);
  await expect(page.getByLabel('Выбранное фото')).toBeVisible();
  await button(page, 'Отправить').click();
  await expect(inList(page, 'Фото')).toBeVisible();
  await expect.poll(said).toEqual(['photo']);

  await button(page, 'Фото').click();
  await expect(button(page, 'Сделать снимок')).toBeVisible();
});

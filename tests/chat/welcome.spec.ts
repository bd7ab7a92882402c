import { button } from '../capture/devices';
import { expect, test } from '../house';
import { stopTime } from '../stopTime';
import { inList, input, signInNewcomer } from './dock';

const SERIES = 'Каждую субботу в 11 бассейн у Льва';

test('the first visit: a demo types itself, and its phrase can be tried', async ({
  page,
  service,
}) => {
  const { said } = await signInNewcomer(page, service);
  await page.clock.install();
  await page.goto('/chat');
  await expect(page.getByText(/^Добр.+, Бабушка Вера/)).toBeVisible();
  await expect(input(page)).not.toBeFocused();
  await expect(button(page, 'Что завтра?')).toHaveCount(0);
  const dot = (number: number) => page.getByRole('tab', { name: `Пример ${number}` });

  await dot(4).click();
  await expect(page.getByText('«Код домофона у бабушки — 7314»')).toBeVisible();
  await expect(page.getByText('Код домофона · 7314')).toBeVisible();
  await expect(dot(1)).toHaveAttribute('aria-selected', 'true', { timeout: 15_000 });

  await stopTime(page);
  await dot(2).press('Enter');
  await expect(page.getByRole('group', { name: SERIES })).toHaveText('«|');
  await button(page, `Попробовать: ${SERIES}`).press('Enter');
  await expect(input(page)).toHaveValue(SERIES);
  await expect(input(page)).toBeFocused();

  await page.clock.resume();
  await button(page, 'Список покупок. Продиктуй — разложу').click();
  await expect(input(page)).toHaveValue('Купить ');
  await button(page, 'Что на выходных?. Загляну в календарь').click();
  await expect(inList(page, 'Что у нас на выходных?')).toBeVisible();
  await expect(page.getByText('Что запишем?')).toHaveCount(0);
  await expect.poll(said).toEqual(['Что у нас на выходных?']);
});

import { expect, test } from '@playwright/test';

// The page's own server takes a second for each answer.
test.beforeEach(async ({ page }) => {
  await page.goto('/?section=profile');
  await expect(page.getByText('На сервере: Вера (мама), запросов: 0')).toBeVisible();
});

test('what is typed and tapped while a save is on its way is saved too', async ({ page }) => {
  const name = page.getByLabel('Имя в профиле');
  await name.fill('Верочка');
  await name.blur();
  await expect(page.getByText('Сохраняю…')).toBeVisible();

  await name.fill('Веруня');
  await page.getByRole('switch', { name: 'мамуля' }).click();

  await expect(page.getByText('На сервере: Веруня (мама, мамуля), запросов: 2')).toBeVisible();
  await expect(page.getByText('Сохранено')).toBeVisible();
  await expect(name).toHaveValue('Веруня');
});

test('a failed save keeps the words and says so', async ({ page }) => {
  const name = page.getByLabel('Имя в профиле');
  await name.fill('Ошибка');
  await name.blur();
  await expect(page.getByText('Не удалось сохранить, попробуй ещё раз')).toBeVisible();
  await expect(name).toHaveValue('Ошибка');

  await name.fill('  ');
  await name.blur();
  await expect(page.getByText('Имя не может быть пустым')).toBeVisible();
  await expect(page.getByText('запросов: 1')).toBeVisible();
});

test('a colour that somebody holds can be read but not taken', async ({ page }) => {
  const own = page.getByRole('radio', { name: 'Цвет 1', exact: true });
  const taken = page.getByRole('radio', { name: 'Цвет занят: Глеб' });
  await expect(own).toHaveAttribute('aria-checked', 'true');
  await taken.click({ force: true });
  await expect(own).toHaveAttribute('aria-checked', 'true');

  await page.getByRole('radio', { name: 'Цвет 3' }).click();
  await expect(page.getByRole('radio', { name: 'Цвет 3' })).toHaveAttribute('aria-checked', 'true');
  await expect(own).toHaveAttribute('aria-checked', 'false');
});

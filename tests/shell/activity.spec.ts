import { DEMO_ACCOUNT } from '../../service/demoFamily';
import { expect, test } from '../house';

test.use({ reducedMotion: 'reduce' });

test('a start of the app is counted once', async ({ signedInPage: page, service }) => {
  await page.goto('/');
  await expect(page.getByRole('tab', { name: 'Сегодня' })).toBeVisible();
  await expect.poll(() => service.requests('/auth/activity')).toHaveLength(1);
  await page.getByRole('tab', { name: 'Семья' }).click();
  await expect(page).toHaveURL('/family');
  expect(await service.requests('/auth/activity')).toHaveLength(1);
  expect(await service.requests('/families/members/self/consent')).toHaveLength(1);
  expect(await service.requests('/usage/step')).toEqual([]);
});

test('the way in is told step by step, up to the sign-in', async ({ page, service }) => {
  await page.goto('/family');
  await expect(page).toHaveURL('/join');
  await page.goto('/login');
  await page.getByLabel('Почта').fill(DEMO_ACCOUNT.email);
  await page.getByRole('button', { name: 'Дальше' }).click();
  await page.getByLabel('Пароль', { exact: true }).fill(DEMO_ACCOUNT.password);
  await page.getByRole('button', { name: 'Войти' }).click();
  await expect(page).toHaveURL('/today');

  const steps = async () => (await service.requests('/usage/step')).map(({ query }) => query.step);
  await expect.poll(steps).toEqual(['join', 'login', 'signed_in']);
});

import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { expect, test } from '../house';

const button = (page: Page, name: string) => page.getByRole('button', { name });
const heading = (page: Page, name: string) => page.getByRole('heading', { name });

async function askToJoin(page: Page, name: string) {
  await page.goto('/join?code=SEMYA2');
  await button(page, 'Дальше').click();
  await button(page, 'Мне ещё нет 18').click();
  await page.getByLabel('Твоё имя').fill(name);
  await button(page, 'Спросить взрослых').click();
  await expect(heading(page, 'Спросил взрослых')).toBeVisible();
}

test('a child with a code of their own walks straight in', async ({ page, service }) => {
  await page.goto('/join?code=LEVA22');
  await expect(page.getByText('Лёва, это твой вход в семью «Соколовы»')).toBeVisible();
  await button(page, 'Войти').click();
  await expect(heading(page, 'Лёва, ты в семье «Соколовы»')).toBeVisible();
  expect(await service.requests('/auth/join')).toHaveLength(0);
});

test('somebody under 18 asks, closes the app, and is let in', async ({ page, service }) => {
  await askToJoin(page, 'Соня');
  const [request] = await service.requests('/auth/child-requests');
  expect(request?.body).toEqual({ code: 'SEMYA2', displayName: 'Соня' });

  // The front door knows who is waiting, also when another invite is opened.
  await page.goto('/join?code=SEMYA2');
  await expect(page).toHaveURL('/child-wait');
  await service.stop();
  await page.waitForTimeout(4500);
  await expect(heading(page, 'Спросил взрослых')).toBeVisible();
  await service.start();

  await decide(service, true);
  await expect(heading(page, 'Соня, ты в семье «Соколовы»')).toBeVisible();
  await expect(page).toHaveURL('/joined');
});

test('a refusal ends the wait for good', async ({ page, service }) => {
  await askToJoin(page, 'Соня');
  await decide(service, false);
  await expect(heading(page, 'Взрослые не подтвердили')).toBeVisible();
  await button(page, 'Понятно').click();
  await expect(button(page, 'Создать семью')).toBeVisible();
});

test('a request that the service has forgotten does not lock the app', async ({
  page,
  service,
}) => {
  await service.spoil({ path: '/auth/child-requests/status', status: 404, times: null });
  await page.goto('/join?code=SEMYA2');
  await button(page, 'Дальше').click();
  await button(page, 'Мне ещё нет 18').click();
  await page.getByLabel('Твоё имя').fill('Соня');
  await page.getByLabel('Твоё имя').press('Enter');
  await expect(heading(page, 'Просьба устарела')).toBeVisible();
  await page.goto('/join');
  await expect(button(page, 'Создать семью')).toBeVisible();
});

/** Анна answers the only request in her family. */
async function decide({ client }: FamilyService, approve: boolean) {
  const token = await client.signIn();
  const { body } = await client.send('GET /families/child-joins', { token });
  await client.send(`POST /families/child-joins/${body.requests[0].id}/decision`, {
    token,
    body: { approve, asKnown: false },
  });
}

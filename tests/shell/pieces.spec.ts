/*
 * Checks how the app copes with code that is loaded in pieces: in the background, after a failure,
 * and behind an overlay. Each scenario aborts the requests that match `PIECES`; whatever still
 * opens was loaded before, and `unroute` lets the missing code through.
 */
import type { Page } from '@playwright/test';
import { allowDevices } from '../capture/devices';
import { lineOn } from '../capture/line';
import { expect, test } from '../fixtures';

/** All lazily loaded scripts: all but the two in the page's HTML. */
const PIECES = /\/js\/web\/(?!entry-|__expo-metro-runtime-)/;

const calendar = (page: Page) => page.getByRole('button', { name: 'Свернуть месяц' });
const onItsWay = (page: Page) => page.getByRole('progressbar', { name: 'Загрузка' });

test('code that the first screen doesn’t need is loaded in the background after it', async ({
  signedInPage: page,
}) => {
  // These waits start before `goto`, or a quick script could pass unnoticed.
  const asked = ['login', 'SmartLine'].map((name) => page.waitForRequest(`**/${name}-*.js`));
  const first = page.waitForResponse('**/entry-*.js');
  await page.goto('/');
  await Promise.all(asked);
  // A single schema imported by the shell or by Today would add 240 KB.
  expect((await (await first).text()).includes('ZodError'), 'Zod in the first script').toBe(false);

  // A request only shows that a script was asked for. Its timing entry appears when loading has
  // ended, so the abort below can't cut one off.
  await page.waitForFunction(() =>
    [...document.scripts].every(({ src }) => !src || performance.getEntriesByName(src).length > 0),
  );
  await page.route(PIECES, (route) => route.abort());
  await page.getByRole('tab', { name: 'Календарь' }).click();
  await expect(calendar(page)).toBeVisible();
  await lineOn(page).open();
});

test('a screen whose code fails to load shows its progress, and appears after a retry', async ({
  signedInPage: page,
}) => {
  await page.route(PIECES, (route) => route.abort());
  await page.goto('/');
  await expect(page.getByRole('button', { name: /^Дела сегодня/ })).toBeVisible();
  await page.getByRole('tab', { name: 'Календарь' }).click();
  await expect(onItsWay(page)).toBeVisible();
  await page.unroute(PIECES);
  // Nothing is pressed after `unroute`: the app has to retry by itself.
  await expect(calendar(page)).toBeVisible();
});

test('the voice recorder opens without loading code, and an overlay that must load can be closed', async ({
  signedInPage: page,
}) => {
  const line = lineOn(page);
  const standIn = page.getByRole('region', { name: 'Загрузка' });
  await allowDevices(page);
  await page.route(PIECES, (route) => route.abort());
  await page.goto('/');

  await line.press('Сказать голосом');
  await expect(page.getByRole('region', { name: 'Голосовое сообщение' })).toBeVisible();
  await line.press('Отменить и закрыть', 'Фото или скриншот');
  await expect(standIn).toBeVisible();
  await line.press('Закрыть', 'Спроси Тамиро');
  await expect(standIn).toBeVisible();
  await page.unroute(PIECES);
  // Focus must land in the field although its code came later than the press.
  await expect(line.field).toBeFocused();
});

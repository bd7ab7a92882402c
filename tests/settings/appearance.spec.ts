/*
 * Checks the appearance screen: theme, sky, accent and motion, which stay on the phone, and the
 * member's colour, which the service has to accept. `openLook` opens the screen and returns its
 * controls for the tests to share. The theme is judged by the real background colour of the page,
 * not just by the selected option.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { changeElsewhere, changesOf, SELF, settingsOn } from './settings';

const LIGHT = 'rgb(251, 247, 241)';
const DARK = 'rgb(20, 18, 15)';

/**
 * Waits for one option before returning, so that tests do not measure or press a screen that is
 * still loading.
 */
async function openLook(page: Page) {
  await page.goto('/appearance');
  const choice = (name: string | RegExp) => page.getByRole('radio', { name, exact: true });
  await choice('Светлая').waitFor();
  return {
    ...settingsOn(page),
    choice,
    phase: page.getByRole('radiogroup', { name: 'Фаза превью' }).getByRole('radio'),
    preview: page.getByRole('img', { name: 'Превью оформления' }),
    paper: page.locator('body'),
  };
}

test('the appearance changes at once, and is stored only on this phone', async ({
  signedInPage: page,
  service,
}) => {
  // Sets the system's motion preference explicitly, so the app's own switch is tested without it.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  const { choice, toggle, paper } = await openLook(page);
  await expect(paper).toHaveCSS('background-color', LIGHT);
  // One option from each of three groups, so choosing one does not clear another and they can be
  // checked together after the reload.
  const picked = [/^Без неба/, 'Тёмная', 'Мятный'];
  for (const name of picked) {
    await choice(name).click();
    await expect(choice(name)).toBeChecked();
  }
  await toggle('Меньше движения').click();
  await expect(paper).toHaveCSS('background-color', DARK);

  await page.reload();
  await expect(paper).toHaveCSS('background-color', DARK);
  for (const name of picked) await expect(choice(name)).toBeChecked();
  await expect(toggle('Меньше движения')).toBeChecked();
  expect(await changesOf(service)).toEqual([]);
});

test('«Как в системе» follows the phone while the screen is open', async ({
  signedInPage: page,
}) => {
  const { paper } = await openLook(page);
  await page.emulateMedia({ colorScheme: 'dark' });
  await expect(paper).toHaveCSS('background-color', DARK);
  await page.emulateMedia({ colorScheme: 'light' });
  await expect(paper).toHaveCSS('background-color', LIGHT);
});

test('changing the theme keeps the scroll position', async ({ signedInPage: page }) => {
  await page.setViewportSize({ width: 390, height: 500 });
  const { choice } = await openLook(page);
  await choice('Тёмная').scrollIntoViewIfNeeded();
  // The position is relative to the viewport, so it changes if the page scrolls. The low viewport
  // makes sure there is something to scroll.
  const place = async () => (await choice('Тёмная').boundingBox())?.y;
  const before = await place();
  for (const name of ['Тёмная', 'Светлая']) {
    // Playwright's `click` would scroll the page itself.
    await choice(name).dispatchEvent('click');
    await expect(choice(name)).toBeChecked();
    expect(await place()).toBe(before);
  }
});

test('the preview offers times of day only while the sky follows them', async ({
  signedInPage: page,
}) => {
  const { choice, phase, preview } = await openLook(page);
  await choice('Ночь').click();
  await expect(preview).toContainText('НОЧЬ22:40');
  await choice(/^Всегда утро/).click();
  // With a fixed sky there is no time of day to choose, so the options disappear instead of being
  // disabled.
  await expect(phase).toHaveCount(0);
  await expect(preview).toContainText('УТРО06:40');
  await choice(/^Без неба/).click();
  await expect(preview).toContainText('СЕГОДНЯ06:40');
  await choice(/^По времени суток/).click();
  await expect(preview).toContainText('НОЧЬ22:40');
  // The chosen night was remembered while its options were gone.
  await expect(choice('Ночь')).toBeChecked();
});

test('a new colour is selected only after the service has accepted it', async ({
  signedInPage: page,
  service,
}) => {
  const { choice, text } = await openLook(page);
  await expect(choice('Цвет занят: Лёва')).toBeDisabled();
  await choice('Цвет 1').click();

  await service.spoil({ path: SELF, method: 'PATCH', status: 409, message: 'Этот цвет уже занят' });
  await choice('Цвет 5').click();
  await expect(text('Этот цвет уже занят')).toBeVisible();
  await expect(choice('Цвет 1')).toBeChecked();

  // The colour is changed from elsewhere, so the second attempt starts from a different stored
  // value.
  await changeElsewhere(service, { colorKey: 8 });
  // Starts listening before the tap, or a quick answer could be missed.
  const saved = page.waitForResponse(`**${SELF}`);
  await choice('Цвет 5').click();
  await expect(choice('Цвет 5')).toBeChecked();
  await expect(text('Цвета с буквой уже заняты — у каждого в семье свой')).toBeVisible();
  // Keys count from 0 and labels from 1, so «Цвет 5» is sent as 4. The list holds the refused
  // attempt, the change from elsewhere and the accepted attempt. Tapping «Цвет 1», already
  // selected, sent nothing.
  await expect
    .poll(() => changesOf(service))
    .toEqual([{ colorKey: 4 }, { colorKey: 8 }, { colorKey: 4 }]);

  // The answer must have arrived in full before the service stops, or the saved colour could be
  // lost with it.
  await (await saved).finished();
  await service.stop();
  await choice('Цвет 6').click();
  await expect(text(/^Нет связи/)).toBeVisible();
  await expect(choice('Цвет 5')).toBeChecked();
});

test('after a deep link, «Назад» opens the settings', async ({ signedInPage: page }) => {
  const { back } = await openLook(page);
  await back();
  await expect(page).toHaveURL('/settings');
});

/*
 * Checks when the Today tab asks the member to turn on notifications, and what each answer leads
 * to. The browser plays a phone through `playPhone`, and the page's clock is moved past the
 * question's delay, so that its absence is a result and not just a matter of looking too early.
 * Whether a device was registered is read from the requests that reached the service.
 */
import type { Page } from '@playwright/test';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { happen } from '../shell/happen';
import { stopTime } from '../stopTime';
import { ADDRESS, todayOn } from './day';
import { playPhone } from './playPhone';

/** Longer than the question takes to appear. */
const LONG_MS = 6000;

async function openOnPhone(page: Page, phone?: Parameters<typeof playPhone>[1]) {
  // The clock and the played phone must be in place before the page opens: an init script runs
  // only in documents that load after it was added.
  await page.clock.install();
  await playPhone(page, phone);
  await page.goto(ADDRESS);
}

const question = (page: Page) => page.getByRole('dialog', { name: 'Напоминания' });

async function settle(page: Page) {
  // The screen must be there before time is moved, or the delay might not have started yet.
  // Checking that the question is hidden proves something only after this wait.
  await expect(todayOn(page).tasks).toBeVisible();
  await page.clock.runFor(LONG_MS);
}

const registrations = async (service: FamilyService) =>
  (await service.requests('/push/devices')).length;

test('notifications can be turned on after the permission was denied at first', async ({
  signedInPage: page,
  service,
}) => {
  await openOnPhone(page);
  const today = todayOn(page);
  // `allows` isn't set, so the played dialog ends without a permission.
  await today.button('Включить').click();
  const refusal = 'Разрешение на уведомления не выдано — включи его в настройках устройства';
  await expect(question(page).getByText(refusal)).toBeVisible();
  expect(await registrations(service)).toBe(0);

  // Changes the phone in the open page. A reload would run the init script again and bring back
  // the first answer.
  await page.evaluate(() => Object.assign(Object(globalThis).playedPhone, { allows: true }));
  await today.button('Включить').click();
  await expect(question(page)).toBeHidden();
  expect(await registrations(service)).toBe(1);
});

test('the question returns after a denied permission, but not after leaving the tab', async ({
  signedInPage: page,
}) => {
  await openOnPhone(page);
  await todayOn(page).button('Включить').click();
  await expect(question(page).getByText(/^Разрешение/)).toBeVisible();
  // Closing the app counts neither as an answer nor as leaving the screen.
  await page.reload();
  await expect(question(page)).toBeVisible();

  await happen(page, 'notification-tap', { id: '1', data: { url: '/chat' } });
  await expect(page).toHaveURL('/chat');
  // The tap on the notification led away from the question, which counts as leaving it. Even a
  // fresh start of the app must not bring it back.
  await page.goto(ADDRESS);
  await settle(page);
  await expect(question(page)).toBeHidden();
});

test('a member who leaves at once is asked on the next visit', async ({ signedInPage: page }) => {
  await page.clock.install();
  await playPhone(page);
  await page.goto('/lists');
  const today = page.getByRole('tab', { name: 'Сегодня' });
  await today.waitFor();
  await stopTime(page);

  // Set up before the tap, or the response could arrive before anyone waits for it.
  const consent = page.waitForResponse('**/consent');
  await today.click();
  await page.clock.runFor(100);
  await consent;
  // With the 100 ms above, the member spends about 1.1 seconds on the tab, too little for the
  // question to appear. The long wait then passes on another tab, so the question hasn't been seen
  // and may still come.
  await page.clock.runFor(1000);
  await page.getByRole('tab', { name: 'Списки' }).click();
  await page.clock.runFor(LONG_MS);
  await expect(question(page)).toBeHidden();

  await today.click();
  await page.clock.runFor(LONG_MS);
  await expect(question(page)).toBeVisible();
});

test('after «Не сейчас» the question never returns', async ({ signedInPage: page }) => {
  await openOnPhone(page);
  await todayOn(page).button('Не сейчас').click();
  await expect(question(page)).toBeHidden();
  await page.reload();
  // Waits out the whole delay again, since right after a reload the question would be hidden
  // anyway.
  await settle(page);
  await expect(question(page)).toBeHidden();
});

test.describe('the question doesn’t appear', () => {
  test('if Android won’t show its permission dialog again', async ({ signedInPage: page }) => {
    await openOnPhone(page, { canAskAgain: false });
    await settle(page);
    await expect(question(page)).toBeHidden();
  });

  test('while the consent has expired', async ({ signedInPage: page, service }) => {
    await service.lapseConsent('demo-anna');
    await openOnPhone(page);
    await expect(todayOn(page).button('Подтвердить согласие')).toBeVisible();
    await settle(page);
    await expect(question(page)).toBeHidden();
  });

  test('while the composer is open', async ({ signedInPage: page }) => {
    await openOnPhone(page);
    // Opened before the page's clock is moved on, so the delay runs out while the composer covers
    // the screen.
    await page.getByRole('button', { name: 'Спроси Тамиро' }).click();
    await page.getByRole('textbox').waitFor();
    await page.clock.runFor(LONG_MS);
    await expect(question(page)).toBeHidden();
  });
});

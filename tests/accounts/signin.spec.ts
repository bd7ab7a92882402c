/*
 * Signs in with a password and resets a forgotten one, including slow, failed and repeated
 * requests. `askPassword` brings the page to the password step, and `setPassword` fills in the
 * form behind a reset link. Where a letter is needed, it is requested in the app or through the
 * service's client, and its link is then opened in the page. Recorded requests prove that
 * something was sent once or not at all, and `memberOf` shows whose session the browser holds.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT, DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { memberOf } from './memberOf';

const field = (page: Page, name: string) => page.getByRole('textbox', { name });
const button = (page: Page, name: string) => page.getByRole('button', { name });

/** Waits for the focus that the first field gets by itself: coming late, it leaves the second field. */
async function setPassword(page: Page) {
  await expect(field(page, 'Новый пароль')).toBeFocused();
  await field(page, 'Новый пароль').fill('новый пароль');
  await field(page, 'Повтори пароль').fill('новый пароль');
  await button(page, 'Сохранить и войти').click();
}

async function askPassword(page: Page, email = DEMO_ACCOUNT.email) {
  await page.goto('/login');
  await expect(button(page, 'Дальше')).toBeDisabled();
  await field(page, 'Почта').fill(email);
  await field(page, 'Почта').press('Enter');
  // The password step takes the focus by itself. Waiting for it keeps that late focus from
  // disturbing what a test does next.
  await expect(field(page, 'Пароль')).toBeFocused();
}

test('a wrong password shows an error and stays in the field; the right one opens Today', async ({
  page,
}) => {
  // The spaces around the address must not matter: the second attempt signs in without correcting
  // them.
  await askPassword(page, `  ${DEMO_ACCOUNT.email} `);
  await field(page, 'Пароль').fill('semya-2025');
  await field(page, 'Пароль').press('Enter');
  const note = page.getByRole('alert');
  await expect(note).toHaveText('Почта или пароль не подходят');

  await expect(field(page, 'Пароль')).toHaveValue('semya-2025');
  // Changing the password is enough to hide the error, before anything is sent again.
  await field(page, 'Пароль').fill(DEMO_ACCOUNT.password);
  await expect(note).toBeHidden();
  await field(page, 'Пароль').press('Enter');
  await expect(page).toHaveURL('/today');
});

test('a double tap on «Войти» opens the sign-in screen once', async ({ page }) => {
  await page.goto('/join');
  await button(page, 'Войти').dblclick();
  await expect(field(page, 'Почта')).toBeFocused();
  // One step back has to reach the first screen. If the double tap had opened the sign-in twice,
  // another copy would still be in the way.
  await button(page, 'Назад').click();
  await expect(button(page, 'Создать семью')).toBeVisible();
});

test('a double tap during a slow request signs in once', async ({ page, service }) => {
  // Holds the answer back so that the second tap, and Enter after it, come while the first request
  // is still running.
  const release = await holdAnswers(page, '/auth/login');
  await askPassword(page);
  await field(page, 'Пароль').fill(DEMO_ACCOUNT.password);
  await button(page, 'Войти').dblclick();
  await expect(button(page, 'Войти')).toBeDisabled();
  // Enter doesn't go through the disabled button, so it is tried as well.
  await field(page, 'Пароль').press('Enter');
  release();
  await expect(page).toHaveURL('/today');
  expect(await service.requests('/auth/login')).toHaveLength(1);
});

test('without a connection the sign-in shows an error and keeps the password', async ({
  page,
  service,
}) => {
  await askPassword(page);
  await field(page, 'Пароль').fill(DEMO_ACCOUNT.password);
  await service.stop();
  await button(page, 'Войти').click();
  await expect(page.getByRole('alert')).toContainText('интернет');

  await service.start();
  // The password isn't typed again, so the sign-in works only if the field has kept it.
  await button(page, 'Войти').click();
  await expect(page).toHaveURL('/today');
});

// The address asked for, and where the sign-in ends: the settings are opened as asked, while
// `/chat` gives way to Today.
for (const [next, target] of [
  ['/settings/account', '/settings/account'],
  ['/chat', '/today'],
] as const) {
  test(`a sign-in with next=${next} ends on ${target}`, async ({ page }) => {
    await page.goto(`/login?next=${next}`);
    await field(page, 'Почта').fill(DEMO_ACCOUNT.email);
    await button(page, 'Дальше').click();
    await field(page, 'Пароль').fill(DEMO_ACCOUNT.password);
    await button(page, 'Войти').click();
    await expect(page).toHaveURL(target);
    // A late redirect would come after the first check had passed, so the address is checked again
    // half a second later.
    await page.waitForTimeout(500);
    await expect(page).toHaveURL(target);
  });
}

test('a sign-in link with an invite code redirects to the invite', async ({ page }) => {
  // Of two codes the first one counts, and it is carried over to the invite.
  await page.goto('/login?code=SEMYA2&code=OTHER2');
  await expect(page).toHaveURL('/invite?code=SEMYA2');
  await page.goto('/login?mode=code');
  await expect(page).toHaveURL(/\/invite/);
});

test('the link in a password reset e-mail sets a new password, and works only once', async ({
  page,
  service,
}) => {
  await askPassword(page);
  await button(page, 'Не помню пароль').click();
  const address = field(page, 'Почта');
  // The address typed at the sign-in has come along, so it needn't be typed again.
  await expect(address).toHaveValue(DEMO_ACCOUNT.email);

  await address.fill('anna@');
  await address.press('Enter');
  await expect(page.getByRole('alert')).toContainText('адрес должен быть вида name@');
  // The incomplete address was refused by the form itself, before any request.
  expect(await service.requests('/auth/password/reset-request')).toHaveLength(0);

  await address.fill(DEMO_ACCOUNT.email);
  await button(page, 'Отправить ссылку').click();
  await expect(page.getByText('Если такая почта есть — письмо уже там')).toBeVisible();
  await button(page, 'Понятно').click();

  const [letter] = await service.letters();
  const link = letter?.link ?? '';
  await page.goto(link);
  await expect(field(page, 'Новый пароль')).toBeFocused();
  // Typed on the keyboard, not into a named field, so the text arrives only if the focus is right.
  // «семь я2» has 7 characters with its space, one short of the 8 required.
  await page.keyboard.type('семь я2');
  await expect(page.getByText('Ещё 1 символ')).toBeVisible();
  await page.keyboard.type('4');
  await page.keyboard.press('Enter');
  await expect(field(page, 'Повтори пароль')).toBeFocused();
  // As long as the password, but it ends in 5 instead of 4, so the mismatch is reported and the
  // button stays disabled.
  await page.keyboard.type('семь я25');
  await expect(page.getByText('Не совпадает')).toBeVisible();
  await expect(button(page, 'Сохранить и войти')).toBeDisabled();
  await field(page, 'Повтори пароль').fill('семь я24');
  await field(page, 'Повтори пароль').press('Enter');
  await expect(page.getByText('Пароль сохранён')).toBeVisible();
  await expect(page).toHaveURL('/today');

  // The link was used up by the saved password. The member is signed in by now, so going back from
  // the form for a new link leads to Today.
  await page.goto(link);
  await expect(page.getByText('Ссылка уже не действует')).toBeVisible();
  await button(page, 'Запросить новую ссылку').click();
  await expect(field(page, 'Почта')).toBeVisible();
  await button(page, 'Назад').click();
  await expect(page).toHaveURL('/today');

  // As on another phone, where nobody is signed in.
  await page.evaluate(() => localStorage.clear());
  await page.goto(link);
  await button(page, 'Запросить новую ссылку').click();
  await expect(page).toHaveURL('/forgot-password');

  // An unknown address gets the same message.
  await field(page, 'Почта').fill('nobody@tamiro.example');
  await field(page, 'Почта').press('Enter');
  await expect(page.getByText('Если такая почта есть — письмо уже там')).toBeVisible();
  // Only the first request sent a letter. The unknown address got the same words on the page, but
  // no letter.
  expect(await service.letters()).toHaveLength(1);
});

test('resetting the password of another member signs that member in', async ({
  signedInPage: page,
  service,
}) => {
  const { email } = DEMO_SECOND_ACCOUNT;
  await service.client.send('POST /auth/password/reset-request', { body: { email } });
  const [letter] = await service.letters();
  // The link works even if its check fails.
  await service.spoil({ path: '/auth/password/reset-check', status: 500 });
  await page.goto(letter?.link ?? '');
  await setPassword(page);
  await expect(page).toHaveURL('/today');
  // The session has passed from the member who was signed in to the one whose password was reset.
  expect(await memberOf(page)).toContain('Константин');
});

// Signing in again over an open session must work for the same member and for another one.
for (const account of [DEMO_ACCOUNT, DEMO_SECOND_ACCOUNT]) {
  test(`a member with a used link can go back, and sign in as ${account.email}`, async ({
    signedInPage: page,
  }) => {
    const openLogin = async () => {
      // A made-up token of the length that the app accepts, so the page gets past the check for an
      // incomplete link.
      await page.goto(`/reset?token=${'a'.repeat(43)}`);
      await button(page, 'Войти').click();
      await expect(page).toHaveURL('/login');
    };
    await openLogin();
    // Opening the sign-in hasn't ended the session: the way back still leads to Today.
    await button(page, 'Назад').click();
    await expect(page).toHaveURL('/today');

    await openLogin();
    await expect(button(page, 'У меня есть код')).toHaveCount(0);
    await field(page, 'Почта').fill(account.email);
    await field(page, 'Почта').press('Enter');
    await field(page, 'Пароль').fill(account.password);
    await field(page, 'Пароль').press('Enter');
    await expect(page).toHaveURL('/today');
    expect(await memberOf(page)).toContain(account === DEMO_ACCOUNT ? 'Анна' : 'Константин');
  });
}

test('a new password whose answer was lost can be used to sign in', async ({ page, service }) => {
  const { email } = DEMO_ACCOUNT;
  await service.client.send('POST /auth/password/reset-request', { body: { email } });
  const [letter] = await service.letters();
  // The password is saved, but the answer is lost. This is set before the link is opened, so that
  // it meets the one confirmation that `setPassword` sends.
  await service.spoil({
    path: '/auth/password/reset-confirm',
    connection: 'cut',
    carriedOut: true,
  });
  await page.goto(letter?.link ?? '');
  await setPassword(page);
  await expect(page.getByText('Ссылка уже не действует')).toBeVisible();
  // `\s` also matches a no-break space, so the sentence is found whichever kind stands between
  // these words.
  await expect(page.getByText(/^Возможно, новый пароль уже\sсохранён/)).toBeVisible();
  await button(page, 'Войти с новым паролем').click();
  await field(page, 'Почта').fill(email);
  await field(page, 'Почта').press('Enter');
  // The sign-in succeeds with the new password, which proves that it was saved although the page
  // couldn't confirm it.
  await field(page, 'Пароль').fill('новый пароль');
  await field(page, 'Пароль').press('Enter');
  await expect(page).toHaveURL('/today');
});

test('a malformed reset link is rejected without a request', async ({ page, service }) => {
  const token = 'a'.repeat(43);
  // No token, one of 44 characters where 43 are accepted, and a good one given twice.
  for (const query of ['', `?token=${token}b`, `?token=${token}&token=${token}`]) {
    await page.goto(`/reset${query}`);
    await expect(page.getByText('Ссылка неполная')).toBeVisible();
  }
  // Counted after all three visits: the page turned each of them down by itself.
  expect(await service.requests('/auth/password/reset-check')).toHaveLength(0);
});

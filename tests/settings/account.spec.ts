/*
 * Drives the account screen in a browser against the test service: adding and confirming an e-mail
 * address, signing out, and deleting the account or the family. Faults are set just before the tap
 * they should hit, and codes are read from the service's letters, newest first. Where another
 * phone or member matters, the test acts through a second page or a direct request, then checks
 * what this page makes of it.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT, DEMO_FAMILY_CODE, DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import { foundFamily } from '../../service/testing/foundFamily';
import { memberOf } from '../accounts/memberOf';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { returnToApp } from '../joining/phones';
import { asAnna, keepSession, secondPhone, signInAs } from '../people';

const SCREEN = '/settings/account';
const BIND = '/auth/email/bind';

/**
 * `exact` applies to string names. Playwright ignores it for a regular expression, so long labels
 * are matched by their beginning with `^`.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const field = (page: Page, name: string) => page.getByRole('textbox', { name });
/**
 * A button in the sheet can have the same name as one on the screen, such as «Выйти». The sheet's
 * comes later in the document, so the last match is the one to press.
 */
const confirm = (page: Page, action: string) => button(page, action).last().click();

/** Вера has joined by the family's code, without an e-mail address. */
async function joinByCode(page: Page, { client }: FamilyService) {
  const body = { code: DEMO_FAMILY_CODE, displayName: 'Вера', consentGranted: true };
  // Joins by a direct request and stores the token before the screen opens, so the page starts
  // signed in.
  await keepSession(page, (await client.send('POST /auth/join', { body })).body.token);
  await page.goto(SCREEN);
}

test('an email added with a password is confirmed by its code, and can be used to sign in', async ({
  page,
  service,
}) => {
  await joinByCode(page, service);
  const bind = button(page, 'Привязать почту');
  // The spaces around the address are deliberate: the request checked at the end must contain it
  // without them.
  await field(page, 'Почта для входа').fill(' Vera@pochta.example ');
  await field(page, 'Почта для входа').press('Enter');
  // Typed without choosing a field, so this also proves that Enter moved the focus to the
  // password.
  await page.keyboard.type(' пароль');
  await expect(bind).toBeDisabled();
  // The spaces count towards the length: « пароль» has 7 characters and leaves the button
  // disabled, and this 8th one enables it.
  await page.keyboard.type(' ');
  await service.spoil({ path: BIND, status: 409, message: 'На эту почту уже есть вход' });
  await bind.click();
  await expect(page.getByText('На эту почту уже есть вход')).toBeVisible();
  // The refusal must not clear the form, since the next step sends the same values again with
  // Enter.
  await expect(field(page, 'Пароль')).toHaveValue(' пароль ');

  await field(page, 'Пароль').press('Enter');
  await expect(page.getByText('Отправили письмо на Vera@pochta.example')).toBeVisible();
  await expect(page.getByText('vera@pochta.example — не подтверждена')).toBeVisible();
  await expect(button(page, 'Сменить пароль')).toBeHidden();
  // The seconds change while the test runs, so the pattern accepts any remaining time below one
  // minute.
  const again = button(
    page,
    /^Отправить письмо подтверждения снова. Можно повторить через 0:\d\d$/,
  );
  await expect(again).toBeDisabled();

  // After another screen, the button is still disabled for the rest of the pause.
  await button(page, /^Удалить аккаунт/).click();
  await page.getByRole('link', { name: 'Сначала скачать свои данные' }).click();
  await expect(page).toHaveURL('/settings/privacy');
  await page.goBack();
  await expect(again).toBeDisabled();

  const [letter] = await service.letters();
  // Filling in the code is enough; no button is pressed to send it.
  await page.getByLabel('Код из письма').fill(letter?.code ?? '');
  await expect(page.getByText('vera@pochta.example — подтверждена')).toBeVisible();
  await expect(button(page, 'Сменить пароль')).toBeVisible();
  // The last request is the successful one, after the 409. Its address is trimmed but keeps the
  // capital V, and its password keeps both spaces. The screen shows the address in lower case.
  await expect
    .poll(async () => (await service.requests(BIND)).at(-1)?.body)
    .toEqual({
      email: 'Vera@pochta.example',
      password: ' пароль ',
    });
  // Signs in with the lower-case address, though it was typed with a capital, and with the spaces
  // in the password.
  const account = { email: 'vera@pochta.example', password: ' пароль ' };
  await service.client.signIn(account);
});

test('an email whose save had no response still appears', async ({ page, service }) => {
  await joinByCode(page, service);
  // The service saves the address, but the connection drops before the answer. The page has to
  // find out in another way that the save worked.
  await service.spoil({ path: BIND, connection: 'drop', carriedOut: true });
  await field(page, 'Почта для входа').fill('vera@pochta.example');
  await field(page, 'Пароль').fill('длинный пароль');
  await button(page, 'Привязать почту').click();
  await expect(page.getByText('vera@pochta.example — не подтверждена')).toBeVisible();
});

test('the email can be resent after the service’s pause, and its link confirms the address', async ({
  page,
  service,
}) => {
  // A newly founded family, so its address and letters do not depend on the demo accounts.
  const { token, call } = await foundFamily(service.client);
  await call('POST /auth/email/change', { email: 'olga@pochta.example' });
  await keepSession(page, token);
  await page.goto(SCREEN);
  const again = page.getByRole('button', { name: /^Отправить письмо подтверждения снова/ });

  // 125 seconds are 2 minutes and 5 seconds. The screen rounds up to 3 minutes, so that nobody is
  // told to try again too early.
  const fault = { status: 429, message: 'Слишком часто', retryAfterSec: 125 };
  await service.spoil({ path: '/auth/email/resend', ...fault });
  await again.click();
  await expect(page.getByText('Слишком часто')).toBeVisible();
  await expect(page.getByText('Можно повторить через 3 мин')).toBeVisible();
  await expect(again).toBeDisabled();

  const [letter] = await service.letters();
  // The link is confirmed outside the page, as if opened elsewhere. The page shows the new state
  // after the return to the app.
  await call('POST /auth/email/verify', { token: letter?.token });
  await returnToApp(page);
  await expect(page.getByText('olga@pochta.example — подтверждена')).toBeVisible();
  await expect(again).toBeHidden();
});

test('inviting leads to the unconfirmed email, and works once it is corrected', async ({
  signedInPage: page,
  service,
}) => {
  // The ending is mistyped on purpose. Changing the address makes it unconfirmed, which is what
  // holds back the invitation.
  await asAnna(service, 'POST /auth/email/change', { email: 'anna@pochta.exampel' });
  await page.goto('/family');
  await button(page, 'Позвать в семью: сначала подтверди почту').click();
  await expect(page.getByText('anna@pochta.exampel — не подтверждена')).toBeVisible();
  // Taken before the address is corrected, because the next letter will be the first in the list.
  // Its code is used below as an outdated one.
  const [mistyped] = await service.letters();

  await button(page, 'Сменить почту').click();
  // This address belongs to Константин's account, so the service must refuse it and the form must
  // stay open for another.
  await field(page, 'Новая почта').fill(DEMO_SECOND_ACCOUNT.email);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText(
    'На эту почту уже есть вход, возможно в другой семье — укажи другую',
  );
  await field(page, 'Новая почта').fill('anna@pochta.example');
  await button(page, 'Отправить на новый адрес').click();
  await expect(page.getByText('Отправили письмо на anna@pochta.example')).toBeVisible();
  await expect(page.getByText('anna@pochta.example — не подтверждена')).toBeVisible();

  const code = page.getByLabel('Код из письма');
  // The code sent to the mistyped address must not confirm the corrected one. After the refusal,
  // the same field accepts the new code.
  await code.fill(mistyped?.code ?? '');
  await expect(page.getByText('Код не подошёл')).toBeVisible();
  const [letter] = await service.letters();
  await code.fill(letter?.code ?? '');
  await expect(page.getByText('anna@pochta.example — подтверждена')).toBeVisible();
  await page.goBack();
  // The exact name no longer has the part about confirming the address first, so this finds the
  // button only once the block is gone.
  await button(page, 'Позвать в семью').click();
  await expect(page.getByRole('dialog', { name: 'Кого зовём?' })).toBeVisible();
});

test('one tap signs out on this phone only, and after a failure the session stays', async ({
  signedInPage: page,
  service,
  browser,
}) => {
  // The same account on another phone, to show later that its session outlives this one.
  const other = await secondPhone(browser, service, DEMO_ACCOUNT);
  await page.goto(SCREEN);
  const leave = button(page, 'Выйти с этого устройства. Вход на других устройствах сохранится');

  // Fails one request. The page must stay signed in, because the service has not ended the
  // session.
  await service.spoil({ path: '/auth/logout', status: 503, message: 'Минутку, чиним' });
  await leave.click();
  await expect(page.getByRole('alert')).toHaveText('Минутку, чиним');
  expect(await memberOf(page)).toBe('Анна');

  // Holds back the answer, so that the disabled buttons can be checked while the request is still
  // on its way.
  const release = await holdAnswers(page, '/auth/logout');
  await leave.dblclick();
  await expect(leave).toBeDisabled();
  await expect(button(page, /^Выйти на всех устройствах/)).toBeDisabled();
  await expect(button(page, /^Удалить аккаунт/)).toBeDisabled();
  release();
  await expect(page).toHaveURL('/join');
  // One request is the failed attempt and the other comes from the double tap, which must not send
  // two.
  await expect.poll(() => service.requests('/auth/logout')).toHaveLength(2);
  expect(await memberOf(other)).toBe('Анна');
});

test('signing out everywhere signs out the other phone, too', async ({
  signedInPage: page,
  service,
  browser,
}) => {
  const other = await secondPhone(browser, service, DEMO_ACCOUNT);
  // Left open on an ordinary screen: the test does nothing more on this phone, and it still has to
  // arrive at `/join`.
  await other.goto('/lists');
  await page.goto(SCREEN);
  await button(page, /^Выйти на всех устройствах/).click();
  // Cancelling comes first, to show that opening the sheet does not sign anyone out.
  await confirm(page, 'Отмена');
  await expect(page.getByRole('dialog')).toBeHidden();
  await button(page, /^Выйти на всех устройствах/).click();
  await confirm(page, 'Выйти везде');
  await expect(page).toHaveURL('/join');
  await expect(other).toHaveURL('/join');
});

test('a child without an email is warned that only an adult can let them in again', async ({
  page,
  service,
}) => {
  await signInAs('Лёва', page, service);
  await page.goto(SCREEN);
  const sheet = page.getByRole('dialog');
  // A locator is looked up anew at each use, so this one serves both sheets that show the warning.
  const warning = sheet.getByText('Вернуться получится только по новому коду от взрослого в семье');

  await button(page, /^Выйти на всех устройствах/).click();
  await expect(warning).toBeVisible();
  await confirm(page, 'Отмена');
  await expect(sheet).toBeHidden();
  await button(page, /^Удалить аккаунт/).click();
  await expect(sheet.getByText('Профиль удалится безвозвратно')).toBeVisible();
  // `\s` also matches a non-breaking space, which a plain space in the pattern would not.
  await expect(sheet.getByText(/12\sзвёзд\sи\sцель\s«Велосипед»/)).toBeVisible();
  // A child has given no consents for others, so this part of the warning must be absent.
  await expect(sheet.getByText(/^Согласия за\sдетей/)).toBeHidden();
  await confirm(page, 'Отмена');
  await expect(sheet).toBeHidden();

  // Without an e-mail address, even leaving this one phone asks for confirmation, while Анна signs
  // out with one tap.
  await button(page, 'Выйти').click();
  await expect(warning).toBeVisible();
  await expect(sheet.getByText(/^Привяжи почту/)).toBeVisible();
  await confirm(page, 'Выйти');
  await expect(page).toHaveURL('/join');
});

test('a deleted account can’t sign in, and its owner is warned about the children’s consents', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto(SCREEN);
  await button(page, /^Удалить аккаунт/).click();
  await expect(page.getByText('Аккаунт с почтой и паролем удалится безвозвратно')).toBeVisible();
  await expect(page.getByText(/^Согласия за\sдетей, выданные тобой, отзовутся/)).toBeVisible();
  await confirm(page, 'Удалить');
  await expect(page).toHaveURL('/join');
  // Asks the service directly, since reaching `/join` shows only that this phone is signed out.
  const answer = await service.client.send('POST /auth/login', { body: DEMO_ACCOUNT });
  expect(answer.status).toBe(403);
});

test('the last adult is warned about the children’s profiles, and can cancel the deletion', async ({
  signedInPage: page,
  service,
}) => {
  // Константин leaves the family, which makes Анна its last adult while the children's profiles
  // remain.
  const konstantin = await service.client.signIn(DEMO_SECOND_ACCOUNT);
  await service.client.send('DELETE /families/members/self', { token: konstantin });
  await page.goto(SCREEN);
  await button(page, /^Удалить аккаунт и данные семьи.*профили детей/).click();
  await button(page, /^Удалить данные семьи/).click();
  await expect(page.getByText('Профили детей сотрутся тоже')).toBeVisible();
  // The name is typed in lower case, and the deletion can still be started.
  await field(page, 'Название семьи для подтверждения удаления').fill('соколовы');
  await button(page, 'Запустить удаление').click();
  await button(page, 'Отменить удаление').click();
  await expect(button(page, /^Удалить данные семьи/)).toBeVisible();
});

test('the last member is sent to the family settings to cancel a planned deletion', async ({
  page,
  service,
}) => {
  const { token, call } = await foundFamily(service.client);
  await keepSession(page, token);
  await page.goto(SCREEN);
  await expect(button(page, /^Удалить аккаунт и данные семьи. Ты последний/)).toBeVisible();
  // Planned by a direct request, which the open page did not make; the reload brings the new
  // state.
  await call('POST /families/current/deletion', {});
  await page.reload();
  await button(page, /^Удаление семьи запланировано/).click();
  await expect(page).toHaveURL('/family-settings');
});

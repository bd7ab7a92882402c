/*
 * Covers the sheet that changes the password: its hints, the refusal of a wrong password, the
 * signing out of another phone, and answers that come late or not at all. openSheet goes to the
 * account screen, opens the sheet and returns its fields and actions. Where a message is shown as
 * a toast, the test starts watching for it before the action that causes it and awaits it
 * afterwards.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { flashOf } from '../joining/phones';
import { secondPhone } from '../people';

const CHANGE = '/auth/password/change';
const NEW = 'новый пароль';

/** The sheet's elements, by their accessible names. */
async function openSheet(page: Page) {
  const sheet = page.getByRole('dialog', { name: 'Сменить пароль' });
  const field = (name: string) => sheet.getByRole('textbox', { name, exact: true });
  const form = {
    sheet,
    current: field('Текущий пароль'),
    next: field('Новый пароль'),
    confirm: field('Повтор нового пароля'),
    submit: sheet.getByRole('button', { name: 'Сменить пароль', exact: true }),
    // Uses the account's real current password, so a submit after this fails only because of a
    // fault the test has set or an earlier change.
    fill: async () => {
      await form.current.fill(DEMO_ACCOUNT.password);
      await form.next.fill(NEW);
      await form.confirm.fill(NEW);
    },
    open: () => page.getByRole('button', { name: 'Сменить пароль', exact: true }).click(),
    close: async () => {
      await sheet.getByRole('button', { name: 'Закрыть' }).last().click();
      await expect(sheet).toBeHidden();
    },
  };
  await page.goto('/settings/account');
  await form.open();
  return form;
}

test('the form explains each mistake, and a new password signs out the other phone', async ({
  signedInPage: page,
  service,
  browser,
}) => {
  // The second phone uses the same account. Its lists are awaited first, so that it has a working
  // session to lose.
  const other = await secondPhone(browser, service, DEMO_ACCOUNT);
  await other.goto('/lists');
  await expect(other.getByRole('tab', { name: 'Списки' })).toBeVisible();

  const { sheet, current, next, confirm, submit, open } = await openSheet(page);
  await expect(sheet.getByText('Минимум 8 символов')).toBeVisible();
  // This is not the account's password. The form can't tell, so the mistake comes to light when it
  // is submitted.
  await current.fill('semya-2023');
  await current.press('Enter');
  // Typed without a click, which shows that Enter has moved the focus to the next field.
  await page.keyboard.type('semya');
  // 'semya' has 5 of the 8 characters, so 3 are missing.
  await expect(sheet.getByText('Ещё 3 символа')).toBeVisible();
  await page.keyboard.type('-2023');
  await expect(sheet.getByText('Новый пароль совпадает с текущим')).toBeVisible();
  await next.fill(NEW);
  await next.press('Enter');
  await page.keyboard.type('новый');
  await expect(sheet.getByText('Пароли не совпадают')).toBeVisible();
  await expect(submit).toBeDisabled();
  await page.keyboard.type(' пароль');
  // In the last field Enter submits the form.
  await page.keyboard.press('Enter');

  const refusal = sheet.getByText(/^Текущий пароль не подошёл. Не помнишь — выйди/);
  await expect(refusal).toBeVisible();
  // Filling in the repeated password again doesn't remove the refusal, since the mistake is in the
  // current one. Editing that field does.
  await confirm.fill(NEW);
  await expect(refusal).toBeVisible();
  await current.fill(DEMO_ACCOUNT.password);
  await expect(refusal).toBeHidden();

  // Watching starts before the submit, because the toast could otherwise come and go unseen.
  const reason = flashOf(other, 'Пароль сменили — войди заново');
  await submit.click();
  await expect(sheet.getByRole('alert', { name: 'Пароль изменён' })).toBeVisible();
  await reason;
  await expect(other).toHaveURL('/join');

  await sheet.getByRole('button', { name: 'Готово' }).click();
  await expect(sheet).toBeHidden();
  await open();
  await expect(current).toHaveValue('');
  // Signing in with the new password checks the service itself, not just the sheet's message.
  await service.client.signIn({ ...DEMO_ACCOUNT, password: NEW });
});

test('a response after the sheet was closed is shown as a toast, and the form is cleared', async ({
  signedInPage: page,
  service,
}) => {
  const { current, submit, fill, open, close } = await openSheet(page);
  await fill();
  await service.spoil({ path: CHANGE, status: 503, message: 'Минутку, чиним' });
  // Holds the answer so that the sheet is closed by the time the failure arrives.
  const fail = await holdAnswers(page, CHANGE);
  const failure = flashOf(page, 'Пароль не изменён. Минутку, чиним');
  await submit.click();
  await close();
  fail();
  await failure;

  await open();
  await fill();
  const succeed = await holdAnswers(page, CHANGE);
  const success = flashOf(page, 'Пароль изменён');
  await submit.click();
  await close();
  // Opened again before the answer comes, so the sheet could still hold the submitted passwords.
  // The success has to clear them.
  await open();
  succeed();
  await success;
  await expect(current).toHaveValue('');
  await expect(submit).toBeDisabled();
});

test('after a lost response, the error says that the new password may already work', async ({
  signedInPage: page,
  service,
}) => {
  const { sheet, submit, fill } = await openSheet(page);
  await fill();
  await service.spoil({ path: CHANGE, connection: 'cut', carriedOut: true });
  await submit.click();
  // The first attempt must have ended before the second is made.
  await expect(sheet.getByRole('alert')).toBeVisible();
  // The service has already switched to the new password, so the current one is now refused.
  // Saying just that it is wrong would mislead, and the message has to mention the new one.
  await submit.click();
  await expect(sheet.getByRole('alert')).toHaveText(/Может быть, новый уже действует/);
});

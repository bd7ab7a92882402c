/*
 * Checks the invite section: replacing a code needs a confirmation, and sharing either hands over
 * the message or reports a failure.
 */
import { expect, test } from '@playwright/test';

test('a code is revoked only after a confirmation', async ({ page }) => {
  await page.goto('/?section=invite');
  const revoke = page.getByRole('button', { name: 'Отозвать и выдать новый' });
  const code = (text: string) => page.getByLabel(`Код приглашения: ${text}`);

  await revoke.click();
  await page.getByRole('button', { name: 'Не надо' }).click();
  // After «Не надо» the question can be opened again, and the old code stays while it is open.
  await revoke.click();
  await expect(code('WMWMWM')).toBeVisible();
  // `exact` is needed because «Отозвать и выдать новый» contains the same words, and names match
  // by substring, ignoring case.
  await page.getByRole('button', { name: 'Выдать новый', exact: true }).click();
  await expect(revoke).toBeDisabled();
  await expect(code('NEW234')).toBeVisible();
});

test('«Поделиться» passes the message to the share sheet, and reports a failure', async ({
  page,
}) => {
  // The replacements must be in place before the page's own scripts run.
  await page.addInitScript(() => {
    navigator.clipboard.writeText = () => Promise.reject(new Error('not allowed'));
    // Each call takes one answer off the list: the first puts the text into the title, where the
    // test can read it, and the second throws.
    const answers = ['taken', 'refused'];
    navigator.share = async (data) => {
      if (answers.shift() === 'refused') throw new Error('no messenger');
      document.title = data?.text ?? '';
    };
  });
  await page.goto('/?section=invite');
  const share = page.getByRole('button', { name: 'Поделиться' }).first();
  const failure = page.getByText('Не получилось поделиться — выдели код вручную');

  await share.click();
  await expect(page).toHaveTitle(/^Анна зовёт тебя .+code=WMWMWM$/s);
  await expect(failure).toBeHidden();
  await share.click();
  await expect(failure).toBeVisible();
});

/*
 * Follows two ways of bringing someone into the family from the Family tab: sharing a code, and
 * adding a child directly. The tests act through the elements that `doorOn` returns, then compare
 * what the page shows with what the service received or still accepts. `service.spoil` arranges a
 * failure in advance, so it has to run before the tap whose request should fail.
 */
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { installMessenger, lastMessage } from '../joining/phones';
import { doorOn, INVITES, MEMBERS } from './door';

const FAMILY_HINT = 'Отправь ссылку близким';
const CHILD_HINT = 'Ребёнок в семье. Отправь ссылку ему одному';
const BROKEN = { status: 500, message: 'Что-то сломалось' };

const admits = async ({ client }: FamilyService, code: string) =>
  (await client.send('POST /auth/invites/check', { body: { code } })).status === 200;

test('the invite greets its recipient by name, and a new code invalidates the old one', async ({
  signedInPage: page,
  service,
}) => {
  const door = doorOn(page);
  await installMessenger(page);
  await page.goto('/family');
  await door.askForCode();
  await expect(door.code).toBeInViewport();
  await expect(page.getByText(FAMILY_HINT)).toBeVisible();
  const first = await door.code.innerText();
  await expect
    .poll(async () => (await service.requests(INVITES, 'POST')).map(({ body }) => body))
    .toEqual([{ source: 'family_screen' }]);

  await page.getByRole('textbox', { name: 'Имя', exact: true }).fill('Вера');
  await door.button('Отправить приглашение').click();
  // `[^]*` also matches line breaks, which `.` wouldn't, so the code may stand on a later line
  // than the greeting.
  await expect.poll(() => lastMessage(page)).toMatch(new RegExp(`^Вера, Анна зовёт[^]*${first}`));

  await door.revoke();
  // This waits for the new code to appear. `innerText` below reads only once and could otherwise
  // still return the old code.
  await expect(door.code).not.toHaveText(first);
  expect(await admits(service, first)).toBe(false);
  expect(await admits(service, await door.code.innerText())).toBe(true);
});

test('the code stays if revoking it fails, and disappears if only the new code fails', async ({
  signedInPage: page,
  service,
}) => {
  const door = doorOn(page);
  await page.goto('/family');
  await door.askForCode();

  await service.spoil({ path: INVITES, method: 'DELETE', ...BROKEN });
  await door.revoke();
  await expect(page.getByText(BROKEN.message)).toBeInViewport();
  await expect(door.code).toBeVisible();

  // Now the old code is deleted, but the request for its successor gets a 429. With no valid code
  // left, the page must show none and offer the invite button again.
  await service.spoil({ path: INVITES, method: 'POST', status: 429, message: 'Слишком часто' });
  await door.revoke();
  await expect(page.getByText('Слишком часто')).toBeInViewport();
  await expect(door.code).toBeHidden();
  await expect(door.call).toBeEnabled();
});

test('without a share sheet the invite is copied, with a note until the next attempt', async ({
  signedInPage: page,
  context,
}) => {
  const door = doorOn(page);
  const note = page.getByText('Приглашение скопировано');
  await context.grantPermissions(['clipboard-write']);
  await page.goto('/family');
  await door.askForCode();
  await door.button('Отправить приглашение').click();
  await expect(note).toBeVisible();

  // `AbortError` is how a browser reports that the share sheet was closed. Closing it isn't a
  // reason to copy the invite instead, so the note from the first attempt must go and not come
  // back.
  await page.evaluate(() => {
    navigator.share = () => Promise.reject(new DOMException('closed', 'AbortError'));
  });
  await door.button('Отправить приглашение').click();
  await expect(note).toBeHidden();
});

test('a child is added with a consent, and a failed attempt keeps the typed name', async ({
  signedInPage: page,
  service,
}) => {
  const door = doorOn(page);
  await page.goto('/family');
  await door.openChildForm();
  await expect(door.name).toBeFocused();
  await expect(door.call).toBeHidden();
  // Cancelling drops the typed name, unlike the failed request further down, after which consent
  // can be given again without retyping.
  await door.name.fill('Не тот');
  await door.button('Отмена').click();
  await door.openChildForm();
  await expect(door.name).toHaveValue('');

  await door.nameChild('  Соня ');
  await service.spoil({ path: MEMBERS, ...BROKEN });
  await door.consent.click();
  await expect(page.getByText(BROKEN.message)).toBeInViewport();
  // The double click must send a single request. Together with the failed attempt that makes the
  // two bodies expected below, both with the spaces around the name trimmed.
  await door.consent.dblclick();

  await expect(door.avatar('Соня')).toHaveCount(1);
  await expect(page.getByText(CHILD_HINT)).toBeVisible();
  await expect(page.getByText(BROKEN.message)).toBeHidden();
  const sent = { displayName: 'Соня', guardianConsent: true };
  await expect
    .poll(async () => (await service.requests(MEMBERS, 'POST')).map(({ body }) => body))
    .toEqual([sent, sent]);
});

test('a child stays in the family when no link can be issued', async ({
  signedInPage: page,
  service,
}) => {
  const door = doorOn(page);
  await page.goto('/family');
  await door.openChildForm();
  await door.nameChild('Соня');
  // The response with the child's code is lost, and requesting another code fails.
  await service.spoil({ path: MEMBERS, connection: 'cut', carriedOut: true });
  // The `*` stands for the child's id, which the test can't know in advance.
  await service.spoil({ path: `${MEMBERS}/*/binding-code`, ...BROKEN });
  await door.consent.click();

  await expect(page.getByText('Ребёнок в семье, а ссылку выдать не вышло')).toBeVisible();
  await expect(door.avatar('Соня')).toBeVisible();
  await expect(door.call).toBeEnabled();
  await expect(door.code).toBeHidden();
});

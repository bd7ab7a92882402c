/*
 * Opens links from e-mails and from the messenger, and checks whom they sign in and what they
 * send. Letters and sign-in links are made through the service's client, without the app's own
 * forms. The page then follows them, both with and without a member signed in. `memberOf` tells
 * who is signed in afterwards, and the recorded requests show whether a link was used at all.
 */
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { happen } from '../shell/happen';
import { memberOf } from './memberOf';

test('the link in an e-mail confirms the address, signed in or not', async ({
  signedInPage: page,
  service,
}) => {
  const token = await service.client.signIn();
  const confirmedBy = async (email: string) => {
    await service.client.send('POST /auth/email/change', { token, body: { email } });
    // The newest letter comes first, so the second call gets the link for the second address.
    const [letter] = await service.letters();
    await page.goto(letter?.link ?? '');
    await expect(page.getByText('Вход по почте работает')).toBeVisible();
    return letter?.link ?? '';
  };

  const older = await confirmedBy('anna@work.example');
  await page.getByRole('button', { name: 'К делам семьи' }).click();
  await expect(page).toHaveURL('/today');

  // Signs the browser out, since the session token is kept there. `token` belongs to the client
  // and still works for the next change of address.
  await page.evaluate(() => localStorage.clear());
  const link = await confirmedBy('anna@home.example');
  await page.getByRole('button', { name: 'Войти' }).click();
  await expect(page).toHaveURL('/login');

  // Neither visit sent a session, not even the signed-in one: the link alone confirms the address.
  // Read before the two visits below, which would add requests of their own.
  const requests = await service.requests('/auth/email/verify');
  expect(requests.map(({ headers }) => headers.authorization)).toEqual([undefined, undefined]);

  // The used link finds the address confirmed. The older link was for another address.
  await page.goto(link);
  await expect(page.getByText('Вход по почте работает')).toBeVisible();
  await page.goto(older);
  await expect(page.getByText('Ссылка не сработала')).toBeVisible();
});

test.describe('a sign-in link from the messenger', () => {
  const linkFor = async ({ client }: FamilyService, memberId: string): Promise<string> =>
    (await client.send('POST /_test/app-link', { body: { memberId } })).body.link;

  test('signs in at once when nobody is signed in', async ({ page, service }) => {
    const link = await linkFor(service, 'demo-konstantin');
    await page.goto(link);
    await expect(page.getByText('Ты в приложении')).toBeVisible();
    expect(await memberOf(page)).toContain('Константин');
    await page.getByRole('button', { name: 'К делам семьи' }).click();
    await expect(page).toHaveURL('/today');
  });

  test('asks before it replaces the signed-in member', async ({ signedInPage: page, service }) => {
    const link = await linkFor(service, 'demo-konstantin');
    // Counts the tab bars that are mounted behind another screen too, so a second set can't go
    // unnoticed.
    const tabs = page.getByRole('tablist', { includeHidden: true });
    await page.goto('/today');
    await expect(tabs).toHaveCount(1);
    // Opens the link inside the running app, where `goto` would load the page anew and lose the
    // open tabs. The expression keeps the part from `/enter` on, without the host.
    await happen(page, 'notification-tap', {
      id: 'link',
      data: { url: /\/enter.*/.exec(link)?.[0] },
    });
    await page.getByRole('button', { name: 'Остаться в текущем входе' }).click();
    await expect(page).toHaveURL('/today');
    // It returned to the tabs that were open, and mounted no second set.
    await expect(tabs).toHaveCount(1);
    expect(await service.requests('/auth/app-enter')).toHaveLength(0);
    expect(await memberOf(page)).toContain('Анна');

    // The refusal above sent nothing, so the same link is still unused and can sign in now. The
    // double tap must use it once.
    await page.goto(link);
    await page.getByRole('button', { name: 'Войти по ссылке' }).dblclick();
    await expect(page.getByText('Ты в приложении')).toBeVisible();
    expect(await memberOf(page)).toContain('Константин');
    expect(await service.requests('/auth/app-enter')).toHaveLength(1);
  });

  test('changes nothing if it is invalid', async ({ signedInPage: page, service }) => {
    // Two tokens make the link ambiguous, and it is rejected without asking the service.
    await page.goto('/enter?token=one&token=two');
    await expect(page.getByText('Ссылка не сработала')).toBeVisible();
    expect(await service.requests('/auth/app-enter')).toHaveLength(0);

    // This token has an acceptable form, so the question is shown first. The link fails after the
    // tap, and the member stays signed in.
    await page.goto(`/enter?token=${'a'.repeat(43)}`);
    await page.getByRole('button', { name: 'Войти по ссылке' }).click();
    await expect(page.getByText('Ссылка не сработала')).toBeVisible();
    expect(await memberOf(page)).toContain('Анна');
  });
});

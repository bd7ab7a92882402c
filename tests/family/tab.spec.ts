/*
 * Drives the family tab in a browser while the test changes the same family through the service's
 * own client. Most scenarios prepare the service first, then open the page, and check what the tab
 * shows once it has fetched. Calls made through the client bypass the page, so the page has to
 * notice their effect by itself. Failures and hanging requests are planted with `spoil` before the
 * click that runs into them.
 */
import { expect, test } from '../fixtures';
import { returnToApp } from '../joining/phones';
import { keepSession, signInAs } from '../people';
import { addChild, CHANGES, doorOn, foundUnproven, JOINS, knock, MEMBERS } from './door';

test('opening the tab refetches the members, and an avatar opens the card', async ({
  signedInPage: page,
  service,
}) => {
  const door = doorOn(page);
  await page.goto('/today');
  // Waiting here puts the first load before Соня is added. Otherwise that load could already count
  // her, and «5 человек» would not prove a refetch.
  await expect(page.getByRole('button', { name: /^Дела сегодня/ })).toBeVisible();
  await addChild(service, await service.client.signIn(), 'Соня');
  // Stars of an unknown child would cause a refetch of the family, too, so this request hangs.
  await service.spoil({ path: '/rewards', connection: 'stall', times: null });
  await page.getByRole('tab', { name: 'Семья' }).click();

  await expect(page.getByRole('heading', { name: 'Соколовы' })).toBeVisible();
  await expect(page.getByText('5 человек', { exact: true })).toBeVisible();
  await expect(door.button('Моя карточка')).toContainText('Анна · ты');
  await expect(door.button('Настройки семьи')).toBeVisible();
  await door.avatar('Лёва').click();
  await expect(page).toHaveURL('/member/demo-leva');
});

test('a child sees the family without the settings, requests and consents of adults', async ({
  page,
  service,
}) => {
  const door = doorOn(page);
  // The request to join and the lapsed consent give an adult something to act on, so their absence
  // for Лёва means something.
  await knock(service, 'Соня');
  await service.lapseConsent('demo-elizaveta');
  await signInAs('Лёва', page, service);
  // Only paths are collected, without host and query, and the listener is attached before the page
  // opens, so the first requests are in the list too.
  const asked: string[] = [];
  page.on('request', (request) => asked.push(new URL(request.url()).pathname));
  await page.goto('/family');

  await expect(door.button('Моя карточка')).toContainText('Лёва · ты');
  await expect(page.getByRole('heading', { name: /^(ПАМЯТЬ|ЗАДАНИЯ)/ })).toHaveText([
    'ПАМЯТЬ СЕМЬИ',
    'ЗАДАНИЯ И НАГРАДЫ',
  ]);
  // The checks for absence below would pass at once on a page that is still loading, so the test
  // first waits for a second `/auth/me`.
  await expect.poll(() => asked.filter((path) => path === '/auth/me').length).toBeGreaterThan(1);
  await expect(door.button(/Настройки семьи|Позвать в семью|согласие/)).toHaveCount(0);
  expect(asked.filter((path) => path === JOINS || path === CHANGES)).toEqual([]);
});

test('a removed member is signed out, and the family’s data is deleted from the phone', async ({
  page,
  service,
}) => {
  const stored = () => page.evaluate(() => JSON.stringify(localStorage));
  await signInAs('Лёва', page, service);
  await page.goto('/family');
  // The family's name must reach the storage first, or the last check would hold without anything
  // being deleted.
  await expect.poll(stored, { timeout: 15_000 }).toContain('Соколовы');

  await service.client.send(`DELETE ${MEMBERS}/demo-leva`, {
    token: await service.client.signIn(),
  });
  await expect(page).toHaveURL('/join');
  await expect.poll(stored).not.toMatch(/Соколовы|session-token/);
});

test('confirming the email enables invites and consents on return to the app', async ({
  page,
  service,
}) => {
  const door = doorOn(page);
  await keepSession(page, await foundUnproven(service, ['Соня']));
  await page.goto('/family');

  await expect(page.getByText('Сначала подтверди почту')).toBeVisible();
  await expect(page.getByText('Согласие даёт взрослый')).toBeVisible();
  // Inviting stays pressable before the email is confirmed, with the reason in its name, while
  // consent is disabled.
  await expect(door.button('Позвать в семью: сначала подтверди почту')).toBeEnabled();
  await expect(door.button('Подтвердить согласие')).toBeDisabled();

  const [letter] = await service.letters();
  // The client confirms the email, so the open page still shows the old state until `returnToApp`.
  await service.client.send('POST /auth/email/verify', { body: { token: letter?.token } });
  await returnToApp(page);
  await expect(door.call).toBeEnabled();
  await expect(door.button('Подтвердить согласие')).toBeEnabled();
  await expect(page.getByText(/Сначала подтверди почту|Согласие даёт взрослый/)).toHaveCount(0);
});

test('expired consents are renewed one child at a time', async ({
  signedInPage: page,
  service,
}) => {
  const agree = doorOn(page).button('Подтвердить согласие');
  const question = (name: string) => page.getByText(`данных ребёнка (${name}) — срок`);
  await service.lapseConsent('demo-leva');
  await service.lapseConsent('demo-elizaveta');
  await page.goto('/family');

  // Without `times`, the failure hits the first answer only: the same button succeeds at the
  // second click.
  await service.spoil({
    path: `${MEMBERS}/demo-elizaveta/consent`,
    status: 500,
    message: 'Не записалось',
  });
  await agree.last().click();
  await expect(page.getByRole('alert').filter({ hasText: 'Не записалось' })).toBeInViewport();
  // A failed answer removes neither question.
  await expect(agree).toHaveCount(2);

  await agree.last().click();
  await expect(question('Елизавета')).toBeHidden();
  await expect(question('Лёва')).toBeVisible();
  await expect(page.getByText('Не записалось')).toBeHidden();

  // The question disappears after the answer, even if refetching the family fails.
  await service.spoil({ path: '/auth/me', status: 500, times: null });
  // Without `last()`, the click demands exactly one match, so it also proves that only Лёва's
  // question is left.
  await agree.click();
  await expect(page.getByText('ТРЕБУЕТСЯ СОГЛАСИЕ')).toBeHidden();
});

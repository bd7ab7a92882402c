/*
 * Follows a guest or a signed-in member from an invite code to joining a family, including refused
 * codes, lost connections and double taps. Tests open the code by link or type it, pass the
 * questions with a shared helper where the answers don't matter, and then compare the screen with
 * what the service recorded or stored. Some prepare the other side, such as a revoked code or a
 * second family, directly through the service's client. Signed-in members take a different path:
 * they are asked about leaving first, and reach the code field only after signing out.
 */
import type { Page } from '@playwright/test';
import { foundFamily } from '../../service/testing/foundFamily';
import { expect, test } from '../fixtures';
import { asAnna, keepSession } from '../people';

const CODE = 'SEMYA2';
const button = (page: Page, name: string) => page.getByRole('button', { name });
const codeField = (page: Page) => page.getByLabel('Код приглашения');

/** Answers all questions between the code and the last button. */
async function answerQuestions(page: Page) {
  // Expects the code screen, and ends on the last step with the consent ticked but
  // «Присоединиться» not yet pressed. The click waits until the button is enabled, so a check of
  // the code may still be running at the start.
  await button(page, 'Дальше').click();
  await button(page, 'Мне уже есть 18').click();
  await page.getByLabel('Твоё имя').fill('Тётя Света');
  await button(page, 'Дальше').click();
  await page.getByRole('checkbox', { name: /18 лет/ }).click();
}

test('a code typed on a Russian keyboard is understood', async ({ page }) => {
  await page.goto('/invite');
  await expect(codeField(page)).toBeFocused();
  await codeField(page).pressSequentially('ж');
  await expect(page.getByText('переключи раскладку')).toBeVisible();
  // Case, look-alike letters and separators are all evened out: s becomes S, the Cyrillic letters
  // become E, M, Y and A, the hyphen and the space vanish, and 2 stays, which gives SEMYA2.
  await codeField(page).fill('sе-му а2'); // «е», «м», «у» and «а» are Cyrillic.
  await expect(codeField(page)).toHaveValue(CODE);
  await expect(page.getByText('Анна зовёт в семью «Соколовы»')).toBeVisible();
});

test('the code is extracted from a pasted message, and replaces what was typed', async ({
  page,
}) => {
  await page.goto('/invite');
  await codeField(page).fill('K7PQRX');
  await expect(page.getByRole('alert')).toBeVisible();
  // With the caret at the end, plain insertion would append to K7PQRX. The field has to drop the
  // old code and keep only the one found in the message.
  await codeField(page).press('End');
  await page.keyboard.insertText(
    'Аня зовёт тебя: https://app.tamiro.example/join?code=SEMYA2&r=mom',
  );
  await expect(codeField(page)).toHaveValue(CODE);
  await expect(page.getByText('Анна зовёт в семью «Соколовы»')).toBeVisible();
});

test('a double tap on «Дальше» can’t answer the question about the age', async ({ page }) => {
  await page.goto(`/invite?code=${CODE}`);
  // Measuring doesn't wait for the button to become enabled, so the result of the check has to be
  // on the screen first.
  await expect(button(page, 'Дальше')).toBeEnabled();
  const tapped = await button(page, 'Дальше').boundingBox();
  await button(page, 'Дальше').dblclick();
  for (const answer of ['Мне уже есть 18', 'Мне ещё нет 18']) {
    const box = await button(page, answer).boundingBox();
    // Both taps land on the same spot, so each answer must end above the top of the old button.
    // With a top at 700, an answer at 600 that is 56 high ends at 656 and passes. If the old box
    // were missing, the limit of 0 would fail the test instead of hiding the problem.
    expect(box && box.y + box.height).toBeLessThanOrEqual(tapped?.y ?? 0);
  }
});

test('a revoked code is refused; a new one is accepted without the role of the old link', async ({
  page,
  service,
}) => {
  const token = await service.client.signIn();
  await service.client.send('DELETE /auth/invites', { token });
  const { body: fresh } = await service.client.send('POST /auth/invites', {
    token,
    body: { source: 'family_screen' },
  });

  // The role is part of this link, so it belongs to the revoked code and mustn't survive the
  // switch to another one.
  await page.goto(`/invite?code=${CODE}&r=mom`);
  await expect(page.getByRole('alert')).toHaveText(
    'Код не подходит. Попроси свежий у того, кто звал.',
  );
  await expect(button(page, 'Дальше')).toBeDisabled();
  await codeField(page).fill(fresh.code);
  await expect(button(page, 'Дальше')).toBeEnabled();

  // The answer «мама», given for the other link, is gone.
  await button(page, 'Дальше').click();
  await button(page, 'Мне уже есть 18').click();
  await page.getByLabel('Твоё имя').fill('Света');
  await button(page, 'Дальше').click();
  await expect(page.getByRole('checkbox', { name: 'Мама' })).not.toBeChecked();
  await page.getByRole('checkbox', { name: /18 лет/ }).click();
  await button(page, 'Присоединиться').click();
  await expect(page).toHaveURL('/joined');
  const [join] = await service.requests('/auth/join');
  // The keys have to be absent altogether; a null value would still count as a property.
  expect(join?.body).not.toHaveProperty('inviteRole');
  expect(join?.body).not.toHaveProperty('aliases');
});

test('a role from the link isn’t saved if it was unchecked', async ({ page, service }) => {
  await page.goto(`/join?code=${CODE}&r=grandma`);
  await answerQuestions(page);
  // The link has ticked this box already, so the click clears it.
  await page.getByRole('checkbox', { name: 'Бабушка' }).click();
  await button(page, 'Присоединиться').click();
  await expect(page).toHaveURL('/joined');
  const { body } = await service.client.send('GET /auth/me', {
    token: await service.client.signIn(),
  });
  // Read back from the service as another member, which shows what was stored and not just what
  // was sent. The newest member is last in the list, and an empty array matches only an empty
  // array.
  expect(body.family.members.at(-1)).toMatchObject({ displayName: 'Тётя Света', aliases: [] });
});

test('an invite that reached its limit meanwhile shows an error at the last step', async ({
  page,
  service,
}) => {
  await page.goto(`/invite?code=${CODE}`);
  await answerQuestions(page);
  // The code was still valid when the questions were answered. These five guests use it up behind
  // the page's back, so the refusal can come only at the last step.
  for (let guest = 1; guest <= 5; guest++) {
    await service.client.send('POST /auth/join', {
      body: { code: CODE, displayName: `Гость ${guest}`, consentGranted: true },
    });
  }
  await page.setViewportSize({ width: 360, height: 640 });
  await button(page, 'Присоединиться').click();
  await expect(page.getByRole('alert')).toContainText('Код не подходит');
  await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });

  // Back at the code, the error still explains why its cells are red.
  for (let question = 0; question < 3; question++) await button(page, 'Назад').click();
  // Three steps back undo the three steps of answerQuestions: from the consent to the name, to the
  // age, to the code.
  await expect(page.getByRole('alert')).toContainText('по нему уже вошли 5 человек');
  await expect(button(page, 'Дальше')).toBeDisabled();
});

test('after too many attempts «Повторить» checks the code again', async ({ page, service }) => {
  await service.spoil({ path: '/auth/invites/check', status: 429, message: 'Подожди минуту' });
  await page.goto(`/invite?code=${CODE}`);
  await expect(page.getByRole('alert')).toHaveText('Подожди минуту');
  await expect(button(page, 'Дальше')).toBeDisabled();
  // The code isn't typed again: the same value is checked once more, and this time the service
  // answers normally.
  await button(page, 'Повторить').click();
  await expect(button(page, 'Дальше')).toBeEnabled();
});

test('a lost connection while joining keeps the answers, and a double tap joins once', async ({
  page,
  service,
}) => {
  await service.spoil({ path: '/auth/invites/check', connection: 'cut' });
  await page.goto(`/invite?code=${CODE}`);
  await expect(page.getByText('Не получилось проверить код.')).toBeVisible();
  // A check that got no answer doesn't block the way, unlike a refused code or too many attempts,
  // where «Дальше» stays disabled.
  await answerQuestions(page);

  await service.stop();
  await button(page, 'Присоединиться').click();
  await expect(page.getByRole('alert')).toContainText('интернет');

  await service.start();
  // The delay leaves more time in which the second tap could start another join.
  await service.spoil({ path: '/auth/invites/check', delayMs: 500 });
  await button(page, 'Присоединиться').dblclick();
  await expect(page).toHaveURL('/joined');
  // The attempt made while the service was stopped couldn't reach it, so one request is the result
  // of the double tap alone.
  expect(await service.requests('/auth/join')).toHaveLength(1);
});

test('after a lost answer, joining again with a corrected name adds one member', async ({
  page,
  service,
}) => {
  await page.goto(`/invite?code=${CODE}`);
  await answerQuestions(page);
  // The service adds «Тётя Света», but the page sees a network error and can't know that.
  await service.spoil({ path: '/auth/join', connection: 'cut', carriedOut: true });
  await button(page, 'Присоединиться').click();
  await expect(page.getByRole('alert')).toContainText('интернет');

  await button(page, 'Назад').click();
  await page.getByLabel('Твоё имя').fill('Александра');
  await button(page, 'Дальше').click();
  await button(page, 'Присоединиться').click();
  await expect(page).toHaveURL('/joined');
  const { family } = await asAnna(service, 'GET /auth/me');
  const names = family.members.map(({ displayName }: { displayName: string }) => displayName);
  // The family starts with four members, so the slice holds the newcomers. Two names here would
  // mean that the retry added a second member, and the old name that the correction was lost.
  expect(names.slice(4)).toEqual(['Александра']);
});

test('an invite asks a signed-in member before they leave their family', async ({
  signedInPage: page,
  service,
}) => {
  const question = page.getByRole('heading', { name: 'Ты уже в семье «Соколовы»' });
  const { call } = await foundFamily(service.client);
  const { code } = await call('POST /auth/invites', { source: 'family_screen' });
  // Mixed case on purpose of the comparison below: the role «Mom» comes out as «mom», the code
  // stays in small letters in the address, and the field shows it in capitals.
  const link = `/join?code=${code.toLowerCase()}&r=Mom&a=мамуля`;
  await page.goto(link);
  await expect(question).toBeVisible();
  await button(page, 'Остаться в своей семье').click();
  await expect(page).toHaveURL('/today');

  await page.goto(link);
  // Signing out fails once. The member has to stay on the question with an error, and the second
  // press completes it.
  await service.spoil({ path: '/auth/logout', connection: 'cut' });
  await button(page, 'Выйти и присоединиться').click();
  await expect(page.getByRole('alert')).toHaveText(
    'Не получилось выйти — проверь сеть и попробуй ещё раз',
  );
  await button(page, 'Выйти и присоединиться').click();
  await expect(codeField(page)).toHaveValue(code);
  // Compares the complete set of parameters, so the role and the alias must survive signing out
  // and nothing may be added.
  expect(Object.fromEntries(new URL(page.url()).searchParams)).toEqual({
    code: code.toLowerCase(),
    r: 'mom',
    a: 'мамуля',
  });
});

test('an invite to the member’s own family offers to stay first', async ({
  signedInPage: page,
}) => {
  await page.goto(`/join?code=${CODE.toLowerCase()}`);
  // In a regular expression a plain space doesn't match a non-breaking one, while \s matches both.
  await expect(page.getByText(/ссылка твоей\sже\sсемьи/)).toBeVisible();
  await button(page, 'Всё равно выйти и присоединиться').click();
  await expect(codeField(page)).toHaveValue(CODE);
});

test('a personal code leads from one family to another of the same name', async ({
  page,
  service: { client },
}) => {
  const [his, hers] = await Promise.all([foundFamily(client), foundFamily(client)]);
  // With equal names, the two families can't be told apart by comparing what is displayed.
  for (const { call } of [his, hers])
    await call('PATCH /families/settings', { name: 'Наша семья' });
  const { code } = await hers.call('POST /auth/invites', { source: 'family_screen' });
  const body = { code, displayName: 'Ольга', consentGranted: true };
  const { member } = (await client.send('POST /auth/join', { body })).body;
  const own = await hers.call(`POST /families/members/${member.id}/binding-code`);

  // The page belongs to a member of his family, while the personal code was issued for Ольга in
  // hers.
  await keepSession(page, his.token);
  await page.goto(`/join?code=${own.code}`);
  await expect(page.getByText(/Ольга входит\sв\sсемью\s«Наша\sсемья»/)).toBeVisible();
  await expect(page.getByText(/вход\sпо\sпочте останутся\sв\sэтой\sсемье/)).toBeVisible();
  await button(page, 'Выйти и присоединиться').click();
  await expect(codeField(page)).toHaveValue(own.code);
});

test('a revoked invite offers only to stay; a valid one warns a member without an e-mail', async ({
  page,
  service,
}) => {
  const { client } = service;
  const body = { code: CODE, displayName: 'Люся', consentGranted: true };
  // Has to happen before the invite is revoked below, since Люся joins with that same code. She
  // has no e-mail address to sign in with later.
  await keepSession(page, (await client.send('POST /auth/join', { body })).body.token);
  await client.send('DELETE /auth/invites', { token: await client.signIn() });
  const leave = button(page, 'Выйти и присоединиться');

  await service.spoil({ path: '/auth/invites/check', connection: 'cut' });
  await page.goto(`/join?code=${CODE}`);
  await button(page, 'Проверить ещё раз').click();
  await expect(page.getByText(/ссылка\sбольше не\sдействует/)).toBeVisible();
  await expect(button(page, 'Остаться в своей семье')).toBeVisible();
  // The name matches in part and without regard to case, so this also rules out «Всё равно выйти и
  // присоединиться».
  await expect(leave).toBeHidden();

  const { call } = await foundFamily(client);
  const { code } = await call('POST /auth/invites', { source: 'family_screen' });
  await page.goto(`/join?code=${code}`);
  await leave.click();
  const sheet = page.getByRole('dialog');
  await expect(sheet.getByText('Вернуться получится только по новому коду')).toBeVisible();
  await sheet.getByRole('button', { name: 'Остаться' }).click();
  await expect(sheet).toBeHidden();
  // Opening and closing the warning must not have signed her out already.
  expect(await service.requests('/auth/logout')).toHaveLength(0);
  await leave.click();
  // Looked up inside the dialog, because the button that opened it has the same name.
  await sheet.getByRole('button', { name: 'Выйти и присоединиться' }).click();
  await expect(codeField(page)).toHaveValue(code);
});

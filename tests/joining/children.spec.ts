/*
 * Follows children, and an adult who first says otherwise, through joining a family by an invite
 * link. A personal code signs a child in to an existing profile, while the shared code leads to a
 * request that adults must decide. `askToJoin` brings a page to the waiting screen, `decide`
 * answers through the service, and `reopen` shows what survives when the app is closed. Tests also
 * delay, cut or refuse single requests, to check that a failed step leaves a way forward.
 */
import type { Page } from '@playwright/test';
import { doorOn } from '../family/door';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { anotherPhone } from '../people';
import { installMessenger, joinPathOf, lastMessage } from './phones';

const button = (page: Page, name: string) => page.getByRole('button', { name });
const heading = (page: Page, name: string) => page.getByRole('heading', { name });

/**
 * Ends on the waiting screen, so that a test can call `decide` next. The page must not have
 * another request waiting, or the link would lead back to that one.
 */
async function askToJoin(page: Page, name: string) {
  await page.goto('/join?code=SEMYA2');
  await button(page, 'Дальше').click();
  await button(page, 'Мне ещё нет 18').click();
  await page.getByLabel('Твоё имя').fill(name);
  await button(page, 'Спросить взрослых').click();
  await expect(heading(page, 'Спросил взрослых')).toBeVisible();
}

test('a child with a personal code signs in without questions', async ({ page, service }) => {
  await page.goto('/join?code=LEVA22');
  await expect(page.getByText('Лёва, это твой вход в семью «Соколовы»')).toBeVisible();
  await button(page, 'Войти').click();
  await expect(heading(page, 'Лёва, ты в семье «Соколовы»')).toBeVisible();
  // The adult way of joining was not used, so the personal code alone was enough.
  expect(await service.requests('/auth/join')).toHaveLength(0);
});

test('«Войти» can be pressed once the child’s name could be read', async ({ page }) => {
  const check = await holdAnswers(page, '/auth/invites/check');
  // The release function is dropped on purpose: this answer never comes, so the button stays busy
  // for the last check.
  await holdAnswers(page, '/auth/join-child');
  await page.goto('/join?code=LEVA22');
  await expect(button(page, 'Дальше')).toBeDisabled();
  check();
  // `force` skips the wait for an enabled button, so this press comes as soon as the label turns
  // from «Дальше» to «Войти», before anybody could read the name. It must have no effect, which is
  // why the button is still enabled on the next line.
  await button(page, 'Войти').click({ force: true });
  await expect(button(page, 'Войти')).toBeEnabled();
  await button(page, 'Войти').click();
  await expect(button(page, 'Войти')).toHaveAttribute('aria-busy', 'true');
});

test('a child added by a parent signs in to the same profile, and each shared code is new', async ({
  signedInPage: hers,
  browser,
}) => {
  const door = doorOn(hers);
  await installMessenger(hers);
  await hers.goto('/family');
  await door.openChildForm();
  await door.nameChild('Михаил');
  await door.consent.click();
  await door.button('Поделиться').click();
  await expect.poll(() => lastMessage(hers)).toContain('сразу попадёшь в свой профиль');
  // Kept before the second share, which has to produce another code.
  const first = await door.code.innerText();

  const phone = await anotherPhone(browser);
  // The path comes from the message itself, so the link that a parent really sends is tested too.
  await phone.goto(joinPathOf(await lastMessage(hers)));
  await button(phone, 'Войти').click();
  await expect(heading(phone, 'Михаил, ты в семье «Соколовы»')).toBeVisible();

  await door.button('Поделиться').click();
  // Waits for the code on the page to change. Otherwise the next line could compare the message
  // with the old one.
  await expect(door.code).not.toHaveText(first);
  await expect.poll(() => lastMessage(hers)).toContain(await door.code.innerText());
  // A single avatar shows that the child took over the prepared profile and no second member was
  // added.
  await expect(door.avatar('Михаил')).toHaveCount(1);
});

test('a child corrects the name while waiting, and the adults are asked about the new one', async ({
  page,
  service,
}) => {
  await askToJoin(page, 'Сона');
  // The correction starts from a reopened app, so it can rely only on what was stored.
  const app = await reopen(page);
  await button(app, 'Исправить имя').click();
  await app.getByLabel('Твоё имя').fill('Соня');
  await button(app, 'Спросить взрослых').click();
  // This button belongs to the waiting screen. Seeing it again means that the new name was sent,
  // and `decide` would otherwise race with it.
  await expect(button(app, 'Исправить имя')).toBeVisible();
  await decide(service, true);
  await expect(heading(app, 'Соня, ты в семье «Соколовы»')).toBeVisible();
});

test('a personal code ends the wait for approval, even if its first check fails', async ({
  page,
  service,
}) => {
  await askToJoin(page, 'Лёваа');
  await service.spoil({ path: '/auth/invites/check', connection: 'cut' });
  await page.goto('/join?code=LEVA22');
  // With the check cut off, the app still shows the wait for approval, but offers the personal
  // code beside it.
  await expect(heading(page, 'Спросил взрослых')).toBeVisible();
  await button(page, 'Войти').click();
  await expect(heading(page, 'Лёва, ты в семье «Соколовы»')).toBeVisible();
  const token = await service.client.signIn();
  const { body } = await service.client.send('GET /families/child-joins', { token });
  // Signing in with the code also withdrew the earlier request, so the adults are not left with a
  // question that no longer matters.
  expect(body.requests).toEqual([]);
});

test('somebody under 18 asks to join, leaves the page, and is let in', async ({
  page,
  service,
}) => {
  await askToJoin(page, 'Соня');
  const [request] = await service.requests('/auth/child-requests');
  expect(request?.body).toMatchObject({ code: 'SEMYA2', displayName: 'Соня' });

  // The app returns to the waiting screen, even from another invite or after an invalid one.
  await page.goto('/join?code=DEAD22');
  await expect(page.getByText('Эта ссылка уже не работает')).toBeVisible();
  await page.goto('/join?code=SEMYA2');
  await expect(page).toHaveURL(/\/child-wait/);
  // While the service is down, the waiting screen can't learn anything. It has to stay as it is
  // and pick up the answer once the service is back.
  await service.stop();
  await page.waitForTimeout(4500);
  await expect(heading(page, 'Спросил взрослых')).toBeVisible();
  await service.start();

  await decide(service, true);
  await expect(heading(page, 'Соня, ты в семье «Соколовы»')).toBeVisible();
  await expect(page).toHaveURL('/joined');
});

/** Closes and reopens the app, which then has only its persisted data. */
async function reopen(page: Page) {
  // Storage belongs to the browser context, not to the page. The context is kept, so the new page
  // finds the stored data but nothing from memory.
  const phone = page.context();
  await page.close();
  const app = await phone.newPage();
  await app.goto('/');
  return app;
}

for (const [answer, approve, found] of [
  ['yes', true, 'Соня, ты в семье «Соколовы»'],
  ['no', false, 'Взрослые не подтвердили'],
] as const) {
  test(`a child who reopens the app finds the ${answer} given meanwhile`, async ({
    page,
    service,
  }) => {
    await askToJoin(page, 'Соня');
    const app = await reopen(page);
    await expect(heading(app, 'Спросил взрослых')).toBeVisible();
    // Closed before the decision, so no open page can receive the answer. The next page has to
    // find it by asking.
    await app.close();
    await decide(service, approve);

    // The first page is closed by now, but its context still exists and holds the stored request.
    const phone = await page.context().newPage();
    await phone.goto('/');
    await expect(heading(phone, found)).toBeVisible();
  });
}

test('a visitor who opened an invite doesn’t get the onboarding story afterwards', async ({
  page,
}) => {
  await page.goto('/join?code=SEMYA2');
  await expect(page.getByText('Анна зовёт в семью «Соколовы»')).toBeVisible();
  const app = await reopen(page);
  // The app was opened at the root, and still leads back to joining.
  await expect(app).toHaveURL('/join');
});

test('a personal code whose check failed still signs the child in', async ({ page, service }) => {
  await service.spoil({ path: '/auth/invites/check', connection: 'cut' });
  await page.goto('/join?code=LEVA22');
  await expect(page.getByText('Не получилось проверить код.')).toBeVisible();
  // Without the check the app can't tell that the code is personal, so it asks the usual
  // questions. The service recognises the code at the end, and the profile's «Лёва» wins over the
  // «Лев» typed here.
  await button(page, 'Дальше').click();
  await button(page, 'Мне ещё нет 18').click();
  await page.getByLabel('Твоё имя').fill('Лев');
  await button(page, 'Спросить взрослых').click();
  await expect(heading(page, 'Лёва, ты в семье «Соколовы»')).toBeVisible();
});

test('an adult who chose the wrong age can correct it, and joins as an adult once approved', async ({
  signedInPage: hers,
  browser,
}) => {
  const phone = await anotherPhone(browser);
  await askToJoin(phone, 'Людмила');
  await button(phone, 'Мне уже есть 18').click();
  await expect(button(phone, 'Сказать взрослым')).toBeDisabled();
  await phone.getByRole('checkbox', { name: /18 лет/ }).click();
  await button(phone, 'Сказать взрослым').click();
  // The number may be joined to the text by a non-breaking space, which `\s` matches and an
  // ordinary space in the pattern would not.
  await expect(phone.getByText(/Они знают, что тебе уже есть\s18/)).toBeVisible();
  const app = await reopen(phone);
  await expect(app.getByText(/Они знают, что тебе уже есть\s18/)).toBeVisible();

  await hers.goto('/family');
  await expect(hers.getByText('Просится в семью: говорит, что уже есть 18')).toBeVisible();
  await button(hers, 'Впустить').click();
  // This page was not touched after the approval, so it found out by itself.
  await expect(heading(app, 'Людмила, ты в семье «Соколовы»')).toBeVisible();
  await app.goto('/family');
  // The offer to invite others shows that she joined as an adult and not as a child.
  await expect(button(app, 'Позвать в семью')).toBeVisible();
});

// The two refusals differ in status and in the form of the body, plain text and JSON. Both have to
// end in the same advice.
for (const [status, body] of [
  [404, '404 page not found'],
  [405, '{"message":"Method Not Allowed"}'],
] as const) {
  test(`after an age correction refused with ${status}, the member is told to ask again`, async ({
    page,
    service,
  }) => {
    // If the service has another origin, the browser hides a reply without this header from the
    // page, which would then see a failed connection instead of the status.
    const headers = { 'access-control-allow-origin': '*' };
    await page.route('**/child-requests/grown-up', (route) =>
      route.request().method() === 'POST'
        ? route.fulfill({ status, body, headers })
        : route.continue(),
    );
    await askToJoin(page, 'Людмила');
    await button(page, 'Мне уже есть 18').click();
    await page.getByRole('checkbox', { name: /18 лет/ }).click();
    await button(page, 'Сказать взрослым').click();
    await expect(page.getByText(/Попроси взрослых отказать тебе/)).toBeVisible();
    // The advice is to have the request declined and ask again, so a refusal must still get
    // through to the waiting page.
    await decide(service, false);
    await expect(heading(page, 'Взрослые не подтвердили')).toBeVisible();
  });
}

test('a declined request ends the wait for good', async ({ page, service }) => {
  await askToJoin(page, 'Соня');
  await decide(service, false);
  await expect(heading(page, 'Взрослые не подтвердили')).toBeVisible();
  await button(page, 'Понятно').click();
  await expect(button(page, 'Создать семью')).toBeVisible();
});

test('a request that the service has forgotten does not lock the app', async ({
  page,
  service,
}) => {
  await service.spoil({ path: '/auth/child-requests/status', status: 404, times: null });
  // The steps are written out because `askToJoin` waits for the ordinary waiting screen, and here
  // the request turns out to be outdated instead.
  await page.goto('/join?code=SEMYA2');
  await button(page, 'Дальше').click();
  await button(page, 'Мне ещё нет 18').click();
  await page.getByLabel('Твоё имя').fill('Соня');
  await page.getByLabel('Твоё имя').press('Enter');
  await expect(heading(page, 'Просьба устарела')).toBeVisible();
  // A request still stored as waiting would lead back to the waiting screen. The start of joining
  // appears, so it has been dropped.
  await page.goto('/join');
  await expect(button(page, 'Создать семью')).toBeVisible();
});

/** Анна answers the only request in her family. */
async function decide({ client }: FamilyService, approve: boolean) {
  const token = await client.signIn();
  const { body } = await client.send('GET /families/child-joins', { token });
  // Takes the first request in the list and fails if there is none, so the request must have
  // reached the service before this call.
  await client.send(`POST /families/child-joins/${body.requests[0].id}/decision`, {
    token,
    body: { approve, asKnown: false },
  });
}

/*
 * Covers the privacy screen: the consent to data processing, the default visibility of new records
 * and the download of the archive. The helpers at the top find the controls by their exact names,
 * and setRole changes a member behind the page's back. Consent can be given, revoked or lapse, and
 * who may give it depends on the member's role, so several tests change one of these while the
 * page holds an older copy. Faults and held answers show what the screen does before the service
 * has replied.
 */
import type { Page } from '@playwright/test';
import { DEMO_SECOND_ACCOUNT } from '../../service/demo/demoFamily';
import type { FamilyService } from '../familyService';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { keepSession, signInAs } from '../people';

const SCREEN = '/settings/privacy';
const CONSENT = '/families/members/self/consent';
const SELF = '/families/members/self';
const ARCHIVE = '/families/members/self/export/archive';

/**
 * The match must be exact: 'Дать согласие' is also the beginning of 'Дать согласие на обработку',
 * and ask and agree would otherwise find the same button.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const ask = (page: Page) => button(page, 'Дать согласие на обработку');
const agree = (page: Page) => button(page, 'Дать согласие');
const revoke = (page: Page) => button(page, 'Отозвать согласие');
const guardian = (page: Page) => page.getByText(/^Согласие за несовершеннолетнего подтверждает/);
const visibility = (page: Page) =>
  page.getByRole('switch', { name: 'Только я: видимость новых записей по умолчанию' });

/**
 * Sends the request through the service's client, not the page, so the page doesn't learn of the
 * new role from it. The check on the status makes a failed change stop the test here and not in a
 * later step.
 */
async function setRole({ client }: FamilyService, memberId: string, role: 'ADULT' | 'CHILD') {
  const route = `POST /families/members/${memberId}/role`;
  const answer = await client.send(route, { token: await client.signIn(), body: { role } });
  expect(answer.status).toBeLessThan(300);
}

test('a consent that failed to load can be refetched, and revoking it leads to the account', async ({
  signedInPage: page,
  service,
}) => {
  await service.spoil({ path: CONSENT, status: 503, message: 'Минутку, чиним', times: null });
  await page.goto(SCREEN);
  await expect(page.getByText('Статус не загрузился')).toBeVisible();
  await expect(page.getByText('Минутку, чиним')).toBeVisible();

  await service.mend();
  // Holds the answer long enough for the loading text to be seen.
  const release = await holdAnswers(page, CONSENT, 'GET');
  await button(page, 'Обновить статус').click();
  await expect(page.getByText('Загружаю статус…')).toBeVisible();
  release();
  // Some people double-tap everything.
  await revoke(page).dblclick();
  await expect(page).toHaveURL('/settings/account');
  // One step back must return here. Two openings of the account from the double tap would leave
  // the page on it.
  await page.goBack();
  await expect(page).toHaveURL(SCREEN);
});

test('the consent links to its documents, and giving it takes effect at once', async ({
  signedInPage: page,
  service,
  context,
}) => {
  // The documents are answered locally with an empty page, so the test needs no network.
  await context.route(/tamiro.example/, (route) => route.fulfill({ body: '' }));
  await service.lapseConsent('demo-anna');
  await page.goto(SCREEN);
  await ask(page).click();
  for (const name of ['privacy', 'consent', 'terms']) {
    // The wait is set up before the click, or a popup that opens quickly could be missed.
    const opened = page.waitForEvent('popup');
    await page.getByRole('link', { name: `tamiro.example/${name}` }).click();
    expect((await opened).url()).toBe(`https://tamiro.example/${name}`);
  }
  await expect(page.getByText(/^•/)).toHaveCount(5);

  const refusal = page.getByText('Минутку, чиним');
  await service.spoil({ path: CONSENT, method: 'POST', status: 503, message: 'Минутку, чиним' });
  await agree(page).click();
  await expect(refusal).toBeVisible();
  await page.getByRole('button', { name: 'Назад' }).last().click();
  // The refusal is still readable after the sheet has been left, now on the screen itself.
  await expect(refusal).toBeVisible();

  // Counted before the consent is given, to compare with the count afterwards.
  const read = (await service.requests(CONSENT, 'GET')).length;
  await ask(page).click();
  // The consent can't be given without opening its text.
  await expect(refusal).toBeHidden();
  await agree(page).click();
  await expect(revoke(page)).toBeVisible();
  // The count hasn't grown, so the new status comes from the answer to the POST and not from
  // another GET.
  expect(await service.requests(CONSENT, 'GET')).toHaveLength(read);
});

test('a consent whose response was lost still shows as given', async ({
  signedInPage: page,
  service,
}) => {
  await service.lapseConsent('demo-anna');
  // The consent is stored, but the connection is cut before the answer, so the page has to find
  // out that it was given.
  await service.spoil({ path: CONSENT, method: 'POST', connection: 'cut', carriedOut: true });
  await page.goto(SCREEN);
  await ask(page).click();
  await agree(page).click();
  await expect(revoke(page)).toBeVisible();
});

test('a member who becomes a child can no longer give their own consent', async ({
  page,
  service,
}) => {
  await keepSession(page, await service.client.signIn(DEMO_SECOND_ACCOUNT));
  await service.lapseConsent('demo-konstantin');
  await page.goto(SCREEN);
  // The sheet is opened while he is still an adult, and it has to close when the role changes.
  await ask(page).click();
  await setRole(service, 'demo-konstantin', 'CHILD');
  await service.lapseConsent('demo-konstantin');

  // The response to any change contains the new role.
  await visibility(page).click();
  await expect(guardian(page)).toBeVisible();
  await expect(agree(page)).toBeHidden();
  await expect(ask(page)).toBeHidden();
});

test('a child who has just become an adult is asked for consent on Today', async ({
  page,
  service,
}) => {
  await signInAs('Лёва', page, service);
  await page.goto('/lists');
  await expect(page.getByRole('tab', { name: 'Списки' })).toBeVisible();
  // The page was loaded with the role of a child, and nothing here reloads it.
  await setRole(service, 'demo-leva', 'ADULT');
  await page.getByRole('tab', { name: 'Сегодня' }).click();
  const note = button(page, 'Подтвердить согласие');
  await note.click();

  // The cached role on this phone is still a child's.
  await ask(page).click();
  await expect(page.getByText(/вы подтверждаете, что вам исполнилось 18 лет/)).toBeVisible();
  await agree(page).click();
  await expect(revoke(page)).toBeVisible();
  await page.getByRole('button', { name: 'Назад' }).click();
  await expect(page).toHaveURL('/today');
  // The note is gone without a reload, so Today has noticed the consent given on the other screen.
  await expect(note).toBeHidden();
});

test('a link to the consent scrolls to it, even if it loads late, and highlights it', async ({
  signedInPage: page,
  service,
}) => {
  // A low window makes scrolling necessary, so a section that is reached can be told from one that
  // was in view anyway.
  await page.setViewportSize({ width: 390, height: 420 });
  await service.lapseConsent('demo-anna');
  // The late answer changes the content after the first scroll, so the screen has to keep the
  // section in place.
  await service.spoil({ path: CONSENT, method: 'GET', delayMs: 700, times: null });
  const ring = page.getByTestId('section-anchor');
  const none = 'rgba(0, 0, 0, 0)';

  await page.goto(`${SCREEN}?section=consent`);
  // The highlight is a border that has a colour for a while and then turns transparent again.
  await expect(ring).not.toHaveCSS('border-color', none);
  await expect(ask(page)).toBeVisible();
  // Polled, because the position settles after the consent has loaded. Rounding removes fractions
  // of a pixel.
  await expect.poll(async () => Math.round((await ring.boundingBox())?.y ?? 0)).toBe(84);
  await expect(ring).toHaveCSS('border-color', none);

  // A link to another section must neither highlight the consent nor scroll the switch out of
  // view.
  await page.goto(`${SCREEN}?section=export`);
  await expect(ask(page)).toBeVisible();
  await expect(ring).toHaveCSS('border-color', none);
  await expect(visibility(page)).toBeInViewport();
});

test('the switch shows what the service has stored, not what was tapped', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto(SCREEN);
  await expect(visibility(page)).not.toBeChecked();
  await service.spoil({ path: SELF, method: 'PATCH', status: 503, message: 'Минутку, чиним' });
  await visibility(page).click();
  await expect(page.getByRole('alert')).toHaveText('Минутку, чиним');
  await expect(visibility(page)).not.toBeChecked();

  const release = await holdAnswers(page, SELF, 'PATCH');
  await visibility(page).click();
  await expect(page.getByRole('alert')).toBeHidden();
  // While the answer is held, the switch can't be tapped again and still shows the old value.
  await expect(visibility(page)).toBeDisabled();
  await expect(visibility(page)).not.toBeChecked();
  release();
  await expect(visibility(page)).toBeChecked();
  await expect(page.getByText(/^Включено: новые события/)).toBeVisible();
  await visibility(page).click();
  await expect(visibility(page)).not.toBeChecked();
  // PRIVATE appears twice because the first request was refused and the second repeated it. FAMILY
  // is the switch being turned off.
  const asked = (await service.requests(SELF, 'PATCH')).map(({ body }) => body);
  expect(asked).toEqual(
    ['PRIVATE', 'PRIVATE', 'FAMILY'].map((defaultRecordVisibility) => ({
      defaultRecordVisibility,
    })),
  );
});

test('the archive is saved as a file, and a Wi-Fi login page isn’t mistaken for it', async ({
  signedInPage: page,
  service,
}) => {
  const download = button(page, 'Скачать данные');
  const refusal = page.getByRole('alert');
  await page.goto(SCREEN);
  // The fault has no message, so the words for status 429 come from the app.
  await service.spoil({ path: ARCHIVE, status: 429 });
  await download.click();
  await expect(refusal).toHaveText('Слишком частые выгрузки, попробуй позже');

  // A hotel's Wi-Fi answers with its own page.
  const headers = { 'Access-Control-Allow-Origin': '*' };
  // Just the GET gets the false page. Other methods on this address, such as a preflight, still go
  // to the service.
  await page.route(`**${ARCHIVE}`, (route) =>
    route.request().method() === 'GET'
      ? route.fulfill({ headers, contentType: 'text/html', body: '<h1>Wi-Fi</h1>' })
      : route.continue(),
  );
  await download.click();
  await expect(refusal).toHaveText(/^Нет связи/);
  // The route must be gone before the real download, which uses the same address.
  await page.unroute(`**${ARCHIVE}`);

  const release = await holdAnswers(page, ARCHIVE, 'GET');
  // Starts waiting before the click, so that a quick download isn't missed.
  const saved = page.waitForEvent('download');
  await download.click();
  await expect(button(page, 'Готовим архив…')).toBeDisabled();
  release();
  const archive = await saved;
  expect(archive.suggestedFilename()).toMatch(/^tamiro-data-.*\.zip$/);
  // failure() gives null for a finished download, which becomes 'saved' here. Otherwise the failed
  // check shows the reason.
  expect((await archive.failure()) ?? 'saved').toBe('saved');
  await expect(refusal).toBeHidden();
  await expect(download).toBeEnabled();
});

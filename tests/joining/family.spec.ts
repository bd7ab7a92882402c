/*
 * Drives the founding of a family, and the adding of adults and children to it, through the
 * browser. The founder's page puts shared texts into a mock messenger; a path is cut out of the
 * last text and opened on a second phone, so the two devices meet through the invite and the test
 * service. The service also hands over the codes it sent by e-mail, records requests for later
 * checks and fails on demand. Mocks and failures have to be in place before the page load or
 * request that they affect.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { anotherPhone } from '../people';
import { installMessenger, joinPathOf, lastMessage, returnToApp } from './phones';

/**
 * A string matches part of the name and ignores case, so «Дальше» also finds «Дальше — согласие».
 * A regular expression pins the start where the rest of the label may vary.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** Вера creates her family. Her e-mail address isn't confirmed yet. */
async function foundFamily(page: Page, name = 'Семья Ковалёвых') {
  // Has to precede goto: an init script runs only in documents loaded after it was added.
  await installMessenger(page);
  await page.goto(`/create-family?family=${name}`);
  await page.getByLabel('Имя').fill('Вера');
  for (let question = 0; question < 3; question++) await button(page, 'Дальше').click();
  await page.getByLabel('Почта').fill('vera@pochta.example');
  await button(page, 'Дальше').click();
  await page.getByRole('textbox', { name: 'Пароль' }).fill('parol-very');
  await page.getByRole('checkbox').click();
  await button(page, /^Создать/).click();
  // Waiting for the route means that the family exists when this returns, so callers can go
  // straight on to the letters and the buttons of that screen.
  await expect(page).toHaveURL('/family-ready');
}

test('an invited grandmother joins with her role filled in, and both see each other', async ({
  page,
  browser,
  service,
}) => {
  await foundFamily(page);
  await expect(page.getByRole('heading', { name: '«Семья Ковалёвых» готова' })).toBeVisible();
  const [letter] = await service.letters();
  await page.getByLabel('Код из письма').fill(letter?.code ?? '');

  await button(page, 'Добавить в семью взрослого или ребёнка').click();
  await button(page, 'Взрослого — войдёт по ссылке').click();
  await page.getByRole('checkbox', { name: 'Бабушка' }).click();
  // The small first letter is kept as typed in the message, which is matched with a case-sensitive
  // expression below. The label lookup with a plain string ignores case.
  await page.getByLabel('Имя').fill('людмила Аркадьевна');
  await button(page, 'Отправить приглашение').click();
  await expect(page.getByLabel('Людмила Аркадьевна, ждём')).toBeVisible();
  const message = await lastMessage(page);
  expect(message).toMatch(/^людмила Аркадьевна, Вера зовёт тебя в Тамиро/);

  const phone = await anotherPhone(browser);
  // The message holds a full link, but only its path and query are opened, so the phone stays on
  // the address under test.
  await phone.goto(joinPathOf(message));
  await expect(phone.getByText('Вера зовёт в семью «Семья Ковалёвых».')).toBeVisible();
  await button(phone, 'Дальше').click();
  await button(phone, 'Мне уже есть 18').click();
  await phone.getByLabel('Твоё имя').fill('Людмила');
  await phone.getByLabel('Твоё имя').press('Enter');
  // Nobody has chosen a role on this phone: the tick comes from the link, where the founder's
  // choice of «Бабушка» travelled.
  await expect(phone.getByRole('checkbox', { name: 'Бабушка' })).toBeChecked();
  await expect(button(phone, 'Присоединиться')).toBeDisabled();
  await phone.getByRole('checkbox', { name: /18 лет/ }).click();
  await button(phone, 'Присоединиться').click();

  await expect(phone).toHaveURL('/joined');
  await expect(phone.getByText('В семье теперь 2 человека')).toBeVisible();
  await expect(phone.getByText('Вера', { exact: true })).toBeVisible();
  const [join] = await service.requests('/auth/join');
  // Extra fields in the body are allowed, but the array has to match completely: one alias,
  // derived from the role.
  expect(join?.body).toMatchObject({ inviteRole: 'grandma', aliases: ['бабушка'] });

  await returnToApp(page);
  // Without exact, «Людмила» would also match the waiting entry «Людмила Аркадьевна, ждём», and
  // the check could pass or fail because of the wrong element.
  await expect(page.getByLabel('Людмила', { exact: true })).toBeVisible();
  await expect(page.getByLabel('Людмила Аркадьевна, ждём')).toBeHidden();
});

test('a custom word for a member is saved while its field still has the focus', async ({
  signedInPage: page,
  browser,
  service,
}) => {
  // Unlike a click, this event leaves the focus in the field, as a tap on a phone does.
  const tap = (at: Page, name: string) => button(at, name).dispatchEvent('click');
  const write = async (at: Page, word: string) => {
    await button(at, 'Своё — впишу').click();
    // Nothing confirms the word here, neither Enter nor a click elsewhere. It is still pending
    // when the caller's next tap arrives, and that tap has to save it.
    await at.getByLabel('Как называют в семье').fill(word);
  };

  await installMessenger(page);
  await page.goto('/family-ready');
  await button(page, /^Добавить в семью/).click();
  await button(page, 'Взрослого — войдёт по ссылке').click();
  await write(page, 'крёстная');
  await tap(page, 'Отправить приглашение');
  await expect(page.getByLabel('Крёстная, ждём')).toBeVisible();

  const phone = await anotherPhone(browser);
  await phone.goto(joinPathOf(await lastMessage(page)));
  await button(phone, 'Дальше').click();
  await button(phone, 'Мне уже есть 18').click();
  await phone.getByLabel('Твоё имя').fill('Ольга');
  await button(phone, 'Дальше').click();
  await phone.getByRole('checkbox', { name: /18 лет/ }).click();
  // This word is pending while going back, and the next one while joining. Together with
  // «крёстная» from the link, that makes three words saved in three different ways.
  await write(phone, 'тётя');
  await tap(phone, 'Назад');
  await button(phone, 'Дальше').click();
  await expect(button(phone, 'Убрать «тётя»')).toBeVisible();
  await write(phone, 'кума');
  await tap(phone, 'Присоединиться');

  await expect(phone).toHaveURL('/joined');
  const [join] = await service.requests('/auth/join');
  expect(join?.body).toMatchObject({ aliases: ['крёстная', 'тётя', 'кума'] });
});

test('confirming the e-mail address on another device creates exactly one invite code', async ({
  page,
  service,
}) => {
  await foundFamily(page, 'Дом');
  await expect(page.getByRole('heading', { name: 'Семья «Дом» готова' })).toBeVisible();
  await button(page, 'Отправить снова').click();
  // The service has just sent an e-mail, and says when it may send the next.
  await expect(button(page, /^Снова через/)).toBeDisabled();
  // The address is still unconfirmed, so no code may have been requested yet. This zero also makes
  // the final count of one meaningful.
  expect(await service.requests('/auth/invites', 'POST')).toHaveLength(0);

  const [letter] = await service.letters();
  // Goes straight to the service, so this page gets no input of its own and has to find out about
  // the confirmation when sharing.
  await service.client.send('POST /auth/email/verify', { body: { token: letter?.token } });
  // Found by its accessible name, which stays the same while the visible text changes from «В
  // семейный чат» to «Ещё в чат». One locator therefore serves before and after the click.
  const share = button(page, 'Отправить ссылку-приглашение в семейный чат');
  await expect(share).toHaveText('В семейный чат');
  await share.click();
  await expect(share).toHaveText('Ещё в чат');
  await returnToApp(page);
  // A superfluous request has no visible sign to wait for, so the test gives it half a second to
  // show up before counting.
  await page.waitForTimeout(500);
  expect(await service.requests('/auth/invites', 'POST')).toHaveLength(1);
});

test('an invite code that couldn’t be created can be requested again', async ({
  page,
  service,
}) => {
  await foundFamily(page);
  // Set before the code is typed, because filling in the last field leads to the invite request
  // without another click.
  await service.spoil({ path: '/auth/invites', status: 503, message: 'Сервис отдыхает' });
  const [letter] = await service.letters();
  await page.getByLabel('Код из письма').fill(letter?.code ?? '');
  await expect(page.getByText('Сервис отдыхает')).toBeVisible();
  // The failure isn't lifted by hand: spoil hits one request, and the next one gets through.
  await button(page, 'Выпустить код').click();
  await expect(button(page, /семейный чат/)).toBeEnabled();
});

test('adding a child can be retried after an error, and each device gets its own link', async ({
  page,
  browser,
  service,
}) => {
  await foundFamily(page);
  const [letter] = await service.letters();
  await page.getByLabel('Код из письма').fill(letter?.code ?? '');
  await button(page, /^Добавить в семью/).click();
  await button(page, 'Ребёнка — с твоим согласием').click();
  await page.getByLabel('Имя ребёнка').fill('Лёва');
  await page.getByRole('checkbox', { name: 'Сын' }).click();
  await button(page, 'Дальше — согласие').click();

  await service.spoil({ path: '/families/members', status: 500, message: 'Не записалось' });
  await button(page, /^Даю согласие/).click();
  await expect(page.getByText('Не записалось')).toBeVisible();
  // This time the request succeeds, and only its response is lost.
  await service.spoil({ path: '/families/members', connection: 'cut', carriedOut: true });
  await button(page, /^Даю согласие/).click();
  // The page recovers from the lost response without another press. The label below must match a
  // single element, so a second «Лёва» added by the repeated request would fail the test.
  await expect(page.getByText('Лёва в семье')).toBeVisible();
  await expect(page.getByLabel('Лёва, ребёнок')).toBeVisible();

  await button(page, 'Отправить ему ссылку').click();
  await expect(button(page, 'Ссылка отправлена')).toBeVisible();
  const first = joinPathOf(await lastMessage(page));
  // Each link signs in one device, so the tablet needs its own.
  await button(page, 'Ссылка отправлена').click();
  // The new text arrives some time after the click; until then the last message is still the old
  // one, and the tablet would open the link meant for the first device.
  await expect.poll(async () => joinPathOf(await lastMessage(page))).not.toBe(first);
  const tablet = await anotherPhone(browser);
  await tablet.goto(joinPathOf(await lastMessage(page)));
  await button(tablet, 'Войти').click();
  await expect(tablet.getByRole('heading', { name: /^Лёва, ты в семье/ })).toBeVisible();
});

test('the child’s form scrolls into view, and leaving it with a name typed in asks first', async ({
  signedInPage: page,
}) => {
  await page.goto('/family-ready');
  await button(page, /^Добавить в семью/).click();
  await button(page, 'Ребёнка — с твоим согласием').click();
  // Ratio 1 demands the whole button; by default a visible sliver would be enough.
  await expect(button(page, 'Дальше — согласие')).toBeInViewport({ ratio: 1 });
  // The size that an open keyboard leaves.
  await page.setViewportSize({ width: 390, height: 500 });
  await expect(page.getByLabel('Имя ребёнка')).toBeInViewport({ ratio: 1 });
  await page.getByLabel('Имя ребёнка').fill('Митя');

  await button(page, 'Начать пользоваться').click();
  await expect(page.getByRole('heading', { name: 'Митя ещё не в семье' })).toBeVisible();
  await button(page, 'Вернуться и добавить').click();
  await expect(page.getByLabel('Имя ребёнка')).toHaveValue('Митя');
  await button(page, 'Начать пользоваться').click();
  await button(page, 'Начать без ребёнка').click();
  await expect(page).toHaveURL('/today');
});

test('without a share sheet the invite is copied; without a clipboard its code is shown', async ({
  signedInPage: page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  // Shadows the browser's own share function before the page's scripts run, so a check of its
  // value finds none.
  await page.addInitScript(() => Object.defineProperty(navigator, 'share', { value: undefined }));
  await page.goto('/family-ready');
  await button(page, /семейный чат/).click();
  await expect(page.getByText(/^Текст приглашения скопирован/)).toBeInViewport();
  const copied = await page.evaluate(() => navigator.clipboard.readText());

  // Replaced only after the first copy has been read, and in the loaded document: a reload would
  // bring the real function back.
  await page.evaluate(() => {
    navigator.clipboard.writeText = () => Promise.reject(new Error('not allowed'));
  });
  await button(page, /семейный чат/).click();
  // The copied link ends with its six-character code, so a path such as /join?code=SEMYA2 yields
  // SEMYA2. A parameter after the code would break this.
  await expect(
    page.getByLabel(`Код приглашения: ${joinPathOf(copied).slice(-6)}`),
  ).toBeInViewport();
});

/*
 * Creates a family in a browser, from the first question to the verified e-mail address. Most
 * tests call `answer`, which stops before the last button, so that each can hold, spoil or stop
 * the service before pressing it. The others open `/create-family` with a family name and start at
 * the first member's name. Results are read from the page and from the requests and letters that
 * the service has recorded. A click with `force` is a tap that waits for nothing: it goes out even
 * while a button ignores pointers, whereas a plain click waits until the button can receive it.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { introduceVera } from './newcomer';

const field = (page: Page, name: string) => page.getByRole('textbox', { name });
const next = (page: Page) => page.getByRole('button', { name: 'Дальше' }).click();
const create = (page: Page) => page.getByRole('button', { name: /^Создать/ });
/**
 * `includeHidden` also finds the button on a screen that is hidden but still mounted. Without it,
 * a count of 0 wouldn't prove that the screen is gone.
 */
const frontDoor = (page: Page) =>
  page.getByRole('button', { name: 'Создать семью', includeHidden: true });
const consent = (page: Page) => page.getByRole('checkbox', { name: /18 лет/ });

/** Answers all questions of a new family, up to the last button. */
async function answer(page: Page, email: string) {
  await page.goto('/join');
  await frontDoor(page).click();
  await field(page, 'Название семьи').fill('Ковалёвы');
  await next(page);
  await introduceVera(page, email);
}

test('creating a family registers its first member and sends an e-mail to verify the address', async ({
  page,
  service,
}) => {
  await answer(page, ' Vera@Pochta.example ');
  await create(page).click();
  await expect(page).toHaveURL('/family-ready');
  // The sign-in screens are no longer mounted, so «Назад» can't lead there.
  await expect(frontDoor(page)).toHaveCount(0);

  const [request] = await service.requests('/auth/register');
  // «Мама» and «Цвет 4», chosen in `introduceVera`, are sent as the alias `мама` and the key 3.
  expect(request?.body).toMatchObject({
    familyName: 'Ковалёвы',
    displayName: 'Вера',
    aliases: ['мама'],
    colorKey: 3,
  });
  // The address was typed with capitals and with spaces around it; the letter goes to the trimmed
  // one in small letters.
  expect((await service.letters())[0]).toMatchObject({ kind: 'verify', to: 'vera@pochta.example' });
});

test('a taken e-mail address can be corrected without answering everything again', async ({
  page,
}) => {
  await answer(page, 'anna@tamiro.example');
  await create(page).click();
  await expect(page.getByRole('alert')).toContainText('почту');

  await page.getByRole('button', { name: 'Назад' }).click();
  await field(page, 'Почта').fill('vera@pochta.example');
  await page.keyboard.press('Enter');
  // A slow second tap on «Дальше» lands here, and must not create the family.
  await create(page).click({ force: true });
  // The forced tap left the page on this step, and going back to the e-mail question cost neither
  // the password nor the consent.
  await expect(field(page, 'Пароль')).toHaveValue('parol-very');
  await expect(consent(page)).toBeChecked();
  await create(page).click();
  await expect(page).toHaveURL('/family-ready');
});

test('an address that already has an account leads to the sign-in, where it is filled in', async ({
  page,
}) => {
  await answer(page, ' Anna@tamiro.example');
  await create(page).click();
  // The address goes along to the sign-in, so the password is the one thing left to type there.
  await page.getByRole('button', { name: 'Войти с этой почтой' }).click();
  await expect(page.getByText('Anna@tamiro.example')).toBeVisible();
  await field(page, 'Пароль').fill(DEMO_ACCOUNT.password);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL('/today');
});

test('a double tap during a slow request creates one family', async ({ page, service }) => {
  await answer(page, 'vera@pochta.example');
  // Has to be in place before the taps, or the answer could arrive between them and the second tap
  // would meet a finished form.
  const release = await holdAnswers(page, '/auth/register');
  await create(page).dblclick();
  await expect(create(page)).toHaveAttribute('aria-busy', 'true');
  release();
  await expect(page).toHaveURL('/family-ready');
  expect(await service.requests('/auth/register')).toHaveLength(1);
});

test('a tap made while the family was being created doesn’t leave the next screen unread', async ({
  page,
}) => {
  await answer(page, 'vera@pochta.example');
  // Not by a tap: a second one within 0.8 s is ignored on any screen.
  await create(page).press('Enter');
  await expect(page).toHaveURL('/family-ready');
  const start = page.getByRole('button', { name: 'Начать пользоваться' });
  // The forced tap comes as soon as the screen appears and must be ignored. The plain click after
  // it waits until the button accepts pointers, and that one leads on.
  await start.click({ force: true });
  await start.click();
  await expect(page).toHaveURL('/today');
});

test('a second tap doesn’t skip a question, and opens no other tab than Today', async ({
  page,
}) => {
  await page.goto('/create-family?family=Дом');
  await field(page, 'Имя').fill('Вера');
  // Enter answers the name, and the forced tap then falls on the «Дальше» of the next question. It
  // must not pass over the roles, so «Мама» is still there to choose.
  await field(page, 'Имя').press('Enter');
  await page.getByRole('button', { name: 'Дальше' }).click({ force: true });
  await expect(page.getByRole('checkbox', { name: 'Мама' })).toBeVisible();

  await field(page, 'Имя').waitFor({ state: 'detached' });
  const back = page.getByRole('button', { name: 'Назад' });
  await page.getByRole('checkbox', { name: 'Папа' }).click();
  await back.click();
  // A question that was answered needn't be read again.
  await field(page, 'Имя').press('Enter');
  // The same quick tap as before, but «Папа» was already chosen here, so it is accepted and the
  // colours appear.
  await page.getByRole('button', { name: 'Дальше' }).click({ force: true });
  await expect(page.getByRole('radio', { name: 'Цвет 4' })).toBeVisible();
  // Twice back, from the colours over the roles to the name, where `introduceVera` has to begin.
  await back.click();
  await back.click();
  await introduceVera(page);
  await create(page).click();
  await page.getByRole('button', { name: 'Начать пользоваться' }).press('Enter');
  const lists = page.getByRole('tab', { name: 'Списки' });
  // This tap falls on the tab bar just as it appears. Today stays selected, and the later plain
  // click on the same tab works.
  await lists.click({ force: true });
  await expect(page.getByRole('tab', { name: 'Сегодня' })).toHaveAttribute('aria-selected', 'true');
  await lists.click();
  await expect(page).toHaveURL('/lists');
});

test('a retry after a lost response opens the family that was already created', async ({
  page,
  service,
}) => {
  await answer(page, 'vera@pochta.example');
  // The service registers the family, but the connection is cut before the answer arrives. The
  // address is taken from then on, so the retry succeeds only if it is recognised as the same
  // registration.
  await service.spoil({ path: '/auth/register', connection: 'cut', carriedOut: true });
  await create(page).click();
  await expect(page.getByRole('alert')).toBeVisible();
  await create(page).click();
  await expect(page).toHaveURL('/family-ready');
});

test('without a connection the form shows an error and keeps the answers', async ({
  page,
  service,
}) => {
  await answer(page, 'vera@pochta.example');
  await service.stop();
  await create(page).click();
  await expect(page.getByRole('alert')).toBeVisible();
  await service.start();
  // Nothing is filled in again before this click, so reaching the next screen shows that the
  // answers were kept.
  await create(page).click();
  await expect(page).toHaveURL('/family-ready');
});

test('opening the linked documents doesn’t change the consent, which «Создать» requires', async ({
  page,
  context,
}) => {
  // The route is set on the context because the links open new tabs, which a route on `page`
  // wouldn't cover. The documents are answered here with an empty body.
  await context.route(/tamiro.example/, (route) => route.fulfill({ body: '' }));
  await answer(page, 'vera@pochta.example');
  for (const [link, address] of [
    ['полного текста согласия', /\/consent$/],
    ['Политики', /\/privacy$/],
  ] as const) {
    // Starts to wait before the click, since a tab that opened earlier than the wait would be
    // missed.
    const opened = page.waitForEvent('popup');
    await page.getByRole('link', { name: link }).click();
    expect((await opened).url()).toMatch(address);
  }
  await expect(consent(page)).toBeChecked();
  // A click goes to the middle of an element by default. This one goes near the corner of the
  // text, and must still switch the box.
  await page.getByText('Мне исполнилось 18 лет').click({ position: { x: 5, y: 5 } });
  await expect(consent(page)).not.toBeChecked();
  await expect(create(page)).toBeDisabled();
});

test('the code from the e-mail is submitted as soon as it is complete, typed or pasted', async ({
  page,
  service,
  context,
}) => {
  await answer(page, 'vera@pochta.example');
  await create(page).click();
  const code = field(page, 'Код из письма');
  // The letter and the space are dropped, which leaves six zeros. That completes the code, so it
  // is sent without a button, refused, and the field is emptied.
  await code.pressSequentially('00a0 000');
  await expect(page.getByRole('alert')).toBeVisible();
  await expect(code).toHaveValue('');

  const right = (await service.letters())[0]?.code ?? '';
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  const pasteOf = async (text: string) => {
    // The text is passed as an argument because the function runs in the browser, where the
    // variables of the test don't exist.
    await page.evaluate((copied) => navigator.clipboard.writeText(copied), text);
    await page.getByRole('button', { name: 'Вставить код' }).click();
  };
  await pasteOf('Спасибо!');
  await expect(page.getByRole('alert')).toHaveText('Не вижу кода — скопируй его из письма');
  // The code is split in the middle of a sentence, as 123456 would become «123 456», and has to be
  // put together again from the pasted text.
  await pasteOf(`Твой код: ${right.slice(0, 3)} ${right.slice(3)}, он ждёт сутки`);
  await expect(page.getByText('Почта подтверждена')).toBeVisible();
  // One request for the zeros and one for the right code. The pasted text without a code was
  // turned down on the page.
  expect(await service.requests('/auth/email/verify-code')).toHaveLength(2);
});

test('«Отправить снова» is disabled for as long as the service says', async ({ page, service }) => {
  await answer(page, 'vera@pochta.example');
  await create(page).click();
  // Spoils one answer: the first tap is told to wait 4 seconds, so the countdown begins below
  // 0:10. The second tap gets the service's own answer, with a wait in the twenties or thirties.
  await service.spoil({ path: '/auth/email/resend', status: 429, retryAfterSec: 4 });
  await page.getByRole('button', { name: 'Отправить снова' }).click();
  await expect(page.getByRole('button', { name: /Снова через 0:0\d/ })).toBeDisabled();
  await page.getByRole('button', { name: 'Отправить снова' }).click();
  await expect(page.getByRole('button', { name: /Снова через 0:[23]\d/ })).toBeDisabled();
  // One letter from the registration and one from the second tap. The refused tap sent none.
  expect(await service.letters()).toHaveLength(2);
});

test('a family name given in the onboarding story is not asked for again', async ({ page }) => {
  await page.goto('/create-family?family=Дом');
  await expect(field(page, 'Имя')).toBeFocused();
  // The name question comes first here, yet the family name lies behind it, filled in and open to
  // change.
  await page.getByRole('button', { name: 'Назад' }).click();
  await expect(field(page, 'Название семьи')).toHaveValue('Дом');
  await page.getByRole('button', { name: 'Назвать «Наша семья»' }).click();
  await expect(field(page, 'Название семьи')).toHaveValue('Наша семья');
});

test('a double tap on «Дальше» answers only one question', async ({ page }) => {
  await page.goto('/create-family?family=Дом');
  await field(page, 'Имя').fill('Вера');
  await page.getByRole('button', { name: 'Дальше' }).dblclick();
  // This is the question right after the name. Had both taps counted, the page would have tried to
  // go past it.
  await expect(page.getByRole('heading', { name: 'Как тебя называют в семье?' })).toBeVisible();
});

test('the error of a refused new address is visible above an open keyboard', async ({
  page,
  service,
}) => {
  await answer(page, 'vera@pochta.example');
  await create(page).click();
  // A low window stands for the space that an open keyboard leaves.
  await page.setViewportSize({ width: 360, height: 380 });
  await page.getByRole('button', { name: 'Сменить почту' }).click();
  await field(page, 'Новая почта').fill('anna@tamiro.example');
  await service.spoil({ path: '/auth/email/change', status: 409, message: 'Почта занята' });
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Почта занята');
  // A ratio of 1 asks for the whole message to be in view, not just its edge.
  await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
  await expect(field(page, 'Новая почта')).toBeFocused();
});

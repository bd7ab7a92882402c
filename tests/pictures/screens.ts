/*
 * Lists the screens outside the settings, from the first start through founding or joining a
 * family to signing in, a new password and the tabs. In most entries `before` prepares the service
 * and the session, then the route opens, and `after` taps or types up to the state to be shown.
 * The helpers below the list either return such a function, as `press`, `silence` and
 * `answerQuestions` do, or are one themselves. State on the service has to be ready before the
 * route opens, because the screen reads it while loading.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT, DEMO_FAMILY_CODE } from '../../service/demo/demoFamily';
import type { FamilyService } from '../familyService';
import { keepSession, signIn } from '../people';
import type { Picture } from './picture';

/**
 * Used in two ways: `answerQuestions` types these values into the form, and `foundFamily` sends
 * them to the service without any form.
 */
const FOUNDER = { familyName: 'Ковалёвы', displayName: 'Вера', email: 'vera@pochta.example' };

/** The app's screens, in the order in which a person meets them. */
export const screenPictures: Picture[] = [
  { name: 'start', route: '/join' },
  {
    name: 'start: no connection, and no data on the phone',
    route: '/',
    // The session comes first and the fault second, so the app opens with a session whose check
    // gets no useful answer.
    before: async (page, service) => {
      await signIn(page, service);
      await silence('/auth/me')(page, service);
    },
  },
  { name: 'new family: its name', route: '/create-family' },
  ...['own name', 'aliases', 'colour', 'address', 'password'].map((question, index) => ({
    name: `new family: ${question}`,
    route: '/create-family',
    after: answerQuestions(index + 1),
  })),
  { name: 'new family: code of the letter', route: '/family-ready', before: foundFamily },
  { name: 'invite: no code yet', route: '/invite' },
  { name: 'invite', route: '/join?code=SEMYA2' },
  { name: 'invite: dead code', route: '/invite?code=ABCDEF' },
  { name: 'invite: how old', route: '/invite?code=SEMYA2', after: press('Дальше') },
  {
    name: 'invite: about',
    route: '/invite?code=SEMYA2&a=крёстная',
    // The age question stands before the name field, so the name can be filled in only after both
    // taps. One more tap on «Дальше» then leads to the screen in the picture.
    after: async (page) => {
      await press('Дальше', 'Мне уже есть 18')(page);
      await page.getByLabel('Твоё имя').fill('Максимилиан Вячеславович');
      await press('Дальше')(page);
    },
  },
  { name: 'invite: own code of a child', route: '/invite?code=LEVA22' },
  { name: 'invite: member of another family', route: '/join?code=SEMYA2', before: foundFamily },
  { name: 'invite: member of the same family', route: '/join?code=SEMYA2', before: signIn },
  { name: 'child waits', route: '/child-wait', before: silence('/auth/child-requests/status') },
  { name: 'joined', route: '/joined', before: signInToLargeFamily },
  { name: 'family ready', route: '/family-ready', before: signInToLargeFamily },
  {
    name: 'family ready: call an adult',
    route: '/family-ready',
    before: signInToLargeFamily,
    after: press('Добавить в семью взрослого или ребёнка', 'Взрослого — войдёт по ссылке'),
  },
  {
    name: 'family ready: add a child',
    route: '/family-ready',
    before: signInToLargeFamily,
    after: press('Добавить в семью взрослого или ребёнка', 'Ребёнка — с твоим согласием'),
  },
  { name: 'sign in: address', route: '/login' },
  { name: 'sign in: wrong password', route: '/login', after: mistypePassword },
  {
    name: 'sign in: forgotten password',
    route: '/login',
    // `mistypePassword` returns once the alert is there, so this button is pressed on a form that
    // has already refused a password.
    after: async (page) => {
      await mistypePassword(page);
      await page.getByRole('button', { name: 'Не помню пароль' }).click();
    },
  },
  { name: 'forgotten password', route: '/forgot-password' },
  { name: 'new password', route: `/reset?token=${'a'.repeat(43)}`, before: trustResetLinks },
  { name: 'new password: spent link', route: `/reset?token=${'a'.repeat(43)}` },
  {
    name: 'new password: perhaps saved',
    route: `/reset?token=${'a'.repeat(43)}`,
    // Only the first check of the link fails.
    before: (_page, service) => service.spoil({ path: '/auth/password/reset-check', status: 500 }),
    // Both fields get the same text, so that the form finds no mismatch and the saving really
    // starts.
    after: async (page) => {
      await page.getByLabel('Новый пароль').fill('новый пароль');
      await page.getByLabel('Повтори пароль').fill('новый пароль');
      await press('Сохранить и войти')(page);
    },
  },
  { name: 'address: dead link', route: '/verify' },
  { name: 'messenger link: another member', route: '/enter?token=any', before: signIn },
  {
    name: 'messenger link: no answer',
    route: '/enter?token=any',
    before: silence('/auth/app-enter'),
  },
  {
    name: 'Telegram',
    route: '/joined',
    before: signIn,
    after: (page) => page.getByRole('button', { name: /Связать/ }).click(),
  },
  { name: 'Lists', route: '/lists', before: signIn },
  { name: 'tabs: the family is to be deleted', route: '/lists', before: planDeletion },
  {
    name: 'tabs: no connection',
    route: '/lists',
    before: signIn,
    // The tabs have to be there before the service stops, or the picture would show a failed start
    // and not a lost connection.
    after: async (page, service) => {
      await page.getByRole('tab', { name: 'Списки' }).waitFor();
      // A late response to a request of the start would close the banner again.
      await page.waitForTimeout(1000);
      await service.stop();
      // The banner is the proof that the app has noticed the loss, so the screenshot waits for it.
      await page.getByRole('button', { name: /^Нет связи/ }).waitFor();
    },
  },
  { name: 'no such page', route: '/nowhere' },
];

/** Answers the first questions about a new family. Questions without a field are skipped. */
function answerQuestions(count: number) {
  // The position in this list is the position of the question, and null marks one without a field.
  // With a count of 3 the two names are filled in, the third question is passed as it is, and the
  // screenshot shows the fourth, the colour.
  const answers = [FOUNDER.familyName, FOUNDER.displayName, null, null, FOUNDER.email];
  return async (page: Page) => {
    for (const answer of answers.slice(0, count)) {
      // «Дальше» is pressed with or without an answer, since a question without a field still has
      // a screen of its own to leave.
      if (answer) await page.getByRole('textbox').fill(answer);
      await press('Дальше')(page);
    }
  };
}

/** Вера's e-mail address isn't confirmed yet. */
async function foundFamily(page: Page, service: FamilyService) {
  // Registers through the service's client, so the pictures that need a founder don't depend on
  // the forms. The token from the answer then becomes the browser's session.
  const { body } = await service.client.send('POST /auth/register', {
    body: { ...FOUNDER, password: 'parol-very', consentGranted: true, requestKey: 'a'.repeat(32) },
  });
  await keepSession(page, body.token);
}

/**
 * The address and the password are asked one after the other: the first Enter brings up the
 * password field, the second sends the form. Waiting for the alert keeps the screenshot from being
 * taken before the refusal arrives.
 */
async function mistypePassword(page: Page) {
  await page.getByRole('textbox', { name: 'Почта' }).fill(DEMO_ACCOUNT.email);
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: 'Пароль' }).fill('wrong-password');
  await page.keyboard.press('Enter');
  await page.getByRole('alert').waitFor();
}

/** The check of the link fails, and then the form shows. */
function trustResetLinks(_page: Page, service: FamilyService) {
  return service.spoil({ path: '/auth/password/reset-check', status: 500 });
}

async function planDeletion(page: Page, service: FamilyService) {
  // The same token plans the deletion and opens the app, so the browser belongs to the member who
  // asked for it.
  const token = await service.client.signIn();
  await service.client.send('POST /families/current/deletion', { token, body: {} });
  await keepSession(page, token);
}

/** A family of six, with a very long name. */
async function signInToLargeFamily(page: Page, service: FamilyService) {
  // Both people join before the sign-in, so the first load already finds them in the family.
  for (const displayName of ['Максимилиан Вячеславович', 'Екатерина']) {
    const body = { code: DEMO_FAMILY_CODE, displayName, consentGranted: true };
    await service.client.send('POST /auth/join', { body });
  }
  await signIn(page, service);
}

function silence(path: string) {
  // With `times: null` the fault doesn't wear off after the first request, so a retry by the app
  // gets 503 as well.
  return (_page: Page, service: FamilyService) => service.spoil({ path, status: 503, times: null });
}

/**
 * Taps the buttons in the given order. A click waits for its button to appear, so one call can
 * lead through several screens. A string matches any part of a label, regardless of case, so it
 * must fit just one button on the screen or Playwright refuses the click.
 */
function press(...names: string[]) {
  return async (page: Page) => {
    for (const name of names) await page.getByRole('button', { name }).click();
  };
}

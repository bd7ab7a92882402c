/*
 * Describes pictures of the family's memory, both as a card on the family screen and as a screen
 * of its own. The page is signed in first; then a preparation talks to the service through a
 * separate conversation, and at last `next` drives the screen. Unless a scene brings its own
 * preparation, `largeFamily` runs, and several scenes look for the long-named person it plants.
 */
import type { Page } from '@playwright/test';
import { DEMO_FAMILY_CODE } from '../../../service/demo/demoFamily';
import { type Conversation, conversationOf } from '../../../service/testing/conversation';
import { forgetAll, memoryOn } from '../../family/memoryScreen';
import type { FamilyService } from '../../familyService';
import { signIn } from '../../people';
import type { Picture } from '../picture';

const LONG_NAME = 'Апполинария Константиновна Преображенская-Задунайская, соседка с пятого этажа';
const LONG_TEXT =
  'Поливает цветы и кормит кота, когда мы в отъезде. Запасные ключи у неё. Звонить лучше до ' +
  'девяти вечера и на домашний, мобильный она не слышит. Любит зефир и не любит, когда благодарят.';

async function largeFamily(anna: Conversation, service: FamilyService) {
  // Both newcomers join with the same code, so it has to admit more than one person. The calls
  // carry no token.
  for (const displayName of ['Максимилиан Вячеславович', 'Екатерина']) {
    const body = { code: DEMO_FAMILY_CODE, displayName, consentGranted: true };
    await service.client.send('POST /auth/join', { body });
  }
  // Both entries are about this member, although it is Anna's conversation that writes them.
  const his = { subjectMemberId: 'demo-konstantin' };
  await anna.call('POST /memory', { ...his, kind: 'PERSON', label: LONG_NAME, text: LONG_TEXT });
  await anna.call('POST /memory', {
    ...his,
    kind: 'FACT',
    text: 'Мечтает о спиннинге — подарить на день рождения',
    visibility: 'PRIVATE',
  });
}

type Scene = {
  route?: string;
  first?: (anna: Conversation, service: FamilyService) => Promise<unknown>;
  next: (
    memory: ReturnType<typeof memoryOn>,
    page: Page,
    service: FamilyService,
  ) => Promise<unknown>;
};

/**
 * A scene's `first` replaces `largeFamily` and doesn't add to it, so `LONG_NAME` can't be expected
 * in pictures that use `forgetAll` or `spoiled`.
 */
const picture = (
  name: string,
  { route = '/memory', first = largeFamily, next }: Scene,
): Picture => ({
  name: `memory: ${name}`,
  route,
  async before(page, service) {
    // Signing in before `first` keeps planted faults out of the sign-in. The conversation gets a
    // token of its own and doesn't borrow the page's session.
    await signIn(page, service);
    await first(conversationOf(service.client, await service.client.signIn()), service);
  },
  after: (page, service) => next(memoryOn(page), page, service),
});

/**
 * The conversation is accepted only to fit the signature of `first`, where the service comes
 * second.
 */
const spoiled = (fault: object) => (_anna: Conversation, service: FamilyService) =>
  service.spoil({ path: '/memory', times: null, ...fault });

/**
 * The words complete the name of the row: `showCard('7')` looks for `Память семьи: 7`. The card is
 * centred, so its surroundings show above and below.
 */
const showCard = (words: string) => (memory: ReturnType<typeof memoryOn>) =>
  memory.row(`Память семьи: ${words}`).evaluate((card) => card.scrollIntoView({ block: 'center' }));

export const memoryPictures: Picture[] = [
  picture('card', { route: '/family', next: showCard('7') }),
  picture('card, empty', { route: '/family', first: forgetAll, next: showCard('Скажи') }),
  picture('full', { next: ({ row }) => row('Аллергия').waitFor() }),
  picture('people', {
    route: '/memory?filter=people',
    next: ({ row }) => row(LONG_NAME).waitFor(),
  }),
  picture('empty', { first: forgetAll, next: ({ button }) => button('Запомнить').waitFor() }),
  picture('loading', {
    first: spoiled({ connection: 'stall' }),
    // The button for adding and the loading mark have to be there together, since the stalled
    // answer holds back only the entries.
    async next({ add }, page) {
      await add.waitFor();
      await page.getByLabel('Загрузка').waitFor();
    },
  }),
  picture('failed', {
    first: spoiled({ status: 500, message: 'Что-то сломалось, уже чиним' }),
    // A part of the planted message is enough, as `getByText` matches substrings.
    next: (_memory, page) => page.getByText('Что-то сломалось').waitFor(),
  }),
  picture('a new fact', {
    async next({ add, text }) {
      await add.click();
      await text.click();
    },
  }),
  picture('sheet', {
    route: '/memory?filter=people',
    async next({ row, text }) {
      await row(LONG_NAME).click();
      // A trial click waits until the field is visible, stable and able to take a click, but
      // doesn't press it. The sheet has then stopped moving and the field has no focus.
      await text.click({ trial: true });
    },
  }),
  picture("offline, sheet of another's", {
    // The row is opened and the text typed while the service still answers; only the saving meets
    // the stopped service. The pattern accepts a message about either the internet or the
    // connection.
    async next({ row, text, inSheet, sheet }, _page, service) {
      await row('ночником').click();
      await text.fill('Засыпает только с ночником и зайцем');
      await service.stop();
      await inSheet('Сохранить').click();
      await sheet.getByText(/интернет|связ/i).waitFor();
    },
  }),
];

/*
 * Describes pictures of a member's card, each as a route with two hooks. `before` resets the
 * service to `MONDAY`, lets the scene change the family and only then signs in; `after` drives the
 * card to the wanted state. Scenes are put together from small factories that return functions of
 * the service or of the card, so one preparation such as `fillUp` serves several pictures.
 */
import { ANNA, type Card, cardOn, KONSTANTIN, LEVA, LIZA } from '../../family/card';
import { askAnnaTo, MEMBERS } from '../../family/door';
import type { FamilyService } from '../../familyService';
import { asAnna, MONDAY, signInAs, type Who } from '../../people';
import { HOMEWORK, march, plan } from '../../records';
import type { Picture } from '../picture';

type Scene = {
  who?: Who;
  first?: (service: FamilyService) => Promise<unknown>;
  next: (card: Card, service: FamilyService) => Promise<unknown>;
};

const picture = (name: string, route: string, { who = 'Анна', first, next }: Scene): Picture => ({
  name: `member card: ${name}`,
  route,
  async before(page, service) {
    await service.reset(MONDAY);
    await first?.(service);
    await signInAs(who, page, service);
  },
  after: (page, service) => next(cardOn(page), service),
});

/** Waits for the words, and scrolls them to the top of the screen. */
const from = (words: string) => (card: Card) =>
  card
    .text(words)
    .first()
    .evaluate((element) => element.scrollIntoView());

/**
 * Puts a wait for the balance in front of `next`. With no argument the balance itself is the whole
 * condition of the picture.
 */
const withStars =
  (next?: Scene['next']): Scene['next'] =>
  async (card, service) => {
    await card.balance.waitFor();
    await next?.(card, service);
  };

/**
 * `first()` is needed because waiting on a locator that matches several elements is an error in
 * Playwright.
 */
const shows = (words: string | RegExp) => (card: Card) =>
  card.page.getByText(words).first().waitFor();

/**
 * Stops at the open sheet without answering it, so the picture shows the question and the member
 * stays as they were.
 */
const asks = (row: string) => async (card: Card) => {
  await card.button(row).click();
  await card.sheet.waitFor();
};

/**
 * Breaks the rewards and the memory together. The fault is spread last, so it may also override
 * `path` or `times`.
 */
const spoiled = (fault: object) => (service: FamilyService) =>
  Promise.all(
    ['/rewards', '/memory'].map((path) => service.spoil({ path, times: null, ...fault })),
  );

const LONG = 'Разобрать все игрушки в детской и отнести лишние на антресоль к бабушке';

async function fillUp(service: FamilyService) {
  const prize = { title: 'Поездка в аквапарк всей семьёй на целые выходные', price: 1000 };
  await asAnna(service, 'POST /rewards/prizes', { ...prize, repeatable: false });
  // The new prize is found by reading the list again, and `at(-1)` counts on it being listed last.
  // The request below takes `prizes[0]`, so the goal and the requested prize differ as long as
  // other prizes exist.
  const { prizes } = await asAnna(service, 'GET /rewards');
  await asAnna(service, 'POST /rewards/goal', { memberId: 'demo-leva', prizeId: prizes.at(-1).id });
  // Eight separate calls give the history eight changes of both signs. They add up to 100 stars
  // (123 given, 3 taken), a tenth of the price of the goal.
  for (const delta of [20, 20, -2, 20, 20, 20, 3, -1]) {
    await asAnna(service, 'POST /rewards/bonus', { memberId: 'demo-leva', delta });
  }
  await asAnna(service, 'POST /rewards/requests', { memberId: 'demo-leva', prizeId: prizes[0].id });
  await plan(service, [
    { ...HOMEWORK, title: LONG, rewardStars: 10 },
    { ...HOMEWORK, startsAt: march(3, 18), repeat: { weekdays: [1, 3], endsOn: null } },
    { title: 'Позвонить бабушке', participantIds: ['demo-leva'] },
    { ...HOMEWORK, title: `${LONG} Вере`, participantIds: ['demo-elizaveta'] },
  ]);
}

async function emptyOut(service: FamilyService) {
  await plan(service, []);
  // The list is fetched once, before the loop, so deleting prizes doesn't disturb the iteration.
  for (const { id } of (await asAnna(service, 'GET /rewards')).prizes) {
    await asAnna(service, `DELETE /rewards/prizes/${id}`);
  }
  // The delta is fixed and not computed from the balance, so it has to match the stars this child
  // starts with for the picture without stars to hold.
  await asAnna(service, 'POST /rewards/bonus', { memberId: 'demo-elizaveta', delta: -4 });
}

export const memberPictures: Picture[] = [
  picture('a child', LEVA, { next: withStars() }),
  picture('their own, of a child', LEVA, { who: 'Лёва', next: withStars() }),
  picture('long goal', LEVA, { first: fillUp, next: withStars() }),
  picture('tasks', LEVA, { first: fillUp, next: from('Задания') }),
  picture('history', LEVA, { first: fillUp, next: from('История звёзд') }),
  picture('no tasks, prizes or stars', LIZA, { first: emptyOut, next: withStars() }),
  picture('memory, nicknames, management', LEVA, { next: withStars(from('ЧТО ТАМИРО ЗНАЕТ')) }),
  picture('an adult', KONSTANTIN, { next: shows(/^\d+ сведени|^Пока ничего/) }),
  picture('their own, of an adult', ANNA, { next: shows(/^\d+ сведени|^Пока ничего/) }),
  picture('make a child?', KONSTANTIN, { next: asks('Сделать ребёнком') }),
  picture('remove?', KONSTANTIN, { next: asks('Убрать из семьи') }),
  picture('asked', ANNA, {
    who: 'Константин',
    first: (service) => askAnnaTo(service, 'be a child'),
    async next(card) {
      await card.confirm('Сделать ребёнком', 'Да, ребёнок');
      // The scroll is also a wait: it holds until the line is on the page, which keeps the picture
      // from being taken before the confirmation has had its effect.
      await card.page.getByText(/^Просьба ушла/).scrollIntoViewIfNeeded();
    },
  }),
  picture('loading', LEVA, { first: spoiled({ connection: 'stall' }), next: shows('Ребёнок') }),
  picture('failed', LEVA, {
    first: spoiled({ status: 500, message: 'Сломалось' }),
    next: shows('Сломалось'),
  }),
  picture('offline', LEVA, {
    next: withStars(async (card, service) => {
      // The tasks must have arrived before the service stops, or the card would show a failed load
      // and not a failed press.
      await card.tasks.first().waitFor();
      await service.stop();
      await card.button('Добавить 3 звезды').click();
      await card.page.getByRole('alert').waitFor();
    }),
  }),
  picture('gone', LEVA, {
    // Anna is the one who signs in here, so her session is unaffected and only the route points at
    // a member who no longer exists.
    first: (service) => asAnna(service, `DELETE ${MEMBERS}/demo-leva`),
    next: shows('Этого участника уже нет'),
  }),
];

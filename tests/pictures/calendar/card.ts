/*
 * Describes the pictures of a record's card. `picture` turns a record and an optional scene into
 * the two steps of a `Picture`: one fills the service and signs a member in, the other opens the
 * card by a notification and brings it to the state to be shown. The scenes end by waiting for
 * something on the screen, or scroll to it, so that no picture is taken halfway through a change.
 */
import type { Page } from '@playwright/test';
import { CHESS, cardOn, DISHES, FEAST, tellTamiro } from '../../calendar/recordCard';
import type { FamilyService } from '../../familyService';
import { ADDRESS, choresOn } from '../../lists/chores';
import { askAsAnna, signInAs, type Who } from '../../people';
import { ANY_RECORD, HOMEWORK, march, plan, type Wish } from '../../records';
import { happen } from '../../shell/happen';
import type { Picture } from '../picture';

type Scene = {
  who?: Who;
  /**
   * Runs when the records exist but before anybody signs in, so a fault set here can't hinder
   * their creation and is in place when the card asks for its record.
   */
  first?: (service: FamilyService) => Promise<unknown>;
  /**
   * Replaces the usual wait for the title, so a scene has to wait for its own content.
   */
  next?: (card: ReturnType<typeof cardOn>, page: Page, service: FamilyService) => Promise<unknown>;
};

/** Opens the card from the lists, since its route contains the id of the new record. */
function picture(name: string, record: Wish, { who = 'Анна', first, next }: Scene = {}): Picture {
  // `before` fills it in and `after` reads it, so they must run in this order. Each picture has
  // its own.
  let id: string | undefined;
  return {
    name: `card: ${name}`,
    route: ADDRESS,
    async before(page, service) {
      [id] = await plan(service, [record, { title: 'Другое дело' }]);
      await first?.(service);
      await signInAs(who, page, service);
    },
    async after(page, service) {
      // The list has to be there before the tap. The second record serves as its sign, whatever
      // the first one is.
      await choresOn(page).row('Другое дело').waitFor();
      await happen(page, 'notification-tap', { id, data: { url: `/today/${id}` } });
      const card = cardOn(page);
      await (next ? next(card, page, service) : card.title(record.title).waitFor());
    },
  };
}

const withPurchases = (service: FamilyService) =>
  tellTamiro(service, 'Купить торт, свечи и шарики к празднику');

const broken = (service: FamilyService) =>
  service.spoil({ path: ANY_RECORD, times: null, status: 500, message: 'Что-то сломалось' });

/**
 * Whatever isn't named after the spread stays as in `FEAST`.
 */
const LONG: Wish = {
  ...FEAST,
  title: 'Торжественное мероприятие по случаю окончания художественной школы с вручением дипломов',
  startsAt: march(4, 23),
  endsAt: march(7, 12),
  location: 'Дворец детского и юношеского творчества, Краснопролетарская улица, 16, строение 3',
  description:
    'Взять сменную обувь и папку с рисунками.\nВход со двора, сказать, что к Марии Ивановне.',
  participantIds: ['demo-konstantin', 'demo-elizaveta'],
  reminderOffsetsMin: [1440, 120, -481],
};

export const cardPictures: Picture[] = [
  picture(
    'event',
    { ...FEAST, description: 'Взять сменку' },
    {
      first: withPurchases,
      async next(card) {
        await card.box('Куплено: Свечи').click();
        // The label changes with the tick, so this waits until the purchase is shown as bought.
        await card.box('Вернуть в список: Свечи').waitFor();
        await card.text('Елизавета и ещё 2').scrollIntoViewIfNeeded();
      },
    },
  ),
  picture('long texts', LONG),
  picture('lesson', CHESS),
  picture('private, past', {
    ...FEAST,
    startsAt: march(2, 15),
    endsAt: march(2, 17),
    participantIds: ['demo-anna'],
    visibility: 'PRIVATE',
  }),
  picture('task, done', DISHES, {
    async next(card) {
      await card.box('Отметить выполненной').click();
      await card.text('Готово — семья видит отметку').waitFor();
    },
  }),
  picture('a child’s task', HOMEWORK, {
    who: 'Лёва',
    async next(card) {
      await card.box('Отметить выполненной').click();
      // Playwright refuses to wait for a locator with several matches, hence `last`.
      await card
        .text(/ждёт проверки/)
        .last()
        .waitFor();
    },
  }),
  picture('menu', CHESS, {
    async next(card) {
      await card.choose();
      await card.row('Поделиться').waitFor();
    },
  }),
  picture('delete question', FEAST, {
    first: withPurchases,
    // The question mentions purchases, so `first` has to add some.
    async next(card) {
      await card.choose('Удалить запись');
      await card.row(/Уйдут и покупки/).waitFor();
    },
  }),
  picture('series cancelled', CHESS, {
    async next(card) {
      await card.choose('Отменить всю серию', /Точно/);
      // Otherwise the menu could still cover the cancelled series.
      await card.menu.waitFor({ state: 'detached' });
    },
  }),
  picture('deleted on another phone', FEAST, {
    async next(card, page, service) {
      // Leaves the question open. The record has to disappear between the question and its answer,
      // so that the confirmation meets a record that no longer exists.
      await card.choose('Отменить запись');
      const ask = await askAsAnna(service);
      // A scene isn't given the id, but the card's address ends with it: `/today/abc` gives `abc`.
      await ask(`DELETE /events/${page.url().split('/').at(-1)}`);
      await card.row(/^Точно/).click();
      await card.row('Поделиться').waitFor({ state: 'detached' });
      await card.row('Закрыть').last().click();
      await card.menu.waitFor({ state: 'detached' });
    },
  }),
  picture('reminders', FEAST, {
    async next(card) {
      await card.button(/^Напомнить/).click();
      await card.row('Готово').waitFor();
    },
  }),
  picture('loading', FEAST, {
    first: (service) => service.spoil({ path: ANY_RECORD, times: null, connection: 'stall' }),
    // The request for the record stalls, so the scene waits for a button that doesn't depend on
    // its answer.
    next: (card) => card.button('Назад').waitFor(),
  }),
  picture('failed', FEAST, { first: broken, next: (card) => card.button('Повторить').waitFor() }),
  picture('only what the list knew', DISHES, {
    first: broken,
    // The fault and the wait are those of «failed»; only the record differs.
    next: (card) => card.button('Повторить').waitFor(),
  }),
];

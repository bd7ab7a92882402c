/*
 * Lists the pictures of edits to records, remembered facts and changed settings, each before and
 * after the user's decision. Decisions that belong to the history are made through `room.api`
 * before the chat opens, while refused, pending and late ones are pressed in the open chat. Late
 * ones depend on the clock, which is moved only after the answers have been made.
 */
import { MS_PER_DAY } from '../../../src/contracts/rules/zonedTime';
import { EVENTS } from '../../capture/line';
import { ACTIONS, REFUSED, type Room } from '../../chat/room';
import type { FamilyService } from '../../familyService';
import { holdAnswers } from '../../holdAnswers';
import { MONDAY } from '../../people';
import type { Picture } from '../picture';
import { conversation } from './conversation';

const LONG_FACT =
  'Константин Александрович по вторникам и четвергам работает из дома до позднего вечера, и звонить ему лучше после девяти';
const LONG_TITLE = 'Плавание в группе совершенствования мастерства у Марии Александровны';

/**
 * Adds 1.1 days, or 26.4 hours, to `MONDAY`, which leaves a margin over a full day for anything
 * asked at the start.
 */
const aDayLater = (service: FamilyService) =>
  service.moveClock(new Date(Date.parse(MONDAY) + MS_PER_DAY * 1.1).toISOString());

/** Sends a phrase before the chat opens, and acts on the first record of its answer. */
async function decide(
  room: Room,
  text: string,
  action: 'edit_apply' | 'edit_dismiss' | 'edit_undo',
) {
  const offer = await room.api.ask(text);
  // Only an `edit_offer` has candidates. For other answers, such as the one to `Купила хлеб`, the
  // id stays undefined, which does no harm because it is sent with `edit_apply` alone.
  const eventId = offer.type === 'edit_offer' ? offer.payload.candidates[0]?.eventId : undefined;
  await room.api.act(offer.id, action === 'edit_apply' ? { action, eventId } : { action });
}

/**
 * Presses every button of that name that is on the page when the list is taken.
 */
async function pressEach(room: Room, name: string) {
  // `all()` does not wait and would return an empty list on a page that is not ready.
  await room.button(name).first().waitFor();
  // Each locator in the list stands for a position, not for a fixed element. Going from last to
  // first, as in 2, 1, 0, keeps the remaining positions right even if a pressed button disappears.
  for (const pill of (await room.button(name).all()).reverse()) await pill.press('Enter');
}

/** Offers to edit, remembered facts and changed settings. */
export const editsPictures: Picture[] = [
  conversation('edit: one record', {
    said: ['Напоминай про стоматолога за 2 часа', 'Перенеси поездку на субботу в 12'],
  }),
  conversation('edit: series, refused', {
    said: [`Переименуй бассейн в ${LONG_TITLE}`],
    async after(room, service) {
      // The fault must be there before the press, which sends the change.
      await service.spoil(REFUSED);
      await room.press('Изменить запись');
    },
  }),
  conversation('edit: several', { said: ['Перенеси бассейн, поездку или утренник на 19:00'] }),
  conversation('edit: all, on its way', {
    said: ['Отмени все бассейны'],
    async after(room) {
      // Set after the offer has been answered, so that just the decision stays on its way.
      await holdAnswers(room.page, ACTIONS);
      await room.press(/^Применить ко всем/);
    },
  }),
  conversation('edit: made unasked', {
    said: ['Поездку перенесли на субботу', 'Купила хлеб', 'Удали заметку про размеры'],
  }),
  conversation('edit: too late', {
    said: ['Утренник отменяется', 'Убери яйца из покупок'],
    async after(room, service) {
      // The offers were made on Monday; the clock has to move before the undo buttons are pressed
      // for the undo to be late.
      await aDayLater(service);
      await pressEach(room, 'Отменить');
    },
  }),
  conversation('edit: decided', {
    // Goes through the outcomes one by one: applied, dismissed, undone after a later change, and
    // undone at once.
    async before(room) {
      await decide(room, 'Смени место поездки на Дача', 'edit_apply');
      await decide(room, 'Отмени бассейн', 'edit_dismiss');
      const moved = await room.api.ask('Стоматолога перенесли на пятницу');
      const [dentist] = moved.type === 'edit_offer' ? moved.payload.candidates : [];
      // Changes the record behind the back of the offer, between the edit and its undo, so the
      // undo meets a record that is no longer as the edit left it.
      await room.api.call(`PATCH ${EVENTS}/${dentist?.eventId}`, { location: 'Садовая' });
      await room.api.act(moved.id, { action: 'edit_undo' });
      await decide(room, 'Купила хлеб', 'edit_undo');
    },
  }),
  conversation('memory: writing', {
    // Allows motion, so that the card can be caught while it is being written.
    before: ({ page }) => page.emulateMedia({ reducedMotion: 'no-preference' }),
    async after(room) {
      // Five long facts follow the short one, six in all, so there is still text to write when the
      // first fact has appeared.
      const more = ['Утром', 'Днём', 'Вечером', 'Зимой', 'Летом'].map(
        (one) => `${one} ${LONG_FACT}`,
      );
      const card = await room.say(`Запомни: Лиза не ест рыбу; ${more.join('; ')}`);
      await card.getByText('Лиза не ест рыбу').waitFor();
    },
  }),
  conversation('memory: saved', {
    said: ['Запомни: аллергия на орехи', `Запомни: ключи у соседки; ${LONG_FACT}`],
  }),
  conversation('memory: undone, too late', {
    // The first fact is undone at once, while that is still allowed. The second stays, and its
    // undo is pressed in `after`, when the time has run out.
    async before(room) {
      const { id } = await room.api.ask(`Запомни: ${LONG_FACT}; кот боится пылесоса`);
      await room.api.act(id, { action: 'undo' });
      await room.api.ask('Запомни: Лиза не ест рыбу');
    },
    async after(room, service) {
      await aDayLater(service);
      await room.press('Отменить — не запоминать');
    },
  }),
  conversation('settings: changed, undone, changed again', {
    // Three answers come out of this: one already undone and two that still stand.
    async before(room) {
      const { id } = await room.api.ask('Присылай утреннюю сводку в 8');
      await room.api.act(id, { action: 'undo' });
      await room.api.ask('Тихие часы с 22 до 7');
      await room.api.ask('Выключи тихие часы; новые записи только мне; вечерний план в 20:30');
    },
    // More than one answer can carry this button, and a click needs a single match, so the first
    // is taken.
    after: (room) => room.button('Отменить — вернуть прежние настройки').first().click(),
  }),
];

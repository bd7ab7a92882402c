/*
 * Lists the pictures of proposal cards, from the first offer through refusal, correction and undo
 * to the decided state, and of the form that corrects them. Cards come from phrases the service
 * reads; `decide` settles them through the API before the chat opens, and `after` steps press
 * buttons in the open chat. Steps that expect a reply wait for its text or button, so that the
 * picture does not show the state before it.
 */
import { ACTIONS, NEVER_MS, type Room } from '../../chat/room';
import { MONDAY } from '../../people';
import { conversation } from './conversation';

const SIMPLE = 'Окулист в пятницу в 16:40';
const LONG =
  'Большой весенний праздник с мамой, папой, Лёвой и Лизой, спектаклем и чаепитием в субботу в 15, место: Дом детского творчества, второй этаж, актовый зал, взять сменную обувь и костюмы, купить торт, свечи и одноразовые тарелки, напомни за час и накануне в 20:00';
/**
 * The semicolon separates two records, so one phrase gives a card with several.
 */
const SEVERAL = 'Бассейн у Лёвы завтра в 9; Лизе полить цветы в среду в 18, за 2 звезды';
const SAVED = 'Напомни завтра в 11 полить фикус';

/**
 * Makes an `after` step out of button names, pressed in the order given: `pressing('Поправить',
 * 'Сохранить')` opens the form and then tries to save it.
 */
const pressing =
  (...names: (string | RegExp)[]) =>
  (room: Room) =>
    room.press(...names);

/** Waits until the rows are visible: the list hides them until it has scrolled to its end. */
const proposal: typeof conversation = (name, scene) =>
  conversation(name, {
    ...scene,
    async after(room, service) {
      // Until a row exists the expression is undefined, which counts as not yet, so the wait goes
      // on.
      await room.page.waitForFunction(() =>
        document
          .querySelector('[data-testid^="answer-"]')
          ?.checkVisibility({ opacityProperty: true }),
      );
      // Taken from `scene` and not from the spread above, because this `after` replaces the
      // scene's own.
      await scene.after?.(room, service);
    },
  });

/** Makes a card, and answers it before the chat opens. */
async function decide(room: Room, text: string, action: 'confirm' | 'reject' | 'edit') {
  // The result of the action is spread after `id`, so callers get the card's id together with
  // fields such as `clarificationId`.
  const { id } = await room.api.ask(text);
  return { id, ...(await room.api.act(id, { action })) };
}

export const proposalPictures = [
  proposal('proposal', { said: ['Каждую субботу в 11 бассейн у Льва'] }),
  proposal('proposal with everything', { said: [LONG] }),
  proposal('proposal of several', { said: [SEVERAL] }),
  proposal('proposal without a day', {
    said: ['Выпускной, дата уточняется; добавь задачу: кран на кухне, только для меня'],
  }),
  proposal('proposal for another year', {
    // The December record is confirmed first, so it already exists when the second card with the
    // same title is made for February.
    async before(room) {
      await decide(room, 'Диспансеризация Льва и Лизы 30 декабря в 12:30', 'confirm');
      await room.api.ask('Диспансеризация Льва и Лизы 26 февраля в 12:30');
    },
  }),
  proposal('proposal to replace', { said: ['Стоматолог в среду в 12'] }),
  proposal('proposal being added', {
    said: [SIMPLE],
    async after(room, service) {
      // Delays the action so long that the card stays in the state of being added; there is no
      // reply to wait for.
      await service.spoil({ path: ACTIONS, delayMs: NEVER_MS });
      await room.press('Добавить');
    },
  }),
  proposal('proposal refused', {
    said: [SIMPLE],
    async after(room, service) {
      await service.spoil({ path: ACTIONS, status: 500, message: 'Не получилось записать' });
      await room.press('Добавить');
      // The alert is the sign that the refusal has arrived.
      await room.page.getByRole('alert').waitFor();
    },
  }),
  proposal('proposal of a duplicate', {
    said: ['Родительское собрание завтра в 12'],
    async after(room) {
      // The first press does not add the record but brings up a question, and the button awaited
      // next belongs to it.
      await room.press('Добавить');
      await room.button('Не создавать').waitFor();
    },
  }),
  proposal('proposal asking who', {
    said: ['Забрать детей завтра в 17'],
    async after(room) {
      await room.press('Добавить');
      await room.button('Вся семья').waitFor();
    },
  }),
  proposal('proposal corrected by voice', {
    // Starts a correction and answers it with a second phrase. The answer is then given again
    // under the same id with its records marked as quoted from voice, since `ask` sends text.
    async before(room) {
      await decide(room, SIMPLE, 'edit');
      const entry = await room.api.ask('в субботу в 12, место: поликлиника № 3');
      // Narrows the type, so that `payload.records` can be read, and stops with the actual type if
      // the answer is no card.
      if (entry.type !== 'card') throw new Error(entry.type);
      const records = entry.payload.records.map((record) => ({
        ...record,
        sourceQuoteKind: 'voice' as const,
      }));
      await room.give({ id: entry.id, type: 'card', payload: { ...entry.payload, records } });
    },
  }),
  proposal('proposal saved at once', { said: [SAVED] }),
  proposal('proposal taken back', {
    said: [SAVED],
    async after(room) {
      await room.press('Отменить запись');
      await room.button('Не то время').waitFor();
    },
  }),
  proposal('proposal too late to undo', {
    said: [SAVED],
    async after(room, service) {
      // Two days of 86,400,000 ms put the clock 48 hours after `MONDAY`, past the time for
      // undoing.
      await service.moveClock(new Date(new Date(MONDAY).getTime() + 2 * 86_400_000).toISOString());
      await room.press('Отменить запись');
      await room.page.getByText('Уже не отменить').waitFor();
    },
  }),
  proposal('proposal closed', {
    // The edit opens a clarification with an id of its own. The cancel goes to that id, not to the
    // card's.
    async before(room) {
      const { clarificationId = '' } = await decide(room, SIMPLE, 'edit');
      await room.api.act(clarificationId, { action: 'cancel_clarification' });
    },
  }),
  proposal('proposals decided', {
    async before(room) {
      // Cuts the long phrase before the place, so it ends with `в субботу в 15`.
      await decide(room, LONG.slice(0, LONG.indexOf(', место')), 'confirm');
      await decide(room, SIMPLE, 'reject');
      const { id } = await decide(room, 'Стоматолог завтра в 12; каток завтра в 17', 'confirm');
      // `recordIndex` counts from zero, so the first of the two records is skipped after the card
      // has been confirmed.
      await room.api.act(id, { action: 'skip', recordIndex: 0 });
    },
  }),
  proposal('proposal reminders', {
    said: [SEVERAL],
    after: pressing(/^Напомню, как принято/),
  }),
  proposal('proposal form', {
    said: ['Маникюр у мамы завтра в 10:30'],
    after: pressing('Поправить'),
  }),
  proposal('proposal form of several', {
    said: [`${LONG}; Лизе полить цветы в среду`],
    after: pressing('Поправить', 'Лизе полить цветы'),
  }),
  proposal('proposal form too long', {
    said: ['Поход в субботу в 9, на два дня'],
    after: pressing('Поправить', 'Сохранить'),
  }),
];

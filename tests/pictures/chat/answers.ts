/*
 * Lists the pictures of the answers in the chat: agendas, digests, requests, purchases, notices
 * and feedback. Phrases in `said` are asked before the chat opens, `before` adds what no phrase of
 * Анна's brings about, and `after` acts in the open chat. Steps that need a refusal or an endless
 * wait set it up just before the press it is meant for, so that earlier actions still succeed.
 * Many scenes share the overlong texts, which show how rows wrap.
 */
import { DEMO_SECOND_ACCOUNT } from '../../../service/demo/demoFamily';
import { conversationOf } from '../../../service/testing/conversation';
import { raiseRequests } from '../../chat/requests';
import { ACTIONS, NEVER_MS, type Room, thinkFor } from '../../chat/room';
import type { FamilyService } from '../../familyService';
import { holdAnswers } from '../../holdAnswers';
import { FAMILY, MONDAY } from '../../people';
import type { Picture } from '../picture';
import { conversation } from './conversation';

const LONG = 'Безлактозное ультрапастеризованное молоко для бабушки только не в стекле';
const LONG_NAME = 'Александра-Мария Константиновна';

/**
 * Counts from the Monday on which each chat begins: `hoursOn(25)` is one day and one hour later.
 */
const hoursOn = (hours: number) => new Date(Date.parse(MONDAY) + hours * 3_600_000).toISOString();

/**
 * A button of the same name can stand under several answers, so the last one on the page is taken.
 * The locator is resolved anew at each call.
 */
const press = ({ page }: Room, name: string) => page.getByRole('button', { name }).last().click();
/**
 * Without a path the refusal applies to `ACTIONS`; feedback goes to another path, which its scene
 * has to pass.
 */
const refuse = (service: FamilyService, path = ACTIONS) =>
  service.spoil({ path, status: 429, message: 'Слишком часто, подожди минуту и попробуй снова' });

const requests = (room: Room, service: FamilyService) => raiseRequests(room, service, LONG_NAME);

/**
 * Makes news for Анна by acting as a second member of the family: she turns on the overlap
 * notices, and then the other account creates three records that she takes part in. Two of them
 * start at the same hour, one hour after `MONDAY`, and so overlap. The setting is changed first,
 * so it is already on when the overlap arises.
 */
async function news({ api }: Room, { client }: FamilyService) {
  await api.call('PATCH /families/members/self', { notifyOverlaps: true });
  const konstantin = conversationOf(client, await client.signIn(DEMO_SECOND_ACCOUNT));
  const startsAt = hoursOn(1);
  const records = [
    { recordType: 'TASK', title: 'Разобрать антресоли и отвезти лишнее на дачу', startsAt: null },
    { recordType: 'EVENT', title: 'Шиномонтаж', startsAt },
    { recordType: 'EVENT', title: 'Встреча с прорабом', startsAt, location: 'Новая квартира' },
  ];
  // The calls are awaited one by one, which keeps the order of the records. Each needs its own
  // `requestKey`: index 1 gives `app-` followed by 32 ones.
  for (const [index, record] of records.entries()) {
    await konstantin.call(`POST ${FAMILY}/events`, {
      ...record,
      participantIds: ['demo-anna'],
      visibility: 'FAMILY',
      requestKey: `app-${String(index).repeat(32)}`,
    });
  }
}

/**
 * Takes the latest answer, so it must run after the phrases of `said` have been answered.
 */
const askFeedback = async (room: Room) => room.hold(await room.lastAnswer());

/** Waits until the list is visible: it is transparent until its rows are measured. */
const scene: typeof conversation = (name, { after, ...rest }) =>
  conversation(`answers, ${name}`, {
    ...rest,
    // One visible row is enough. The check comes before the scene's own step, so that its presses
    // meet a list that is already shown.
    async after(room, service) {
      await room.page.waitForFunction(() =>
        [...document.querySelectorAll('[data-testid^="answer-"]')].some((row) =>
          row.checkVisibility({ opacityProperty: true }),
        ),
      );
      await after?.(room, service);
    },
  });

export const answersPictures: Picture[] = [
  scene('agenda', { said: ['Что в четверг?', 'Что у Лизы в планах?'] }),
  scene('free time', { said: ['Свободно через 4 дня?', 'Свободно завтра?'] }),
  scene('notes and nothing', {
    // Four copies of the long sentence make one note that cannot fit on a line.
    before: ({ api }) => api.call(`POST ${FAMILY}/notes`, { text: `${LONG}. `.repeat(4) }),
    said: ['Когда шахматы?', 'Что в заметках?'],
  }),
  scene('digest', { said: ['Сводка'] }),
  scene('digest, ticked and refused', {
    said: ['Сводка'],
    // The refusal is meant for the second tick only. Waiting until the other box is enabled lets
    // the first tick get through before the fault is set.
    async after(room, service) {
      await room.page.getByRole('checkbox', { name: 'Оплатить кружок' }).click();
      await room.page.getByRole('checkbox', { name: 'Сделать уроки', disabled: false }).waitFor();
      await refuse(service);
      await room.page.getByRole('checkbox', { name: 'Сделать уроки' }).click();
    },
  }),
  scene('evening plan', { said: ['План на завтра'] }),
  scene('requests', { before: requests }),
  scene('requests, decided and waiting', {
    before: requests,
    // The first request is decided to the end, and answers are held only after that. The second
    // press therefore stays waiting while the first shows its outcome.
    async after(room) {
      await press(room, 'Выдать');
      await room.page.getByText('Приз выдан.').waitFor();
      await holdAnswers(room.page, ACTIONS);
      await press(room, 'Не впускать');
    },
  }),
  scene('family news', { before: news }),
  scene('purchases', {
    said: ['Купить шарики к утреннику', `Купить сыр 300 г, кефир, ${LONG} и яблоки`],
  }),
  scene('kits', {
    said: ['Купить всё для борща, продукты для оливье по бабушкиному рецепту с курицей'],
  }),
  scene('a kit written out', {
    said: ['Купить всё для борща на 4 человека'],
    after: (room) => press(room, 'Расписать по позициям'),
  }),
  scene('purchases, undone and too late', {
    said: ['Купить кефир', `Купить ${LONG}, сыр и яблоки`],
    // Undoes the latest purchase and waits for the text that follows, then moves the clock 25
    // hours past `MONDAY` and tries again. The second press comes too late, and it goes to
    // whichever button is the last by then.
    async after(room, service) {
      await press(room, 'убрать из покупок');
      await room.page.getByText('и ещё 2').waitFor();
      await service.moveClock(hoursOn(25));
      await press(room, 'убрать из покупок');
    },
  }),
  scene('purchases without a list', {
    // These entries are given directly to the chat, with no phrase asked, which allows an empty
    // `items` list and a `kit_expanded` notice without its purchases.
    before: (room) =>
      room.give(
        { type: 'notice', payload: { reason: 'kit_expanded' } },
        { type: 'notice', payload: { reason: 'purchase_stored', items: [] } },
        { type: 'notice', payload: { reason: 'voice_empty' }, status: 'DONE' },
      ),
  }),
  scene('notices', { said: ['Ха-ха', 'Изобрази сбой', 'Код от калитки — 1945'] }),
  scene('replies and a question', {
    said: ['Как пригласить бабушку?', 'Как выключить уведомления?', 'Запиши окулиста'],
    async after(room, service) {
      await refuse(service);
      await press(room, 'закрыть вопрос');
    },
  }),
  scene('thinking', {
    said: ['Привет'],
    // The delay is set in the open chat, after the greeting has been answered, so only the pressed
    // question keeps thinking.
    async after(room, service) {
      await thinkFor(service, NEVER_MS);
      await press(room, 'Что завтра?');
    },
  }),
  scene('feedback', { said: ['Спасибо'], after: askFeedback }),
  scene('feedback in own words, refused', {
    said: ['Спасибо'],
    // The form has to be opened and filled first; the fault is set right before sending, on the
    // feedback path instead of the default one.
    async after(room, service) {
      await askFeedback(room);
      await press(room, 'Другое');
      await room.page.getByLabel('Своими словами').fill(LONG);
      await refuse(service, '/chat/deliveries/*/feedback');
      await press(room, 'Отправить');
    },
  }),
  scene('feedback, sent', {
    said: ['Спасибо'],
    async after(room) {
      await askFeedback(room);
      await press(room, 'Не те люди');
    },
  }),
];

import { afterEach, beforeEach, expect, jest, test } from '@jest/globals';
import { listen } from './device/events';
import { phone } from './device/phone';
import { bringTo } from './device/reactNative';
import { family } from './family';
import { type App, openApp } from './openApp';

/** Voice messages with a screen reader. The microphone would also record what that says. */
beforeEach(async () => {
  await family.signIn();
  phone.hasScreenReader = true;
  // The app has already asked about reminders.
  phone.vault.set('tamiro.push-preprompt', '1');
});

afterEach(() => void jest.useRealTimers());

const STOP = 'Готово, кнопка';

const PLACES = [
  { place: 'Today', doors: [], microphone: 'Сказать голосом' },
  { place: 'the line', doors: ['Спроси Тамиро'], microphone: 'Голос' },
  { place: 'the chat', doors: ['Чат с Тамиро'], microphone: 'Голосовое сообщение' },
];

/**
 * From now on, time passes in steps of 20 ms, which take longer on a busy machine. Real timers are
 * each late by another amount there: the microphone would open while the screen reader still speaks.
 */
const passTimeInSteps = () =>
  jest.useFakeTimers({
    now: Date.now(),
    advanceTimers: true,
    doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate', 'clearImmediate'],
  });
const wait = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

async function openPlace(doors: string[]) {
  const app = await openApp();
  passTimeInSteps();
  // Тамиро has a question on Today, and asks it once.
  await app.hear(/Засчитать/);
  for (const door of doors) await app.act(door);
  // A screen that has just opened is announced.
  await wait(3000);
  await app.listen();
  return app;
}

const isAt = (app: App, stop: string) =>
  app.waitFor(`the reader at «${stop}»`, () => app.focus()?.startsWith(stop));
const recordings = () => phone.nativeCallsOf('record').length;

test.each(PLACES)(
  '$place: the stop button is read before recording starts, and nothing after that',
  async (at) => {
    const app = await openPlace(at.doors);
    const isBack = () => isAt(app, at.microphone);

    // The microphone stays closed if «Готово» is pressed before it opens, or the app is left.
    await app.act(at.microphone);
    await isAt(app, STOP);
    await app.act('Готово');
    await isBack();
    await app.act(at.microphone);
    await isAt(app, STOP);
    bringTo('background');
    await wait(2500);
    bringTo('active');
    await isBack();
    expect(recordings()).toBe(0);

    await app.listen();
    let readAt = 0;
    listen('TalkBack.goTo', () => {
      readAt = Date.now();
    });
    await app.act(at.microphone);
    await app.waitFor('the microphone', () => recordings() === 1);
    expect(Date.now() - readAt).toBeGreaterThan(1900);
    expect(app.heard()).toEqual([STOP]);
    await wait(2000);
    expect(phone.nativeCalls.at(-1)).toEqual(['haptic', 'light']);
    expect(app.heard()).toEqual([]);

    await app.act('Готово');
    // Тамиро may be quicker than the announcement.
    await app.hear(/Отправлено|разбирает/);
  },
);

test.each(PLACES)('$place: a microphone that fails to open is announced', async (at) => {
  const app = await openPlace(at.doors);
  await app.act(at.microphone);
  await isAt(app, STOP);
  phone.permissions.microphone = 'denied';
  expect((await app.hear(/Не получилось начать запись/)).join()).not.toContain('…');
});

test('an answer that arrives during a recording is announced afterwards', async () => {
  const app = await openPlace(['Чат с Тамиро']);
  await app.act('Голосовое сообщение');
  await app.waitFor('the microphone', () => recordings() === 1);
  await family.giveChat({
    entries: [{ type: 'chat_reply', payload: { text: 'Каток открыт до десяти' } }],
  });
  await app.see('Каток открыт');
  await wait(1000);
  expect(app.heard()).toEqual([STOP]);

  await app.act('Отменить запись');
  await app.hear(/Каток открыт/);
});

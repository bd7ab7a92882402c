import type { Page } from '@playwright/test';
import { button, SEND } from '../capture/devices';
import { thinkFor } from '../capture/talk';
import { expect, test } from '../house';
import { inList, input, leaveInOutbox, signInNewcomer, write } from './dock';

const WORDS = 'Привет, Тамиро';

/** From now on notes, at every change of the page, how many bubbles hold these words. */
async function watchBubbles(page: Page, words: string) {
  const counts = await page.evaluateHandle((text) => {
    const seen = [0];
    new MutationObserver(() => {
      const count = [...document.querySelectorAll('[data-testid="chat-list"] div')].filter(
        (one) => one.childElementCount === 0 && one.textContent === text,
      ).length;
      if (count !== seen.at(-1)) seen.push(count);
    }).observe(document.body, { childList: true, subtree: true });
    return seen;
  }, words);
  return () => counts.jsonValue();
}

test('on a slow network the bubble stands at once, and the next message can be typed', async ({
  page,
  service,
}) => {
  await signInNewcomer(page, service);
  await page.goto('/chat');
  await expect(page.getByText('Что запишем?')).toBeVisible();
  const gate = Promise.withResolvers<void>();
  await page.route('**/chat/messages', async (route) => {
    if (route.request().method() === 'POST') await gate.promise;
    await route.continue();
  });
  const counts = await watchBubbles(page, WORDS);

  await write(page, WORDS);
  await expect(inList(page, WORDS)).toBeVisible();
  await expect(inList(page, 'отправляю')).toBeVisible();
  await expect(button(page, 'Голосовое сообщение')).toBeDisabled();
  await page.keyboard.type('И ещё');

  gate.resolve();
  await expect(inList(page, /^\d\d:\d\d$/)).toHaveCount(2);
  await expect(input(page)).toBeFocused();
  await expect(input(page)).toHaveValue('И ещё');
  expect(await counts()).toEqual([0, 1]);
});

test.describe(() => {
  test.use({ reducedMotion: 'reduce' });

  test('a refused message comes back into the input, and goes again under its key', async ({
    page,
    service,
  }) => {
    const { said } = await signInNewcomer(page, service);
    await page.goto('/chat');
    await service.spoil({ ...SEND, status: 429, message: 'Слишком много сообщений' });
    await write(page, WORDS);
    await expect(page.getByRole('alert')).toHaveText('Слишком много сообщений');
    await expect(input(page)).toHaveValue(WORDS);
    await expect(inList(page, WORDS)).toHaveCount(0);

    // This one is stored, but a proxy on the way back knows nothing of that.
    await service.spoil({ ...SEND, status: 502, message: 'Сервер не ответил', carriedOut: true });
    await button(page, 'Повторить отправку').click();
    await expect(page.getByRole('alert')).toHaveText('Сервер не ответил');

    await button(page, 'Повторить отправку').click();
    await expect(input(page)).toHaveValue('');
    await expect(page.getByRole('alert')).toHaveCount(0);
    await expect(inList(page, WORDS)).toHaveCount(1);
    const posts = await service.requests(SEND.path, SEND.method);
    expect(posts.map(({ status }) => status)).toEqual([429, 502, 409]);
    expect(await said()).toEqual([WORDS]);
  });

  test('a message whose answer is lost is never shown or stored twice', async ({
    page,
    service,
  }) => {
    const { said } = await signInNewcomer(page, service);
    await page.goto('/chat');
    await expect(page.getByText('Что запишем?')).toBeVisible();
    const counts = await watchBubbles(page, WORDS);
    await service.spoil({ ...SEND, connection: 'cut', carriedOut: true });
    await write(page, WORDS);

    await expect.poll(() => service.requests(SEND.path, SEND.method)).toHaveLength(2);
    await expect(inList(page, /^\d\d:\d\d$/)).toHaveCount(2);
    expect(await counts()).toEqual([0, 1]);
    expect(await said()).toEqual([WORDS]);
  });

  test('ten messages written offline outlive the app and arrive once, in order', async ({
    page,
    service,
  }) => {
    const { said } = await signInNewcomer(page, service);
    await thinkFor(service, 0);
    await page.goto('/chat');
    await expect(page.getByText('Что запишем?')).toBeVisible();
    await page.waitForFunction(() => Object.keys(localStorage).some((key) => /snapshot/.test(key)));

    await service.stop();
    const messages = ['да', 'да', ...Array.from({ length: 8 }, (_, at) => `Привет ${at + 3}`)];
    for (const [at, text] of messages.entries()) {
      await write(page, text);
      await expect(inList(page, 'ждёт сети')).toHaveCount(at + 1);
    }
    await page.reload();
    await expect(inList(page, /^(да|Привет \d+)$/)).toHaveText(messages);
    await expect(page.getByText('нет связи · отправлю, когда появится')).toBeVisible();

    await service.start();
    await page.reload();
    await expect.poll(said).toEqual(messages);
    await expect(inList(page, /^(ждёт сети|отправляю)$/)).toHaveCount(0);
    await expect(inList(page, 'Привет 10')).toHaveCount(1);
    expect(await service.requests(SEND.path, SEND.method)).toHaveLength(10);
  });

  test('a queued message of yesterday asks first; a refused one is tried again or removed', async ({
    page,
    service,
  }) => {
    const member = await signInNewcomer(page, service);
    await leaveInOutbox(page, member, [
      { text: 'Вчерашнее', state: 'waiting', createdAt: Date.now() - 86_400_000 },
      { text: 'Лишнее', state: 'failed' },
    ]);
    await page.goto('/chat');
    await expect(inList(page, /^написано .+ — даты посчитаю от сегодня$/)).toBeVisible();
    await expect(inList(page, 'не отправлено · попробуй ещё раз')).toBeVisible();
    await button(page, 'Удалить').last().click();
    await expect(inList(page, 'Лишнее')).toHaveCount(0);

    await service.spoil({ ...SEND, status: 400, message: 'Так нельзя' });
    await button(page, 'Отправить').click();
    await expect(inList(page, 'не отправлено · Так нельзя')).toBeVisible();
    await button(page, 'Повторить').click();
    await expect.poll(member.said).toEqual(['Вчерашнее']);
    await expect(button(page, 'Удалить')).toHaveCount(0);
  });

  test('the chips begin a message, send one, or answer a question', async ({ page, service }) => {
    const { ask, said } = await signInNewcomer(page, service);
    await ask('Привет');
    await page.goto('/chat');
    await button(page, 'Начать: Напомни').click();
    await expect(input(page)).toHaveValue('Напомни ');
    await expect(input(page)).toBeFocused();

    await input(page).fill(' ');
    await expect(button(page, 'Что завтра?')).toHaveCount(0);
    await expect(button(page, 'Голосовое сообщение')).toBeVisible();
    await input(page).clear();
    await button(page, 'Что свободно в субботу?').click();
    await expect(inList(page, /^\d\d:\d\d$/)).toHaveCount(4);

    await write(page, 'Стоматолог завтра');
    await expect(input(page)).toHaveAttribute('placeholder', 'Ответ Тамиро…');
    await button(page, 'Ответить: в 15:00').click();
    await expect(inList(page, 'ответ на уточнение')).toBeVisible();
    expect((await said()).slice(1)).toEqual([
      'Что свободно в субботу?',
      'Стоматолог завтра',
      'в 15:00',
    ]);
  });
});

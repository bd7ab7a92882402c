/*
 * Tests what becomes of chat messages, recordings and the session while the service is down, loses
 * a response, stalls or when storage is full. The tests stop, start or spoil the service, act on
 * the /data page, and compare what the page shows with the requests that the service has logged. A
 * message that can't be delivered stands under "queued" and has to leave that list once it has
 * arrived. Where timeouts matter, the page's clock is installed before the page opens.
 */
import type { Page } from '@playwright/test';
import { DEMO_ACCOUNT } from '../../service/demo/demoFamily';
import { expect, test } from '../fixtures';
import { stopTime } from '../stopTime';

const SNAPSHOT = 'tamiro.file:file:///cache/offline/snapshot.json';

async function say(page: Page, text: string) {
  await page.getByRole('textbox', { name: 'Сообщение' }).fill(text);
  await page.getByRole('button', { name: 'Отправить' }).click();
  // Waits until the message is in the list, before the next one is typed.
  await expect(page.getByText(text).first()).toBeVisible();
}

const said = (page: Page) => page.getByTestId('said').allTextContents();

test('messages sent offline arrive once and in order', async ({ page, service }) => {
  const session = page.getByTestId('session');
  const reach = page.getByTestId('reach');
  const queued = page.getByTestId('queued');

  await page.clock.install();
  await page.goto('/data');
  await page.getByLabel('Почта').fill(DEMO_ACCOUNT.email);
  await page.getByLabel('Пароль').fill(DEMO_ACCOUNT.password);
  await page.getByRole('button', { name: 'Войти' }).click();
  await expect(page.getByTestId('calendar')).toContainText('Утренник');
  // The callback runs in the browser and can't see this file's variables, so the key and the title
  // are passed in. While there is no snapshot the result is undefined, and the poll below goes on.
  const isSaved = (title: string) =>
    page.evaluate(
      ([key = '', text = '']) => localStorage.getItem(key)?.includes(text),
      [SNAPSHOT, title],
    );
  // Both titles must be in the snapshot before the service stops, since the reloaded page has
  // nowhere else to get them from.
  for (const title of ['Утренник', 'Молоко']) await expect.poll(() => isSaved(title)).toBe(true);

  await service.stop();
  // Stops the clock, so that no request can time out.
  await stopTime(page);
  await page.reload();
  await expect(session).toHaveText('Анна');
  await page.clock.resume();
  await expect(page.getByTestId('calendar')).toContainText('Утренник');
  await expect(page.getByTestId('purchases')).toContainText('Молоко');
  await expect(reach).toHaveText('offline');

  await say(page, 'Окулист завтра в 10');
  await say(page, 'Нет, в 11');
  await page.getByRole('button', { name: 'Голосовое сообщение' }).click();
  // Two texts and the recording. The recording is sent between texts, so that the order is checked
  // across both kinds of message.
  await expect(queued).toHaveCount(3);
  await say(page, 'Купи хлеб');
  const waiting = ['Окулист завтра в 10', 'Нет, в 11', 'voice', 'Купи хлеб'];
  // The second reload shows that restoring the queue neither empties nor reorders it.
  for (const _reload of [1, 2]) {
    await page.reload();
    await expect(queued).toHaveText(waiting.map((message) => `${message}: waiting`));
  }

  // Waits until the last reload has found the service gone. Otherwise the page might go online
  // without ever having been offline.
  await expect(reach).toHaveText('offline');
  await service.start();
  await page.getByRole('button', { name: 'Проверить связь' }).click();
  await expect(reach).toHaveText('online');
  await expect(queued).toHaveCount(0);
  // Compares the end of the list, so messages that were in the chat before don't matter.
  expect((await said(page)).slice(-4)).toEqual(waiting);
  // Four requests for four messages, all answered with 200, mean that none was sent twice.
  const sent = await service.requests('/chat/messages', 'POST');
  expect(sent.map(({ status }) => status)).toEqual([200, 200, 200, 200]);
  // The recording is third here too, and still has its full 200,000 bytes after two reloads.
  expect(sent[2]?.body).toMatchObject({ media: { type: 'audio/mp4', size: 200_000 } });
});

test('a message whose response was lost is retried, and isn’t duplicated', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/data');
  await expect(page.getByTestId('said').first()).toBeVisible();
  // The service stores the message and then cuts the connection, so the page can't tell this from
  // a message that never arrived.
  await service.spoil({
    path: '/chat/messages',
    method: 'POST',
    connection: 'cut',
    carriedOut: true,
  });
  await say(page, 'Запиши окулиста');
  // The second request is the retry. The service must recognise it, or the text would be in the
  // list twice.
  await expect.poll(async () => (await service.requests('/chat/messages', 'POST')).length).toBe(2);
  await expect(page.getByTestId('queued')).toHaveCount(0);
  expect((await said(page)).filter((text) => text === 'Запиши окулиста')).toHaveLength(1);
});

test('a message that is being sent when the app closes arrives after the next start', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/data');
  await expect(page.getByTestId('said').first()).toBeVisible();
  await service.spoil({ path: '/chat/messages', method: 'POST', connection: 'stall' });
  await page.getByRole('textbox', { name: 'Сообщение' }).fill('Запиши окулиста');
  await page.getByRole('button', { name: 'Отправить' }).click();
  // The request must have reached the service before the reload. Otherwise this would test a
  // message that was never sent.
  await expect.poll(async () => (await service.requests('/chat/messages', 'POST')).length).toBe(1);

  await page.reload();
  await expect(page.getByTestId('said').filter({ hasText: 'Запиши окулиста' })).toHaveCount(1);
  await expect(page.getByTestId('queued')).toHaveCount(0);
});

test('a session response whose body never arrives times out, and the member is signed in', async ({
  signedInPage: page,
  service,
}) => {
  await page.clock.install();
  await service.spoil({ path: '/auth/me', connection: 'stall' });
  await page.goto('/data');
  await expect.poll(async () => (await service.requests('/auth/me')).length).toBe(1);
  await expect(page.getByTestId('session')).toHaveText('loading');
  // Jumps past the timeout of the stalled request. The 1.5 seconds after it then run step by step,
  // so that timers set by the timeout itself, such as one for a retry, fire as well.
  await page.clock.fastForward(10_000);
  await page.clock.runFor(1500);
  await expect(page.getByTestId('session')).toHaveText('Анна');
});

test('a recording that doesn’t fit into the browser’s storage shows an error and isn’t queued', async ({
  signedInPage: page,
  service,
}) => {
  const browser = await page.context().newCDPSession(page);
  const { origin } = new URL(page.url());
  // The limit is 1000 bytes for the whole origin, far below the 200,000 bytes of the recording. It
  // is set through Chromium's DevTools protocol, so the test needs that browser.
  await browser.send('Storage.overrideQuotaForOrigin', { origin, quotaSize: 1000 });
  await page.goto('/data');
  await expect(page.getByTestId('said').first()).toBeVisible();
  await service.stop();
  await page.getByRole('button', { name: 'Голосовое сообщение' }).click();
  await expect(page.getByText('кончилось место')).toBeVisible();
  await expect(page.getByTestId('queued')).toHaveCount(0);
});

/*
 * Follows voice messages from the microphone permission to the chat, whether they are recorded in
 * the panel opened from the dock or in the input line. Devices are allowed before each test; the
 * test about refusal takes that back. The outcome is checked in three places: what the service
 * received and put in the chat, how many devices the page still holds open, and which recordings
 * are still kept in the browser. Faults and held answers are set up just before sending, so the
 * recording itself is not disturbed.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import {
  allowDevices,
  button,
  keptMedia,
  mediaInChat,
  postedMedia,
  refuseDevices,
  SEND,
  speak,
  speakToLimit,
  watchDevices,
} from './devices';

const DONE = 'Готово, отправить голосовое';
const NO_MICROPHONE = 'Нужен доступ к микрофону — разреши запись в настройках';

test.beforeEach(({ page }) => allowDevices(page));

/**
 * Starts from /lists, so the address shows later whether the app moved to the chat or stayed where
 * it was.
 */
async function openPanel(page: Page) {
  await page.goto('/lists');
  await button(page, 'Сказать голосом').click();
}

/**
 * Doesn't navigate, unlike `openPanel`: the page has to be open already.
 */
async function recordInLine(page: Page) {
  await button(page, 'Спроси Тамиро').click();
  await button(page, 'Голос').click();
}

const panel = (page: Page) => page.getByRole('region', { name: 'Голосовое сообщение' });

test('from the dock: a double tap sends one recording, and the chat opens', async ({
  signedInPage: page,
  service,
}) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  // Set up before `openPanel` loads the app, so the count covers the panel's first use of the
  // microphone.
  const openDevices = await watchDevices(page);
  await openPanel(page);
  await speak(page);
  await expect(panel(page)).toContainText('ИДЁТ ЗАПИСЬ');
  expect(await openDevices()).toBe(1);

  // The second tap must not send again: the comparison below is with a list of exactly one
  // message, so a duplicate would fail it.
  await button(page, DONE).dblclick();
  await expect(page).toHaveURL('/chat');
  await expect(page.getByTestId('chat-list').getByLabel(/^Голосовое/)).toBeInViewport();
  await expect
    .poll(() => postedMedia(service))
    .toEqual([
      {
        payload: {
          externalId: expect.stringMatching(/^app-[0-9a-f]{16}$/),
          kind: 'voice',
          durationSec: expect.any(Number),
        },
        media: {
          name: expect.stringMatching(/^voice-\d{13}\.webm$/),
          type: 'audio/webm',
          size: expect.any(Number),
        },
      },
    ]);
  await expect.poll(() => mediaInChat(service)).toEqual(['voice']);
  // Checked once the message is in the chat: by then the microphone is released and no copy of the
  // recording remains in the browser.
  expect(await openDevices()).toBe(0);
  expect(await keptMedia(page)).toEqual([]);
});

test('the wave follows the voice, and cancelling releases the microphone', async ({
  signedInPage: page,
  service,
}) => {
  const openDevices = await watchDevices(page);
  await openPanel(page);
  // With reduced motion only the voice moves the bars: here, the fake microphone's beeps.
  // The middle bar is 18 high in silence, 47 at most.
  const bar = await page.getByTestId('wave').locator('div').nth(12).elementHandle();
  // Above 35 is well over the silent 18, and below 22 is close to it again, so the bar has to rise
  // and then fall. If the bar is missing, the defaults 0 and 99 fail both conditions.
  await page.waitForFunction((middle) => (middle?.clientHeight ?? 0) > 35, bar);
  await page.waitForFunction((middle) => (middle?.clientHeight ?? 99) < 22, bar);

  await button(page, 'Отменить и закрыть').click();
  await expect(panel(page)).toBeHidden();
  await expect(page).toHaveURL('/lists');
  expect(await openDevices()).toBe(0);
  expect(await postedMedia(service)).toEqual([]);
});

test('the page ignores taps during a recording, and opening another screen ends it', async ({
  signedInPage: page,
  service,
}) => {
  const openDevices = await watchDevices(page);
  await page.goto('/today');
  const settings = page.getByRole('button', { name: /^Я и настройки/ });
  // Visiting the settings and going back leaves them in the forward history, which `goForward`
  // uses later to change the screen without a tap.
  await settings.click();
  await expect(page).toHaveURL('/settings');
  await page.goBack();
  // Measured before the recording starts. The later click is made by coordinates, because a click
  // on the locator would wait for the button to become reachable instead of landing on whatever
  // covers it.
  const { x = 0, y = 0 } = (await settings.boundingBox()) ?? {};

  await button(page, 'Сказать голосом').click();
  await speak(page);
  await page.mouse.click(x + 10, y + 10);
  await expect(panel(page)).toContainText('ИДЁТ ЗАПИСЬ');
  await expect(page).toHaveURL('/today');

  // As if a notification had opened another screen.
  await page.goForward();
  await expect(page).toHaveURL('/settings');
  // Polled, because the microphone may be released slightly after the address changes.
  await expect.poll(openDevices).toBe(0);
  await page.goBack();
  // Going back must not bring the recording back, and nothing of it may have been sent.
  await expect(panel(page)).toBeHidden();
  expect(await postedMedia(service)).toEqual([]);
});

test('a recording stops at ten minutes, and can be sent again after an error', async ({
  signedInPage: page,
  service,
}) => {
  await openPanel(page);
  await speak(page);
  await speakToLimit(page);
  // Reaching the limit stops the recording but doesn't send it; that still takes a tap on
  // «Готово».
  await expect(panel(page)).toContainText('Предел записи — жми «Готово»');

  await service.spoil({ ...SEND, status: 503, message: 'Тамиро занят' });
  await button(page, DONE).click();
  // `\s` also matches a no-break space between the two words.
  await expect(panel(page)).toContainText(/НЕ ВЫШЛО.*10:00.*Тамиро\sзанят/);
  await button(page, 'Отправить ещё раз').click();
  await expect(page).toHaveURL('/chat');

  const [first, again] = await postedMedia(service);
  // Ten minutes are 10 × 60 = 600 seconds. The retry repeats the whole payload, `externalId`
  // included, and the chat ends up with a single voice message.
  expect(first?.payload.durationSec).toBe(600);
  expect(again?.payload).toEqual(first?.payload);
  await expect.poll(() => mediaInChat(service)).toEqual(['voice']);
});

test('without microphone permission the input line and the panel say what to do', async ({
  signedInPage: page,
}) => {
  // Takes back what `beforeEach` allowed.
  await page.context().clearPermissions();
  await refuseDevices(page);
  await page.goto('/lists');
  await recordInLine(page);
  await expect(page.getByText(NO_MICROPHONE)).toBeVisible();
  // After the refusal the line falls back to typing.
  await expect(page.getByRole('textbox', { name: 'Напиши или спроси…' })).toBeVisible();
  await button(page, 'Закрыть').last().click();

  await button(page, 'Сказать голосом').click();
  await expect(panel(page)).toContainText(NO_MICROPHONE);
  // The permission is given without a reload, so «Записать ещё раз» has to ask for the microphone
  // anew.
  await allowDevices(page);
  await button(page, 'Записать ещё раз').click();
  await expect(panel(page)).toContainText('Говори — я запишу');
});

test('from the input line: the tab stays open, and a toast shows the answer', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/lists');
  await recordInLine(page);
  await speak(page);
  // The cancelled recording must leave no trace: the chat receives one voice message at the end,
  // the second.
  await button(page, 'Отменить запись').click();
  await button(page, 'Голос').click();
  await speak(page);
  await button(page, DONE).click();

  await expect(page.getByRole('status')).toContainText('В голосовом не разобрал речь');
  // From the dock, sending leads to the chat; from the input line the tab underneath stays.
  await expect(page).toHaveURL('/lists');
  await expect.poll(() => mediaInChat(service)).toEqual(['voice']);
});

test('a recording that the service already has closes the input line without a toast', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/lists');
  await recordInLine(page);
  await speak(page);
  // 409 says that the service has this recording already, so the page counts it as sent.
  await service.spoil({ ...SEND, status: 409 });
  await button(page, DONE).click();
  await expect(page.getByRole('tab', { name: 'Списки' })).toBeVisible();
  // Counted once, on purpose: an assertion that retries would also pass after a toast had appeared
  // and gone.
  expect(await page.getByRole('status').count()).toBe(0);
});

test('a recording that fails after its line was closed can be sent from a toast', async ({
  signedInPage: page,
  service,
}) => {
  await page.goto('/lists');
  await recordInLine(page);
  await speak(page);
  const answer = await holdAnswers(page, SEND.path);
  await service.spoil({ ...SEND, status: 500 });
  await button(page, DONE).click();
  // The disabled button shows that sending has begun, so Escape closes the line with the request
  // still pending.
  await expect(button(page, 'Отправляю')).toBeDisabled();
  await page.keyboard.press('Escape');
  await expect(button(page, 'Отправляю')).toBeHidden();

  answer();
  await expect(page.getByRole('alert')).toContainText('Голосовое не отправилось');
  // The fault covered a single request, so the retry from the toast gets through.
  await button(page, 'Ещё раз').click();
  // The earlier alert may still be on the page, hence the last one.
  await expect(page.getByRole('alert').last()).toHaveText('Отправлено');
  await expect.poll(() => mediaInChat(service)).toEqual(['voice']);
  expect(await keptMedia(page)).toEqual([]);
});

test('offline, a recording is queued in the outbox and survives a reload', async ({
  signedInPage: page,
  service,
}) => {
  await openPanel(page);
  await speak(page);
  await service.stop();
  await button(page, DONE).click();
  await expect(page).toHaveURL('/chat');
  await expect(page.getByTestId('chat-list').getByText('ждёт сети')).toBeInViewport();
  const kept = await keptMedia(page);
  expect(kept).toEqual([{ bytes: expect.any(Number), isAudible: true }]);

  // A JSON document runs none of the app's code, so nothing can be sent from it. The recording
  // then has to be read from the browser's storage when /lists loads.
  await page.goto('/metadata.json');
  await service.start();
  await page.goto('/lists');
  await expect.poll(() => mediaInChat(service)).toEqual(['voice']);
  // An equal size shows that the recording arrived whole, not cut short by the reload.
  await expect
    .poll(async () => (await postedMedia(service)).at(-1)?.media.size)
    .toBe(kept[0]?.bytes);
});

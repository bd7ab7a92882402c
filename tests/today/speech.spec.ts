/*
 * Checks how Тамиро's words appear: letter by letter in a bubble that keeps its size, and not
 * before the data that decides what he says has settled. Both tests control the page's clock, the
 * first to catch a text half typed, the second to let time pass while a response is held back.
 */
import type { Locator } from '@playwright/test';
import { expect, test } from '../fixtures';
import { holdAnswers } from '../holdAnswers';
import { TASKS } from '../records';
import { stopTime } from '../stopTime';
import { todayOn } from './day';
import { comeDue, openToday, quietMonday } from './speech';

/** The visible part of a text that is typed out. The DOM has all of it from the start. */
const typedOf = (words: Locator) =>
  words.evaluate((text) => {
    const walker = document.createTreeWalker(text, NodeFilter.SHOW_TEXT);
    let typed = '';
    while (walker.nextNode()) {
      const { parentElement, textContent } = walker.currentNode;
      // Letters still to come are transparent. They take up their space from the start, which is
      // why the text's height can stay the same while it is typed.
      const isSeen = parentElement && getComputedStyle(parentElement).color !== 'rgba(0, 0, 0, 0)';
      if (isSeen) typed += textContent;
    }
    // Non-breaking spaces become plain ones, or the result would differ from the text written in
    // the test.
    return typed.replaceAll('\u00A0', ' ');
  });

test('text is typed into a bubble of a fixed height, and announced as a whole', async ({
  page,
  service,
}) => {
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  const { anna } = await quietMonday(service);
  await comeDue(service, [
    { title: 'Окулист' },
    { title: 'Собрание в школе искусств', location: 'Школа № 7, кабинет 214' },
  ]);
  await page.clock.install();
  const tamiro = await openToday(page, anna, 11);
  await tamiro.says('Напоминаю: «Окулист».').waitFor();
  // A trial click waits until the button can be pressed, but doesn't press it. The real click then
  // needn't wait for anything once time stands still.
  await tamiro.answer('Ок').click({ trial: true });
  await stopTime(page);
  await tamiro.answer('Ок').click();

  const text = 'Напоминаю: «Собрание в школе искусств» — Школа № 7, кабинет 214.';
  const words = tamiro.says(text);
  // Moves the clock by one millisecond per look, so the second text is caught close to its first
  // letter.
  const creep = () => page.clock.runFor(1).then(() => words.isVisible());
  await expect.poll(creep, { intervals: [50] }).toBe(true);
  await page.clock.runFor(320);
  const begun = await typedOf(words);
  expect(text).toContain(begun);
  expect(begun.length).toBeGreaterThan(10);
  expect(begun.length).toBeLessThan(text.length);
  const { height } = (await words.boundingBox()) ?? {};

  await page.clock.runFor(700);
  expect(await typedOf(words)).toBe(text);
  // The text is complete after 320 and 700 ms, and is as high as it was half typed.
  expect((await words.boundingBox())?.height).toBe(height);
  const link = tamiro.link(text);
  await expect(page.locator('[aria-live=polite]').filter({ has: link })).toBeVisible();
});

test('Тамиро speaks once all data has loaded or failed, and a refetch doesn’t silence him', async ({
  page,
  service,
}) => {
  const { anna, wish } = await quietMonday(service);
  await wish('Мороженое');
  // With `times: null` the tasks fail on every request. A failure must count as an answer, or he
  // would stay silent for good.
  await service.spoil({ path: TASKS, times: null, status: 500 });
  const count = await holdAnswers(page, '/rewards', 'GET');
  const news = page.waitForResponse('**/hints?*');
  await page.clock.install();
  const tamiro = await openToday(page, anna);
  await (await news).finished();
  await todayOn(page)
    .button(/: Бассейн/)
    .waitFor();
  await page.clock.runFor(1000);
  await expect(page.getByText('НОВОЕ'), 'it would give way to the wish').toBeHidden();
  // Releases the held rewards, the last data he was waiting for.
  count();
  await expect(tamiro.answer('Выдать')).toBeVisible();

  // Holds the next fetch of the tasks open, so the last check falls in the middle of a refetch,
  // when the wish must still be there.
  await holdAnswers(page, TASKS, 'GET');
  const askedAgain = page.waitForRequest(`**${TASKS}`);
  await page.clock.fastForward(15_000);
  await askedAgain;
  await page.clock.runFor(500);
  await expect(tamiro.answer('Выдать')).toBeVisible();
});

/*
 * Plays the opening animation under a held clock and checks how it answers taps, a dragged finger,
 * the tilt of the device and sensor noise. Each test opens the story with all frames drawn, then
 * moves time on in slices with `story.play`. Nothing moves between two slices, so positions and
 * visible records can be compared exactly at known moments.
 */
import type { Page } from '@playwright/test';
import { expect, test } from '../fixtures';
import { storyOn, tilt } from './story';

test.use({ reducedMotion: 'no-preference' });

/** The records that the four words become. */
const ROWS = ['Забрать Асю', 'Взять форму', 'Молоко', 'Убрать комнату'];

/**
 * Rounding drops fractions of a pixel, so two readings of a word at rest are equal. An element
 * without a box counts as 0, 0.
 */
const placeOf = async (page: Page, word: string) => {
  const box = await page.getByText(word, { exact: true }).boundingBox();
  return { x: Math.round(box?.x ?? 0), y: Math.round(box?.y ?? 0) };
};

test('the story waits for taps, and each tap turns one word into a record', async ({ page }) => {
  // Playing a minute of the story takes a while.
  test.slow();
  const story = storyOn(page);
  // Lets a tapped word land first, then lists the visible records in the order of `ROWS`, not of
  // the taps: «Взять форму», taken third, is listed second.
  const day = async () => {
    await story.play(1.2);
    const shown = await Promise.all(ROWS.map(story.shows));
    return ROWS.filter((_, row) => shown[row]);
  };
  await story.open('all');
  await story.play(2);
  // This tap comes before Тамиро appears, and must do nothing.
  await story.tap();
  await story.play(60);
  expect(await day()).toEqual([]);

  // The string only sets the count: five letters, five taps. No story time passes between them, so
  // together they may take one word.
  for (const _ of 'burst') await story.tap();
  expect(await day()).toEqual(['Забрать Асю']);
  await story.tap(await placeOf(page, 'молоко'));
  expect(await day()).toEqual(['Забрать Асю', 'Молоко']);
  await story.mascot.click();
  expect(await day()).toEqual(['Забрать Асю', 'Взять форму', 'Молоко']);
  await story.tap();
  expect(await day()).toEqual(ROWS);

  await story.tap();
  await story.playUntil(story.create);
  await story.mascot.click();
  await story.play(20);
  await expect(story.create).toBeVisible();
});

test('dragging a finger pushes the words away without selecting one', async ({ page }) => {
  const story = storyOn(page);
  await story.open('all');
  await story.play(4);
  const height = async () => (await placeOf(page, 'кто заберёт Асю')).y;
  const before = await height();

  await page.mouse.move(20, 620);
  await page.mouse.down();
  // Eighteen moves with 0.05 s after each make a drag of 0.9 s, so the words have frames in which
  // to react.
  for (let x = 20; x < 380; x += 20) {
    await page.mouse.move(x, 620);
    await story.play(0.05);
  }
  expect(await height()).toBeLessThan(before - 100);
  await page.mouse.up();
  await story.play(2);
  expect(await height()).toBe(before);
});

test('the words move when the phone is tilted', async ({ page }) => {
  const story = storyOn(page);
  await story.open('all');
  await story.play(4);
  const level = await placeOf(page, 'молоко');
  // `leans` holds the signs of the shift from the level position: 1 is right or down, -1 is left
  // or up, 0 is no shift after rounding.
  for (const { beta, gamma, leans } of [
    // A device without the sensor may still send its event.
    { beta: null, gamma: null, leans: [0, 0] },
    { beta: 46, gamma: 40, leans: [1, 0] },
    { beta: 90, gamma: -40, leans: [-1, 1] },
  ]) {
    await tilt(page, { beta, gamma });
    await story.play(1);
    const { x, y } = await placeOf(page, 'молоко');
    expect([x - level.x, y - level.y].map(Math.sign)).toEqual(leans);
  }
});

test('tiny sensor changes of a phone at rest cause no style updates', async ({ page }) => {
  const story = storyOn(page);
  await story.open('all');
  await tilt(page, { beta: 2, gamma: 0 });
  await story.play(8);
  // The handle refers to the live array in the page, so reading it at the end includes changes
  // recorded after this call.
  const changes = await page.evaluateHandle(() => {
    const seen: string[] = [];
    new MutationObserver((all) => {
      for (const { target } of all) seen.push(target.textContent ?? '');
    }).observe(document.body, { subtree: true, attributeFilter: ['style'] });
    return seen;
  });
  // The sensor of a phone on a table still reports tiny changes.
  for (const beta of [2.1, 1.9, 2.05]) {
    await tilt(page, { beta, gamma: beta - 2 });
    await story.play(0.5);
  }
  expect(await changes.jsonValue()).toEqual([]);
});

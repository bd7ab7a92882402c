/*
 * Plays the story of the first visit and stops at chosen moments. A generator moves the story on,
 * yields a name, and continues when its caller asks for the next one, after the screenshot. The
 * lengths count from the step before, so changing one shifts the moments that follow.
 */
import type { Page } from '@playwright/test';
import { storyOn } from '../onboarding/story';
import type { Picture } from './picture';

/** The story of the first visit, from its falling words to the family's name. */
export const storyPictures: Picture[] = [
  { name: 'opening', route: '/onboarding', film: wholeStory },
  { name: 'opening skipped', route: '/onboarding', film: skippedStory },
  { name: 'opening without motion', route: '/onboarding' },
];

async function* wholeStory(page: Page) {
  const story = storyOn(page);
  await story.open();
  await story.play(1.5);
  yield 'words fall';
  await story.play(2.5);
  yield 'Тамиро waits for a touch';
  await story.tap();
  await story.play(0.3);
  yield 'a word flies';
  await story.play(0.4);
  yield 'its row comes out';
  // Only the number of items counts, for three more rounds of playing on and tapping.
  for (const _ of ['reminder', 'purchase', 'chore']) {
    await story.play(1);
    await story.tap();
  }
  await story.play(1.3);
  yield 'the day is full';
  await story.play(2.9);
  yield 'the day gets smaller';
  await story.play(1.5);
  yield 'words find their day';
  // Plays up to the button, not for a fixed length, because the next steps depend on it.
  await story.playUntil(story.create);
  await story.play(1);
  yield 'the year';
  await story.create.click();
  await story.play(0.5);
  yield 'the sheet grows';
  await story.play(1);
  yield 'first phrase';
  await story.phrase.fill('В среду собрание в школе, взять справку и сменку');
  await story.press('Отдать Тамиро');
  await story.play(1);
  yield 'name of the family';
}

/**
 * After the tap on skip the three moments lie at 0.3, 0.48 and 1.28.
 */
async function* skippedStory(page: Page) {
  const story = storyOn(page);
  await story.open();
  await story.play(4);
  await story.skip.click();
  await story.play(0.3);
  yield 'it shrinks';
  await story.play(0.18);
  yield 'into its day';
  await story.play(0.8);
  yield 'the year uncovers';
}

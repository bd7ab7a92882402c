/*
 * Checks that the story keeps its progress when something outside it intervenes: a long gap
 * between frames, a screen on top, or a new window size. The tests count story time in played
 * seconds and look at captions just before and just after they are due, so lost or extra time
 * shows up as a failed check.
 */
import { expect, test } from '../fixtures';
import { returnToApp } from '../joining/phones';
import { storyOn } from './story';

test.use({ reducedMotion: 'no-preference' });

test('the story continues where it was after the app was in the background', async ({ page }) => {
  const story = storyOn(page);
  const answerCall = async () => {
    // In the background there are no frames: the next one comes five minutes later.
    await page.clock.fastForward('05:00');
    await returnToApp(page);
    await story.play(0.1);
  };
  await story.open();
  await story.play(2);
  await answerCall();
  // Only 2.1 s have been played here. If the five minutes counted, this caption, seen after two
  // more seconds, would already be visible.
  expect(await story.shows('Нажми на экран')).toBe(false);
  await story.play(2);
  expect(await story.shows('Нажми на экран')).toBe(true);

  await story.tap();
  await story.play(0.2);
  await answerCall();
  expect(await story.shows('Разложит по дням')).toBe(false);
  await story.play(1);
  expect(await story.shows('Разложит по дням')).toBe(true);

  // Each of the three names stands for one tap; with the tap above, all four words are taken.
  for (const _ of ['reminder', 'purchase', 'chore']) {
    await story.tap();
    await story.play(1.2);
  }
  await answerCall();
  expect(await story.shows('Убрать комнату')).toBe(true);
  await story.playUntil(story.create);
});

test('the story is paused while another screen covers it', async ({ page }) => {
  const story = storyOn(page);
  await story.open();
  await story.fillDay();
  await story.playUntil(story.create);
  // Leaves while the end is still playing: «Создать семью» is there already, but «Пропустить»
  // hasn't gone yet.
  await story.play(0.35);
  await story.press('Войти');
  await expect(page).toHaveURL('/login');
  await story.play(5);
  await page.goBack();
  // The member left before the end of the story, so the end is still to come.
  await expect(story.skip).toBeVisible();
  await story.play(1);
  await expect(story.skip).toBeHidden();
});

test('the story adapts to a resized window, and keeps its progress and the typed text', async ({
  page,
}) => {
  const story = storyOn(page);
  await story.open();
  await story.play(4);
  await story.tap();
  // No time has passed since the tap, so the layout changes before the word has reached its
  // record.
  await page.setViewportSize({ width: 700, height: 500 });
  await story.play(1.2);
  expect(await story.shows('Забрать Асю')).toBe(true);
  await page.setViewportSize({ width: 320, height: 568 });
  await story.skip.click();
  await story.play(2);
  await story.create.click();
  await story.play(2);
  await story.phrase.fill('торт');
  // An open keyboard makes the viewport smaller.
  await page.setViewportSize({ width: 320, height: 300 });
  await story.play(0.5);
  await expect(story.phrase).toBeFocused();
  await expect(story.phrase).toHaveValue('торт');
  await expect(story.phrase).toBeInViewport({ ratio: 1 });
});

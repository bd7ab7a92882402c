/*
 * Checks that the opening story can be followed with a screen reader, with a keyboard alone, and
 * with reduced motion. Each test opens the story and moves it on with `play`, so a scene is
 * checked after the step that brings it up.
 */
import { expect, test } from '../fixtures';
import { storyOn, tilt } from './story';

// Animations are on for the whole file, and the last group overrides this for itself.
test.use({ reducedMotion: 'no-preference' });

test('a screen reader gets every scene of the story, always with a button to go on', async ({
  page,
}) => {
  const story = storyOn(page);
  const hears = async (...lines: string[]) => {
    const told = await page.locator('body').ariaSnapshot();
    // Nested elements are indented in the snapshot, so this keeps the top level. The lists must be
    // equal, which means that an extra, missing or moved element fails too.
    expect(told.split('\n').filter((line) => line.startsWith('- '))).toEqual(
      lines.map((line) => `- ${line}`),
    );
  };
  await story.open();
  await hears(
    'heading "Собрание в пятницу, молоко, форма на футбол, кто заберёт Асю. И так каждый день" [level=1]',
    'button "Пропустить"',
  );
  await story.play(4);
  await hears(
    'heading "Тамиро возьмёт всё на себя. Нажми на него четыре раза" [level=1]',
    'button "Тамиро"',
    'button "Пропустить"',
  );
  await story.mascot.click();
  // The heading asked for four presses, but the first one already brings the next heading.
  await story.play(1);
  await hears(
    'heading "Разложит по дням. В 18:00 забрать Асю с танцев" [level=1]',
    'button "Тамиро"',
    'button "Пропустить"',
  );

  await story.skip.click();
  await story.play(2);
  await hears(
    'heading "Весь год семьи в одном месте" [level=1]',
    'button "У меня есть код"',
    'button "Войти"',
    'button "Создать семью"',
  );
  await story.create.click();
  await story.play(2);
  await hears(
    'heading "Что нельзя забыть?" [level=1]',
    'textbox "Что нельзя забыть":',
    'button "Пока нечего"',
  );
});

test('the story can be completed with a keyboard alone', async ({ page }) => {
  const story = storyOn(page);
  const { keyboard } = page;
  await story.open();
  await keyboard.press('Tab');
  await expect(story.skip).toBeFocused();
  await keyboard.press('Enter');
  await story.play(2);
  // Going backwards reaches «Создать семью», the last of the three buttons, in one step.
  await keyboard.press('Shift+Tab');
  await expect(story.create).toBeFocused();
  await keyboard.press('Enter');
  await story.play(2);
  await keyboard.press('Tab');
  await expect(story.phrase).toBeFocused();
  // The phrase is left empty: Enter alone must lead on to the family's name.
  await keyboard.press('Enter');
  await keyboard.press('Tab');
  await expect(story.family).toBeFocused();
  await keyboard.type('Дом');
  await keyboard.press('Enter');
  await expect(page).toHaveURL(/create-family/);
});

test.describe('with reduced motion', () => {
  test.use({ reducedMotion: 'reduce' });

  test('the story shows its last scene without an animation; only the sheet is animated', async ({
    page,
  }) => {
    const story = storyOn(page);
    await story.open();
    await story.play(1);
    const picture = await page.screenshot();
    await tilt(page, { beta: 90, gamma: 40 });
    await story.play(3);
    // The two pictures are compared byte by byte, so neither the tilt nor the passing time may
    // change a single pixel.
    expect(picture.equals(await page.screenshot())).toBe(true);

    await story.create.click();
    await story.play(0.1);
    // Soon after the click the sheet is still on its way, and after 1.5 in all it is there. This
    // is the one animation that remains.
    expect(await story.shows('Что нельзя забыть?')).toBe(false);
    await story.play(1.4);
    expect(await story.shows('Что нельзя забыть?')).toBe(true);
  });
});

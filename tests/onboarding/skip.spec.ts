/*
 * Skips the story at different moments and checks that it ends up in its final state and stays
 * there. Each entry of `moments` plays up to one point, and a loop makes a test of it with the key
 * in its title. The later tests put «Пропустить» close to another action, where one tap could be
 * lost or counted twice.
 */
import { expect, test } from '../fixtures';
import { storyOn } from './story';

test.use({ reducedMotion: 'no-preference' });

type Story = ReturnType<typeof storyOn>;

const moments: Record<string, (story: Story) => Promise<unknown>> = {
  'while the words fall': (story) => story.play(1),
  'with a word on its way': async (story) => {
    await story.play(4);
    await story.tap();
    // A word needs up to 1.2 s to land elsewhere in these tests, so after 0.3 s it is still
    // moving.
    await story.play(0.3);
  },
  'after the last word': (story) => story.fillDay(),
  'on the way into the year': async (story) => {
    await story.fillDay();
    await story.play(4);
  },
};

for (const [moment, reach] of Object.entries(moments)) {
  test(`the story skipped ${moment} stays at its end`, async ({ page }) => {
    const story = storyOn(page);
    await story.open();
    await reach(story);
    // The second click may land after the button has done its work, and must not disturb the end.
    await story.skip.dblclick();
    await story.play(2);
    await expect(story.skip).toBeHidden();
    expect(await story.shows('Весь год семьи в одном месте')).toBe(true);

    await story.create.click();
    // The skipped part of the story doesn't start later.
    await story.play(4);
    expect(await story.shows('Что нельзя забыть?')).toBe(true);
  });
}

for (const [first, second] of [
  ['Пропустить', 'Создать семью'],
  ['Создать семью', 'Пропустить'],
] as const) {
  test(`«${first}» followed at once by «${second}» opens the sheet`, async ({ page }) => {
    const story = storyOn(page);
    await story.open();
    await story.fillDay();
    await story.playUntil(story.create);
    await story.press(first);
    // At 0.1 s the effect of the first press is still under way when the second one comes.
    await story.play(0.1);
    await story.press(second);
    await story.play(4);
    expect(await story.shows('Что нельзя забыть?')).toBe(true);
  });
}

test('the tap on «Пропустить» doesn’t select a word', async ({ page }) => {
  const story = storyOn(page);
  await story.open();
  await story.play(4);
  await story.skip.click();
  await story.play(0.6);
  expect(await story.shows('кто заберёт Асю')).toBe(true);
});

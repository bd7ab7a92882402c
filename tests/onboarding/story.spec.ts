/*
 * Walks the whole first visit, from the falling words to a family whose chat already holds the
 * answer to the first phrase. The first half runs on the held clock, tap by tap; after
 * `clock.resume` the forms and requests run in flowing time, and the checks wait for them.
 */
import { introduceVera } from '../accounts/newcomer';
import { expect, test } from '../fixtures';
import { storyOn } from './story';

test.use({ reducedMotion: 'no-preference' });

test('the first start ends in a family, and Тамиро has filed its first phrase', async ({
  page,
}) => {
  test.slow();
  const story = storyOn(page);
  await story.open();
  await story.play(4);
  for (const caption of [
    'Разложит по дням',
    'Напомнит тому, кому нужно',
    'Общий список для всех',
    'Дети тоже в деле',
  ]) {
    // Seen before and after the tap, the caption is shown to come from this tap and not from time
    // passing.
    expect(await story.shows(caption)).toBe(false);
    await story.tap();
    await story.play(1);
    expect(await story.shows(caption)).toBe(true);
  }
  await story.playUntil(story.create);
  await story.play(1);
  expect(await story.shows('Весь год семьи в одном месте')).toBe(true);

  await story.create.click();
  // With the clock still held, timers in the following screens would wait for a `play` that never
  // comes.
  await page.clock.resume();
  await story.phrase.fill(' завтра в 10 собрание в школе ');
  await story.press('Отдать Тамиро');
  // The spaces around the name must be dropped: the button below reads «Ковалёвы» without them.
  await story.family.fill(' Ковалёвы ');
  await story.press('Дальше');
  await introduceVera(page);
  await story.press('Создать «Ковалёвы»');
  // The story is no longer mounted, so «Назад» can't lead there.
  await expect(page).toHaveURL('/family-ready');
  await expect(page.getByLabel('Название семьи')).toHaveCount(0);
  await story.press('Начать пользоваться');
  await expect(page).toHaveURL('/chat');
  await expect(page.getByText('завтра в 10 собрание в школе', { exact: true })).toBeVisible();
  await expect(page.getByRole('button', { name: /^Добавлено: Собрание в школе/ })).toBeVisible();

  await story.press('Назад');
  await expect(page).toHaveURL('/today');
  await expect(page.getByText(/^Записал: «завтра/)).toBeVisible();
  await story.press('Понятно');
  await expect(page.getByText('Записал')).toHaveCount(0);
});

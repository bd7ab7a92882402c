/*
 * Describes screenshots of the appearance settings: one for each accent, then the looks of the sky
 * and the end of the page. The accents come from the palettes, so a new one gets its picture
 * without a change here.
 */
import { type AccentKey, accentSwatches } from '../../../src/design/palettes';
import type { Settings } from '../../settings/settings';
import type { Picture } from '../picture';
import { settingsScene } from './scene';

const choose =
  (...looks: (string | RegExp)[]) =>
  async ({ page }: Settings) => {
    // `exact` counts for strings and is ignored for patterns, so /^Всегда утро/ also fits a label
    // that goes on.
    for (const name of looks) await page.getByRole('radio', { name, exact: true }).click();
  };

/** Scrolls to the preview, at the top of the page. */
const scene = (name: string, ...looks: (string | RegExp)[]) =>
  settingsScene(`appearance, ${name}`, '/appearance', {
    async next(settings) {
      // Choosing comes before scrolling, because a click may itself scroll the page to the option.
      await choose(...looks)(settings);
      await settings.title('НЕБО').scrollIntoViewIfNeeded();
    },
  });

export const appearancePictures: Picture[] = [
  ...(Object.keys(accentSwatches) as AccentKey[]).map((accent) =>
    scene(accent, accentSwatches[accent].name),
  ),
  scene('day', 'День'),
  scene('evening', 'Вечер'),
  scene('night', 'Ночь'),
  scene('always morning', /^Всегда утро/),
  scene('no sky', /^Без неба/),
  settingsScene('appearance, its end', '/appearance', {
    next: ({ toggle }) => toggle('Меньше движения').scrollIntoViewIfNeeded(),
  }),
];

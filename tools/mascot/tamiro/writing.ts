// The animation of writing a page: three lines, a contented look up, and the page is turned.
import type { Place, Tracks } from '../rive/description';
import { hand, size } from './motion';
import { HOLDING, LINES, PENCIL_TIP } from './props';
import { HANDS } from './sides';

/**
 * Moments on the same clock as the track keys. The pad settles at 5 + 0.45 = 5.45, just before the
 * loop ends at 5.6.
 */
export const PAGE = { seconds: 5.6, done: 4, turned: 5 } as const;

const STROKE = { seconds: 0.12, width: 5 };

export function writing(): Tracks {
  // Filled as a side effect while the lines are mapped, so that has to happen before the right
  // hand's track is built from it.
  const way: Record<number, Place> = {};
  const lines = LINES.map(({ id, start, from, to, y }): Tracks => {
    const strokes = Math.round((to - from) / STROKE.width);
    for (let stroke = 0; stroke <= strokes; stroke++) {
      const x = from + (stroke / strokes) * (to - from);
      const wiggle = stroke % 2 ? -3 : 2;
      way[start + stroke * STROKE.seconds] = [x - PENCIL_TIP[0], y + wiggle - PENCIL_TIP[1]];
    }
    const end = start + strokes * STROKE.seconds;
    return {
      [`${id}.scaleX`]: { 0: 0, [start]: 0, [end]: 1, [PAGE.turned]: 1, [PAGE.turned + 0.15]: 0 },
      [`${id}.scaleY`]: { 0: 1 },
    };
  });
  return {
    ...Object.assign({}, ...lines),
    ...size('pad', {
      0: 1,
      [PAGE.turned - 0.1]: 1,
      [PAGE.turned + 0.1]: 0.86,
      [PAGE.turned + 0.3]: 1.04,
      [PAGE.turned + 0.45]: 1,
    }),
    ...size('pencil', { 0: 1 }),
    ...hand('L', { 0: [HANDS.L[0] + HOLDING[0], HANDS.L[1] + HOLDING[1]] }),
    ...hand('R', {
      ...way,
      [PAGE.done + 0.2]: [238, 262],
      [PAGE.turned - 0.1]: [238, 264],
      [PAGE.turned + 0.15]: [206, 262],
    }),
  };
}

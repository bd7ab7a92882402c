import type { Outline, Place, Smooth } from '../rive/description';

/** Four points make a circle if their handles are this fraction of the radius. */
const ROUND = 0.5523;

export function oval(
  [x, y]: Place,
  width: number,
  height: number,
): readonly [Smooth, Smooth, Smooth, Smooth] {
  const [rx, ry] = [width / 2, height / 2];
  return [
    [x - rx, y, -90, ry * ROUND, ry * ROUND],
    [x, y - ry, 0, rx * ROUND, rx * ROUND],
    [x + rx, y, 90, ry * ROUND, ry * ROUND],
    [x, y + ry, 180, rx * ROUND, rx * ROUND],
  ];
}

/** A plump star with round tips. */
export function star([x, y]: Place, radius: number): Outline {
  return Array.from({ length: 10 }, (_, i): Smooth => {
    const [turn, isTip] = [i * 36, i % 2 === 0];
    const [angle, reach] = [(turn * Math.PI) / 180, isTip ? radius : radius * 0.6];
    const handle = radius * (isTip ? 0.17 : 0.05);
    return [x + reach * Math.sin(angle), y - reach * Math.cos(angle), turn, handle, handle];
  });
}

// Curves through keyframes. A part slows down at a turning point but keeps its speed at the keys in
// between, so that a movement with many keys is still one movement.
import type { Times } from './description';

/**
 * The two control points of a cubic Bézier curve from this key to the next, where 0 to 1 covers
 * the time between them and the change in value.
 */
export type Ease = {
  readonly x1: number;
  readonly y1: number;
  readonly x2: number;
  readonly y2: number;
};
export type Key = { readonly second: number; readonly value: number; readonly ease?: Ease };

type Point = readonly [second: number, value: number];
type Knot = { readonly second: number; readonly value: number; readonly speed: number };

const THIRD = 1 / 3;
/**
 * Rounds to steps of 0.05: a third becomes 0.35 and two thirds 0.65.
 */
const round = (value: number) => Math.round(value * 20) / 20;

/** Keyframes in order of time. `loop` is the length of a loop, which ends as it began. */
export function keysOf(times: Times<number>, loop?: number): Key[] {
  const knots = knotsOf(times, loop);
  return knots.map(({ second, value, speed }, i) => {
    const next = knots[i + 1];
    const slope = next && (next.value - value) / (next.second - second);
    // The last key has nowhere to go, and between equal values the slope is 0, which the next line
    // couldn't divide by.
    if (!next || !slope) return { second, value };
    // Speeds relative to the average slope become the heights of the handles. With slope 2, a
    // start at speed 0 and an end at speed 2, y1 is 0 and y2 is 1 - 1/3, rounded to 0.65.
    const [y1, y2] = [(speed / slope) * THIRD, 1 - (next.speed / slope) * THIRD];
    return {
      second,
      value,
      ease: { x1: round(THIRD), y1: round(y1), x2: round(1 - THIRD), y2: round(y2) },
    };
  });
}

/** The value at any second. */
export function curveOf(times: Times<number>, loop?: number): (second: number) => number {
  const knots = knotsOf(times, loop);
  return (second) => valueAt(knots, loop ? second % loop : second);
}

function knotsOf(times: Times<number>, loop?: number): Knot[] {
  // An object lists whole seconds before fractions, so 0.5 would come after 1 without the sorting.
  const points = Object.entries(times)
    .map(([second, value]): Point => [Number(second), value])
    .sort(([a], [b]) => a - b);
  const [first, last] = [points[0], points.at(-1)];
  if (!first || !last) throw new Error('A track needs a key');
  // A value that never changes needs just one key.
  if (points.every(([, value]) => value === first[1]))
    return [{ second: 0, value: first[1], speed: 0 }];
  if (!loop) return withSpeeds(points);

  const round = points.filter(([second]) => second < loop);
  // A lap before and a lap after give the keys of the middle lap neighbours across the seam, so
  // the movement doesn't halt there.
  const laps = [-loop, 0, loop].flatMap((lap) =>
    round.map(([second, value]): Point => [second + lap, value]),
  );
  const knots = withSpeeds(laps);
  // Without a key at 0, the loop starts with the value and speed that the curve has at that
  // moment.
  const start = knots.find(({ second }) => second === 0) ?? {
    second: 0,
    value: valueAt(knots, 0),
    speed: speedAt(knots, 0),
  };
  return [
    start,
    ...knots.filter(({ second }) => second > 0 && second < loop),
    { ...start, second: loop },
  ];
}

// 0 at a turning point, otherwise the weighted harmonic mean of both slopes: never overshoots.
function withSpeeds(points: readonly Point[]): Knot[] {
  // The first and last points get speed 0. With keys one second apart and slopes of 1 and 3, both
  // weights are 3 and the speed is 6 / (3 + 1) = 1.5.
  return points.map(([second, value], i) => {
    const [before, after] = [points[i - 1], points[i + 1]];
    if (!before || !after) return { second, value, speed: 0 };
    const [came, goes] = [second - before[0], after[0] - second];
    const [rising, onwards] = [(value - before[1]) / came, (after[1] - value) / goes];
    if (rising * onwards <= 0) return { second, value, speed: 0 };
    const [a, b] = [2 * goes + came, goes + 2 * came];
    return { second, value, speed: (a + b) / (a / rising + b / onwards) };
  });
}

/**
 * A cubic Hermite curve between the two knots around the second. Before the first knot and from
 * the last one on, the value stays that of the nearest knot. Speeds are per second, so they are
 * multiplied by the span to fit t, which runs from 0 to 1.
 */
function valueAt(knots: readonly Knot[], second: number): number {
  const i = knots.findIndex((knot) => knot.second > second);
  const [from, to] = [knots[i - 1], knots[i]];
  if (!from || !to) return (i === 0 ? knots[0] : knots.at(-1))?.value ?? 0;
  const span = to.second - from.second;
  const t = (second - from.second) / span;
  const [t2, t3] = [t * t, t * t * t];
  return (
    (2 * t3 - 3 * t2 + 1) * from.value +
    (t3 - 2 * t2 + t) * span * from.speed +
    (3 * t2 - 2 * t3) * to.value +
    (t3 - t2) * span * to.speed
  );
}

const speedAt = (knots: readonly Knot[], second: number) =>
  (valueAt(knots, second + 0.001) - valueAt(knots, second - 0.001)) / 0.002;

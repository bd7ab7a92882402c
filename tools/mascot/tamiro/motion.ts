// Helpers that describe movements.
import type { Place, Times, Tracks } from '../rive/description';
import { curveOf } from '../rive/easing';
import { change } from '../rive/timelines';
import { HANDS, type Side } from './sides';

/** The same movement on both sides, mirrored. */
export const both = (
  part: string,
  property: 'x' | 'y' | 'rotation' | 'scaleX' | 'scaleY',
  times: Times<number>,
): Tracks => ({
  [`${part}R.${property}`]: times,
  [`${part}L.${property}`]:
    property === 'x' || property === 'rotation' ? change(times, (value) => -value) : times,
});

export const size = (group: string, times: Times<number>): Tracks => ({
  [`${group}.scaleX`]: times,
  [`${group}.scaleY`]: times,
});

/** The places of a hand during a mood. */
export function hand(side: Side, places: Times<Place>): Tracks {
  const [restX, restY] = HANDS[side];
  return {
    [`hand${side}.x`]: change(places, ([x]) => x - restX),
    [`hand${side}.y`]: change(places, ([, y]) => y - restY),
  };
}

const TAKE = 0.16;
const GIVE_BACK = 0.3;

/** Moves a hand away from its mood's place, along the given places, and back again. */
export function reach(side: Side, places: Times<Place>): Tracks {
  const seconds = Object.keys(places).map(Number);
  const [first, last] = [Math.min(...seconds), Math.max(...seconds)];
  return {
    [`hand${side}.toX`]: change(places, ([x]) => x),
    [`hand${side}.toY`]: change(places, ([, y]) => y),
    [`hand${side}.grip`]: {
      [Math.max(0, first - TAKE)]: 0,
      [first]: 1,
      [last]: 1,
      [last + GIVE_BACK]: 0,
    },
  };
}

// How far an ear's joints turn, from the root on: outwards until it hangs, inwards until it stands.
const HANGS = { L: [30, 22, 6], R: [34, 30, 18] } as const;
const STANDS = { L: [4, 28, 48], R: [4, 16, 24] } as const;
const STRETCH = 0.1;

/** 1: the ear stands straight up, 0: at rest, -1: it hangs. Joints follow one another by `lag`. */
export function ear(
  side: Side,
  times: Times<number>,
  lag = 0.07,
  loop = Number.POSITIVE_INFINITY,
): Tracks {
  const inwards = side === 'L' ? 1 : -1;
  const joints = ['ear', 'earMiddle', 'earTip'].map((joint, i) => {
    const turns = Object.entries(times).map(([second, perk]: [string, number]) => {
      const angles = perk > 0 ? STANDS : HANGS;
      return [(Number(second) + i * lag) % loop, inwards * perk * (angles[side][i] ?? 0)];
    });
    return [`${joint}${side}.rotation`, Object.fromEntries(turns)];
  });
  return {
    ...Object.fromEntries(joints),
    [`ear${side}.scaleY`]: change(times, (perk) => 1 + perk * STRETCH),
  };
}

const STEP = 1 / 120;
const SPRING = { stiffness: 260, damping: 11, pull: 0.011 };
const HIGHEST = 0.15; // ears that already stand must not leave the frame in a jump
const LAPS = 4; // after these, a loop's ears swing the same in every lap

/** Ears that swing with the body's `height` (up is negative), like a weight on a damped spring. */
export function flappingEars(height: Times<number>, seconds: number, loops = false): Tracks {
  const heightAt = curveOf(height, loops ? seconds : undefined);
  const start = loops ? (LAPS - 1) * seconds : 0;
  const swing: Record<number, number> = {};
  let perk = 0;
  let speed = 0;
  for (let frame = 1; frame * STEP < start + seconds; frame++) {
    const second = frame * STEP;
    const push =
      (heightAt(second + STEP) - 2 * heightAt(second) + heightAt(second - STEP)) / STEP ** 2;
    speed += (push * SPRING.pull - perk * SPRING.stiffness - speed * SPRING.damping) * STEP;
    perk += speed * STEP;
    if (second >= start && frame % 8 === 0)
      swing[second - start] = Math.max(-1, Math.min(HIGHEST, perk));
  }
  if (!loops) Object.assign(swing, { 0: 0, [seconds - 0.1]: 0 });
  return {
    ...ear('L', swing, 0.05, loops ? seconds : undefined),
    ...ear('R', swing, 0.05, loops ? seconds : undefined),
  };
}

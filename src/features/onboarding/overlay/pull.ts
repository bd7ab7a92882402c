import { type Clock, isPlaying, play } from '../clock';

const LEG_S = 1.05;
const UNCOVER_S = 0.62;
export const PULL_S = LEG_S + UNCOVER_S;
/** Where the first leg ends: the film has shrunk into its day. */
export const TUCKED = 1;

/** A time so late that the whole year shines, and at which the pull's own year is at rest. */
export const LIT_TIME = 100;

export const startPull = (clock: Clock) =>
  play(clock, { from: 0, to: TUCKED, seconds: LEG_S }, { to: 2, seconds: UNCOVER_S });

/** Whether the film is on its way into its day. */
export function isTucking(clock: Clock) {
  'worklet';
  return isPlaying(clock) && clock.now.get() < TUCKED;
}

/** How large the film is on its way into a cell, and the shape that is left of it. */
export function sizeAt(k: number, width: number, height: number, cell: number) {
  'worklet';
  const scale = (cell / width) ** k;
  const w = width * scale;
  return { scale, w, h: height * scale * (1 - k) + w * k };
}

/** The zoom of the pull's own year: 1 at `LIT_TIME`, larger after it. */
export function zoomOf(time: number) {
  'worklet';
  return Math.exp(time - LIT_TIME);
}

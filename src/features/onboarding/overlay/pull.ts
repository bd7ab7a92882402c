import { type Clock, isPlaying, play } from '../clock';

const LEG_S = 1.05;
const UNCOVER_S = 0.62;
export const PULL_S = LEG_S + UNCOVER_S;
/** End of the first leg: the film has shrunk into its day. */
export const TUCKED = 1;

/** A story time at which the whole year is lit, and the skip's own year has its normal size. */
export const LIT_TIME = 100;

export const startPull = (clock: Clock) =>
  play(clock, { from: 0, to: TUCKED, seconds: LEG_S }, { to: 2, seconds: UNCOVER_S });

/** Whether the film is still shrinking into its day. */
export function isTucking(clock: Clock) {
  'worklet';
  return isPlaying(clock) && clock.now.get() < TUCKED;
}

/** The film's scale while it shrinks into a cell, and the width and height that remain visible. */
export function sizeAt(k: number, width: number, height: number, cell: number) {
  'worklet';
  const scale = (cell / width) ** k;
  const w = width * scale;
  return { scale, w, h: height * scale * (1 - k) + w * k };
}

/** Zoom of the skip's own year: 1 at `LIT_TIME`, larger after it. */
export function zoomOf(time: number) {
  'worklet';
  return Math.exp(time - LIT_TIME);
}

import { demoMemberColors, ENTRY_CANVAS } from '@/design/palettes';

// The stage has at least this size in its own units, and is scaled to fill any screen.
export const STAGE_W = 390;
export const STAGE_H = 844;

export const INK = '#141416';
export const WHITE = '#FFFFFF';
/** The dark background once more, for the parts of the year behind text and at its edge. */
export const SHADE = `${ENTRY_CANVAS}EB`;
export const CLEAR = `${ENTRY_CANVAS}00`;
/** The son's colour, which is also that of today in the year. */
export const LEV = demoMemberColors.lev;
export const MOM = demoMemberColors.vera;

/** Height of the sheet with the two questions. */
export const SHEET_H = 300;

// The film has two times, both in seconds. The clock time `t` stops at two gates and jumps. The
// story time `u` is the same time, shifted by `OPEN`.
export const OPEN = -0.75;

/** Clock time: Тамиро jumps in. */
export const ENTER = 2.9;
/** Clock time: waits here, just before `HEAVE`, until four words are taken. */
export const GATE_HEAVE = 3.98;
/** Clock time: the heap flies off. */
export const HEAVE = 4;
/** Clock time: waits here for «Создать семью». */
export const GATE_CREATE = 17.15;
/** Clock time at which the film ends. */
export const END = 19.45;
/** Story times: the year appears, the year is complete, the sheet opens. */
export const T = { year: 14.6, yearEnd: 16.2, form: 18.5 } as const;

/** One shared object for everything invisible: Reanimated doesn't send an unchanged style again. */
export const UNSEEN = { opacity: 0, transform: [] };

/** Progress of `t` from `a` to `b`: 0 up to `a`, 1 from `b` on. */
export function share(t: number, a: number, b: number) {
  'worklet';
  return Math.min(1, Math.max(0, (t - a) / (b - a)));
}

/** Ease in and out. */
export function ease(t: number, a: number, b: number) {
  'worklet';
  const x = share(t, a, b);
  return x < 0.5 ? 4 * x ** 3 : 1 - (2 - 2 * x) ** 3 / 2;
}

/** Ease out. */
export function out(t: number, a: number, b: number) {
  'worklet';
  return 1 - (1 - share(t, a, b)) ** 3;
}

/** Rises to 1 over the first span and falls back to 0 over the second. */
export function band(t: number, [r0, r1]: [number, number], [f0, f1]: [number, number]) {
  'worklet';
  return Math.min(out(t, r0, r1), 1 - out(t, f0, f1));
}

/** Smooth step from 0 to 1. */
export function smooth(x: number) {
  'worklet';
  return x * x * (3 - 2 * x);
}

export type Stage = ReturnType<typeof fitStage>;

/** One side is exactly as long as the stage's, the other at least, so no screen has bars. */
export function fitStage(width: number, height: number) {
  const scale = Math.min(width / STAGE_W, height / STAGE_H);
  return { scale, W: width / scale, H: height / scale, width, height };
}

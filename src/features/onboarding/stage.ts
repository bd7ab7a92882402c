import { demoMemberColors, ENTRY_CANVAS } from '@/design/palettes';

// The story is drawn on a stage of this size at least, in its own units, and fills any screen.
export const STAGE_W = 390;
export const STAGE_H = 844;

export const INK = '#141416';
export const WHITE = '#FFFFFF';
/** The dark ground again, laid over the year where words must be read, and where it runs out. */
export const SHADE = `${ENTRY_CANVAS}EB`;
export const CLEAR = `${ENTRY_CANVAS}00`;
/** The son's colour, and that of today in the year. */
export const LEV = demoMemberColors.lev;
export const MOM = demoMemberColors.vera;

/** How high the sheet with the two questions is. */
export const SHEET_H = 300;

// Two times run through the film, both in seconds. The clock `t` stops at two gates and jumps; the
// story's time `u` is the clock's moved by `OPEN`.
export const OPEN = -0.75;

/** The clock's: Тамиро jumps in. */
export const ENTER = 2.9;
/** The clock's: it waits here, just short of the heave, until four words are taken. */
export const GATE_HEAVE = 3.98;
/** The clock's: the heap flies off. */
export const HEAVE = 4;
/** The clock's: it waits here for «Создать семью». */
export const GATE_CREATE = 17.15;
/** The clock's last moment. */
export const END = 19.45;
/** The story's: the year shows, the year is whole, the sheet opens. */
export const T = { year: 14.6, yearEnd: 16.2, form: 18.5 } as const;

/** One and the same for whatever can't be seen: the phone is told once, and then no more. */
export const UNSEEN = { opacity: 0, transform: [] };

/** How far `t` is on its way from `a` to `b`: 0 up to `a`, 1 from `b` on. */
export function share(t: number, a: number, b: number) {
  'worklet';
  return Math.min(1, Math.max(0, (t - a) / (b - a)));
}

/** Sets off and arrives gently. */
export function ease(t: number, a: number, b: number) {
  'worklet';
  const x = share(t, a, b);
  return x < 0.5 ? 4 * x ** 3 : 1 - (2 - 2 * x) ** 3 / 2;
}

/** Sets off at once and arrives gently. */
export function out(t: number, a: number, b: number) {
  'worklet';
  return 1 - (1 - share(t, a, b)) ** 3;
}

/** Rises to 1 over the first span and falls back to 0 over the second. */
export function band(t: number, [r0, r1]: [number, number], [f0, f1]: [number, number]) {
  'worklet';
  return Math.min(out(t, r0, r1), 1 - out(t, f0, f1));
}

/** A step from 0 to 1 that is level at both ends. */
export function smooth(x: number) {
  'worklet';
  return x * x * (3 - 2 * x);
}

export type Stage = ReturnType<typeof fitStage>;

/** One side is exactly the stage's own, the other at least: no bars on any screen. */
export function fitStage(width: number, height: number) {
  const scale = Math.min(width / STAGE_W, height / STAGE_H);
  return { scale, W: width / scale, H: height / scale, width, height };
}

import type * as phone from './offstage';

/** `inert` also keeps the keyboard focus out. */
export const OFFSTAGE = { 'aria-hidden': true, inert: true } as typeof phone.OFFSTAGE;

/** A browser can still scroll an `overflow: hidden` frame, and the month would stay displaced. */
export const CURTAIN = { overflow: 'clip' as string } as typeof phone.CURTAIN;

/** Otherwise every day and every bar is repainted on each frame. */
export const SLIDING = { willChange: 'transform' } as typeof phone.SLIDING;

import type * as phone from './offstage';

/** A keyboard would walk into it too. */
export const OFFSTAGE = { 'aria-hidden': true, inert: true } as typeof phone.OFFSTAGE;

/** What is merely `hidden` a browser still scrolls to, and the month would stay off its place. */
export const CURTAIN = { overflow: 'clip' as string } as typeof phone.CURTAIN;

/** Otherwise every day and every bar is painted anew in each frame. */
export const SLIDING = { willChange: 'transform' } as typeof phone.SLIDING;

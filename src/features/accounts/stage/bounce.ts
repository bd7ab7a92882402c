/**
 * A light spring that overshoots a little. With Reanimated's default mass and stiffness, such low
 * damping would make it wobble for seconds.
 */
export const bounce = (damping: number) => ({ damping, stiffness: 100, mass: 1 });

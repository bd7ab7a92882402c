/**
 * A light spring that overshoots a little. The animation runtime's own weight and stiffness
 * would keep something damped so softly wobbling for seconds.
 */
export const bounce = (damping: number) => ({ damping, stiffness: 100, mass: 1 });

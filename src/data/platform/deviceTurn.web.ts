/*
 * Reports how the device is held, from the browser's orientation events, until the returned
 * function is called.
 */
import type { watchTurn as phone } from './deviceTurn';

const RADIAN = Math.PI / 180;

/** A browser chooses the interval itself, and uses degrees. */
export const watchTurn: typeof phone = (_everyMs, onTurn) => {
  const tell = ({ beta, gamma }: DeviceOrientationEvent) => {
    // An event with a missing angle is skipped. 180 degrees become π.
    if (beta !== null && gamma !== null) onTurn({ beta: beta * RADIAN, gamma: gamma * RADIAN });
  };
  window.addEventListener('deviceorientation', tell);
  return () => window.removeEventListener('deviceorientation', tell);
};

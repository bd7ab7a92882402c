/*
 * Passes the browser's orientation events on in radians until the returned function is called.
 */
import type { watchTilt as phone } from './deviceTilt';

const RADIAN = Math.PI / 180;

/** A browser chooses the interval itself, and uses degrees. */
export const watchTilt: typeof phone = (_everyMs, onTilt) => {
  const tell = ({ beta, gamma }: DeviceOrientationEvent) => {
    // Angles can be null when the device can't measure them. 90 degrees become about 1.57.
    if (beta !== null && gamma !== null) onTilt({ beta: beta * RADIAN, gamma: gamma * RADIAN });
  };
  window.addEventListener('deviceorientation', tell);
  return () => window.removeEventListener('deviceorientation', tell);
};

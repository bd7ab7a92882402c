export type Rect = { x: number; y: number; width: number; height: number };

export const FLIGHT_MS = 640;

/** A linear run from `start` to the knee, and another from there to `end`. */
function bent(at: number, start: number, [kneeAt, knee]: [number, number], end: number) {
  'worklet';
  if (at <= kneeAt) return start + ((knee - start) * at) / kneeAt;
  return knee + ((end - knee) * (at - kneeAt)) / (1 - kneeAt);
}

/** The flying copy at `progress` from 0 to 1. It moves sideways first and rises later. */
export function poseAt(progress: number, from: Rect, to: Rect) {
  'worklet';
  const along = 1 - (1 - progress) ** 2;
  const endScale = Math.min(1, to.height / from.height, (1.4 * to.width) / from.width);
  return {
    x: (to.x + to.width / 2 - (from.x + from.width / 2)) * along,
    y: (to.y + to.height / 2 - (from.y + from.height / 2)) * progress ** 2,
    scale: bent(along, 1, [0.12, 1.04], endScale),
    degrees: bent(progress, 0, [0.5, -4], 0),
    opacity: bent(progress, 1, [0.75, 0.95], 0),
  };
}

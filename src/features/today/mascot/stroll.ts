import type { MascotLook } from '@/ui/mascot';

// Тамиро walks to the left of his place and back. Offsets are points from there, left is negative.

const RANGE = 170;
const SHORTEST = 60;
const POINTS_PER_MS = 0.088;
const PAUSE_MS = { min: 5000, span: 7000 };

/** One walk between two offsets. */
export type Leg = Readonly<{ from: number; to: number }>;

/** All places in his range are equally likely, except those too close to be worth the walk. */
export function nextLeg(at: number, roll: number): Leg {
  const roomHome = Math.max(0, -at - SHORTEST);
  const roomAway = Math.max(0, RANGE + at - SHORTEST);
  const way = roll * (roomHome + roomAway);
  const to = way < roomHome ? at + SHORTEST + way : at - SHORTEST - (way - roomHome);
  return { from: at, to: Math.round(to) };
}

export const legMs = ({ from, to }: Leg) => Math.round(Math.abs(to - from) / POINTS_PER_MS);

export const pauseMs = (roll: number) => PAUSE_MS.min + roll * PAUSE_MS.span;

/** He looks in the direction in which he walks. */
export const lookOnLeg = ({ from, to }: Leg): MascotLook => ({ x: to < from ? -0.7 : 0.7, y: 0 });

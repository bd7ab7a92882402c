import type { MascotLook } from '@/ui/mascot';

/** How high his face is, and how far down he has to look at most. */
const FACE_Y = 140;
const REACH = 300;

const limit = (value: number) => Math.min(1, Math.max(-1, value));

/** He stands at the right of a screen this wide. */
export const lookAtPoint = ({ x, y }: { x: number; y: number }, width: number): MascotLook => ({
  x: limit((x / width - 0.75) * 2.5),
  y: limit((y - FACE_Y) / REACH),
});

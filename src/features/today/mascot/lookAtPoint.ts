import type { MascotLook } from '@/ui/mascot';

/** Height of his face, and the distance below it at which he looks down as far as he can. */
const FACE_Y = 140;
const REACH = 300;

const limit = (value: number) => Math.min(1, Math.max(-1, value));

/** Тамиро stands on the right of a screen with this width. */
export const lookAtPoint = ({ x, y }: { x: number; y: number }, width: number): MascotLook => ({
  x: limit((x / width - 0.75) * 2.5),
  y: limit((y - FACE_Y) / REACH),
});

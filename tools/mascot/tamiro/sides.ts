// Left and right, as the viewer sees them. Pairs are described once, for the right side.
import type { Outline, Place } from '../rive/description';

export type Side = 'L' | 'R';

export const MIDDLE = 200;

/** The resting places of the hands. */
export const HANDS: Readonly<Record<Side, Place>> = { L: [135, 288], R: [265, 288] };

export const mirrorPlace = ([x, y]: Place): Place => [2 * MIDDLE - x, y];

const mirrorOutline = (outline: Outline): Outline =>
  outline.map((point) => {
    const [x, y, third = 0, before, after] = point;
    const mirrored = 2 * MIDDLE - x;
    return before === undefined || after === undefined
      ? [mirrored, y, third]
      : [mirrored, y, 180 - third, before, after];
  });

export type Sided = {
  readonly side: Side;
  /** 1 or -1: the direction away from the middle. */
  readonly out: number;
  readonly at: (place: Place) => Place;
  readonly flip: (outline: Outline) => Outline;
};

export const SIDES: readonly Sided[] = [
  { side: 'L', out: -1, at: mirrorPlace, flip: mirrorOutline },
  { side: 'R', out: 1, at: (place) => place, flip: (outline) => outline },
];

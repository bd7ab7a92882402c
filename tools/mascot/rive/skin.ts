// Bending: a point follows one or two groups, depending on its position along the limb.
import type { Place, Shape } from './description';
import type { Values } from './format';

type Anchors = NonNullable<Shape['bends']>;

const FULL = 255;

/** A place's position along the anchors: 0 is the first, 1 the second, 1.5 halfway to the third. */
function progress([x, y]: Place, anchors: Anchors): number {
  return anchors.slice(1).reduce((sum, [, [toX, toY]], i) => {
    const [fromX, fromY] = anchors[i]?.[1] ?? [0, 0];
    const [dx, dy] = [toX - fromX, toY - fromY];
    const share = ((x - fromX) * dx + (y - fromY) * dy) / (dx * dx + dy * dy);
    return sum + Math.min(1, Math.max(0, share));
  }, 0);
}

export function weightsOf(place: Place, anchors: Anchors): Values<'CubicWeight'> {
  const along = progress(place, anchors);
  const bone = Math.min(Math.floor(along), anchors.length - 2);
  const next = Math.round((along - bone) * FULL);
  // A number contains up to four bones or weights, a byte each. Bone 0 is reserved for rest.
  const indices = (bone + 1) | ((bone + 2) << 8);
  const values = (FULL - next) | (next << 8);
  // Both handles follow their point, which keeps the line smooth however far the limb bends.
  return {
    indices,
    values,
    inIndices: indices,
    inValues: values,
    outIndices: indices,
    outValues: values,
  };
}

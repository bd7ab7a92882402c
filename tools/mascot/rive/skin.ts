// Bending: every point of an outline follows one or two groups, depending on how far along the limb it lies.
import type { Place, Shape } from './description';
import type { Values } from './format';

type Anchors = NonNullable<Shape['bends']>;

const FULL = 255;

/** How far a place has come along the anchors: 0 at the first one, 1 at the second, 1.5 halfway to the third. */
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
  // Up to four bones and their weights share a number, a byte each. Bone 0 is the resting place, so ours start at 1.
  const indices = (bone + 1) | ((bone + 2) << 8);
  const values = (FULL - next) | (next << 8);
  // Both handles go with their point: that keeps the line smooth however far the limb bends.
  return {
    indices,
    values,
    inIndices: indices,
    inValues: values,
    outIndices: indices,
    outValues: values,
  };
}

import { createSignal } from '@/data/stores/createSignal';

const MAX_FLIGHT_STARS = 5;

export type Point = { x: number; y: number };

/** `from` and `to` are in window coordinates. */
export type StarFlight = { id: number; from: Point; to: Point; count: number };

/** The part of a view that star flights need. */
export type Measurable = {
  getBoundingClientRect: () => Point & { width: number; height: number };
};

export const takeOffs = createSignal<StarFlight>();

/** Fires once for every star. */
export const landings = createSignal<void>();

let target: Measurable | null = null;
let lastId = 0;

/** The counter that stars fly to; null when it unmounts. */
export function setStarFlightTarget(view: Measurable | null) {
  target = view;
}

/** Null for a view that is hidden or unmounted. */
export function centerOf(view: Measurable | null): Point | null {
  // Not `measureInWindow`: in a browser it responds later, when a ticked row may have moved away.
  const box = view?.getBoundingClientRect();
  if (!box || (box.width === 0 && box.height === 0)) return null;
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 };
}

/** The same point, relative to a view's top left corner. */
export function pointIn(view: Measurable, { x, y }: Point): Point {
  const corner = view.getBoundingClientRect();
  return { x: x - corner.x, y: y - corner.y };
}

/** Sends stars from the current position of `source` to the counter. */
export function launchStarFlight(source: Measurable | null, stars: number) {
  const from = centerOf(source);
  const to = centerOf(target);
  // A flight without stars would never land.
  if (!from || !to || stars < 1) return;
  takeOffs.tell({ id: ++lastId, from, to, count: Math.min(stars, MAX_FLIGHT_STARS) });
}

import { type Bodies, EACH, HIDDEN_Y, read, VX, VY, X, Y } from './bodies';
import { BORN, HEIGHTS, STORIES, WIDTHS } from './fragments';

const GRAVITY = 1700;
const SPAWN_Y = -30;
const PUSH_R = 120;
const PUSH = 5200;
const PUSH_UP = 40;
/** With a longer step, words would pass through each other. */
const LONGEST_STEP = 0.033;
const PASSES = 3;

// A worklet captures the functions that it calls when it is defined, so helpers stand first.

export type Point = { x: number; y: number };
type Room = { W: number; floor: number };

function add(bodies: Bodies, at: number, by: number) {
  'worklet';
  bodies[at] = read(bodies, at) + by;
}

function slow(bodies: Bodies, at: number, by: number) {
  'worklet';
  bodies[at] = read(bodies, at) * by;
}

function pushAway(bodies: Bodies, at: number, seconds: number, finger: Point) {
  'worklet';
  const dx = read(bodies, at + X) - finger.x;
  const dy = read(bodies, at + Y) - finger.y;
  const distance = Math.hypot(dx, dy) + 1;
  if (distance >= PUSH_R) return;
  const force = (1 - distance / PUSH_R) * PUSH * seconds * 2;
  add(bodies, at + VX, (dx / distance) * force);
  add(bodies, at + VY, (dy / distance) * force - PUSH_UP);
}

function fall(bodies: Bodies, word: number, seconds: number, finger: Point | null) {
  'worklet';
  const at = word * EACH;
  if (read(bodies, at + Y) < HIDDEN_Y) bodies[at + Y] = SPAWN_Y;
  add(bodies, at + VY, GRAVITY * seconds);
  if (finger) pushAway(bodies, at, seconds, finger);
  add(bodies, at + X, read(bodies, at + VX) * seconds);
  add(bodies, at + Y, read(bodies, at + VY) * seconds);
}

/** Pushes two overlapping boxes apart along the axis with the smaller overlap. */
function separate(bodies: Bodies, a: number, b: number) {
  'worklet';
  const atA = a * EACH;
  const atB = b * EACH;
  const dx = read(bodies, atA + X) - read(bodies, atB + X);
  const dy = read(bodies, atA + Y) - read(bodies, atB + Y);
  const overlapX = ((WIDTHS[a] ?? 0) + (WIDTHS[b] ?? 0)) / 2 - Math.abs(dx);
  const overlapY = ((HEIGHTS[a] ?? 0) + (HEIGHTS[b] ?? 0)) / 2 - Math.abs(dy);
  if (overlapX <= 0 || overlapY <= 0) return;

  if (overlapY < overlapX) {
    const [upper, lower] = dy < 0 ? [atA, atB] : [atB, atA];
    add(bodies, upper + Y, -0.6 * overlapY);
    add(bodies, lower + Y, 0.4 * overlapY);
    bodies[upper + VY] = Math.min(read(bodies, upper + VY), 0) * 0.2;
    slow(bodies, upper + VX, 0.9);
  } else {
    const side = dx < 0 ? -1 : 1;
    add(bodies, atA + X, (side * overlapX) / 2);
    add(bodies, atB + X, (-side * overlapX) / 2);
    slow(bodies, atA + VX, 0.6);
    slow(bodies, atB + VX, 0.6);
  }
}

function keepInside(bodies: Bodies, word: number, { W, floor }: Room) {
  'worklet';
  const at = word * EACH;
  const halfWidth = (WIDTHS[word] ?? 0) / 2;
  const halfHeight = (HEIGHTS[word] ?? 0) / 2;
  if (read(bodies, at + X) < halfWidth) {
    bodies[at + X] = halfWidth;
    bodies[at + VX] = Math.abs(read(bodies, at + VX)) * 0.3;
  }
  // After the left wall, so that a word wider than the stage is cut off on the left.
  if (read(bodies, at + X) + halfWidth > W) {
    bodies[at + X] = W - halfWidth;
    bodies[at + VX] = -Math.abs(read(bodies, at + VX)) * 0.3;
  }
  if (read(bodies, at + Y) + halfHeight > floor) {
    bodies[at + Y] = floor - halfHeight;
    bodies[at + VY] = -Math.abs(read(bodies, at + VY)) * 0.12;
    slow(bodies, at + VX, 0.82);
  }
}

/** The words that fall or lie at this clock time. A taken word leaves the heap at once. */
export function liveWords(t: number, order: readonly number[]) {
  'worklet';
  const live: number[] = [];
  for (let word = 0; word < BORN.length; word++) {
    const isTaken = (order[STORIES[word] ?? -1] ?? -1) >= 0;
    if (t >= (BORN[word] ?? 0) && !isTaken) live.push(word);
  }
  return live;
}

/** Advances the heap by one frame, in place. */
export function stepHeap(
  bodies: Bodies,
  live: readonly number[],
  seconds: number,
  room: Room,
  finger: Point | null,
) {
  'worklet';
  const step = Math.min(LONGEST_STEP, seconds);
  for (const word of live) fall(bodies, word, step, finger);
  for (let pass = 0; pass < PASSES; pass++) {
    for (let i = 0; i < live.length; i++) {
      const word = live[i] ?? 0;
      for (let j = i + 1; j < live.length; j++) separate(bodies, word, live[j] ?? 0);
      keepInside(bodies, word, room);
    }
  }
}

/** The distance of the word that moved most. */
export function farthestMove(before: Bodies, after: Bodies) {
  'worklet';
  let farthest = 0;
  for (let at = 0; at < after.length; at += EACH) {
    const dx = read(after, at + X) - read(before, at + X);
    const dy = read(after, at + Y) - read(before, at + Y);
    farthest = Math.max(farthest, Math.abs(dx), Math.abs(dy));
  }
  return farthest;
}

/** The heap's upper edge in the middle, where Тамиро stands. `none` while no word lies there. */
export function heapPeak(bodies: Bodies, live: readonly number[], W: number, none: number) {
  'worklet';
  let peak = Number.POSITIVE_INFINITY;
  for (const word of live) {
    const at = word * EACH;
    const y = read(bodies, at + Y);
    const rests = y >= 0 && Math.abs(read(bodies, at + VY)) <= 90;
    if (!rests || Math.abs(read(bodies, at + X) - W / 2) > 150) continue;
    peak = Math.min(peak, y - (HEIGHTS[word] ?? 0) / 2);
  }
  return Number.isFinite(peak) ? peak : none;
}

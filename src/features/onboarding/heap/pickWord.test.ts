/*
 * Checks which story a tap takes, with three words moved to known places and the rest still
 * waiting above the stage.
 */
import { EACH, waitingBodies } from './bodies';
import { FRAGMENTS } from './fragments';
import { pickWord } from './pickWord';

/** Positions of the words with a story. Two of them overlap. */
const PLACES = { молоко: [80, 500], 'убрать комнату': [200, 700], 'форма на футбол': [200, 700] };

const bodies = waitingBodies();
for (const [text, [x = 0, y = 0]] of Object.entries(PLACES)) {
  const at = FRAGMENTS.findIndex((fragment) => fragment.text === text) * EACH;
  // Replaces only x and y, the first two of the word's four numbers.
  bodies.splice(at, 2, x, y);
}

// The tap at 540 is 40 - 33.6 / 2 = 23.2 below the box, within the reach of 34.
test.each([
  ['on a word', 80, 500, [0, 1, 2, 3], 2],
  ['beside it', 80, 540, [0, 1, 2, 3], 2],
  ['on two of them: the one below', 200, 700, [0, 1, 2, 3], 3],
  ['where one has been taken', 200, 700, [0, 1], 1],
  ['on the sky', 200, 100, [1, 2, 3], 1],
  ['on Тамиро', -1000, -1000, [2, 3], 2],
])('a tap %s', (_case, x, y, free, story) => {
  expect(pickWord({ x, y }, bodies, free)).toBe(story);
});

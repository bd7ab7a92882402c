/*
 * Runs the word heap without a screen and checks how it settles, gives way and carries Тамиро.
 * `restingHeap` steps fresh bodies through four seconds of clock time, and `wordIn` turns a word's
 * four numbers into the edges that the tests compare. `stepHeap` changes its array in place, so
 * readings for a comparison are taken before the next step.
 */
import { type Bodies, EACH, waitingBodies } from './bodies';
import { FRAGMENTS, HEIGHTS, WIDTHS } from './fragments';
import { heapPeak, liveWords, stepHeap } from './physics';

/**
 * The floor that `useHeap` gives a stage 844 high with nothing taken: 844 - 88 = 756.
 */
const ROOM = { W: 390, floor: 756 };
const NONE_TAKEN = [-1, -1, -1, -1];
const ALL = liveWords(4, NONE_TAKEN);

/** The heap at rest, when the first word can be taken. */
function restingHeap(rate = 60) {
  const bodies = waitingBodies();
  // The last word starts at 2.1, which leaves it 1.9 seconds to settle.
  for (let frame = 0; frame < 4 * rate; frame++) {
    stepHeap(bodies, liveWords(frame / rate, NONE_TAKEN), 1 / rate, ROOM, null);
  }
  return bodies;
}

/**
 * A text that isn't in `FRAGMENTS` gives zeros, not an error.
 */
const wordIn = (bodies: Bodies, text: string) => {
  const word = FRAGMENTS.findIndex((fragment) => fragment.text === text);
  const [x = 0, y = 0, vx = 0, vy = 0] = bodies.slice(word * EACH, word * EACH + EACH);
  const [width = 0, height = 0] = [WIDTHS[word], HEIGHTS[word]];
  return { x, y, vx, vy, right: x + width / 2, left: x - width / 2, bottom: y + height / 2 };
};

test.each([30, 60, 120])('at %d frames a second every word comes to rest', (rate) => {
  const bodies = restingHeap(rate);
  for (const { text } of FRAGMENTS) {
    const { bottom, right, vx, vy } = wordIn(bodies, text);
    // The text is compared too, so that a failure names its word.
    expect([text, bottom <= ROOM.floor + 1, right <= ROOM.W + 1]).toEqual([text, true, true]);
    expect(Math.hypot(vx, vy)).toBeLessThan(1);
  }
  // Тамиро lands on top of the last word, well below the caption.
  const peak = heapPeak(bodies, ALL, ROOM.W, 0);
  expect(peak).toBeGreaterThan(300);
  expect(peak).toBeLessThan(400);
});

test('a word wider than the stage is cut off on the left', () => {
  const { left, right } = wordIn(restingHeap(), 'собрание в пятницу');
  expect(right).toBeCloseTo(ROOM.W);
  // 18 characters * 34 * 0.64 + 18 = 409.68 wide, and 390 - 409.68 = -19.68.
  expect(left).toBeCloseTo(-19.68);
});

test('a long frame moves the heap no further than one of 33 ms', () => {
  const [short, long] = [waitingBodies(), waitingBodies()];
  stepHeap(short, ALL, 0.033, ROOM, null);
  stepHeap(long, ALL, 0.1, ROOM, null);
  expect(long).toEqual(short);
});

test('a taken word stays behind, and those above it fall into its place', () => {
  const bodies = restingHeap();
  const milk = wordIn(bodies, 'молоко');
  const above = wordIn(bodies, 'убрать комнату');
  // This word has story 2, and a value of 0 or more in that slot means taken. `stepHeap` then
  // skips the word, so its numbers stay exactly equal.
  const left = liveWords(4, [-1, -1, 0, -1]);
  for (let frame = 0; frame < 60; frame++) stepHeap(bodies, left, 1 / 60, ROOM, null);
  expect(wordIn(bodies, 'молоко')).toEqual(milk);
  expect(wordIn(bodies, 'убрать комнату').y).toBeGreaterThan(above.y + 10);
});

test('a finger pushes only the words near it', () => {
  const bodies = restingHeap();
  const { x, y } = wordIn(bodies, 'хлеб');
  stepHeap(bodies, ALL, 1 / 60, ROOM, { x: x - 10, y: y + 10 });
  // The finger is to the lower left of the word, so a push shows as speed to the right.
  const pushed = FRAGMENTS.filter(({ text }) => wordIn(bodies, text).vx > 1);
  expect(pushed.map(({ text }) => text)).toEqual(['хлеб', 'чат класса']);
});

test('Тамиро stands only on words that rest in the middle', () => {
  const resting = [195, 700, 0, 0];
  const aside = [10, 500, 0, 0];
  const falling = [195, 400, 0, 120];
  const comingIn = [195, -20, 0, 0];
  const bodies = [resting, aside, falling, comingIn].flat();
  // The others fail one check each: 185 from the middle, speed 120, and y below 0.
  expect(heapPeak(bodies, [0, 1, 2, 3], ROOM.W, 784)).toBeCloseTo(700 - 15.68);
  expect(heapPeak(bodies, [1, 2, 3], ROOM.W, 784)).toBe(784);
});

/*
 * Tests the bookkeeping of the flights and the shape of their path without rendering anything. The
 * views are plain objects that report fixed coordinates at once, and fake timers replace the
 * flight time, so the state can be checked at an exact moment.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { answered } from '../model/sampleEntries';
import { createFlights, type Measurable } from './createFlights';
import { poseAt } from './path';

const card = { x: 52, y: 600, width: 308, height: 56 };
const viewAt = (x: number, y: number): Measurable => ({
  measureInWindow: (report) => report(x, y, 44, 44),
});

function onScreen() {
  // Has to come before a launch, which schedules its landing with the global `setTimeout`.
  vi.useFakeTimers();
  const flights = createFlights();
  flights.setTarget(viewAt(330, 30));
  flights.setLayer(viewAt(10, 20));
  return flights;
}

afterEach(() => vi.useRealTimers());

test('a resolved card flies once, and only if it was shown open before', () => {
  const flights = createFlights();
  const resolved = { resolution: { accepted: 1, rejected: 0 } };
  flights.see([answered('old', 'card', resolved), answered('new', 'card')]);
  flights.see([answered('old', 'card', resolved), answered('new', 'card', resolved)]);

  // The order matters: 'old' was never seen open, 'new' was, and the last call finds 'new' already
  // claimed.
  expect(['old', 'new', 'new'].map(flights.claim)).toEqual([false, true, false]);
});

test('a flight counts when it lands, and never after the chat has closed', () => {
  const flights = onScreen();
  flights.launch(card, 'Врач', false);
  vi.advanceTimersByTime(300);
  flights.launch(card, 'Хор', false);
  expect(flights.inTheAir.get()[0]).toMatchObject({
    from: { x: 42, y: 580 },
    to: { x: 320, y: 10 },
  });

  // 300 + 340 = 640 ms, so the first flight lands now, while the second has flown only 340 ms.
  vi.advanceTimersByTime(340);
  expect(flights.inTheAir.get().map(({ label }) => label)).toEqual(['Хор']);
  flights.stop();
  // Would land the second flight too if `stop` had left its timer running.
  vi.runAllTimers();
  expect(flights.landed.get()).toBe(1);
});

test('with reduced motion nothing flies, and the count rises at once', () => {
  const flights = onScreen();
  flights.launch(card, 'Врач', true);
  expect([flights.inTheAir.get(), flights.landed.get()]).toEqual([[], 1]);
});

// The centres are (206, 628) and (352, 52), so the whole way is 146 across and -576 up. At
// progress 0.5, `along` is 0.75 and the square of the progress is 0.25, which gives 109.5 and
// -144.
test.each([
  [0, { x: 0, y: 0, scale: 1, degrees: 0, opacity: 1 }],
  [0.5, { x: 109.5, y: -144, scale: 0.44, degrees: -4, opacity: 0.97 }],
  [1, { x: 146, y: -576, scale: 0.2, degrees: 0, opacity: 0 }],
])('the pose of the flying copy at progress %d', (progress, pose) => {
  const near = Object.entries(pose).map(([name, value]) => [name, expect.closeTo(value, 2)]);
  expect(poseAt(progress, card, { x: 330, y: 30, width: 44, height: 44 })).toEqual(
    Object.fromEntries(near),
  );
});

/*
 * Plays runs on a clock and feeds it frames by hand, to check where it stands after them.
 */
import type { SharedValue } from 'react-native-reanimated';
import { advance, play, type Run } from './clock';

/**
 * A plain holder with the two methods the clock uses, so no Reanimated runtime is needed.
 */
function shared<Value>(value: Value) {
  const holder = { get: () => value, set: (next: Value) => (value = next) };
  return holder as unknown as SharedValue<Value>;
}
const clockAt = (start: number) => ({ now: shared(start), runs: shared<readonly Run[]>([]) });

const TO_GATE: Run = { to: 4, seconds: 4 };
/** The film skips the time between `HEAVE` and the year. */
const TO_YEAR: Run[] = [
  { to: 5, seconds: 1 },
  { from: 14, to: 17, seconds: 3 },
];

// A frame that outlasts its run ends at `to`, and the rest of it is dropped. In the fourth case
// the time goes to 4.5, then 5, and the next run starts at 14 and reaches 14.5.
test.each<[string, Run[], number[], number]>([
  ['stands while nothing plays', [], [1, 1], 0],
  ['moves evenly, whatever the frames', [TO_GATE], [0.5, 0.1, 0.4], 1],
  ['stops at the gate', [TO_GATE], [3.9, 0.2, 5], 4],
  ['passes over what lies between two runs', TO_YEAR, [0.9, 0.1, 0.5], 14.5],
  ['stops after the last', TO_YEAR, [1, 2.9, 0.2, 1], 17],
])('the clock %s', (_case, runs, frames, end) => {
  const clock = clockAt(0);
  play(clock, ...runs);
  for (const seconds of frames) advance(clock, seconds);
  expect(clock.now.get()).toBeCloseTo(end);
});

test('a new run continues from the current time and replaces the queued ones', () => {
  const clock = clockAt(0);
  play(clock, ...TO_YEAR);
  advance(clock, 0.5);
  // The clock is at 2.5 here, so one of the two seconds covers half of the way to 5.5 and gives 4.
  play(clock, { to: 5.5, seconds: 2 });
  advance(clock, 1);
  expect(clock.now.get()).toBeCloseTo(4);
  for (const seconds of [1, 1]) advance(clock, seconds);
  // Exact, because the last step sets `to` itself. The extra second would move the clock if the
  // old run to 17 were still queued.
  expect(clock.now.get()).toBe(5.5);
});

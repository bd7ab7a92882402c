/*
 * Runs the day's story without frames or a UI thread: shared values are plain variables, and time
 * moves only when a test calls `pass`. `told` collects the callbacks in the order in which they
 * came.
 */
import { QueryClient } from '@tanstack/react-query';
import { runHook } from '@/data/testing/runHook';
import { useDayStory } from './useDayStory';

vi.mock('react-native-reanimated', () => ({
  useSharedValue: (value: unknown) => ({
    get: () => value,
    set: (next: unknown) => {
      value = next;
    },
  }),
}));

/**
 * `now` and `waiting` stand in for the film's alarms, so the timings can be checked to a fraction
 * of a second.
 */
function openStory() {
  let now = 0;
  let waiting: { at: number; act: () => void }[] = [];
  const told: string[] = [];
  const alarms = {
    after: (seconds: number, act: () => void) => waiting.push({ at: now + seconds, act }),
    stop: () => (waiting = []),
    countDown: () => {},
  };
  const { story, take, stop } = runHook(new QueryClient(), () =>
    useDayStory({
      alarms,
      onTake: (isLast) => told.push(isLast ? 'last' : 'taken'),
      onDone: () => told.push('done'),
    }),
  );
  const pass = (seconds: number) => {
    now += seconds;
    const due = waiting.filter(({ at }) => at <= now);
    // Due timers leave the list before they run, so one that an act adds would be kept.
    waiting = waiting.filter(({ at }) => at > now);
    for (const { act } of due) act();
  };
  /** Taps on the word of a story, or on the first free one. */
  const tap = (story?: number) => take((free) => story ?? free[0] ?? 0);
  return { order: () => story.order.get(), shown: () => story.shown.get(), told, tap, pass, stop };
}

test('four taps tell the day, in the order of the tapped words', () => {
  const { order, shown, told, tap, pass } = openStory();
  // The taps right after a take and at 0.6 s are ignored, because the cooldown lasts 0.82 s. At
  // 0.9 s the next word is free to take.
  for (const story of [2, undefined, 3, undefined]) {
    tap(story);
    tap();
    pass(0.6);
    tap();
    pass(0.3);
  }
  // Indexed by story: story 2 went first and has place 0, then came 0, 3 and 1.
  expect(order()).toEqual([1, 3, 0, 2]);
  expect([shown(), told]).toEqual([1, ['taken', 'taken', 'taken', 'last']]);
  tap();
  pass(2);
  expect(told.at(-1)).toBe('done');
  expect(order()).toEqual([1, 3, 0, 2]);
});

test('skipping stops the story, and the same touch takes no word', () => {
  const { order, told, tap, pass, stop } = openStory();
  tap(0);
  // Stopping before 0.52 s drops the timer that reports the take, so `told` stays empty. The
  // cooldown's timer is gone too, so the story stays busy for good.
  stop();
  tap();
  pass(5);
  tap();
  expect([order(), told]).toEqual([[0, -1, -1, -1], []]);
});

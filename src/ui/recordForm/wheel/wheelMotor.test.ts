/*
 * Checks the wheel's motor without a screen: scroll offsets and new props go in, and a log of
 * ticks, scrolls and reports comes out. The cases set a person's turning against values from
 * outside, and depend on two periods of the motor: 140 ms without an event means that it has
 * stopped, and for 450 ms after its own scroll it ignores events.
 */
import { createWheelMotor, ROW_HEIGHT } from './wheelMotor';

const MINUTES = [0, 5, 10, 15, 20, 25, 30];

// Cases that wait 139 or 449 ms stand right at the edge of a period, which a real clock could not
// hit reliably.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** Logs everything that the column does, in order. */
function column(selected: number, values = MINUTES) {
  const log: string[] = [];
  const onSelect = (value: number) => log.push(`report ${value}`);
  const motor = createWheelMotor(
    { values, selected, onSelect },
    {
      scrollTo: (y, animated) => log.push(`${animated ? 'glide' : 'jump'} ${y / ROW_HEIGHT}`),
      show: () => {},
      tick: () => log.push('tick'),
    },
  );
  return {
    motor,
    log,
    // Plays the parent that passes a value back. It uses the plain minutes, so an extra row given
    // at the start disappears here.
    give: (value: number) => motor.follow({ values: MINUTES, selected: value, onSelect }),
    pass(row: number, thenMs: number) {
      motor.scrolled(row * ROW_HEIGHT);
      vi.advanceTimersByTime(thenMs);
    },
  };
}

test('a fling ticks on every row and reports once, when it has stopped', () => {
  const { log, pass } = column(0);
  // Rounded, these are rows 1, 1, 2 and 3: three changes and so three ticks. Each event restarts
  // the timer 1 ms before it would run out.
  for (const row of [0.8, 1.2, 2.1, 2.6]) pass(row, 139);
  expect(log).toEqual(['tick', 'tick', 'tick']);
  vi.advanceTimersByTime(1);
  expect(log.slice(3)).toEqual(['glide 3', 'report 15']);
});

test('a value passing the middle is reported at once, but only while the user scrolls', () => {
  const passed: number[] = [];
  const turning = {
    values: MINUTES,
    selected: 0,
    onSelect: () => {},
    onPass: passed.push.bind(passed),
  };
  const motor = createWheelMotor(turning, { scrollTo: () => {}, show: () => {}, tick: () => {} });
  for (const row of [0.8, 1.2, 2.1]) motor.scrolled(row * ROW_HEIGHT);
  // 25 comes from outside and starts the guard, so the following event counts as the wheel's own
  // glide and 15 is not passed on.
  motor.follow({ ...turning, selected: 25 });
  motor.scrolled(3 * ROW_HEIGHT);
  expect(passed).toEqual([5, 10]);
});

test('scrolling to a value set from outside is not reported as a selection', () => {
  const { motor, log, give, pass } = column(0);
  give(30);
  // The events come 0 and 449 ms after `give`, both within the guard, and therefore start no
  // settle timer.
  pass(2, 449);
  pass(4, 500);
  expect(log).toEqual(['glide 6']);
  expect(motor.centredValue()).toBe(30);
});

test('a touch takes over at once, and the wheel does not snap until it is released', () => {
  const { motor, log, give, pass } = column(0);
  give(5);
  motor.hold();
  pass(2.3, 140);
  pass(3.4, 0);
  // 10 is the motor's own report coming back while the finger is already on row 3, so the wheel
  // must not return to row 2.
  give(10);
  expect(log).toEqual(['glide 1', 'tick', 'report 10', 'tick']);

  motor.release();
  vi.advanceTimersByTime(140);
  expect(log.slice(4)).toEqual(['glide 3', 'report 15']);
});

test('choosing a quick chip stops a wheel that is still moving', () => {
  const { log, give, pass } = column(0);
  pass(2, 50);
  // The motor has not reported 25 itself, so the chip wins, and aligning to it cancels the pending
  // report of 10.
  give(25);
  vi.advanceTimersByTime(1000);
  expect(log).toEqual(['tick', 'glide 5']);
});

test('25 stays centred when the row of 23 is removed', () => {
  const { motor, log, give, pass } = column(23, [0, 5, 10, 15, 20, 23, 25, 30]);
  // 25 is row 6 while 23 is there, and row 5 afterwards.
  pass(6, 140);
  give(25);
  expect(log).toEqual(['tick', 'glide 6', 'report 25', 'jump 5']);
  expect(motor.centredValue()).toBe(25);
});

test('a tap on the middle row reports it again; an unmounted column reports nothing', () => {
  const { motor, log, pass } = column(10);
  motor.pick(2);
  expect(log).toEqual(['tick', 'glide 2', 'report 10']);

  motor.listen();
  // Row 99 is clamped to row 6, whose value is 30. Stopping after 100 of the 140 ms drops its
  // report.
  pass(99, 100);
  motor.stop();
  vi.advanceTimersByTime(1000);
  expect(log.slice(3)).toEqual(['tick']);
  expect(motor.centredValue()).toBe(30);
});

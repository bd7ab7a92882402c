/*
 * Checks when a flight is announced and with which points and count, using plain objects in place
 * of views. The target is module state that outlives a test, so each test sets its own before
 * launching.
 */
import { expect, onTestFinished, test } from 'vitest';
import {
  launchStarFlight,
  type Measurable,
  type StarFlight,
  setStarFlightTarget,
  takeOffs,
} from './starFlight';

const view = (x: number, y: number, size = 34): Measurable => ({
  getBoundingClientRect: () => ({ x, y, width: size, height: size }),
});

const box = view(20, 400);
const pill = view(300, 10);
/**
 * Zero width and height are what `centerOf` takes for a hidden or unmounted view.
 */
const hidden = view(0, 0, 0);

function watchSky() {
  const flights: StarFlight[] = [];
  // Stops listening when the test ends, so that later launches do not reach this array.
  onTestFinished(takeOffs.listen((flight) => flights.push(flight)));
  return flights;
}

test('at most five stars fly from centre to centre, measured before the row unmounts', () => {
  const flights = watchSky();
  setStarFlightTarget(pill);
  launchStarFlight(box, 2);
  launchStarFlight(box, 12);

  // Centres of the 34 point squares: 20 + 17 and 400 + 17 for the box, 300 + 17 and 10 + 17 for
  // the pill.
  const way = { from: { x: 37, y: 417 }, to: { x: 317, y: 27 } };
  expect(flights).toMatchObject([
    { ...way, count: 2 },
    { ...way, count: 5 },
  ]);
  // The layer removes flights by id, so two launches from the same place must differ.
  expect(flights[0]?.id).not.toBe(flights[1]?.id);
});

test.each([
  ['no counter', box, null, 3],
  ['a hidden counter', box, hidden, 3],
  ['no source', null, pill, 3],
  ['a source that has gone', hidden, pill, 3],
  ['no stars', box, pill, 0],
])('%s: no stars fly, but the next flight works', (_case, source, target, stars) => {
  const flights = watchSky();
  setStarFlightTarget(target);
  launchStarFlight(source, stars);
  expect(flights).toEqual([]);

  // The same listener sees one flight in total, which shows that the refused launch left nothing
  // behind.
  setStarFlightTarget(pill);
  launchStarFlight(box, 1);
  expect(flights).toHaveLength(1);
});

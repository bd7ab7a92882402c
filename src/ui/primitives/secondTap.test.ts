/*
 * Checks when isSecondTap takes a press for the second half of a double tap.
 */
import { isSecondTap, type Press } from './secondTap';

/**
 * With y fixed at 300, the distance between two taps is the difference of their x.
 */
const press = (at: number, x = 100, control = 'a', repeats = false): Press => ({
  control,
  repeats,
  tap: { at, x, y: 300 },
});

// The pause ends at 800 ms: 799 is still a double tap. On different controls, 10 apart is the same
// spot and 48 is not; on the same control, even 200 apart counts. `repeats` lets a press through
// only if both have it.
test.each([
  ['the first of all', null, press(0), false],
  ['twice on one button', press(0), press(250), true],
  ['the same by slow hands', press(0), press(799), true],
  ['once more a little later', press(0), press(800), false],
  ['what has come up under the finger', press(0), press(450, 110, 'b'), true],
  ['the next chip', press(0), press(200, 148, 'b'), false],
  ['the two ends of a row', press(0), press(200, 300), true],
  ['through the months', press(0, 100, 'a', true), press(150, 100, 'a', true), false],
  [
    'a wheel that turns under the finger',
    press(0, 100, 'a', true),
    press(150, 100, 'b', true),
    false,
  ],
  ['a month under the row that has opened the days', press(0), press(150, 100, 'b', true), true],
  ['a button under the last step', press(0, 100, 'a', true), press(150, 100, 'b'), true],
])('whether a press is ignored as a second tap: %s', (_, last, next, expected) => {
  expect(isSecondTap(last, next)).toBe(expected);
});

/*
 * Checks that a greeting on the splash is reported at most once, and only if a spot is still
 * offered when the handoff finishes.
 */
import {
  beginHandoff,
  consumeSplashGreeting,
  finishHandoff,
  markSplashGreeting,
  offerSpot,
} from './handoff';

const spot = { x: 40, y: 120, size: 96 };

test('the Today screen is told once that the mascot has already greeted', () => {
  beginHandoff();
  offerSpot(spot);
  markSplashGreeting();
  finishHandoff();
  expect(consumeSplashGreeting()).toBe(true);
  expect(consumeSplashGreeting()).toBe(false);
});

test('if its target disappears during the flight, the mascot greets on the Today screen', () => {
  beginHandoff();
  offerSpot(spot);
  markSplashGreeting();
  // With no spot left, `finishHandoff` forgets the greeting.
  offerSpot(null);
  finishHandoff();
  expect(consumeSplashGreeting()).toBe(false);
});

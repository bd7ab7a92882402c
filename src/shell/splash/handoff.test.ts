import {
  beginHandoff,
  consumeSplashGreeting,
  finishHandoff,
  markSplashGreeting,
  offerSpot,
} from './handoff';

const spot = { x: 40, y: 120, size: 96 };

test('Today learns once that the mascot has greeted and landed', () => {
  beginHandoff();
  offerSpot(spot);
  markSplashGreeting();
  finishHandoff();
  expect(consumeSplashGreeting()).toBe(true);
  expect(consumeSplashGreeting()).toBe(false);
});

test('a spot withdrawn while he flies leaves the greeting to Today', () => {
  beginHandoff();
  offerSpot(spot);
  markSplashGreeting();
  offerSpot(null);
  finishHandoff();
  expect(consumeSplashGreeting()).toBe(false);
});

/*
 * Checks which fields an edit of a task sends for its stars and its repeat. Unchanged values must
 * leave the patch empty or undefined, while null is a real change that removes the stars or stops
 * the repeat.
 */
import { rewardPatch, taskRepeatChange } from './taskReward';

const adult = { adult: true, available: true };
const two = { stars: 2, needsCheck: true };

test.each([
  ['nothing changed', { rewardStars: 2 }, two, adult, {}],
  ['more stars', { rewardStars: 1 }, two, adult, { rewardStars: 2, needsCheck: true }],
  [
    'a check added',
    { rewardStars: 2, needsCheck: false },
    two,
    adult,
    { rewardStars: 2, needsCheck: true },
  ],
  ['stars taken away', { rewardStars: 2 }, { ...two, stars: null }, adult, { rewardStars: null }],
  ['none before, none now', {}, { stars: null, needsCheck: false }, adult, {}],
  [
    'the last child left',
    { rewardStars: 2 },
    two,
    { ...adult, available: false },
    { rewardStars: null },
  ],
  ['a child edits', { rewardStars: 1 }, two, { adult: false, available: false }, {}],
])('the reward in the patch of a task: %s', (_, record, value, who, patch) => {
  // Strict equality also rejects a key that is present but undefined, which `toEqual` would let
  // through.
  expect(rewardPatch(record, value, who)).toStrictEqual(patch);
});

// Weekdays are compared after normalizing, so [3, 1] and [1, 3] are no change.
test.each([
  [[3, 1], [1, 3], undefined],
  [[1], [5, 1], { weekdays: [1, 5], endsOn: null }],
  [[1], null, null],
  [null, null, undefined],
])('a repeat on %j, set to %j', (weekdays, chosen, change) => {
  expect(taskRepeatChange(weekdays && { weekdays }, chosen)).toEqual(change);
});

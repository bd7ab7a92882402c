/*
 * Checks the star arithmetic and the choice of prizes on plain objects, without hooks or a
 * service. Every overview starts from a child with 12 stars and empty lists, and a test overrides
 * the fields it needs.
 */
import type { Prize, PrizeRequest, RewardsOverview, StarEntry } from '@/contracts/rewards';
import { affordablePrize, availableStars, goalProgress, recentPrizeWon } from './rewardRules';

const prize = (id: string, price: number): Prize => ({ id, title: id, price, repeatable: true });
const request = (prizeId: string, price: number, memberId = 'leva') =>
  ({ prizeId, price, memberId }) as PrizeRequest;

const rewards = (fields: Partial<RewardsOverview>): RewardsOverview => ({
  started: true,
  balances: [{ memberId: 'leva', stars: 12 }],
  prizes: [],
  requests: [],
  history: [],
  goals: [],
  prizeWins: [],
  ...fields,
});

// 12 − (4 + 10) = −2. The result isn't raised to zero, and the 99 stars belong to the sister's
// request.
test('a child’s open wishes reduce the available stars, a sister’s do not', () => {
  const requests = [request('кино', 4), request('мяч', 10), request('слон', 99, 'liza')];
  expect(availableStars(rewards({ requests }), 'leva')).toBe(-2);
});

// `have` is kept between 0 and the price, while `reached` compares the stars as they are. A price
// of 0 has its own share of 1, because 0 / 0 would be NaN.
test.each([
  [7, 10, { have: 7, price: 10, share: 0.7, reached: false }],
  [12, 10, { have: 10, price: 10, share: 1, reached: true }],
  [-3, 10, { have: 0, price: 10, share: 0, reached: false }],
  [0, 0, { have: 0, price: 0, share: 1, reached: true }],
])('the progress towards a goal: %i of %i stars', (stars, price, progress) => {
  expect(goalProgress(stars, price)).toEqual(progress);
});

/**
 * The order matters: two prizes cost 10, and the earlier one wins the tie.
 */
const shelf = [prize('мяч', 5), prize('кино', 10), prize('цирк', 10), prize('слон', 99)];
const goals = [{ memberId: 'leva', prizeId: 'мяч' }];

// With 12 stars the first three prizes are affordable. The open request costs 0, so it leaves all
// 12 stars free, and its prize drops out purely because it was already asked for.
test.each<[string, Partial<RewardsOverview>, string | undefined]>([
  ['the goal, though dearer ones are in reach', { goals }, 'мяч'],
  ['the first of the dearest', {}, 'кино'],
  ['a wish of his own counts as had', { requests: [request('кино', 0)] }, 'цирк'],
  ['a goal out of reach', { goals: [{ memberId: 'leva', prizeId: 'слон' }] }, 'кино'],
  ['nothing for two stars', { balances: [{ memberId: 'leva', stars: 2 }] }, undefined],
])('a prize to suggest: %s', (_name, fields, expected) => {
  expect(affordablePrize(rewards({ prizes: shelf, ...fields }), 'leva')?.id).toBe(expected);
});

test('a prize counts as recently won for 24 hours', () => {
  const won = Date.parse('2026-04-03T09:00:00.000Z');
  const win = (title: string, memberId = 'leva') =>
    ({ kind: 'PRIZE', memberId, title, createdAt: new Date(won).toISOString() }) as StarEntry;
  // The sister's win comes first in the combined list and has to be skipped to reach the child's
  // own.
  const overview = rewards({ prizeWins: [win('слон', 'liza')], history: [win('кино')] });
  const dayLater = won + 86_400_000;
  expect(recentPrizeWon(overview, 'leva', dayLater)).toEqual({ title: 'кино' });
  // Exactly 86,400,000 ms still counts as recent; one millisecond more doesn't.
  expect(recentPrizeWon(overview, 'leva', dayLater + 1)).toBeNull();
});

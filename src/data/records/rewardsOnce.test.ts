/*
 * Sends rewards changes through the real hooks while chosen requests are made to fail, and checks
 * that nothing is paid or created twice or wrongly taken as done. A change whose response is lost
 * is looked up in the rewards; if that lookup fails too, the change rejects and its outcome stays
 * unknown until a later attempt. Stars and prizes are compared with what was counted at the start
 * of the test, so the family's initial numbers don't matter.
 */
import { openPhone } from '../testing/openPhone';
import { balanceOf, goalPrize } from './rewardRules';
import {
  useCreatePrize,
  useGivePrize,
  useRewards,
  useSetRewardGoal,
  useStarBonus,
} from './rewards';

vi.mock('../session/SessionProvider');

const LEVA = 'demo-leva';
/**
 * The service does the work, but the app gets a 502. Without `carriedOut` the same status means
 * that nothing was done.
 */
const LOST = { method: 'POST', status: 502, carriedOut: true };

let phone: Awaited<ReturnType<typeof openPhone>>;

async function counted() {
  // Without `throwOnError` a failed refetch would resolve with the older data, and a test would
  // compare stale stars.
  const { data } = await phone.use(() => useRewards()).refetch({ throwOnError: true });
  if (!data) throw new Error('no stars were counted');
  return { ...data, stars: balanceOf(data, LEVA) };
}

/** Refetches the stars, and lets enough time pass for the family to notice their number. */
async function lookAtStars() {
  const seen = await counted();
  // Fake timers aren't on, so this moves just the date, and real timeouts keep running.
  // `useRealTimers` in `afterEach` sets the date back.
  vi.setSystemTime(Date.now() + 2000);
  return seen;
}

beforeEach(async () => {
  phone = await openPhone();
});
afterEach(async () => {
  vi.useRealTimers();
  await phone.close();
});

test('a bonus whose response is lost is recognised as given', async () => {
  const { stars } = await counted();
  await phone.break({ path: '/rewards/bonus', ...LOST });
  await phone.use(useStarBonus).mutateAsync({ memberId: LEVA, delta: 3 });
  expect((await counted()).stars).toBe(stars + 3);
});

// Both bonuses leave equal history entries. The second one fails without being carried out, so the
// first one's entry must not pass for its result. After the retry the sum is 1 + 1 = 2.
test.each([
  ['already counted', counted],
  ['not counted yet', async () => {}],
])('a failed bonus is not mistaken for an equal one given before, %s', async (_, between) => {
  const { stars } = await counted();
  const give = phone.use(useStarBonus).mutateAsync;
  await give({ memberId: LEVA, delta: 1 });
  await between();
  await phone.break({ path: '/rewards/bonus', status: 502 });
  const another = { memberId: LEVA, delta: 1 };
  await expect(give(another)).rejects.toThrow();
  await give(another);
  expect((await counted()).stars).toBe(stars + 2);
});

test('once a bonus that seemed lost shows up in the stars, the same tap gives another', async () => {
  const { stars } = await counted();
  const give = phone.use(useStarBonus).mutateAsync;
  const bonus = { memberId: LEVA, delta: 3 };
  await phone.break({ path: '/rewards/bonus', ...LOST });
  // Drops the lookup that would have found the bonus, so the hook can't tell whether it was given.
  await phone.break({ path: '/rewards', connection: 'drop' });
  await expect(give(bonus)).rejects.toThrow();

  const { stars: seen } = await lookAtStars();
  expect(seen).toBe(stars + 3);
  // The first bonus has been seen in the stars for a while, so this is a new wish: 3 + 3 = 6.
  await give(bonus);
  expect((await counted()).stars).toBe(stars + 6);
});

// The last column says how many times the prize is paid for. A count immediately before the tap
// isn't enough to make it a new wish; two seconds must also pass.
test.each([
  ['not known to be paid: once', async () => {}, 1],
  ['paid as it turns out just before the tap: once', counted, 1],
  ['seen to be paid meanwhile: once more', lookAtStars, 2],
])('a prize handed over again from a new sheet, %s', async (_case, between, times) => {
  const { stars, prizes } = await counted();
  const prize = prizes.find(({ title }) => title === 'Мороженое');
  if (!prize) throw new Error('the family has no ice cream');
  // Each call uses the hook anew, so what is known about the unfinished attempt has to outlive a
  // single sheet.
  const give = () => phone.use(useGivePrize).mutateAsync({ prize, memberId: LEVA });
  await phone.break({ path: '/rewards/requests', ...LOST });
  await phone.break({ path: '/rewards', connection: 'drop' });
  await expect(give()).rejects.toThrow();
  await between();
  await give();
  expect((await counted()).stars).toBe(stars - times * prize.price);
});

test('a new goal is shown optimistically and rolled back if the service refuses it', async () => {
  const rewards = phone.open(() => useRewards());
  const { setGoal } = phone.open(() => ({ setGoal: useSetRewardGoal().mutateAsync })).now;
  await vi.waitFor(() => expect(rewards.now.data).toBeDefined());
  const goalOf = () => rewards.now.data && goalPrize(rewards.now.data, LEVA)?.title;
  const before = goalOf();
  const prize = rewards.now.data?.prizes.find(({ title }) => title !== before);
  const choose = () => setGoal({ prizeId: prize?.id ?? '', memberId: LEVA });

  // The delay keeps the mutation pending long enough for the chosen goal to be seen before the
  // refusal.
  await phone.break({ path: '/rewards/goal', status: 500, delayMs: 100 });
  const refused = choose().catch(() => {});
  await vi.waitFor(() => expect(goalOf()).toBe(prize?.title));
  await refused;
  await vi.waitFor(() => expect(goalOf()).toBe(before));

  // The refetch can't bring the new goal now, so it has to come from what the hook itself writes
  // to the cache.
  await phone.break({ path: '/rewards', connection: 'drop', times: 5 });
  await choose();
  expect(goalOf()).toBe(prize?.title);
});

test('a new prize whose responses are lost is created once, with its latest price', async () => {
  const { prizes } = await counted();
  const create = phone.use(useCreatePrize).mutateAsync;
  const rink = { title: 'Каток', price: 15, repeatable: true };
  await phone.break({ path: '/rewards/prizes', ...LOST });
  await create(rink);
  expect((await counted()).prizes).toHaveLength(prizes.length + 1);

  const cinema = { title: 'Кино', price: 15, repeatable: true };
  await phone.break({ path: '/rewards/prizes', ...LOST });
  await phone.break({ path: '/rewards', connection: 'drop' });
  await expect(create(cinema)).rejects.toThrow();
  // The retry finds the prize by its title and updates it, so the price goes from 15 to 20 and no
  // second prize appears.
  await create({ ...cinema, price: 20 });
  expect((await counted()).prizes.slice(prizes.length)).toMatchObject([
    rink,
    { ...cinema, price: 20 },
  ]);
});

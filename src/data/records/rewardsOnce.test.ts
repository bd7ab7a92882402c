import { openPhone } from '../testing/openPhone';
import { balanceOf } from './rewardRules';
import { useCreatePrize, useGivePrize, useRewards, useStarBonus } from './rewards';

vi.mock('../session/SessionProvider');

const LEVA = 'demo-leva';
const LOST = { method: 'POST', status: 502, carriedOut: true };

let phone: Awaited<ReturnType<typeof openPhone>>;

async function counted() {
  const { data } = await phone.use(() => useRewards()).refetch({ throwOnError: true });
  if (!data) throw new Error('no stars were counted');
  return { ...data, stars: balanceOf(data, LEVA) };
}

beforeEach(async () => {
  phone = await openPhone();
});
afterEach(() => phone.close());

test('a bonus whose answer is lost is known to be given', async () => {
  const { stars } = await counted();
  await phone.break({ path: '/rewards/bonus', ...LOST });
  await phone.use(useStarBonus).mutateAsync({ memberId: LEVA, delta: 3, balance: stars });
  expect((await counted()).stars).toBe(stars + 3);
});

test.each([
  ['already counted', counted],
  ['not counted yet', async () => {}],
])('a bonus that never arrived is not mistaken for the one before, %s', async (_, between) => {
  const { stars } = await counted();
  const give = phone.use(useStarBonus).mutateAsync;
  await give({ memberId: LEVA, delta: 1, balance: stars });
  await between();
  await phone.break({ path: '/rewards/bonus', status: 502 });
  const another = { memberId: LEVA, delta: 1, balance: stars + 1 };
  await expect(give(another)).rejects.toThrow();
  await give(another);
  expect((await counted()).stars).toBe(stars + 2);
});

test('a bonus that seemed lost is given once; after it has been seen, the same tap is another', async () => {
  const { stars } = await counted();
  const give = phone.use(useStarBonus).mutateAsync;
  const bonus = { memberId: LEVA, delta: 3, balance: stars };
  await phone.break({ path: '/rewards/bonus', ...LOST });
  await phone.break({ path: '/rewards', connection: 'drop' });
  await expect(give(bonus)).rejects.toThrow();

  const { stars: seen } = await counted();
  expect(seen).toBe(stars + 3);
  await give({ ...bonus, balance: seen });
  expect((await counted()).stars).toBe(stars + 6);
});

test('a prize handed over again after the line went dead is paid for once', async () => {
  const { stars, prizes } = await counted();
  const prize = prizes.find(({ title }) => title === 'Мороженое');
  if (!prize) throw new Error('the family has no ice cream');
  const give = phone.use(useGivePrize).mutateAsync;
  await phone.break({ path: '/rewards/requests', ...LOST });
  await phone.break({ path: '/rewards', connection: 'drop' });
  await expect(give({ prize, memberId: LEVA })).rejects.toThrow();
  await give({ prize, memberId: LEVA });
  expect((await counted()).stars).toBe(stars - prize.price);
});

test('a new prize whose answer is lost stands on the shelf once', async () => {
  const { prizes } = await counted();
  await phone.break({ path: '/rewards/prizes', ...LOST });
  await phone.use(useCreatePrize).mutateAsync({ title: 'Каток', price: 15, repeatable: true });
  expect((await counted()).prizes).toHaveLength(prizes.length + 1);
});

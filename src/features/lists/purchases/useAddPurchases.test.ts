import { usePurchases } from '@/data/records/purchases';
import { openPhone } from '@/data/testing/openPhone';
import { useAddPurchases } from './useAddPurchases';

vi.mock('@/data/analytics/product');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/ui/lists/ScrollPage', () => ({ useTopInSight: () => () => true }));
vi.mock('@/ui/primitives/haptics', () => ({ haptics: { success() {}, warning() {} } }));
vi.mock('@/ui/screen/useInFront', () => ({ useInFront: () => ({ current: true }) }));
vi.mock('@/ui/spoken/say', () => ({ say() {} }));

const BATCH = '/calendar/families/*/purchases/batch';

test('a purchase that arrived unseen is replaced, even if its correction fails at first', async () => {
  const phone = await openPhone();
  onTestFinished(phone.close);
  const field = phone.open(useAddPurchases);
  const add = async (text: string) => {
    field.now.type(text);
    await vi.waitFor(() => expect(field.now).toMatchObject({ text, problem: null }));
    field.now.submit();
  };
  const failure = () => vi.waitFor(() => expect(field.now.problem).not.toBeNull());

  await phone.break({ path: BATCH, status: 502, carriedOut: true });
  await add('Рис 1 кг');
  await failure();
  await phone.break({ path: '/calendar/families/*/purchases', status: 503 });
  await add('Рис 2 кг');
  await failure();
  await add('Рис 2 кг');
  await vi.waitFor(async () => {
    const { data = [] } = await phone.use(usePurchases).refetch();
    const titles = data.map(({ title }) => title);
    expect(titles.filter((title) => title.startsWith('Рис'))).toEqual(['Рис 2 кг']);
  });
});

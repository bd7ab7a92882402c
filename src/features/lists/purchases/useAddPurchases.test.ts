/*
 * Runs the add field against a test phone whose requests can be made to fail, and then reads the
 * list back. Both tests are about text that is corrected after an error: the next submission may
 * change the purchase of the failed one, but not one that was on the list before.
 */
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

async function openField() {
  const phone = await openPhone();
  onTestFinished(phone.close);
  const { data: listed = [] } = await phone.use(usePurchases).refetch();
  const field = phone.open(useAddPurchases);
  return {
    phone,
    listed,
    // Waits until the field has taken the text and the earlier problem is gone. Otherwise submit
    // could send the old text, and failure could pass on the old error.
    add: async (text: string) => {
      field.now.type(text);
      await vi.waitFor(() => expect(field.now).toMatchObject({ text, problem: null }));
      field.now.submit();
    },
    failure: () => vi.waitFor(() => expect(field.now.problem).not.toBeNull()),
  };
}

// The first request is carried out although its answer is 502, so the purchase exists, visible to
// the family. The attempt to hide it fails with 503, and the third submission has to hide that
// same purchase: one «Удочка», PRIVATE, and no second one.
test('a purchase that is hidden next to its error is no longer visible to others', async () => {
  const { phone, add, failure } = await openField();
  await phone.break({ path: BATCH, status: 502, carriedOut: true });
  await add('Удочка');
  await failure();
  await phone.break({ path: '/calendar/families/*/purchases/*', method: 'PATCH', status: 503 });
  await add('Удочка, папе не говори');
  await failure();
  await add('Удочка, папе не говори');
  await vi.waitFor(async () => {
    const { data = [] } = await phone.use(usePurchases).refetch();
    const rods = data.filter(({ title }) => title === 'Удочка');
    expect(rods.map(({ visibility }) => visibility)).toEqual(['PRIVATE']);
  });
});

// This time the failed request isn't carried out, yet the list has a purchase of the same title
// from before. It must not be taken for the failed one and renamed, so both titles are expected at
// the end.
test('a purchase that has long been on the list isn’t replaced by the next one', async () => {
  const { phone, listed, add, failure } = await openField();
  const old = listed.find(({ boughtAt }) => !boughtAt)?.title ?? '';
  await phone.break({ path: BATCH, status: 502 });
  await add(old);
  await failure();
  await add(`${old} детское`);
  await vi.waitFor(async () => {
    const { data = [] } = await phone.use(usePurchases).refetch();
    const titles = data.map(({ title }) => title);
    expect(titles).toEqual(expect.arrayContaining([old, `${old} детское`]));
  });
});

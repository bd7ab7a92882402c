/*
 * Stores an item whose answer is lost, then sends it again, unchanged or with one field changed.
 * Another label, text or subject must give a second item, while another visibility alone must
 * change the stored one.
 */
import { openPhone } from '../testing/openPhone';
import { type NewMemory, useCreateMemory, useFamilyMemory } from './memory';

vi.mock('../session/SessionProvider');

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  phone = await openPhone();
});
afterEach(() => phone.close());

const LOST = { path: '/memory', method: 'POST', status: 502, carriedOut: true };
/**
 * Fails the look that follows the lost answer, so the first attempt can't find its item and has to
 * reject.
 */
const BLIND = { path: '/memory', method: 'GET', connection: 'drop' };

// An item that is already stored must never be lost to another one that is typed over it.
test.each<[string, Partial<NewMemory>, number]>([
  ['Ольга', { label: 'Мария' }, 2],
  ['Ирина', { text: 'Няня, по вторникам' }, 2],
  ['Оксана', { subjectMemberId: 'demo-elizaveta' }, 2],
  ['Вера', { visibility: 'PRIVATE' }, 1],
  ['Нина', {}, 1],
])('«%s» is stored unseen, then sent again with %o: %i in all', async (label, changed, count) => {
  const stored = async () => (await phone.use(useFamilyMemory).refetch()).data ?? [];
  const known = (await stored()).length;
  const tell = phone.use(useCreateMemory).mutateAsync;
  const nanny = { kind: 'PERSON', label, text: 'Няня', subjectMemberId: 'demo-leva' } as const;
  const first: NewMemory = { ...nanny, visibility: 'FAMILY' };
  await phone.break(LOST);
  await phone.break(BLIND);
  await expect(tell(first)).rejects.toThrow();
  await tell({ ...first, ...changed });
  // Skips the items that were there before. A count of 1 keeps only the last expected form, so for
  // «Вера» the single item must be PRIVATE.
  expect((await stored()).slice(known)).toMatchObject(
    [first, { ...first, ...changed }].slice(-count),
  );
});

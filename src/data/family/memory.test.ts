import { openPhone } from '../testing/openPhone';
import { type NewMemory, useCreateMemory, useFamilyMemory } from './memory';

vi.mock('../session/SessionProvider');

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  phone = await openPhone();
});
afterEach(() => phone.close());

const LOST = { path: '/memory', method: 'POST', status: 502, carriedOut: true };
const BLIND = { path: '/memory', method: 'GET', connection: 'drop' };

test.each([
  ['Ольга', 'Мария', 'Няня', 2],
  ['Ирина', 'Ирина', 'Няня, по вторникам', 1],
])('«%s», stored unseen, then «%s — %s» in the reopened sheet', async (...given) => {
  const [first, second, text, count] = given;
  const stored = async () => (await phone.use(useFamilyMemory).refetch()).data ?? [];
  const known = (await stored()).length;
  const tell = (told: Pick<NewMemory, 'label' | 'text'>) =>
    phone
      .use(() => useCreateMemory(first))
      .mutateAsync({ ...told, kind: 'PERSON', subjectMemberId: null, visibility: 'FAMILY' });
  await phone.break(LOST);
  await phone.break(BLIND);
  await expect(tell({ label: first, text: 'Няня' })).rejects.toThrow();
  await tell({ label: second, text });
  const labels = (await stored()).slice(known).map(({ label }) => label);
  expect(labels).toEqual([first, second].slice(-count));
});

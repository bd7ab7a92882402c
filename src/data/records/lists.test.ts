/*
 * Ticks a task and adds purchases through the hooks, on a phone that is opened anew for each test.
 * `phone.break` makes a coming request fail; with `carriedOut`, the request takes effect although
 * its sender sees a failure. The later tests then send a second request and read the list afresh,
 * to see whether it reuses the purchase that is already there, hides it or adds another.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import type { CreatePurchaseRequest } from '@/contracts/lists';
import { reportProductAction } from '../analytics/product';
import { api } from '../api';
import { apiErrorMessage } from '../api/errors';
import { openPhone } from '../testing/openPhone';
import { useCreatePurchases, usePurchases } from './purchases';
import { useSetTaskDone, useTasks } from './tasks';

vi.mock('../analytics/product');
vi.mock('../session/SessionProvider');

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  // Without this, calls from an earlier test would be included where a test counts the reported
  // actions.
  vi.clearAllMocks();
  phone = await openPhone();
});
afterEach(() => phone.close());

test('a tick is shown optimistically and rolled back when the service refuses it', async () => {
  const { data: tasks = [] } = await phone.use(useTasks).refetch();
  const task = tasks.find(({ completedAt }) => !completedAt) as CalendarEntry;
  // Uses the hook anew at each call, so that it tells the state at that moment.
  const isTicked = () =>
    Boolean(phone.use(useTasks).data?.find(({ id }) => id === task.id)?.completedAt);

  const { mutateAsync: tick } = phone.use(useSetTaskDone);
  // The delay leaves time to see the tick before the refusal takes it back.
  await phone.break({
    path: '/calendar/families/*/events/*',
    method: 'PATCH',
    status: 500,
    message: 'Не сейчас',
    delayMs: 100,
  });
  // Not awaited yet, because the tick has to be seen while the request is still under way. The
  // `catch` is attached at once, so the rejection is never left unhandled.
  const refusal = tick({ eventId: task.id, done: true }).catch(apiErrorMessage);
  await vi.waitFor(() => expect(isTicked()).toBe(true));
  expect(await refusal).toBe('Не сейчас');
  expect(isTicked()).toBe(false);

  // The fault was used up by the refused request, so this one gets through.
  await tick({ eventId: task.id, done: true });
  await phone.use(useTasks).refetch();
  expect(isTicked()).toBe(true);
});

test('a purchase that is already on the list is neither duplicated nor counted', async () => {
  const { mutateAsync: buy } = phone.use(useCreatePurchases);
  await buy({ items: [{ title: 'Гречка' }] });
  await buy({ items: [{ title: 'Гречка' }, { title: 'Кефир' }, { title: 'Перец' }] });

  const { data: purchases = [] } = await phone.use(usePurchases).refetch();
  const titles = purchases.map(({ title }) => title);
  expect(titles.filter((title) => title === 'Гречка')).toHaveLength(1);
  expect(titles).toEqual(expect.arrayContaining(['Кефир', 'Перец']));
  // Three and not four: «Гречка» once, then «Кефир» and «Перец».
  expect(reportProductAction).toHaveBeenCalledTimes(3);
});

const secret = (title: string): CreatePurchaseRequest => ({ title, visibility: 'PRIVATE' });

// `added` is what the list has gained after both requests. The first, for «Рис 1 кг», is stored
// but reported as failed. «рис 1 кг» differs only in case and adds nothing, while 2 кг is another
// purchase. The same title as a secret hides the stored purchase instead of adding a second one.
test.each<[string, CreatePurchaseRequest, string[]]>([
  ['the same', { title: 'рис 1 кг' }, ['Рис 1 кг']],
  ['another amount', { title: 'Рис 2 кг' }, ['Рис 1 кг', 'Рис 2 кг']],
  ['the same as a secret', secret('Рис 1 кг'), ['Рис 1 кг, только я']],
  ['another secret', secret('Рис 1 кг и мёд'), ['Рис 1 кг', 'Рис 1 кг и мёд, только я']],
])('a purchase that arrived unseen, then %s', async (_name, next, added) => {
  const list = async () => (await phone.use(usePurchases).refetch()).data ?? [];
  // Older purchases are cut off by their number, which relies on new ones being listed last.
  const known = (await list()).length;
  const { mutateAsync: buy } = phone.use(useCreatePurchases);
  const path = '/calendar/families/*/purchases/batch';
  await phone.break({ path, status: 502, carriedOut: true });
  await expect(buy({ items: [{ title: 'Рис 1 кг' }] })).rejects.toThrow();
  await buy({ items: [next], since: Date.now() });
  const now = (await list()).slice(known);
  expect(
    now.map(({ title, visibility }) => title + (visibility === 'PRIVATE' ? ', только я' : '')),
  ).toEqual(added);
});

test('a purchase that arrived unseen becomes a secret, even if the service stores other quotes', async () => {
  const create = api.createPurchases;
  // Only the titles in the answer are changed, and only if `create` succeeds, so the first request
  // below still fails as usual.
  const service = vi.spyOn(api, 'createPurchases').mockImplementation(async (...request) => {
    const { results } = await create(...request);
    return { results: results.map((one) => ({ ...one, title: 'Духи «Ландыш»' })) };
  });
  // Runs even if an assertion fails. `clearAllMocks` would only forget the calls and leave this
  // implementation in place for later tests.
  onTestFinished(() => service.mockRestore());
  const { mutateAsync: buy } = phone.use(useCreatePurchases);
  await phone.break({
    path: '/calendar/families/*/purchases/batch',
    status: 502,
    carriedOut: true,
  });
  await expect(buy({ items: [{ title: 'Духи "Ландыш"' }] })).rejects.toThrow();
  await buy({ items: [secret('Духи "Ландыш"')], since: Date.now() });
  const { data = [] } = await phone.use(usePurchases).refetch();
  const perfume = data.filter(({ title }) => title.startsWith('Духи'));
  // The length of the array must match, too: a visible perfume beside the hidden one would fail.
  expect(perfume).toMatchObject([{ visibility: 'PRIVATE' }]);
});

// `times[0]` lies before the first request and `times[1]` after it. With `begun` 0, «Свечи» was
// confirmed after the secret was begun, so it is hidden. With 1 it had been confirmed earlier and
// stays visible to the family, even if it has been typed again since.
test.each([
  ['after she began to write its secret', ['Свечи'], 0, 'PRIVATE'],
  ['before that', ['Свечи'], 1, 'FAMILY'],
  ['long ago, and is typed again', ['Свечи', 'Свечи'], 1, 'FAMILY'],
])('a purchase that was confirmed %s', async (_when, shown, begun, visibility) => {
  const { mutateAsync: buy } = phone.use(useCreatePurchases);
  // One millisecond back, so that a confirmation within the same millisecond still counts as
  // later.
  const times = [Date.now() - 1];
  for (const title of shown) {
    await buy({ items: [{ title }], since: times.at(-1) });
    times.push(Date.now());
  }
  await buy({ items: [secret('Свечи')], since: times[begun] });
  const { data = [] } = await phone.use(usePurchases).refetch();
  expect(data.filter(({ title }) => title === 'Свечи')).toMatchObject([{ visibility }]);
});

/*
 * Runs `useChange` against a real query client, with no service behind it. The tests fill cached
 * lists where they need them, start changes whose `send` they control, and then read the lists,
 * the refetched kinds, the toasts or the outcome. Client and stored token are renewed before each
 * test. A change updates its lists only after asynchronous steps, so tests of the optimistic state
 * wait for the tick to show before they settle the request.
 */
import { QueryClient, QueryObserver } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { ApiError, SignedOutError } from '../api/errors';
import { invalidateFamilyData } from '../cache/familyData';
import type { Kind } from '../cache/kinds';
import { ME, type Me } from '../session/me';
import { showActionToast } from '../stores/actionToast';
import { tellUnsaved } from '../stores/tellUnsaved';
import { runHook } from '../testing/runHook';
import { sampleMe } from '../testing/sampleMe';
import { useChange } from './useChange';

// Vitest hoists these calls above the imports, so `useChange` already loads with the mocked
// session and toast.
vi.mock('../session/SessionProvider');
vi.mock('../stores/actionToast');

type Item = { id: string; title: string; done: boolean };
/**
 * `viewsOf` matches keys by their beginning, so a list is found only if its key starts with the
 * kind and its owner.
 */
const listKey = (kind: Kind) => [kind, 'home', 'anna'];
const item = (id: string): Item => ({ id, title: id, done: false });

let client: QueryClient;
beforeEach(() => {
  // The toast mock outlives a test, so its recorded calls must be cleared. Spies on the client go
  // with the old client.
  vi.clearAllMocks();
  vault.set('tamiro.session-token', 'token');
  client = new QueryClient();
});

const shown = (kind: Kind = 'deeds-tasks') =>
  client.getQueryData<Item[]>(listKey(kind))?.map(({ id, done }) => `${id} ${done ? '✓' : '·'}`);

/** A tick whose request is settled by the test. */
function tick(id: string, refresh: readonly Kind[] = ['deeds-tasks']) {
  const { promise, resolve, reject } = Promise.withResolvers<void>();
  const { mutateAsync } = runHook(client, () =>
    useChange({
      send: () => promise,
      refresh,
      idOf: () => id,
      apply: (one: Item) => ({ ...one, done: true }),
    }),
  );
  // The change starts here, not in `agree` or `refuse`. Catching its error now lets `refuse` be
  // awaited without throwing.
  const settled = mutateAsync().catch(() => {});
  return {
    agree() {
      resolve();
      return settled;
    },
    refuse() {
      reject(new ApiError(500, 'Сбой'));
      return settled;
    },
  };
}

test('a failed tick is rolled back alone, and only the last of several ticks refetches', async () => {
  client.setQueryData(listKey('deeds-tasks'), [item('bread'), item('milk')]);
  const refetch = vi.spyOn(client, 'invalidateQueries');
  const [bread, milk] = [tick('bread'), tick('milk')];
  await vi.waitFor(() => expect(shown()).toEqual(['bread ✓', 'milk ✓']));
  // Changes of different records don't wait for each other, so milk can finish first. Two changes
  // are then still counted as pending, its own included, and `isLast` is false.
  await milk.agree();
  expect(refetch).not.toHaveBeenCalled();

  // Now bread is the only one left, the count is 1, and it refetches although it failed.
  await bread.refuse();
  expect(shown()).toEqual(['bread ·', 'milk ✓']);
  await vi.waitFor(() =>
    expect(refetch).toHaveBeenCalledExactlyOnceWith({ queryKey: ['deeds-tasks'] }),
  );
});

test('a reply in the chat doesn’t refetch a list with a tick that is still being sent', async () => {
  client.setQueryData(listKey('deeds-tasks'), [item('bread')]);
  const bread = tick('bread');
  await vi.waitFor(() => expect(shown()).toEqual(['bread ✓']));
  const refetch = vi.spyOn(client, 'invalidateQueries');
  const refetched = () => refetch.mock.calls.map(([filters]) => filters?.queryKey?.[0]);
  // The tick is still pending, so this must skip its kind: fresh data from the service would not
  // contain it yet.
  await invalidateFamilyData(client);
  expect(refetched()).toContain('deeds-purchases');
  expect(refetched()).not.toContain('deeds-tasks');
  await bread.agree();
  expect(refetched()).toContain('deeds-tasks');
});

test('the last tick refetches the list even while the refetch of the calendar is slow', async () => {
  // The refetch of the calendar never ends here. If a change waited for it, the first `agree`
  // would hang.
  const refetch = vi
    .spyOn(client, 'invalidateQueries')
    .mockImplementation((filters) =>
      filters?.queryKey?.[0] === 'deeds-tasks' ? Promise.resolve() : new Promise(() => {}),
    );
  // One after another, each tick is the last of its kind: two ticks times two kinds make four
  // refetches.
  for (const id of ['bread', 'milk']) await tick(id, ['deeds-tasks', 'calendar-events']).agree();
  await vi.waitFor(() => expect(refetch).toHaveBeenCalledTimes(4));
});

test('an optimistic update changes every list with the record, but only this member’s', async () => {
  const hers = ['deeds-tasks', 'home', 'liza'];
  client.setQueryData(hers, [item('tea')]);
  client.setQueryData(listKey('deeds-tasks'), [item('tea')]);
  // The additional `March` still matches the beginning of the key, so this list is updated, too.
  // Milk must stay as it is.
  client.setQueryData([...listKey('calendar-events'), 'March'], [item('tea'), item('milk')]);
  const change = tick('tea', ['deeds-tasks', 'calendar-events']);
  await vi.waitFor(() => expect(shown()).toEqual(['tea ✓']));
  expect(client.getQueryData([...listKey('calendar-events'), 'March'])).toEqual([
    { ...item('tea'), done: true },
    item('milk'),
  ]);
  expect(client.getQueryData(hers)).toEqual([item('tea')]);
  await change.refuse();
  expect(shown()).toEqual(['tea ·']);
});

test('a first load that began before the change is refetched after it', async () => {
  const answers = ['before', 'after'].map((id) => [item(id)]);
  const queryFn = vi.fn(async () => {
    const answer = answers.shift();
    await new Promise((resolve) => setTimeout(resolve, 20));
    return answer;
  });
  onTestFinished(
    new QueryObserver(client, { queryKey: listKey('deeds-tasks'), queryFn }).subscribe(() => {}),
  );
  // Nothing is cached yet, so `onMutate` finds no list whose fetch it could cancel. For the same
  // reason no tick is shown afterwards, only the second answer.
  await tick('after').agree();
  await vi.waitFor(() => expect(shown()).toEqual(['after ·']));
  // Longer than the 20 ms of a load, so a late first answer would have replaced the second by now.
  await new Promise((resolve) => setTimeout(resolve, 30));
  expect(shown()).toEqual(['after ·']);
});

test.each<[string, 'mutate' | 'mutateAsync', number, string[]]>([
  ['nobody waits for it', 'mutate', 500, ['Чай не заварен. Нельзя']],
  ['a screen waits for it, and tells it', 'mutateAsync', 500, []],
  [
    'what looks like the end of the session may be a slip',
    'mutate',
    401,
    ['Чай не заварен. Что-то пошло не так, попробуй ещё раз'],
  ],
])('the toast after a failed change: %s', async (_case, way, status, told) => {
  client.setQueryData(listKey('deeds-tasks'), [item('Чай')]);
  const change = runHook(client, () =>
    useChange({
      send: async (_by, _id: string) => {
        throw new ApiError(status, 'Нельзя');
      },
      refresh: ['deeds-tasks'],
      // The id is also the title, so the record found in the list puts «Чай» into the toast.
      idOf: (id) => id,
      unsaved: (_id, record?: Item) => `${record?.title} не заварен`,
    }),
  );
  await Promise.resolve(change[way]('Чай')).catch(() => {});
  await vi.waitFor(() => expect(client.isMutating()).toBe(0));
  // `mutate` raises its toast in a `catch` after the mutation has settled. This also gives an
  // unwanted toast time to appear.
  await new Promise((resolve) => setTimeout(resolve));
  expect(vi.mocked(showActionToast).mock.calls.map(([{ text }]) => text)).toEqual(told);
});

// The columns are the status, the result of `ifGone`, the remaining list and the outcome. Null
// counts as a result, so the change succeeds and the record is taken out; undefined keeps the
// failure. At 500 `ifGone` isn't asked at all.
test.each<[string, number, null | undefined, string[], unknown]>([
  ['is gone here, too', 404, null, ['milk ·'], null],
  ['stays where words would be lost', 404, undefined, ['bread ·', 'milk ·'], 'Нет такого'],
  ['stays when the service stumbles', 500, null, ['bread ·', 'milk ·'], 'Нет такого'],
])('a record that another phone has deleted %s', async (_case, status, answer, left, outcome) => {
  client.setQueryData(listKey('deeds-tasks'), [item('bread'), item('milk')]);
  const { mutateAsync } = runHook(client, () =>
    useChange({
      send: () => Promise.reject(new ApiError(status, 'Нет такого')),
      refresh: ['deeds-tasks'],
      idOf: () => 'bread',
      ifGone: () => answer,
      apply: (one: Item) => ({ ...one, done: true }),
    }),
  );
  expect(await mutateAsync().catch(({ message }) => message)).toBe(outcome);
  expect(shown()).toEqual(left);
});

test.each<[string, string, string[]]>([
  ['somebody else has signed in', 'oleg', ['tick as anna']],
  ['she has signed in again', 'anna', ['tick as anna', 'rename as anna again']],
])('a change that is queued behind another one: %s', async (_case, next, expected) => {
  const sent: string[] = [];
  const { promise: slow, resolve: answer } = Promise.withResolvers<void>();
  client.setQueryData(ME.queryKey, sampleMe('anna'));
  vault.set('tamiro.session-token', 'anna');
  const { mutateAsync: change } = runHook(client, () =>
    useChange({
      send({ token }, what: string) {
        sent.push(`${what} as ${token}`);
        return slow;
      },
      refresh: ['deeds-tasks'],
      idOf: () => 'tea',
      unsaved: 'Чай не заварен',
    }),
  );
  // Both change the same record, so the second waits in line until the first is answered.
  const changes = ['tick', 'rename'].map((what) => change(what).catch(tellUnsaved));
  await vi.waitFor(() => expect(sent).toHaveLength(1));

  client.setQueryData(ME.queryKey, sampleMe(next));
  // The token is read when a change gets its turn, not when it is queued. So the rename goes out
  // with the new token, or not at all if the member is another.
  vault.set('tamiro.session-token', `${next} again`);
  answer();
  await Promise.all(changes);
  expect(sent).toEqual(expected);
  expect(showActionToast).not.toHaveBeenCalled();
});

// Null in `me` means that nobody has taken her place, so the response still reaches her.
test.each<[string, Me, string]>([
  ['only to its member, not to whoever has signed in since', sampleMe('oleg'), 'nobody is told'],
  ['to its member, who has signed in again', sampleMe('anna'), 'tea is on the list'],
  ['also when it has signed them out', null, 'tea is on the list'],
])('a late response is passed on %s', async (_case, next, told) => {
  client.setQueryData(ME.queryKey, sampleMe('anna'));
  const { mutateAsync } = runHook(client, () =>
    useChange({
      async send() {
        // Switching the session inside `send` puts the switch between request and response.
        client.setQueryData(ME.queryKey, next);
        return 'tea is on the list';
      },
      refresh: ['deeds-purchases'],
    }),
  );
  const answer = mutateAsync().catch((failure) => {
    if (failure instanceof SignedOutError) return 'nobody is told';
    throw failure;
  });
  expect(await answer).toBe(told);
});

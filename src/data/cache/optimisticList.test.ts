/*
 * Runs the mutation half from optimisticListUpdate against a real QueryClient, with
 * MutationObserver in place of a React component. Requests overlap, and the tests hold their
 * reject functions or timers, so they decide which one settles first. What counts is the cached
 * list afterwards, or how often it was invalidated. Every test has its own client, so mutations
 * left pending don't reach another test's count.
 */
import { MutationObserver, QueryClient } from '@tanstack/react-query';
import { optimisticListUpdate } from './optimisticList';

type Item = { id: string; done: boolean };
const queryKey = ['deeds-tasks', 'home', 'anna'];

test('a failed tick takes back itself and leaves its neighbour alone', async () => {
  const client = new QueryClient();
  const show = () =>
    client.getQueryData<Item[]>(queryKey)?.map(({ id, done }) => `${id} ${done ? '✓' : '·'}`);
  client.setQueryData<Item[]>(queryKey, [
    { id: 'bread', done: false },
    { id: 'milk', done: false },
  ]);
  const refetch = vi.spyOn(client, 'invalidateQueries');

  let refuse = () => {};
  const tick = (id: string, send: () => Promise<void>) =>
    new MutationObserver(client, {
      mutationFn: send,
      ...optimisticListUpdate<Item, string>({
        client,
        queryKey,
        idOf: (change) => change,
        apply: (item) => ({ ...item, done: true }),
      }),
    })
      .mutate(id)
      .catch(() => {});

  const bread = tick('bread', () => new Promise((_resolve, reject) => (refuse = reject)));
  await tick('milk', async () => {});
  expect(show()).toEqual(['bread ✓', 'milk ✓']);
  // Bread is still pending when milk settles, so isMutating gives 2 and onSettled skips the
  // refetch. When bread fails, it is the last one and the count is 1.
  expect(refetch).not.toHaveBeenCalled();

  refuse();
  await bread;
  expect(show()).toEqual(['bread ·', 'milk ✓']);
  expect(refetch).toHaveBeenCalledExactlyOnceWith({ queryKey });
});

test.each([
  ['the tick', [0, 1]],
  ['its undoing', [1, 0]],
])(
  'ticked and unticked without a connection, a thing is as before: %s fails first',
  async (_name, order) => {
    const client = new QueryClient();
    client.setQueryData<Item[]>(queryKey, [{ id: 'milk', done: false }]);
    const fail: (() => void)[] = [];
    const ticks: Promise<unknown>[] = [];
    for (const done of [true, false]) {
      const tick = new MutationObserver(client, {
        mutationFn: () => new Promise<void>((_resolve, reject) => fail.push(() => reject(done))),
        ...optimisticListUpdate<Item, string>({
          client,
          queryKey,
          idOf: (id) => id,
          apply: (item) => ({ ...item, done }),
        }),
      });
      ticks.push(tick.mutate('milk').catch(() => {}));
      // Waits until onMutate is through and the request has begun. Only then does the next change
      // build on this one, and fail[n] belongs to ticks[n].
      await vi.waitFor(() => expect(fail).toHaveLength(ticks.length));
    }
    for (const n of order) {
      fail[n]?.();
      await ticks[n];
    }
    expect(client.getQueryData(queryKey)).toEqual([{ id: 'milk', done: false }]);
  },
);

test('the last tick refetches the list even while the calendar behind it is slow', async () => {
  const client = new QueryClient();
  // Invalidations of other keys never settle. The list's own key is recognised by identity, since
  // optimisticListUpdate passes on the same array.
  const refetch = vi
    .spyOn(client, 'invalidateQueries')
    .mockImplementation((filters) =>
      filters?.queryKey === queryKey ? Promise.resolve() : new Promise(() => {}),
    );
  const options = optimisticListUpdate<Item, string>({
    client,
    queryKey,
    idOf: (id) => id,
    apply: (item) => item,
    refresh: ['calendar-events'],
  });
  const tick = (ms: number) =>
    new MutationObserver(client, {
      mutationFn: () => new Promise<void>((resolve) => setTimeout(resolve, ms)),
      ...options,
    }).mutate('bread');

  void tick(1);
  await new Promise((resolve) => setTimeout(resolve, 5));
  // By now the first tick must have settled. If its onSettled waited for the calendar, this one
  // would count 2 mutations and skip the list.
  void tick(5);
  await vi.waitFor(() => {
    expect(refetch.mock.calls.filter(([filters]) => filters?.queryKey === queryKey)).toHaveLength(
      2,
    );
  });
});

test.each([[[0, 1, 2]], [[2, 1, 0]], [[1, 0, 2]]])(
  'two deletions and a tick below them fail in the order %j: all is as it was',
  async (order) => {
    const client = new QueryClient();
    const before = ['bread', 'eggs', 'salt', 'milk'].map((id) => ({ id, done: false }));
    client.setQueryData<Item[]>(queryKey, before);
    const fail: (() => void)[] = [];
    const changes: Promise<unknown>[] = [];
    // Deleted from the bottom up: the `among` of eggs still contains bread, while that of bread
    // lacks eggs.
    for (const id of ['milk', 'eggs', 'bread']) {
      const change = new MutationObserver(client, {
        mutationFn: () => new Promise<void>((_resolve, reject) => fail.push(reject)),
        ...optimisticListUpdate<Item, string>({
          client,
          queryKey,
          idOf: () => id,
          apply: (item) => (id === 'milk' ? { ...item, done: true } : null),
        }),
      });
      changes.push(change.mutate(id).catch(() => {}));
      await vi.waitFor(() => expect(fail).toHaveLength(changes.length));
    }
    expect(client.getQueryData(queryKey)).toEqual([before[2], { id: 'milk', done: true }]);

    // In the order 1, 0, 2 eggs return first: bread, the only record above them, is absent, so
    // they go to index 0. Bread has none above it and later takes index 0 itself.
    for (const n of order) {
      fail[n]?.();
      await changes[n];
    }
    expect(client.getQueryData(queryKey)).toEqual(before);
  },
);

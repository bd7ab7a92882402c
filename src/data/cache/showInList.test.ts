/*
 * Drives showInList directly on a cached list, calling `keep` and `takeBack` by hand where a
 * service's answer would. The helpers share one `client`, which is replaced before each test, so
 * no list carries over.
 */
import { QueryClient } from '@tanstack/react-query';
import { showInList } from './showInList';

type Item = { id: string; done: boolean };
const queryKey = ['deeds-tasks', 'home', 'anna'];

let client: QueryClient;
beforeEach(() => {
  client = new QueryClient();
});

const put = (ids: string[]) =>
  client.setQueryData<Item[]>(
    queryKey,
    ids.map((id) => ({ id, done: false })),
  );
const shown = () => client.getQueryData<Item[]>(queryKey);
const tick = (id: string, done = true) =>
  showInList<Item>(client, queryKey, id, (item) => ({ ...item, done }));
const remove = (id: string) => showInList<Item>(client, queryKey, id, () => null);

test.each([
  ['the tick', [0, 1]],
  ['its undoing', [1, 0]],
])('if tick and untick both fail, the item is as before: %s fails first', (_name, order) => {
  const before = put(['milk']);
  const changes = [tick('milk'), tick('milk', false)];
  for (const n of order) changes[n]?.takeBack();
  expect(shown()).toEqual(before);
});

test('a saved change stays when the next change of the same item fails', () => {
  put(['milk']);
  const [first, second] = [tick('milk'), remove('milk')];
  // Moves the tick from the pending changes into `saved`. Taking back the removal then rebuilds
  // milk from there, with done: true.
  first?.keep();
  second?.takeBack();
  expect(shown()).toEqual([{ id: 'milk', done: true }]);
});

test('a saved change is shown again if a refetch has brought the old item back', () => {
  put(['milk']);
  const [first, second] = [tick('milk'), remove('milk')];
  put(['milk']);
  // The record just put in is a new object without a draft. `keep` adopts it as `saved`, applies
  // the tick to it and runs the pending removal again, hence the empty list.
  first?.keep();
  expect(shown()).toEqual([]);
  second?.takeBack();
  expect(shown()).toEqual([{ id: 'milk', done: true }]);
});

test.each([[[0, 1, 2]], [[2, 1, 0]], [[1, 0, 2]]])(
  'two deletions and a tick that fail in the order %j restore the list',
  (order) => {
    const before = put(['bread', 'eggs', 'salt', 'milk']);
    const changes = [tick('milk'), remove('eggs'), remove('bread')];
    expect(shown()).toEqual([before?.[2], { id: 'milk', done: true }]);

    for (const n of order) changes[n]?.takeBack();
    expect(shown()).toEqual(before);
  },
);

test('rolling back a change leaves a list that was refetched meanwhile as it is', () => {
  put(['milk']);
  const change = tick('milk');
  client.setQueryData<Item[]>(queryKey, [
    { id: 'milk', done: true },
    { id: 'salt', done: false },
  ]);
  // This milk is a new object, no longer the one the draft has as `shown`, so `takeBack` writes
  // nothing. Without that check the old record would be inserted beside it.
  client.setQueryData<Item[]>(queryKey, [{ id: 'milk', done: false }]);
  change?.takeBack();
  expect(shown()).toEqual([{ id: 'milk', done: false }]);
});

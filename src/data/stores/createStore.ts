import { useSyncExternalStore } from 'react';

export type Store<Value> = {
  get: () => Value;
  set: (value: Value) => void;
  subscribe: (notify: () => void) => () => void;
};

/** One value for the whole app. Whoever subscribes is told at once, in the order of arrival. */
export function createStore<Value>(initial: Value): Store<Value> {
  let value = initial;
  const listeners = new Set<() => void>();

  return {
    get: () => value,
    set(next) {
      value = next;
      for (const notify of [...listeners]) notify();
    },
    subscribe(notify) {
      // Wrapped, so that the same function may subscribe twice and leave once.
      const listener = () => notify();
      listeners.add(listener);
      return () => {
        listeners.delete(listener);
      };
    },
  };
}

export const useStore = <Value>(store: Store<Value>): Value =>
  useSyncExternalStore(store.subscribe, store.get, store.get);

/** Draws again only when this part changes. `pick` takes it out of the value and builds nothing. */
export function useStorePart<Value, Part>(
  store: Pick<Store<Value>, 'get' | 'subscribe'>,
  pick: (value: Value) => Part,
): Part {
  const read = () => pick(store.get());
  return useSyncExternalStore(store.subscribe, read, read);
}

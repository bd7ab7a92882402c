import { useSyncExternalStore } from 'react';

export type Store<Value> = {
  get: () => Value;
  set: (value: Value) => void;
  subscribe: (notify: () => void) => () => void;
};

/** One value for the whole app. Subscribers are called synchronously, in order of subscription. */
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
      // Wrapped, so that the same function can subscribe twice and unsubscribe once.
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

/** Re-renders only if this part changes. `pick` must not create new objects. */
export function useStorePart<Value, Part>(
  store: Pick<Store<Value>, 'get' | 'subscribe'>,
  pick: (value: Value) => Part,
): Part {
  const read = () => pick(store.get());
  return useSyncExternalStore(store.subscribe, read, read);
}

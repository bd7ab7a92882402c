type Listener = (event: unknown) => void;
type Modules = Record<string, object>;

const listeners = new Map<string, Set<Listener>>();

/** Puts a native module where the app's packages look for it. */
export function provide(name: string, members: object) {
  const listenersOf = (event: string) => {
    const key = `${name}.${event}`;
    const found = listeners.get(key) ?? new Set();
    listeners.set(key, found);
    return found;
  };
  const addListener = (event: string, listener: Listener) => {
    listenersOf(event).add(listener);
    return { remove: () => listenersOf(event).delete(listener) };
  };
  /** What Kotlin calls `sendEvent`: nobody hears it later who doesn't listen now. */
  const emit = (event: string, value?: unknown) => {
    for (const listener of [...listenersOf(event)]) listener(value);
  };
  (globalThis.expo.modules as unknown as Modules)[name] = { addListener, emit, ...members };
  return { emit };
}

/** With the app's process, whoever listened in it is gone. */
export const forgetListeners = () => listeners.clear();

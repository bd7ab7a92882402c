/**
 * Passes named events from the simulated phone to whoever has subscribed, through one map of
 * listeners.
 */
type Listener = (value?: unknown) => void;

const listeners = new Map<string, Set<Listener>>();

export function listen(event: string, listener: Listener) {
  const found = listeners.get(event) ?? new Set();
  listeners.set(event, found.add(listener));
  return { remove: () => void found.delete(listener) };
}

/** Only the present listeners get the event. */
export function tell(event: string, value?: unknown) {
  // A copy, since a listener added during the loop would otherwise be called too.
  for (const listener of [...(listeners.get(event) ?? [])]) listener(value);
}

export const forgetListeners = () => listeners.clear();

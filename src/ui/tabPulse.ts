import { useEffect, useRef } from 'react';

const listeners = new Set<(tab: string) => void>();

/** Makes a tab's icon bounce, because something has just landed there. */
export function pulseTab(name: string) {
  for (const notify of listeners) notify(name);
}

export function useTabPulse(name: string, callback: () => void) {
  const latest = useRef(callback);

  useEffect(() => {
    latest.current = callback;
  });

  useEffect(() => {
    const listener = (tab: string) => {
      if (tab === name) latest.current();
    };
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  }, [name]);
}

import { useEffect, useRef } from 'react';
import { createSignal } from '@/data/stores/createSignal';

const pulses = createSignal<string>();

/** Makes a tab's icon bounce, because something has just landed there. */
export const pulseTab = pulses.tell;

export function useTabPulse(name: string, callback: () => void) {
  const latest = useRef(callback);

  useEffect(() => {
    latest.current = callback;
  });

  useEffect(
    () =>
      pulses.listen((tab) => {
        if (tab === name) latest.current();
      }),
    [name],
  );
}

import { useEffect, useEffectEvent } from 'react';
import type { useSharedContent as phone } from './sharedContent';

/**
 * No other app can share with a web page, but that can be simulated in the console:
 * `dispatchEvent(new CustomEvent('shared-content', { detail: { text: 'Купить хлеб' } }))`
 */
const SHARE = 'shared-content';

export const useSharedContent: typeof phone = (receive) => {
  const hear = useEffectEvent((event: Event) => receive((event as CustomEvent).detail));
  useEffect(() => {
    const listener = (event: Event) => hear(event);
    window.addEventListener(SHARE, listener);
    return () => window.removeEventListener(SHARE, listener);
  }, []);
};

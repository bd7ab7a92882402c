import { useLayoutEffect, useRef } from 'react';

/**
 * An event handler with a stable identity, which always runs the latest `act`: components that
 * receive it don't re-render because of it. Don't call it during render.
 */
export function useStableCallback<Args extends unknown[], Result>(act: (...args: Args) => Result) {
  const latest = useRef(act);

  useLayoutEffect(() => {
    latest.current = act;
  });

  return (...args: Args) => latest.current(...args);
}

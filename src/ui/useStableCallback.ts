import { useLayoutEffect, useRef } from 'react';

/**
 * The same function for a component's whole life, doing what the latest drawing would. Whoever
 * gets it is not drawn anew each time the things it works on change. For events, not for drawing.
 */
export function useStableCallback<Args extends unknown[], Result>(act: (...args: Args) => Result) {
  const latest = useRef(act);

  useLayoutEffect(() => {
    latest.current = act;
  });

  return (...args: Args) => latest.current(...args);
}

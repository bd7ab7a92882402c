import { useLayoutEffect } from 'react';
import type { useResized as phone } from './useResized';

const NOTHING_MORE = {};

/** `onLayout` also measures positions, through all parents of the view: a tenth of a frame. */
export const useResized: typeof phone = (view, tell) => {
  useLayoutEffect(() => {
    const observer = new ResizeObserver(([now]) => tell(now?.contentRect.height ?? 0));
    if (view.current) observer.observe(view.current as unknown as Element);
    return () => observer.disconnect();
  }, [view, tell]);
  return NOTHING_MORE;
};

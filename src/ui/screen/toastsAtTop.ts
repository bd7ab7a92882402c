import { useLayoutEffect } from 'react';
import { useActionToast } from '@/data/stores/actionToast';
import { createStore, useStore } from '@/data/stores/createStore';

const areAtTop = createStore(false);
const height = createStore(0);

/** For a layer that grows from the bottom upwards, where toasts usually are. */
export function useToastsAtTop(isWanted: boolean) {
  useLayoutEffect(() => {
    if (!isWanted) return;
    areAtTop.set(true);
    return () => areAtTop.set(false);
  }, [isWanted]);
}

export const useAreToastsAtTop = () => useStore(areAtTop);

export const noteToastHeight = height.set;

/** What such a layer leaves free at the top. 0 without a toast. */
export function useToastHeight() {
  const shown = useStore(height);
  return useActionToast() ? shown : 0;
}

import { useEffect } from 'react';
import { createStore, useStorePart } from '@/data/stores/createStore';

const openSheets = createStore(0);

export function useCountedAsOpen(visible: boolean) {
  useEffect(() => {
    if (!visible) return;
    openSheets.set(openSheets.get() + 1);
    return () => openSheets.set(openSheets.get() - 1);
  }, [visible]);
}

export const isSheetOpen = () => openSheets.get() > 0;

/** A sheet is a native window of its own: nothing that the app renders can lie above it. */
export const useIsUnderSheet = () => useStorePart(openSheets, (count) => count > 0);

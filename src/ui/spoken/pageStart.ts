import { type RefObject, useEffect } from 'react';
import type { ViewInstance } from 'react-native';
import { useAskingScreen } from '@/data/cache/onScreen';
import { readFrom } from './readFrom';

type Start = { heading: RefObject<ViewInstance | null>; isInFront: () => boolean };

const starts = new Set<Start>();

/** For a page's heading: a screen reader goes on here if what it had pressed is gone meanwhile. */
export function usePageStart(heading: RefObject<ViewInstance | null>) {
  const { isInFront } = useAskingScreen();
  useEffect(() => {
    const start = { heading, isInFront };
    starts.add(start);
    return () => {
      starts.delete(start);
    };
  }, [heading, isInFront]);
}

export function readPageStart() {
  const start = [...starts].find(({ isInFront }) => isInFront());
  readFrom(start?.heading.current ?? null);
}

import { type RefObject, useEffect } from 'react';
import type { ViewInstance } from 'react-native';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { readFrom } from './readFrom';

/** `queue`: what waits for an answer. `rewards`: what has come of it. The page stands in for both. */
export type Place = 'page' | 'queue' | 'rewards';
type Start = {
  heading: RefObject<ViewInstance | null>;
  place: Place;
  isInFront: () => boolean;
};

const starts = new Set<Start>();

/** For a heading: a screen reader goes on here if what it had pressed is gone meanwhile. */
export function usePageStart(heading: RefObject<ViewInstance | null>, place: Place = 'page') {
  const { isInFront } = useCurrentScreen();
  useEffect(() => {
    const start = { heading, place, isInFront };
    starts.add(start);
    return () => {
      starts.delete(start);
    };
  }, [heading, place, isInFront]);
}

/** `news` is read there first, as by `readFrom`. */
export function readPageStart(place: Place = 'page', news?: string) {
  const shown = [...starts].filter(({ isInFront }) => isInFront());
  const start = shown.find((one) => one.place === place) ?? shown[0];
  readFrom(start?.heading.current ?? null, news);
}

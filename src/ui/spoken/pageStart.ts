import { type RefObject, useEffect } from 'react';
import type { ViewInstance } from 'react-native';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { lastReadAt, readFrom } from './readFrom';
import { moveSoon } from './say';

/** `rewards`: the results of answered questions. Without it, the page's heading is used. */
export type Place = 'page' | 'rewards';
type Start = {
  heading: RefObject<ViewInstance | null>;
  place: Place;
  isInFront: () => boolean;
};

/** By then the page has faded in, and a new screen has moved the screen reader by itself. */
const OPENED_MS = 500;

const starts = new Set<Start>();

/** Set while a press opens a page, until the screen reader has been moved there. */
let awaited: { since: number } | null = null;
let callOff = () => {};

/**
 * For a heading: the screen reader moves here when a press has opened this page, or when the
 * control that it pressed has unmounted.
 */
export function usePageStart(
  heading: RefObject<ViewInstance | null> | null,
  place: Place = 'page',
) {
  const { isInFront } = useCurrentScreen();
  useEffect(() => {
    if (!heading) return;
    const start = { heading, place, isInFront };
    starts.add(start);
    if (awaited) readAwaitedPage();
    return () => {
      starts.delete(start);
    };
  }, [heading, place, isInFront]);
}

/**
 * For a press that opens a page which may be mounted already, such as a tab. Once the page is
 * visible, the screen reader moves to its heading, and not back to the control last pressed there.
 */
export function awaitPage() {
  awaited = { since: Date.now() };
}

/** After another press the focus stays there, even if the page's heading is rendered only now. */
export function forgetPage() {
  awaited = null;
}

export const isPageAwaited = () => awaited !== null;

/** Called once the page is visible. If its heading still waits for data, the move waits for it. */
export function readAwaitedPage() {
  callOff();
  callOff = moveSoon(() => {
    if (!awaited || !startOf('page')) return;
    if (lastReadAt() < awaited.since) readPageStart();
    awaited = null;
  }, OPENED_MS);
}

export function readPageStart(place: Place = 'page') {
  readFrom(startOf(place)?.heading.current ?? null);
}

function startOf(place: Place) {
  const shown = [...starts].filter(({ isInFront }) => isInFront());
  return shown.find((one) => one.place === place) ?? shown[0];
}

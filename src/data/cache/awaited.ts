import { useEffect } from 'react';
import { useCurrentScreen } from './onScreen';

const waits = new Set<() => boolean>();

/** Whether the visible screen waits for somebody who joins on another phone. */
export const isAnybodyAwaited = () => [...waits].some((isInFront) => isInFront());

/** Returns a function that ends the waiting. */
export function startAwaiting(isInFront = () => true): () => void {
  // Wrapped, so that each caller on a screen has an entry of its own in the set.
  const wait = () => isInFront();
  waits.add(wait);
  return () => void waits.delete(wait);
}

/** For screens with an open invite: refetches more often, so that a new member appears quickly. */
export function useAwaiting() {
  const { isInFront } = useCurrentScreen();
  useEffect(() => startAwaiting(isInFront), [isInFront]);
}

import { useEffect } from 'react';
import { useAskingScreen } from './onScreen';

const waits = new Set<() => boolean>();

/** The screen that shows waits for somebody to come in from another phone. */
export const isAnybodyAwaited = () => [...waits].some((isInFront) => isInFront());

/** Until stopped. */
export function startAwaiting(isInFront = () => true): () => void {
  // A function of its own: several may wait on one screen, and each ends for itself.
  const wait = () => isInFront();
  waits.add(wait);
  return () => void waits.delete(wait);
}

/** For what shows an open invite: who comes by it is seen within seconds. */
export function useAwaiting() {
  const { isInFront } = useAskingScreen();
  useEffect(() => startAwaiting(isInFront), [isInFront]);
}

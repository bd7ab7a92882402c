import { useSyncExternalStore } from 'react';

// The splash and the Today tab know nothing of each other. Here they agree on who covers the
// screen, on where the mascot lands, and on whether he has already greeted.

/** A mascot's place in the window: its left top corner and its size. */
export type Spot = Readonly<{ x: number; y: number; size: number }>;

let phase: 'none' | 'covering' | 'done' = 'none';
let spot: Spot | null = null;
let hasGreeted = false;
const listeners = new Set<() => void>();

function tell() {
  for (const notify of listeners) notify();
}

export function beginHandoff() {
  phase = 'covering';
  tell();
}

export function finishHandoff() {
  phase = 'done';
  // Nobody was there to take over, so nobody was greeted either.
  if (!spot) hasGreeted = false;
  spot = null;
  tell();
}

/** `null` takes the place back. */
export function offerSpot(offered: Spot | null) {
  spot = offered;
  tell();
}

export const currentSpot = () => spot;

export function subscribeSpot(listener: () => void) {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

export function markSplashGreeting() {
  hasGreeted = true;
}

/** True once, if the mascot has just woken, waved and landed. */
export function consumeSplashGreeting(): boolean {
  const greeted = hasGreeted;
  hasGreeted = false;
  return greeted;
}

export const useSplashCovering = () =>
  useSyncExternalStore(
    subscribeSpot,
    () => phase === 'covering',
    () => false,
  );

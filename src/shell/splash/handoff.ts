import { createStore, useStore } from '@/data/stores/createStore';

// The splash and the Today tab know nothing of each other. Here they agree on who covers the
// screen, on where the mascot lands, and on whether he has already greeted.

/** A mascot's place in the window: its left top corner and its size. */
export type Spot = Readonly<{ x: number; y: number; size: number }>;

type Handoff = { phase: 'none' | 'covering' | 'done'; spot: Spot | null };

const handoff = createStore<Handoff>({ phase: 'none', spot: null });
let hasGreeted = false;

export const beginHandoff = () => handoff.set({ ...handoff.get(), phase: 'covering' });

export function finishHandoff() {
  // Nobody was there to take over, so nobody was greeted either.
  if (!currentSpot()) hasGreeted = false;
  handoff.set({ phase: 'done', spot: null });
}

/** `null` takes the place back. */
export const offerSpot = (spot: Spot | null) => handoff.set({ ...handoff.get(), spot });

export const currentSpot = () => handoff.get().spot;
export const subscribeSpot = handoff.subscribe;

export function markSplashGreeting() {
  hasGreeted = true;
}

/** True once, if the mascot has just woken, waved and landed. */
export function consumeSplashGreeting(): boolean {
  const greeted = hasGreeted;
  hasGreeted = false;
  return greeted;
}

export const useSplashCovering = () => useStore(handoff).phase === 'covering';

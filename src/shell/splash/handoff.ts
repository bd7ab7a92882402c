import { createStore, useStore } from '@/data/stores/createStore';

// Shared by the splash and the Today tab, which don't import each other: whether the splash covers
// the screen, where the mascot lands, and whether he has already greeted.

/** A mascot's top left corner in the window, and its size. */
export type Spot = Readonly<{ x: number; y: number; size: number }>;

type Handoff = { phase: 'none' | 'covering' | 'done'; spot: Spot | null };

const handoff = createStore<Handoff>({ phase: 'none', spot: null });
let hasGreeted = false;

export const beginHandoff = () => handoff.set({ ...handoff.get(), phase: 'covering' });

export function finishHandoff() {
  // Today isn't open. When it is, the mascot greets there.
  if (!currentSpot()) hasGreeted = false;
  handoff.set({ phase: 'done', spot: null });
}

/** Called by Today with the mascot's place, and with null when it unmounts. */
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

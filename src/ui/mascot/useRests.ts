import { useEffect, useState } from 'react';
import type { MascotMood, MascotPose } from './RiveMascot';

// Every picture of him costs the phone some strength. One who stays on the screen all day moves
// while something happens, and then only now and then.

type Phase = 'lively' | 'calming' | 'still' | 'stirring';

const NEXT = { lively: 'calming', calming: 'still', still: 'stirring', stirring: 'still' } as const;

/** An idle one falls still and blinks. Others stop in what they are at, and go on after a while. */
const PHASE_MS = {
  idle: { lively: 3000, calming: 600, still: 7000, stirring: 450 },
  // A sleeper takes 5.2 seconds for a breath. He stops with something of his snore in the air.
  other: { lively: 7300, calming: 0, still: 35_000, stirring: 5200 },
} as const;

type Wishes = {
  mood: MascotMood;
  pose: MascotPose;
  /** Another one for every wish. */
  key: string;
};

export function useRests(isFrugal: boolean, { mood, pose, key }: Wishes): Phase {
  const [reached, reach] = useState<{ key: string; phase: Phase }>({ key, phase: 'lively' });
  const phase = reached.key === key ? reached.phase : 'lively';
  const mayRest = isFrugal && pose !== 'walk';

  useEffect(() => {
    if (!mayRest) {
      if (phase !== 'lively') reach({ key, phase: 'lively' });
      return;
    }
    const wait = PHASE_MS[mood === 'idle' ? 'idle' : 'other'][phase];
    // Nobody blinks to a beat.
    const share = phase === 'still' ? 0.6 + 0.8 * Math.random() : 1;
    const timer = setTimeout(() => reach({ key, phase: NEXT[phase] }), wait * share);
    return () => clearTimeout(timer);
  }, [mayRest, mood, key, phase]);

  return mayRest ? phase : 'lively';
}

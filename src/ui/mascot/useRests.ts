import { useEffect, useState } from 'react';
import type { MascotMood, MascotPose } from './pose';

// Every frame costs battery. A frugal mascot moves while something happens, and then only now and
// then.

type Phase = 'lively' | 'calming' | 'still' | 'stirring';

const NEXT = { lively: 'calming', calming: 'still', still: 'stirring', stirring: 'still' } as const;

const BLINKING = { calming: 600, still: 7000, stirring: 450 };
// Asleep, he takes 5.2 seconds for a breath. He stops with part of his snore still in the air.
const STOPPING = { lively: 7300, calming: 0, still: 35_000, stirring: 5200 };

const PHASE_MS: Record<MascotMood, Record<Phase, number>> = {
  idle: { lively: 3000, ...BLINKING },
  happy: { lively: 6400, ...BLINKING },
  listening: STOPPING,
  thinking: STOPPING,
  // Long enough to write one page.
  writing: { ...STOPPING, stirring: 5600 },
  sleeping: STOPPING,
};

/** These moods end in a calm smile, and he blinks. In others he freezes, then moves again. */
export const endsInSmile = (mood: MascotMood) => mood === 'idle' || mood === 'happy';

type Wishes = {
  mood: MascotMood;
  pose: MascotPose;
  /** Changes with every new mood, pose, look or cue. */
  key: string;
};

export function useRests(isFrugal: boolean, { mood, pose, key }: Wishes): Phase {
  const mayRest = isFrugal && pose !== 'walk';
  const wish = mayRest ? key : null;
  const [reached, reach] = useState<{ wish: string | null; phase: Phase }>({
    wish,
    phase: 'lively',
  });
  const { phase } = reached;
  // Also on a return to the previous key: after a walk he still has a foot to put down.
  if (reached.wish !== wish) reach({ wish, phase: 'lively' });

  useEffect(() => {
    if (wish === null) return;
    const wait = PHASE_MS[mood][phase];
    // Nobody blinks at regular intervals.
    const share = phase === 'still' ? 0.6 + 0.8 * Math.random() : 1;
    const timer = setTimeout(() => reach({ wish, phase: NEXT[phase] }), wait * share);
    return () => clearTimeout(timer);
  }, [wish, mood, phase]);

  return phase;
}

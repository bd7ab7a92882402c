import { useState } from 'react';
import { type SharedValue, useAnimatedReaction } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { type MascotMood, type MascotTrigger, useMascotCue } from '@/ui/mascot';
import { haptics } from '@/ui/primitives/haptics';
import { ENTER, HEAVE, OPEN } from './stage';

type Beat = {
  /** The clock's time. */
  at: number;
  cue?: MascotTrigger;
  mood?: MascotMood;
  buzz?: 'tap' | 'success';
};

const BEATS: readonly Beat[] = [
  { at: ENTER, cue: 'jump', mood: 'happy', buzz: 'tap' },
  { at: HEAVE, cue: 'jump', buzz: 'success' },
  { at: OPEN + 15.6, buzz: 'success' },
  { at: OPEN + 15.8, cue: 'jump', mood: 'idle' },
];

/** Anything longer is a jump of the film, which leaves out what lies between. */
const LONGEST_STEP = 0.2;

/** What a step of the clock passes. A beat on its first moment belonged to the step before. */
export function beatsBetween(before: number, now: number): Beat[] {
  'worklet';
  if (now - before > LONGEST_STEP) return [];
  return BEATS.filter(({ at }) => before < at && at <= now);
}

/** Тамиро's mood, and what he is asked to do: by the film at its beats, or by whoever calls `fire`. */
export function useBeats(t: SharedValue<number>) {
  const [mood, setMood] = useState<MascotMood>('idle');
  const [cue, fire] = useMascotCue();

  const play = (beats: Beat[]) => {
    for (const beat of beats) {
      if (beat.mood) setMood(beat.mood);
      if (beat.cue) fire(beat.cue);
      if (beat.buzz) haptics[beat.buzz]();
    }
  };

  useAnimatedReaction(
    () => t.get(),
    (now, before) => {
      const beats = before === null ? [] : beatsBetween(before, now);
      if (beats.length > 0) scheduleOnRN(play, beats);
    },
  );

  return { mood, cue, fire };
}

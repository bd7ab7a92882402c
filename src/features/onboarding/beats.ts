import type { MascotMood, MascotTrigger } from '@/ui/mascot';
import { ENTER, HEAVE, OPEN } from './stage';

export type Beat = {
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

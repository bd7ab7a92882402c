import type { MascotMood, MascotTrigger } from '@/ui/mascot';
import { ENTER, HEAVE, OPEN } from './stage';

export type Beat = {
  /** Clock time in seconds. */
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

/** A longer step means that the film has jumped. The beats in between are skipped. */
const LONGEST_STEP = 0.2;

/** The beats within a step of the clock. A beat at `before` belonged to the previous step. */
export function beatsBetween(before: number, now: number): Beat[] {
  'worklet';
  if (now - before > LONGEST_STEP) return [];
  return BEATS.filter(({ at }) => before < at && at <= now);
}

/*
 * Checks which beats a step of the clock plays, including its two ends and steps that are too long
 * or go back. Each beat is joined into one string, without the parts it lacks.
 */
import { beatsBetween } from './beats';
import { GATE_CREATE, GATE_HEAVE } from './stage';

// The times are clock time, so they already include `OPEN`.
test.each([
  ['he jumps in', 2.85, 2.9, ['jump happy tap']],
  ['once: the moment belongs to the step that reaches it', 2.9, 2.95, []],
  ['the heave', GATE_HEAVE, 4.01, ['jump success']],
  ['the year is whole', 14.8, 14.95, ['success']],
  ['his leap to the year', 15, 15.1, ['jump idle']],
  ['a frame too long', 14.6, 14.9, []],
  ['a skip passes over them all', GATE_HEAVE, GATE_CREATE, []],
  ['a step back', 4.1, 3.9, []],
])('the beats played: %s', (_case, before, now, played) => {
  const beats = beatsBetween(before, now);
  expect(beats.map(({ cue, mood, buzz }) => [cue, mood, buzz].filter(Boolean).join(' '))).toEqual(
    played,
  );
});

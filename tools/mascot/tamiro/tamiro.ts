/*
 * Puts one character together as plain data, with the drawing, faces, loops and moves coming from
 * sibling modules. The inputs tie the parts together: a layer or gaze names the input it follows,
 * so renaming an input means renaming it there too. `mood` drives two layers at once, body and
 * face, and the face blends faster (0.11 against 0.42).
 */
import type { Character } from '../rive/description';
import { moodFaces, moveFaces } from './faces';
import { figure } from './figure';
import { moods } from './moods';
import { moves } from './moves';
import { poses } from './poses';
import { air, sparks } from './props';

/**
 * Each look input moves two groups by different amounts: sideways, `face` reaches 9 in 0.35 and
 * `features` 6 in 0.25.
 */
export const tamiro: Character = {
  name: 'Tamiro',
  machine: 'Mascot',
  size: 400,
  inputs: {
    mood: ['idle', 'listening', 'thinking', 'writing', 'happy', 'sleeping', 'still'],
    pose: ['stand', 'sit', 'walk'],
    lookX: 0,
    lookY: 0,
    wave: 'trigger',
    celebrate: 'trigger',
    poke: 'trigger',
    nod: 'trigger',
    catch: 'trigger',
    jump: 'trigger',
    blink: 'trigger',
  },
  drawing: [figure, air, ...sparks],
  gazes: [
    { input: 'lookX', groups: ['face'], property: 'x', reach: 9, seconds: 0.35 },
    { input: 'lookY', groups: ['face'], property: 'y', reach: 7, seconds: 0.35 },
    { input: 'lookX', groups: ['features'], property: 'x', reach: 6, seconds: 0.25 },
    { input: 'lookY', groups: ['features'], property: 'y', reach: 5, seconds: 0.25 },
  ],
  layers: [
    { name: 'pose', follows: 'pose', mix: 0.35, springy: true, loops: poses },
    { name: 'mood', follows: 'mood', mix: 0.42, springy: true, loops: moods },
    {
      name: 'face',
      follows: 'mood',
      mix: 0.11,
      loops: moodFaces,
      shots: moveFaces,
      repeats: ['poke'],
    },
    { name: 'move', mix: 0.16, loops: { rest: { seconds: 1 } }, shots: moves, repeats: ['poke'] },
  ],
};

// Compiles the description of a character to a .riv file.
import { Artboard } from './artboard';
import type { Character } from './description';
import { RiveFile } from './format';
import { addInputs } from './inputs';
import { addStateMachine, easeOf } from './machine';
import { rigOf } from './rig';
import { Timelines } from './timelines';

export function compile(character: Character): Uint8Array {
  const { name, size, inputs, gazes, layers } = character;
  const file = new RiveFile();
  file.add('Backboard');
  addInputs(file, name, inputs, gazes);

  const artboard = new Artboard(file);
  // Has to come before `draw`: the first component gets the id 0, and that is the parent of the
  // outermost groups.
  artboard.place('Artboard', {
    name,
    width: size,
    height: size,
    clip: false,
    defaultStateMachineId: 0,
    viewModelId: 0,
  });
  artboard.draw(character, rigOf(layers));

  // The timelines receive an artboard that is already drawn, so groups, handles and outlines can
  // be looked up by name.
  const timelines = new Timelines(artboard);
  for (const layer of layers) {
    timelines.prepare(layer);
    timelines.ease(easeOf(layer));
  }
  // Only after the loop, when all layers have been prepared.
  timelines.write(file);
  addStateMachine(file, character, timelines);
  return file.bytes();
}

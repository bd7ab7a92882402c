// The state machine, which decides when each timeline of a layer plays.
import type { Character, Inputs, Layer } from './description';
import type { Ease } from './easing';
import { propertyKey, type RiveFile } from './format';
import { pathTo } from './inputs';
import { timelinesOf } from './rig';
import type { Timelines } from './timelines';

const CURVED = 2;
const INTERRUPTIBLE = 32;
const HAS_EXIT_TIME = 4 | 8; // given in percent of the timeline
const CALM: Ease = { x1: 0.35, y1: 0, x2: 0.3, y2: 1 };
const SPRINGY: Ease = { x1: 0.35, y1: 0.1, x2: 0.3, y2: 1.3 };

/** A trigger that fires, or an enum that has the value with the index `value`. */
type Condition = { readonly input: string; readonly value?: number };
type State = {
  readonly name: string;
  readonly animation: number;
  readonly isShot: boolean;
  readonly when?: Condition;
};

/** The easing of a layer's transitions. */
export const easeOf = ({ springy }: Layer): Ease => (springy ? SPRINGY : CALM);

export function addStateMachine(
  file: RiveFile,
  { machine, inputs, layers }: Character,
  timelines: Timelines,
): void {
  file.add('StateMachine', { name: machine });
  let firstAnimation = 0;
  for (const layer of layers) {
    const states = statesOf(layer, inputs);
    const interpolatorId = timelines.ease(easeOf(layer));
    const addWays = (from?: State) => {
      for (const [to, state] of states.entries()) {
        if (state === from || (state.isShot && !from)) continue;
        const afterwards = from?.isShot && !state.isShot;
        // A layer without `follows` rests between its shots. These begin and end at rest.
        const mixes = from && (layer.follows || (from.isShot && state.isShot));
        file.add('StateTransition', {
          stateToId: to,
          // A trigger lasts only one frame, so it must be able to interrupt a transition.
          flags: (layer.shots ? INTERRUPTIBLE : 0) | (afterwards ? HAS_EXIT_TIME : 0),
          exitTime: afterwards ? 100 : undefined,
          duration: mixes ? Math.round(layer.mix * 1000) : 0,
          interpolationType: CURVED,
          interpolatorId,
        });
        if (state.when) addCondition(file, state.when, inputs);
      }
    };
    file.add('StateMachineLayer', { name: layer.name });
    for (const state of states) {
      file.add('AnimationState', { animationId: firstAnimation + state.animation });
      addWays(state);
    }
    file.add('EntryState');
    addWays();
    file.add('AnyState');
    file.add('ExitState');
    firstAnimation += timelinesOf(layer).length;
  }
}

function statesOf(layer: Layer, inputs: Inputs): State[] {
  const values = layer.follows === undefined ? undefined : inputs[layer.follows];
  const states = timelinesOf(layer).map(([name], animation): State => {
    if (!Object.hasOwn(layer.loops, name))
      return { name, animation, isShot: true, when: { input: name } };
    if (layer.follows === undefined || typeof values !== 'object')
      return { name, animation, isShot: false };
    return {
      name,
      animation,
      isShot: false,
      when: { input: layer.follows, value: values.indexOf(name) },
    };
  });
  // A state has no transition to itself, so a shot that may restart has a copy to switch to.
  const twins = states
    .filter(({ name }) => layer.repeats?.includes(name))
    .map((state) => ({ ...state }));
  // The first transition whose condition holds is taken. Shots come first: a trigger can't wait.
  return [
    ...states.filter(({ isShot }) => isShot),
    ...twins,
    ...states.filter(({ isShot }) => !isShot),
  ];
}

function addCondition(file: RiveFile, { input, value }: Condition, inputs: Inputs): void {
  const cell = value === undefined ? 'BindablePropertyTrigger' : 'BindablePropertyEnum';
  file.add('TransitionViewModelCondition', { opValue: 0 });
  file.add(cell);
  file.add('DataBindContext', {
    propertyKey: propertyKey(cell, 'propertyValue'),
    sourcePathIds: pathTo(inputs, input),
  });
  file.add('TransitionPropertyViewModelComparator');
  if (value === undefined) file.add('TransitionValueTriggerComparator');
  else file.add('TransitionValueEnumComparator', { value });
}

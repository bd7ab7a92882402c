// The state machine: which timeline of a layer plays when.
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

/** A trigger that fires, or an enum that has its `value`th value. */
type Condition = { readonly input: string; readonly value?: number };
type State = {
  readonly name: string;
  readonly animation: number;
  readonly isShot: boolean;
  readonly when?: Condition;
};

/** How a layer changes from one timeline to the next. */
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
        // A layer that follows nothing rests between its shots; they begin and end in that rest.
        const mixes = from && (layer.follows || (from.isShot && state.isShot));
        file.add('StateTransition', {
          stateToId: to,
          // A trigger is gone after one frame, so layers with shots cannot wait until a change is complete. Others do.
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
  // A state cannot be entered from itself, so a shot that may start anew has a twin to go to.
  const twins = states
    .filter(({ name }) => layer.repeats?.includes(name))
    .map((state) => ({ ...state }));
  // The first way that is open is taken, and a trigger cannot wait.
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

import type { ReactNode } from 'react';
import type { MascotTrigger } from '../cues';

export const ARTBOARD = 'Tamiro';
export const STATE_MACHINE = 'Mascot';

/** What the mascot needs of a player of Rive animations. Each platform has a player of its own. */
export type RiveRuntime<File, Inputs> = {
  load: () => Promise<File>;
  /** Every mascot has inputs of its own, though all share the file. */
  useInputs: (file: File | undefined) => { inputs?: Inputs; hasFailed: boolean };
  choose: (inputs: Inputs, name: 'mood' | 'pose', value: string) => void;
  turn: (inputs: Inputs, name: 'lookX' | 'lookY', value: number) => void;
  fire: (inputs: Inputs, trigger: MascotTrigger | 'blink') => void;
  View: (props: {
    file: File;
    inputs: Inputs;
    size: number;
    /** Never before `onDrawn`. */
    paused: boolean;
    /** The first picture stands on the screen: what filled its place until now can go. */
    onDrawn: () => void;
    onError: () => void;
  }) => ReactNode;
};

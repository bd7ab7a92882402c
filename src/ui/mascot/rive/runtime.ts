import type { ReactNode } from 'react';
import type { MascotTrigger } from '../cues';

export const ARTBOARD = 'Tamiro';
export const STATE_MACHINE = 'Mascot';

/** What the mascot needs from a Rive player. Each platform has its own player. */
export type RiveRuntime<File, Inputs> = {
  load: () => Promise<File>;
  /** Every mascot has its own inputs, though all share the file. */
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
    /** The first frame is on the screen: the placeholder can be removed. */
    onDrawn: () => void;
    onError: () => void;
  }) => ReactNode;
};

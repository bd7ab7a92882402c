import { useCallback, useState } from 'react';
import { haptics } from '@/ui/primitives/haptics';

export type MascotTrigger = 'wave' | 'celebrate' | 'poke' | 'nod' | 'catch' | 'jump';

/** One wish for one move. Two wishes are two objects, even for the same move at the same moment. */
export type MascotCue = Readonly<{ trigger: MascotTrigger; at: number }>;

/** A greeting that comes later than this would greet nobody. */
export const CUE_STALE_MS = 2000;

/** What a screen last asked its mascot to do, and the way to ask for the next move. */
export function useMascotCue() {
  const [cue, setCue] = useState<MascotCue>();
  // Screens fire from their effects, so the function has to stay the same one.
  const fire = useCallback((trigger: MascotTrigger) => setCue({ trigger, at: Date.now() }), []);
  return [cue, fire] as const;
}

/** A pressed mascot flinches by itself; the screen's own wish wins unless it is older. */
export function useMascotPress(asked: MascotCue | undefined, onPress: (() => void) | undefined) {
  const [poke, fire] = useMascotCue();
  const isPokeNewer = poke !== undefined && (asked === undefined || poke.at > asked.at);

  const press = () => {
    haptics.tap();
    fire('poke');
    onPress?.();
  };
  return { cue: isPokeNewer ? poke : asked, press: onPress && press };
}

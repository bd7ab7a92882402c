import { useCallback, useState } from 'react';
import { haptics } from '@/ui/primitives/haptics';

export type MascotTrigger = 'wave' | 'celebrate' | 'poke' | 'nod' | 'catch' | 'jump';

/** One request for a move. Two requests are two objects, even for the same move and moment. */
export type MascotCue = Readonly<{ trigger: MascotTrigger; at: number }>;

/** An older cue is dropped: a greeting that late would greet nobody. */
export const CUE_STALE_MS = 2000;

/** The latest cue for a screen's mascot, and the function that sends the next one. */
export function useMascotCue() {
  const [cue, setCue] = useState<MascotCue>();
  // Screens call it in effects, so its identity has to be stable.
  const fire = useCallback((trigger: MascotTrigger) => setCue({ trigger, at: Date.now() }), []);
  return [cue, fire] as const;
}

/** A pressed mascot flinches by itself. The screen's own cue wins unless it is older. */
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

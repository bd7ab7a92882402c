import { type ComponentRef, createContext, use, useEffect, useRef } from 'react';
import type { View } from 'react-native';

export type FormPart = ComponentRef<typeof View>;

/** Provided by the screen that scrolls the form. */
export const FormScrollContext = createContext({
  showEnd: () => {},
  showFrom: (_part: FormPart) => {},
});

/** Scrolls to the end of the form: a new part below the fold would make its button seem broken. */
export function useShowFormEnd() {
  const { showEnd } = use(FormScrollContext);
  useEffect(() => showEnd(), [showEnd]);
}

/**
 * The same for a tall part that begins with a field: at the end of the form, the field could be out
 * of view. Put the ref on the part; the form scrolls to it at each new `step`.
 */
export function useShowFormPart(step: string) {
  const { showFrom } = use(FormScrollContext);
  const part = useRef<FormPart>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: runs at each new step.
  useEffect(() => {
    if (part.current) showFrom(part.current);
  }, [showFrom, step]);
  return part;
}

import { type ComponentRef, createContext, use, useEffect, useRef } from 'react';
import type { View } from 'react-native';

export type FormPart = ComponentRef<typeof View>;

/** Given by the screen that scrolls the form. */
export const FormScrollContext = createContext({
  showEnd: () => {},
  showFrom: (_part: FormPart) => {},
});

/** What comes last may appear below the fold, and the button that brought it would seem dead. */
export function useShowFormEnd() {
  const { showEnd } = use(FormScrollContext);
  useEffect(() => showEnd(), [showEnd]);
}

/**
 * The same for a tall part that begins with a field: at the form's end the field could be out of
 * sight again. The ref belongs on the part, which is shown anew at each `step`.
 */
export function useShowFormPart(step: string) {
  const { showFrom } = use(FormScrollContext);
  const part = useRef<FormPart>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each step is a reason to look.
  useEffect(() => {
    if (part.current) showFrom(part.current);
  }, [showFrom, step]);
  return part;
}

import { createContext, use, useEffect } from 'react';

/** Scrolls to the end of the form. */
export const FormEndContext = createContext(() => {});

/** What comes last may appear below the fold, and the button that brought it would seem dead. */
export function useShowFormEnd() {
  const showFormEnd = use(FormEndContext);
  useEffect(() => showFormEnd(), [showFormEnd]);
}

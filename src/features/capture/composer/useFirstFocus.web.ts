import { useLayoutEffect, useState } from 'react';
import type { useFirstFocus as phone } from './useFirstFocus';

/** The field is still moving up: with `autoFocus`, a browser would scroll the page to it. */
export const useFirstFocus: typeof phone = (field, isWanted) => {
  const [wasWanted] = useState(isWanted);

  useLayoutEffect(() => {
    const input = field.current as unknown as HTMLElement | null;
    if (wasWanted) input?.focus({ preventScroll: true });
  }, [field, wasWanted]);

  return {};
};

import { useLayoutEffect, useRef } from 'react';
import type { useKeptCursor as phone } from './useKeptCursor';

/** A browser would put it at the end: «врач» with a letter before it comes back as «КВрач». */
export const useKeptCursor: typeof phone = () => {
  const typing = useRef<{ field: HTMLInputElement; at: number | null }>(null);

  useLayoutEffect(() => {
    const { field, at } = typing.current ?? {};
    typing.current = null;
    field?.setSelectionRange(at ?? null, at ?? null);
  });

  return {
    onChange: ({ target }) => {
      const field = target as unknown as HTMLInputElement;
      typing.current = { field, at: field.selectionStart };
    },
  };
};

import { useLayoutEffect, useRef } from 'react';
import type { useKeptCursor as phone } from './useKeptCursor';

/** A browser would move the cursor to the end when «кВрач» is corrected to «КВрач». */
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

import { useEffect, useEffectEvent } from 'react';

let word = '';

/**
 * What somebody is writing into «Своё слово» right now. Unlike a browser, a phone leaves them in
 * the field when they press a button: whoever sends the family's words asks here for the last one.
 */
export const openWord = () => word;

/** A screen that goes takes the word along. */
export function useOpenWord(text: string | null, commit: () => void) {
  useEffect(() => {
    word = text ?? '';
    return () => {
      word = '';
    };
  }, [text]);

  const leave = useEffectEvent(commit);
  useEffect(() => () => leave(), []);
}

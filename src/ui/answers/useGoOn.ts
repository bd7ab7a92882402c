import { useEffect, useState } from 'react';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { lastOpener } from '@/ui/spoken/opener';
import { type Place, readPageStart } from '@/ui/spoken/pageStart';

/** By then the toast that confirms the answer is mounted, and is read with the new place. */
const CONFIRMED_MS = 100;

/** The mounted rows whose question has no answer yet, also on the screens beneath. */
const unanswered = new Set<{ isInFront: () => boolean }>();

/**
 * Moves a screen reader's focus on from an answered question before its row unmounts: to the
 * heading of the questions that still wait, or else to `rest`. Call the result when the answer is
 * given, and the function that it returns once the question is decided.
 */
export function useGoOn(inRow: boolean) {
  const { isInFront } = useCurrentScreen();
  const [question] = useState(() => ({ isInFront }));

  useEffect(() => {
    if (!inRow) return;
    unanswered.add(question);
    return () => void unanswered.delete(question);
  }, [inRow, question]);

  return () => {
    const pressed = lastOpener();
    return (rest: Place) => {
      unanswered.delete(question);
      setTimeout(() => {
        // After another press the focus belongs there.
        if (pressed !== lastOpener()) return;
        const isMoreAsked = [...unanswered].some((one) => one.isInFront());
        readPageStart(isMoreAsked ? 'queue' : rest);
      }, CONFIRMED_MS);
    };
  };
}

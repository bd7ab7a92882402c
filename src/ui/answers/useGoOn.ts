import { useEffect, useState } from 'react';
import { lastOpener } from '@/ui/spoken/opener';
import { type Place, readPageStart } from '@/ui/spoken/pageStart';

/** By then the toast that confirms the answer is mounted, and is read with the new place. */
const CONFIRMED_MS = 100;

/** The mounted rows whose question has no answer yet. */
const unanswered = new Set<object>();

/**
 * Moves a screen reader's focus on from an answered question before its row unmounts: to the
 * heading of the questions that still wait, or else to `rest`. Call the result when the answer is
 * given, and the function that it returns once the question is decided.
 */
export function useGoOn(inRow: boolean) {
  const [question] = useState(() => ({}));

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
        if (pressed === lastOpener()) readPageStart(unanswered.size > 0 ? 'queue' : rest);
      }, CONFIRMED_MS);
    };
  };
}

import { createContext, type RefObject, use, useEffect, useRef, useState } from 'react';
import type { ViewInstance } from 'react-native';
import { useCurrentScreen } from '@/data/cache/onScreen';
import { lastOpener } from '@/ui/spoken/opener';
import { type Place, readPageStart } from '@/ui/spoken/pageStart';
import { readFrom } from '@/ui/spoken/readFrom';
import { say } from '@/ui/spoken/say';

/** By then the toast that confirms the answer is mounted, and is read with the new place. */
const CONFIRMED_MS = 100;

type Heading = RefObject<ViewInstance | null>;

/** Above the questions of a card. */
export const QueueHeading = createContext<Heading | null>(null);

/** The mounted rows whose question has no answer yet, also on the screens beneath. */
const unanswered = new Set<{ isInFront: () => boolean; heading: Heading | null }>();

/**
 * Moves a screen reader's focus on from an answered question: to the heading of the questions that
 * still wait, first of all in the same card, or else to `rest`. Call the result when the answer is
 * given, and the function that it returns once the service has responded. On a slow connection the
 * row unmounts before that, and the focus moves then.
 */
export function useGoOn(inRow: boolean) {
  const { isInFront } = useCurrentScreen();
  const heading = use(QueueHeading);
  const [question] = useState(() => ({ isInFront, heading }));
  const leave = useRef(() => {});

  useEffect(() => {
    if (!inRow) return;
    unanswered.add(question);
    return () => {
      unanswered.delete(question);
      leave.current();
    };
  }, [inRow, question]);

  return (rest: Place) => {
    const pressed = lastOpener();
    let isOver = false;
    const goOn = (news?: string) => {
      isOver = true;
      unanswered.delete(question);
      setTimeout(() => {
        // After another press the focus belongs there.
        if (pressed !== lastOpener()) return;
        if (news) say(news);
        const asked = [...unanswered].filter((one) => one.isInFront());
        const next = asked.find((one) => one.heading === heading) ?? asked[0];
        if (next?.heading) readFrom(next.heading.current);
        else readPageStart(rest);
      }, CONFIRMED_MS);
    };
    leave.current = () => {
      if (!isOver) goOn('Секунду…');
    };
    return (isDecided: boolean) => {
      if (isDecided && !isOver) goOn();
      isOver = true;
    };
  };
}

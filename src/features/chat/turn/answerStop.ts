import { createContext, use, useEffect, useRef } from 'react';
import type { ViewInstance, ViewProps } from 'react-native';
import type { noteDecision } from './decisions';

/**
 * Keeps the screen reader's place, because most actions on an answer remove their own button. The
 * reader moves to the view that replaces it, or to the last of several, which has the result.
 */
export type WayOn = {
  press: () => void;
  /** Returns the function to call when the view unmounts. */
  come: (view: ViewInstance) => () => void;
  /** Moves the reader to the answer's text. Returns the function that cancels it. */
  read: () => () => void;
  /** For a button that nothing replaces: announces the result and returns to the answer's text. */
  close: (outcome: string) => void;
};

type Answer = {
  way: WayOn;
  readerActions?: Pick<ViewProps, 'accessibilityActions' | 'onAccessibilityAction'>;
  /** Ref for the button that accepts the answer. The reader moves there after one's own message. */
  decision?: ReturnType<typeof noteDecision>;
};

const NOWHERE: WayOn = { press() {}, come: () => () => {}, read: () => () => {}, close() {} };

/** The surrounding answer: where the screen reader moves after a press, and its actions there. */
export const AnswerContext = createContext<Answer>({ way: NOWHERE });

/** Props for the view with an answer's text or result, at which screen readers stop. */
export function useAnswerStop() {
  const { way, readerActions } = use(AnswerContext);
  const ref = useRef<ViewInstance>(null);

  useEffect(() => (ref.current ? way.come(ref.current) : undefined), [way]);

  return { ref, ...readerActions };
}

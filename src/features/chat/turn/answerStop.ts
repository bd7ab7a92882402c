import { createContext, use, useEffect, useRef } from 'react';
import type { ViewInstance, ViewProps } from 'react-native';
import type { noteDecision } from './decisions';

/**
 * Most presses on an answer take their own button away, and whoever listens would be left nowhere.
 * The screen reader goes on with what comes in its place; of several things with the last one,
 * which tells how it went.
 */
export type WayOn = {
  press: () => void;
  come: (view: ViewInstance | null) => void;
  /** Leads to the answer's words. */
  read: () => void;
  /** For a button that nothing replaces: says how it went, and goes back to the answer's words. */
  close: (outcome: string) => void;
};

type Answer = {
  way: WayOn;
  readerActions?: Pick<ViewProps, 'accessibilityActions' | 'onAccessibilityAction'>;
  /** The ref of the button that says yes. Whoever has just asked for the answer goes on there. */
  decision?: ReturnType<typeof noteDecision>;
};

const NOWHERE: WayOn = { press() {}, come() {}, read() {}, close() {} };

/** The answer around: where its reader goes after a press, and what can be done with it as a whole. */
export const AnswerContext = createContext<Answer>({ way: NOWHERE });

/** For what tells an answer, or how it went: spread on the view that a screen reader stops at. */
export function useAnswerStop() {
  const { way, readerActions } = use(AnswerContext);
  const ref = useRef<ViewInstance>(null);

  useEffect(() => way.come(ref.current), [way]);

  return { ref, ...readerActions };
}

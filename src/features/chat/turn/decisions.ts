import type { ViewInstance } from 'react-native';
import { readFrom } from '@/ui/spoken/readFrom';

/** The buttons that accept an answer, by the answer's id, while they are mounted. */
const buttons = new Map<string, ViewInstance>();
let isReaderKept = false;

export const noteDecision = (answerId: string) => (button: ViewInstance | null) => {
  if (button) buttons.set(answerId, button);
  else buttons.delete(answerId);
};

/** Effect of a component from which the screen reader must not be moved away. */
export function keepReader() {
  isReaderKept = true;
  return () => {
    isReaderKept = false;
  };
}

/** Moves the screen reader to the button that accepts this answer. Returns whether there is one. */
export function goToDecision(answerId: string) {
  const button = buttons.get(answerId);
  if (!button || isReaderKept) return false;
  readFrom(button);
  return true;
}

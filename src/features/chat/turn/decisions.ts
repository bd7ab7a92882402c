import type { ViewInstance } from 'react-native';
import { readFrom } from '@/ui/spoken/readFrom';

/** By the answer's id: the button that says yes to it, while it can be reached. */
const buttons = new Map<string, ViewInstance>();
let isReaderKept = false;

export const noteDecision = (answerId: string) => (button: ViewInstance | null) => {
  if (button) buttons.set(answerId, button);
  else buttons.delete(answerId);
};

/** For whatever a screen reader mustn't be taken away from. */
export function keepReader() {
  isReaderKept = true;
  return () => {
    isReaderKept = false;
  };
}

/** Takes the screen reader to where this answer is decided. Tells whether there is such a place. */
export function goToDecision(answerId: string) {
  const button = buttons.get(answerId);
  if (!button || isReaderKept) return false;
  readFrom(button);
  return true;
}

import type { ViewInstance } from 'react-native';
import { readFrom } from '@/ui/spoken/readFrom';
import { say } from '@/ui/spoken/say';
import type { WayOn } from './answerStop';

/** A reader passes over what can't be seen yet, and most of what comes fades in. */
const ARRIVED_MS = 400;
/** What comes later than this, on the slowest line, is no work of the press. */
const LATEST_MS = 15_000;

export function createWayOn(): WayOn {
  let pressedAt = Number.NEGATIVE_INFINITY;
  let first: ViewInstance | null = null;
  let next: ViewInstance | null = null;

  const read = () => {
    setTimeout(() => readFrom(first), ARRIVED_MS);
  };

  return {
    read,
    press() {
      pressedAt = Date.now();
    },
    come(view) {
      first ??= view;
      if (Date.now() - pressedAt > LATEST_MS) return;
      if (!next) {
        setTimeout(() => {
          readFrom(next);
          next = null;
          pressedAt = Number.NEGATIVE_INFINITY;
        }, ARRIVED_MS);
      }
      next = view;
    },
    close(outcome) {
      say(outcome);
      read();
    },
  };
}

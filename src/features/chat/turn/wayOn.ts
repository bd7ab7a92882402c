import type { ViewInstance } from 'react-native';
import { readFrom } from '@/ui/spoken/readFrom';
import { say } from '@/ui/spoken/say';
import type { WayOn } from './answerStop';

/** Screen readers skip invisible views, and most new ones fade in. */
const ARRIVED_MS = 400;
/** A view that mounts later than this isn't the result of the press, even on a slow connection. */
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

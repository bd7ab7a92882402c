import type { ViewInstance } from 'react-native';
import { readFrom } from '@/ui/spoken/readFrom';
import { moveSoon, say } from '@/ui/spoken/say';
import type { WayOn } from './answerStop';
import { goToDecision } from './decisions';

/** Screen readers skip invisible views, and most new ones fade in. */
const ARRIVED_MS = 400;
/** A view that mounts later than this isn't the result of the press, even on a slow connection. */
const LATEST_MS = 15_000;

export function createWayOn(answerId: string): WayOn {
  let pressedAt = Number.NEGATIVE_INFINITY;
  /** The mounted views, from top to bottom. An action may replace them before they are read. */
  const stops = new Set<ViewInstance>();
  let next: ViewInstance | null = null;

  const read = () =>
    moveSoon(() => {
      const [first] = stops;
      if (first) readFrom(first);
    }, ARRIVED_MS);

  return {
    read,
    press() {
      pressedAt = Date.now();
    },
    come(view) {
      stops.add(view);
      const leave = () => void stops.delete(view);
      if (Date.now() - pressedAt > LATEST_MS) return leave;
      if (!next) {
        moveSoon(() => {
          // A corrected card still has to be confirmed, by a button that names the new record.
          if (!goToDecision(answerId)) readFrom(next);
          next = null;
          pressedAt = Number.NEGATIVE_INFINITY;
        }, ARRIVED_MS);
      }
      next = view;
      return leave;
    },
    close(outcome) {
      say(outcome);
      read();
    },
  };
}

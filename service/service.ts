import { EventEmitter } from 'node:events';
import { openStore, type Store } from './store';

/** What every endpoint works with. */
export type Service = {
  store: Store;
  now: () => Date;
  /** Tests move the clock to see what comes due; null sets it right again. */
  moveClock: (to: Date | null) => void;
  /** A moment later than every one it gave before, so that no change hides behind another. */
  stamp: () => string;
  /** Rings with a member's id when their chat has changed. */
  chatBell: EventEmitter;
  /** Runs work a little later, unless the service closes first. */
  later: (delayMs: number, work: () => void) => void;
  closing: AbortController;
  /** Where the app runs: the links in letters lead there. */
  appUrl: string;
  /** Switches that tests may set. */
  habits: Habits;
};

export type Habits = {
  /** A repeated chat message: refused with 409, or answered as a duplicate with 200. */
  repeatedMessage: 'refuse' | 'answer';
  /** How long the assistant thinks. */
  answerDelayMs: number;
  /** What it hears in a recording or reads on a photo that came without words. */
  heard: string | null;
};

export const usualHabits = (): Habits => ({
  repeatedMessage: 'refuse',
  answerDelayMs: 600,
  heard: null,
});

export function createService(file: string, appUrl: string): Service {
  let ahead = 0;
  let lastStamp = 0;
  const now = () => new Date(Date.now() + ahead);
  const closing = new AbortController();

  return {
    store: openStore(file),
    now,
    moveClock: (to) => {
      ahead = to ? to.getTime() - Date.now() : 0;
    },
    stamp: () => {
      lastStamp = Math.max(now().getTime(), lastStamp + 1);
      return new Date(lastStamp).toISOString();
    },
    chatBell: new EventEmitter().setMaxListeners(0),
    later: (delayMs, work) => {
      setTimeout(() => closing.signal.aborted || work(), delayMs).unref();
    },
    closing,
    appUrl,
    habits: usualHabits(),
  };
}

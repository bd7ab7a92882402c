import { EventEmitter } from 'node:events';
import { openStore, type Store } from './store';

/** What every endpoint works with. */
export type Service = {
  store: Store;
  now: () => Date;
  /** For tests, to see what becomes due. Null resets the clock. */
  moveClock: (to: Date | null) => void;
  /** A timestamp later than all before it, so that two changes never have the same one. */
  stamp: () => string;
  /** Emits a member's id when their chat has changed, which wakes their long polls. */
  chatBell: EventEmitter;
  /** Runs work a little later, unless the service is closed first. */
  later: (delayMs: number, work: () => void) => void;
  closing: AbortController;
  /** The app's address, for the links in letters. */
  appUrl: string;
  /** Behaviour that tests can change. */
  habits: Habits;
};

export type Habits = {
  /** A repeated chat message: refused with 409, or answered as a duplicate with 200. */
  repeatedMessage: 'refuse' | 'answer';
  /** How long the assistant takes to answer. */
  answerDelayMs: number;
  /** What the assistant recognises in a recording or photo without a caption. */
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

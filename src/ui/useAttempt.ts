import { useRef, useState } from 'react';
import { ApiError } from '@/data/api/errors';
import { haptics } from '@/ui/primitives/haptics';

/** The service explains itself in Russian; anything else gets the screen's own words. */
export const mutationError = (error: unknown, fallback: string) =>
  error instanceof ApiError ? error.message : fallback;

type Options = {
  /** The phone lets its owner feel how it went. */
  haptic?: boolean;
  /** Success leads off the screen. The form stays busy while it goes: a late tap does nothing. */
  leaves?: boolean;
  onFailure?: (failure: unknown) => void;
};

export type Attempt = ReturnType<typeof useAttempt>;

/** One request at a time, with what a form shows while it runs and when it fails. */
export function useAttempt(fallback: string, { haptic, leaves, onFailure }: Options = {}) {
  const isRunning = useRef(false);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const rest = () => {
    isRunning.current = false;
    setBusy(false);
  };

  /** `run` for one of a screen's several actions, which has its own words for a failure. */
  const runOr = async (words: string, action: () => Promise<unknown>, after?: () => unknown) => {
    // Two taps can come before the first redraw, when `busy` still reads false.
    if (isRunning.current) return false;
    isRunning.current = true;
    setBusy(true);
    setError(null);
    try {
      await action();
      if (haptic) haptics.success();
      if (after) await after();
    } catch (failure) {
      if (haptic) haptics.warning();
      setError(mutationError(failure, words));
      onFailure?.(failure);
      rest();
      return false;
    }
    if (!leaves) rest();
    return true;
  };

  /** Tells whether it worked. `after` follows a success, and the form is busy until it is done. */
  const run = (action: () => Promise<unknown>, after?: () => unknown) =>
    runOr(fallback, action, after);

  const clearError = () => setError(null);

  /** For fields: what went wrong is forgotten as soon as somebody types on. */
  const typing = (change: (text: string) => void) => (text: string) => {
    clearError();
    change(text);
  };

  return { busy, error, run, runOr, setError, clearError, typing };
}

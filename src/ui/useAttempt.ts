import { useRef, useState } from 'react';
import { ApiError } from '@/data/api/errors';
import { tellUnsaved } from '@/data/stores/tellUnsaved';
import { countAttempt } from '@/data/sync/underWay';
import { haptics } from '@/ui/primitives/haptics';
import { useInFront } from '@/ui/screen/useInFront';
import { useStillOpen } from '@/ui/sheet/useStillOpen';

/** The service's errors are in Russian; for any other error, the screen has its own text. */
export const mutationError = (error: unknown, fallback: string) =>
  error instanceof ApiError ? error.message : fallback;

type Options = {
  /** Success and failure give haptic feedback. */
  haptic?: boolean;
  /**
   * The state of a line that shows the errors of several attempts. Each attempt clears it first: an
   * error with the same text as the last one is news again, also to a screen reader.
   */
  errorLine?: [string | null, (error: string | null) => void];
  /** Allows several requests at once. An error then stays until it is cleared. */
  many?: boolean;
  /** Whether `error` can be seen: not in a closed sheet, nor at the top of a scrolled page. */
  visible?: boolean | (() => boolean);
  /**
   * Success leads to another screen, or closes the sheet. The form stays busy meanwhile: a late tap
   * does nothing.
   */
  leaves?: boolean | (() => void);
  /** How the toast begins if `error` isn't seen: «Приз не выдан». A mutation may have its own. */
  unsaved?: string;
  /** Replaces the toast once the form is gone, to save typed text that would be lost with it. */
  keep?: (failure: unknown) => void;
  onFailure?: (failure: unknown) => void;
};

export type Attempt = ReturnType<typeof useAttempt>;

/**
 * Runs a screen's requests, one at a time, with `busy` and `error` to show. People tap and leave:
 * if they can't see the error, a toast tells them.
 */
export function useAttempt(
  fallback: string,
  { haptic, errorLine, many, visible = true, leaves, unsaved, keep, onFailure }: Options = {},
) {
  const underWay = useRef(0);
  const [busy, setBusy] = useState(false);
  const ownLine = useState<string | null>(null);
  const [error, setError] = errorLine ?? ownLine;
  const isOpen = useStillOpen(visible !== false);
  const isInFront = useInFront();

  const count = (step: number) => {
    underWay.current += step;
    setBusy(underWay.current > 0);
  };

  /** Shows a failure. `run` does so by itself. */
  const fail = (failure: unknown, words = fallback) => {
    if (haptic) haptics.warning();
    setError(mutationError(failure, words));
    const isSeen =
      isOpen.current && isInFront.current && (typeof visible !== 'function' || visible());
    if (keep && !isOpen.current) keep(failure);
    else if (!isSeen) tellUnsaved(failure, unsaved);
    onFailure?.(failure);
  };

  /** `run` for one of a screen's several actions, with its own text for a failure. */
  const runOr = async <Result>(
    words: string,
    action: () => Promise<Result>,
    after?: (result: Result) => unknown,
  ) => {
    // Two taps can come before the first re-render, when `busy` is still false.
    if (!many && underWay.current > 0) return false;
    count(1);
    if (!many) setError(null);
    try {
      await countAttempt(async () => {
        const result = await action();
        if (haptic) haptics.success();
        if (after) await after(result);
      });
    } catch (failure) {
      fail(failure, words);
      count(-1);
      return false;
    }
    if (!leaves) count(-1);
    // A late response must not close what has been opened since.
    else if (leaves !== true && isOpen.current) leaves();
    return true;
  };

  /** Resolves to whether it worked. `after` follows a success, and the form is busy meanwhile. */
  const run = <Result>(action: () => Promise<Result>, after?: (result: Result) => unknown) =>
    runOr(fallback, action, after);

  const clearError = () => setError(null);

  /** For text fields: typing clears the error. */
  const typing = (change: (text: string) => void) => (text: string) => {
    clearError();
    change(text);
  };

  return { busy, error, run, runOr, fail, setError, clearError, typing };
}

import { useRef, useState } from 'react';
import { ApiError } from '@/data/api/errors';
import { tellUnsaved } from '@/data/stores/tellUnsaved';
import { countAttempt } from '@/data/sync/underWay';
import { haptics } from '@/ui/primitives/haptics';
import { useInFront } from '@/ui/screen/useInFront';
import { useStillOpen } from '@/ui/sheet/useStillOpen';

/** The service explains itself in Russian; anything else gets the screen's own words. */
export const mutationError = (error: unknown, fallback: string) =>
  error instanceof ApiError ? error.message : fallback;

type Options = {
  /** The phone lets its owner feel how it went. */
  haptic?: boolean;
  /** Several may be on their way at once, and an error stays until it is cleared. */
  many?: boolean;
  /** Whether people can see where `error` stands: in a sheet that is open, in a head at the top. */
  visible?: boolean | (() => boolean);
  /**
   * Success leads off the screen, or closes the sheet. The form stays busy while it goes: a late
   * tap does nothing.
   */
  leaves?: boolean | (() => void);
  /** How a toast begins when nobody sees `error`: «Приз не выдан». A change may bring its own. */
  unsaved?: string;
  /** In place of the toast once the form has gone, for typed words that would go with it. */
  keep?: (failure: unknown) => void;
  onFailure?: (failure: unknown) => void;
};

export type Attempt = ReturnType<typeof useAttempt>;

/**
 * What a screen asks of the service, one request at a time, with what it shows meanwhile and when
 * it fails. People tap and go: a failure that finds them gone is told in a toast.
 */
export function useAttempt(
  fallback: string,
  { haptic, many, visible = true, leaves, unsaved, keep, onFailure }: Options = {},
) {
  const underWay = useRef(0);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  const isOpen = useStillOpen(visible !== false);
  const isInFront = useInFront();

  const count = (step: number) => {
    underWay.current += step;
    setBusy(underWay.current > 0);
  };

  /** Tells of a failure. `run` does so by itself. */
  const fail = (failure: unknown, words = fallback) => {
    if (haptic) haptics.warning();
    setError(mutationError(failure, words));
    const isSeen =
      isOpen.current && isInFront.current && (typeof visible !== 'function' || visible());
    if (keep && !isOpen.current) keep(failure);
    else if (!isSeen) tellUnsaved(failure, unsaved);
    onFailure?.(failure);
  };

  /** `run` for one of a screen's several actions, which has its own words for a failure. */
  const runOr = async <Result>(
    words: string,
    action: () => Promise<Result>,
    after?: (result: Result) => unknown,
  ) => {
    // Two taps can come before the first redraw, when `busy` still reads false.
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
    // A late answer must not close what has been opened since.
    else if (leaves !== true && isOpen.current) leaves();
    return true;
  };

  /** Tells whether it worked. `after` follows a success, and the form is busy until it is done. */
  const run = <Result>(action: () => Promise<Result>, after?: (result: Result) => unknown) =>
    runOr(fallback, action, after);

  const clearError = () => setError(null);

  /** For fields: what went wrong is forgotten as soon as somebody types on. */
  const typing = (change: (text: string) => void) => (text: string) => {
    clearError();
    change(text);
  };

  return { busy, error, run, runOr, fail, setError, clearError, typing };
}

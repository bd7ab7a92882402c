import type { Href } from 'expo-router';
import { useRef, useState } from 'react';
import { leaveFor } from '@/shell/leaveFor';
import { haptics } from '@/ui/primitives/haptics';
import { mutationError } from '@/ui/profile/useProfileAction';

type Options = {
  /** For failures without words of their own. */
  fallback: string;
  onFailure?: (failure: unknown) => void;
  /** What has to follow a success; the form stays busy until it is done. */
  afterwards?: () => Promise<unknown>;
  /** Where success leads. The form stays busy while its screen goes away: a late tap does nothing. */
  leadsTo?: Href;
};

/** One request at a time, with what a form shows while it runs and when it fails. */
export function useAttempt() {
  const isRunning = useRef(false);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const rest = () => {
    isRunning.current = false;
    setBusy(false);
  };

  /** Tells whether it worked. */
  const attempt = async (
    action: () => Promise<unknown>,
    { fallback, onFailure, afterwards, leadsTo }: Options,
  ): Promise<boolean> => {
    // Two taps can come before the first redraw, when `busy` still reads false.
    if (isRunning.current) return false;
    isRunning.current = true;
    setBusy(true);
    setError(null);
    try {
      await action();
    } catch (failure) {
      haptics.warning();
      setError(mutationError(failure, fallback));
      onFailure?.(failure);
      rest();
      return false;
    }
    haptics.success();
    await afterwards?.();
    if (leadsTo) leaveFor(leadsTo);
    else rest();
    return true;
  };

  const clearError = () => setError(null);

  /** For fields: what went wrong is forgotten as soon as somebody types on. */
  const typing = (change: (text: string) => void) => (text: string) => {
    clearError();
    change(text);
  };

  return { busy, error, attempt, clearError, typing };
}

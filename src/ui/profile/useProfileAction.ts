import { useRef, useState } from 'react';
import { ApiError } from '@/data/api/errors';

/** The service explains itself in Russian; anything else gets the screen's own words. */
export const mutationError = (error: unknown, fallback: string) =>
  error instanceof ApiError ? error.message : fallback;

export type ProfileAction = ReturnType<typeof useProfileAction>;

/** Runs one save at a time and keeps what the status line says about it. */
export function useProfileAction(fallback: string) {
  const isRunning = useRef(false);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const run = async (action: () => Promise<unknown>, after?: () => void) => {
    // Two taps can come before the first redraw, when `busy` still reads false.
    if (isRunning.current) return;
    isRunning.current = true;
    setBusy(true);
    setError(null);
    try {
      await action();
      if (after) after();
    } catch (failure) {
      setError(mutationError(failure, fallback));
    }
    isRunning.current = false;
    setBusy(false);
  };

  return { busy, error, run, clearError: () => setError(null) };
}

import { useEffect, useState } from 'react';
import type { UpdateSelfRequest } from '@/contracts/family';
import { useSession } from '@/data/session/SessionProvider';
import { useAttempt } from '@/ui/useAttempt';

/**
 * Changes the member's own settings as they are tapped, one at a time: what is asked for while a
 * save runs is dropped. The screen goes on showing what is stored until the service has agreed.
 */
export function useSave(fallback = 'Не удалось сохранить, попробуй ещё раз') {
  const { updateSelf } = useSession();
  const attempt = useAttempt(fallback, { unsaved: 'Настройка не сохранилась' });
  const [asked, setAsked] = useState<UpdateSelfRequest>({});

  const save = (patch: UpdateSelfRequest, after?: () => unknown) =>
    attempt.run(() => {
      setAsked(patch);
      return updateSelf(patch);
    }, after);

  return {
    busy: useSlow(attempt.busy),
    error: attempt.error,
    clearError: attempt.clearError,
    /** What was asked for last: `busy` and `error` are about this. */
    asked,
    save,
  };
}

const QUICK_MS = 250;

/** Most answers come at once. Controls that rested for so short a while would only flicker. */
function useSlow(busy: boolean) {
  const [isSlow, setSlow] = useState(false);
  useEffect(() => {
    if (!busy) return;
    const timer = setTimeout(() => setSlow(true), QUICK_MS);
    return () => {
      clearTimeout(timer);
      setSlow(false);
    };
  }, [busy]);
  return busy && isSlow;
}

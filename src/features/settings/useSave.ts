import { useEffect, useState } from 'react';
import type { UpdateSelfRequest } from '@/contracts/family';
import { useSaveOwnSettings } from '@/data/family/memberChanges';
import { useAttempt } from '@/ui/useAttempt';

type Field = keyof UpdateSelfRequest;

/**
 * Changes the member's own settings as they are tapped, each in its turn. A switch goes on showing
 * what is stored until the service has agreed; only the ones that are being saved rest meanwhile.
 */
export function useSave(fallback = 'Не удалось сохранить, попробуй ещё раз') {
  const { mutateAsync: send } = useSaveOwnSettings();
  const attempt = useAttempt(fallback, { many: true });
  const [asked, setAsked] = useState<UpdateSelfRequest>({});
  const [underWay, setUnderWay] = useState<readonly UpdateSelfRequest[]>([]);
  const isSlow = useSlow(attempt.busy);

  const save = async (patch: UpdateSelfRequest, after?: () => unknown) => {
    attempt.clearError();
    setAsked(patch);
    setUnderWay((before) => [...before, patch]);
    await attempt.run(() => send(patch), after);
    setUnderWay((before) => before.filter((one) => one !== patch));
  };

  return {
    isSaving: (field: Field) => isSlow && underWay.some((patch) => field in patch),
    /** Tapped, and not answered yet. A choice among several shows it at once. */
    pending: Object.assign({}, ...underWay) as UpdateSelfRequest,
    error: attempt.error,
    clearError: attempt.clearError,
    /** What was asked for last: `error` is about this. */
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

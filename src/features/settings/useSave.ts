import { useEffect, useState } from 'react';
import type { UpdateSelfRequest } from '@/contracts/family';
import { useSaveOwnSettings, useUnconfirmedSettings } from '@/data/family/memberChanges';
import { useAttempt } from '@/ui/useAttempt';

type Field = keyof UpdateSelfRequest;

/**
 * Saves the member's own settings as they are tapped, one after the other. A switch shows the
 * stored value until the service has confirmed the new one. It is disabled only meanwhile.
 */
export function useSave(fallback = 'Не удалось сохранить, попробуй ещё раз') {
  const { mutateAsync: send } = useSaveOwnSettings();
  const attempt = useAttempt(fallback, { many: true });
  const [asked, setAsked] = useState<UpdateSelfRequest>({});
  const underWay = useUnconfirmedSettings();
  const isSlow = useSlow(underWay.length > 0);

  const save = async (patch: UpdateSelfRequest, after?: () => unknown) => {
    attempt.clearError();
    setAsked(patch);
    await attempt.run(() => send(patch), after);
  };

  return {
    isSaving: (field: Field) => isSlow && underWay.some((patch) => field in patch),
    /** Tapped and not confirmed yet. A choice among several shows it at once. */
    pending: Object.assign({}, ...underWay) as UpdateSelfRequest,
    error: attempt.error,
    clearError: attempt.clearError,
    /** The last requested change, which `error` is about. */
    asked,
    save,
  };
}

const QUICK_MS = 250;

/** Most answers come quickly. Disabling the controls for so short a time would only flicker. */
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

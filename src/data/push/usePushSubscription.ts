import { useEffect, useRef, useState } from 'react';
import { onAppActiveChange } from '../platform/appState';
import { allowPushInSettings } from './allowPushInSettings';
import { disableAppPush, enableAppPush, type PushState, resolveAppPushState } from './device';

/** Whether reminders reach this phone, and a way to change that. */
export function usePushSubscription(memberId: string) {
  const [state, setState] = useState<PushState | 'checking'>('checking');
  const [busy, setBusy] = useState(false);
  const isChanging = useRef(false);

  useEffect(() => {
    let isGone = false;
    const resolve = async () => {
      const found = await resolveAppPushState(memberId).catch(() => 'off' as const);
      if (!isGone) setState(found);
    };
    resolve();
    // The member may have changed something in the phone's settings.
    const stopWatching = onAppActiveChange((isActive) => {
      if (isActive) resolve();
    });
    return () => {
      isGone = true;
      stopWatching();
    };
  }, [memberId]);

  /** Rejects with the reason if nothing has changed. */
  const toggle = async (on: boolean) => {
    if (isChanging.current) return;
    isChanging.current = true;
    setBusy(true);
    await (on ? enableAppPush(memberId) : disableAppPush())
      .then(() => setState(on ? 'on' : 'off'))
      .finally(() => {
        isChanging.current = false;
        setBusy(false);
      });
  };

  return { state, busy, toggle, allowInSettings: () => allowPushInSettings(memberId) };
}

import { useEffect } from 'react';
import { onReconnect } from '@/data/offline/connectivity';
import { notifications } from '@/data/platform/notifications';
import { syncNativeDevice } from '@/data/push/device';

/** Keeps the service informed where this member's reminders go. */
export function useNativeDeviceSync(isSignedIn: boolean) {
  useEffect(() => {
    if (!isSignedIn) return;
    let newest: string | undefined;
    const sync = () => void syncNativeDevice(newest);

    sync();
    const stopListening = notifications.onNewToken((token) => {
      newest = token;
      sync();
    });
    // A token that the service knows already costs nothing to try again.
    const stopWaiting = onReconnect(sync);
    return () => {
      stopListening();
      stopWaiting();
    };
  }, [isSignedIn]);
}

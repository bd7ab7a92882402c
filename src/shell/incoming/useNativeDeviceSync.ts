import { useEffect } from 'react';
import { onReconnect } from '@/data/offline/connectivity';
import { onAppActiveChange } from '@/data/platform/appState';
import { notifications } from '@/data/platform/notifications';
import { syncNativeDevice } from '@/data/push/device';
import { useMe } from '@/data/session/useMe';

/** Registers this phone with the service for the member's push notifications. */
export function useNativeDeviceSync(isSignedIn: boolean) {
  const { memberId } = useMe();
  useEffect(() => {
    if (!isSignedIn) return;
    let newest: string | undefined;
    const sync = () => void syncNativeDevice(memberId, newest);

    sync();
    const stopListening = notifications.onNewToken((token) => {
      newest = token;
      sync();
    });
    // Retries a failed registration. Registering the same token again does no harm.
    const stopWaiting = onReconnect(sync);
    // Notifications may have been allowed in Android's settings.
    const stopWatching = onAppActiveChange((isActive) => {
      if (isActive) sync();
    });
    return () => {
      stopListening();
      stopWaiting();
      stopWatching();
    };
  }, [isSignedIn, memberId]);
}

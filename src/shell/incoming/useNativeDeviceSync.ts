import { useEffect } from 'react';
import { onReconnect } from '@/data/offline/connectivity';
import { onAppActiveChange } from '@/data/platform/appState';
import { notifications } from '@/data/platform/notifications';
import { syncNativeDevice } from '@/data/push/device';
import { useMe } from '@/data/session/useMe';

/** Keeps the service informed where this member's reminders go. */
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
    // A token that the service knows already costs nothing to try again.
    const stopWaiting = onReconnect(sync);
    // They may come back from Android's settings, where notifications have been allowed again.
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

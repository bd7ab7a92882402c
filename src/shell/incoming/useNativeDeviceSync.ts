import { useEffect } from 'react';
import { notifications } from '@/data/platform/notifications';
import { syncNativeDevice } from '@/data/push/device';

/** Keeps the service informed where this member's reminders go. */
export function useNativeDeviceSync(isSignedIn: boolean) {
  useEffect(() => {
    if (!isSignedIn) return;
    syncNativeDevice();
    return notifications.onNewToken((token) => syncNativeDevice(token));
  }, [isSignedIn]);
}

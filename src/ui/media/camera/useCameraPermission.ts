import { useEffect, useState } from 'react';
import { onAppActiveChange } from '@/data/platform/appState';
import { type CameraPermission, cameraAccess } from '@/data/platform/camera';

/** "unknown" while the phone can still ask for the permission. */
export type CameraPermissionState = 'granted' | 'unknown' | 'denied';

function cameraPermissionState({ granted, canAskAgain }: CameraPermission): CameraPermissionState {
  if (granted) return 'granted';
  return canAskAgain ? 'unknown' : 'denied';
}

/** If the phone fails to answer, no spinner may stay in place of «Выбрать фото». */
const stateOf = (answer: Promise<CameraPermission>) =>
  answer.then(cameraPermissionState, () => 'unknown' as const);

/** `permission` is null until the phone has answered. */
export function useCameraPermission() {
  const [permission, setPermission] = useState<CameraPermissionState | null>(null);

  useEffect(() => {
    const read = () => stateOf(cameraAccess.read()).then(setPermission);
    void read();
    // Somebody who has allowed it in the settings returns to a running camera.
    return onAppActiveChange((isActive) => isActive && read());
  }, []);

  return { permission, ask: () => stateOf(cameraAccess.ask()).then(setPermission) };
}

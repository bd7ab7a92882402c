import { DeviceMotion } from 'expo-sensors';

/** In radians: `gamma` from left to right, `beta` from lying flat to standing up. */
export type Tilt = { beta: number; gamma: number };

/** Calls back with the phone's orientation until stopped. Some phones have no sensor for it. */
export function watchTilt(everyMs: number, onTilt: (tilt: Tilt) => void): () => void {
  let isOver = false;
  let subscription: { remove: () => void } | undefined;

  const listen = (isAvailable: boolean) => {
    if (!isAvailable || isOver) return;
    DeviceMotion.setUpdateInterval(everyMs);
    let lastRead = 0;
    subscription = DeviceMotion.addListener(({ rotation }) => {
      // The first readings may lack angles, whatever the types say, and between two readings
      // Android may repeat the last one.
      if (!rotation || rotation.timestamp === lastRead) return;
      lastRead = rotation.timestamp;
      onTilt(rotation);
    });
  };
  DeviceMotion.isAvailableAsync().then(listen, () => {});

  return () => {
    isOver = true;
    subscription?.remove();
  };
}

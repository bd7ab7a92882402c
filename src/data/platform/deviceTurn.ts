import { DeviceMotion } from 'expo-sensors';

/** In radians: `gamma` from left to right, `beta` from lying flat to standing up. */
export type Turn = { beta: number; gamma: number };

/** Tells how the phone is held until the returned function is called. Some phones can't tell. */
export function watchTurn(everyMs: number, onTurn: (turn: Turn) => void): () => void {
  let isOver = false;
  let subscription: { remove: () => void } | undefined;

  const listen = (isAvailable: boolean) => {
    if (!isAvailable || isOver) return;
    DeviceMotion.setUpdateInterval(everyMs);
    let lastRead = 0;
    subscription = DeviceMotion.addListener(({ rotation }) => {
      // The first readings may come without angles, whatever the types say, and between two of
      // them Android tells the last one again.
      if (!rotation || rotation.timestamp === lastRead) return;
      lastRead = rotation.timestamp;
      onTurn(rotation);
    });
  };
  DeviceMotion.isAvailableAsync().then(listen, () => {});

  return () => {
    isOver = true;
    subscription?.remove();
  };
}

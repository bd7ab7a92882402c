import { Camera, CameraView } from 'expo-camera';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';

export type CameraPermission = { granted: boolean; canAskAgain: boolean };

export const cameraAccess = {
  read: (): Promise<CameraPermission> => Camera.getCameraPermissionsAsync(),
  ask: (): Promise<CameraPermission> => Camera.requestCameraPermissionsAsync(),
};

export type Facing = 'back' | 'front';

/** Gives the address of a JPEG, or null while no camera is running. */
export type Shutter = { shoot: (quality: number) => Promise<string | null> };

type Props = { ref: Ref<Shutter>; facing: Facing; onFailure: () => void };

/**
 * Fills its parent. The phone shows the front camera as a mirror by itself; the picture that it
 * takes stays the right way round, so that Тамиро can read it.
 */
export function LiveCamera({ ref, facing, onFailure }: Props) {
  const view = useRef<CameraView>(null);
  // A shot of a camera that hasn't started would never be answered.
  const isRunning = useRef(false);

  useImperativeHandle(ref, () => ({
    async shoot(quality) {
      if (!isRunning.current) return null;
      const picture = await view.current?.takePictureAsync({ quality });
      return picture?.uri || null;
    },
  }));

  return (
    <CameraView
      ref={view}
      facing={facing}
      onCameraReady={() => {
        isRunning.current = true;
      }}
      onMountError={() => {
        isRunning.current = false;
        onFailure();
      }}
      style={StyleSheet.absoluteFill}
    />
  );
}

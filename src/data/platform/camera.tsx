import { Camera, CameraView } from 'expo-camera';
import { type Ref, useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';

export type CameraPermission = { granted: boolean; canAskAgain: boolean };

export const cameraAccess = {
  read: (): Promise<CameraPermission> => Camera.getCameraPermissionsAsync(),
  ask: (): Promise<CameraPermission> => Camera.requestCameraPermissionsAsync(),
};

export type Facing = 'back' | 'front';

/** `shoot` returns the URI of a JPEG, or null while no camera is running. */
export type Shutter = { shoot: (quality: number) => Promise<string | null> };

type Props = { ref: Ref<Shutter>; facing: Facing; onFailure: () => void };

/**
 * Fills its parent. The phone mirrors the front camera's preview by itself. The picture isn't
 * mirrored, so that Тамиро can read text in it.
 */
export function LiveCamera({ ref, facing, onFailure }: Props) {
  const view = useRef<CameraView>(null);
  // `takePictureAsync` never settles if the camera hasn't started.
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

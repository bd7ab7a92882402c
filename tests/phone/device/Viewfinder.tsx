import { type Ref, useEffect, useImperativeHandle } from 'react';

type Props = { ref: Ref<object>; camera: object; onCameraReady: () => void };

/** Expo's native view of what the camera sees. */
export function Viewfinder({ ref, camera, onCameraReady }: Props) {
  useImperativeHandle(ref, () => camera);
  useEffect(onCameraReady, [onCameraReady]);
  return null;
}

/*
 * Draws nothing: it hands the given camera to the parent's ref and reports readiness after
 * mounting.
 */
import { type Ref, useEffect, useImperativeHandle } from 'react';

type Props = { ref: Ref<object>; camera: object; onCameraReady: () => void };

/** Expo's native camera preview. */
export function Viewfinder({ ref, camera, onCameraReady }: Props) {
  useImperativeHandle(ref, () => camera);
  useEffect(onCameraReady, [onCameraReady]);
  return null;
}

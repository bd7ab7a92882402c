/*
 * Shows the browser's camera in a video element and takes pictures from it. An effect requests a
 * stream for the chosen facing and gives it up when the facing changes or the component unmounts.
 * `shoot` draws the current frame of the same element.
 */
import { useEffect, useEffectEvent, useImperativeHandle, useRef } from 'react';
import type { LiveCamera as PhoneCamera, cameraAccess as phone } from './camera';
import { drawJpeg } from './drawJpeg';
import { askForMedia, closeStream, mediaPermission } from './userMedia';

export type { CameraPermission, Facing, Shutter } from './camera';

export const cameraAccess: typeof phone = {
  async read() {
    const state = await mediaPermission('camera');
    return { granted: state === 'granted', canAskAgain: state !== 'denied' };
  },
  async ask() {
    const granted = await askForMedia({ video: true });
    // `granted` comes last, so the answer to this request overrides the state that was read.
    return { ...(await cameraAccess.read()), granted };
  },
};

export const LiveCamera: typeof PhoneCamera = ({ ref, facing, onFailure }) => {
  const screen = useRef<HTMLVideoElement>(null);
  // Keeps `onFailure` out of the effect's dependencies: a new callback on a render doesn't reopen
  // the camera.
  const fail = useEffectEvent(onFailure);

  useEffect(() => {
    const video = screen.current;
    if (!video) return;
    let isShown = true;
    const facingMode = facing === 'front' ? 'user' : 'environment';
    const opening = navigator.mediaDevices.getUserMedia({ video: { facingMode, width: 1920 } });
    opening.then(
      (stream) => {
        if (isShown) video.srcObject = stream;
      },
      () => isShown && fail(),
    );
    return () => {
      isShown = false;
      video.srcObject = null;
      // The stream may arrive only after this cleanup. `isShown` then keeps it off the element,
      // and it is still closed here.
      opening.then(closeStream, () => {});
    };
  }, [facing]);

  useImperativeHandle(ref, () => ({
    async shoot(quality) {
      const video = screen.current;
      // Until the first frame has loaded there is nothing to draw.
      if (!video || video.readyState < video.HAVE_CURRENT_DATA) return null;
      return drawJpeg(video, { width: video.videoWidth, height: video.videoHeight }, quality);
    },
  }));

  const transform = facing === 'front' ? 'scaleX(-1)' : undefined;
  return <video ref={screen} autoPlay muted playsInline style={{ ...FILL, transform }} />;
};

const FILL = { position: 'absolute', width: '100%', height: '100%', objectFit: 'cover' } as const;

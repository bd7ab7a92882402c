// Shared by the web versions of the microphone and the camera.

export function closeStream(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

/** Some browsers can't say: then the permission counts as not requested yet. */
export const mediaPermission = (name: 'microphone' | 'camera'): Promise<PermissionState> =>
  navigator.permissions.query({ name }).then(
    ({ state }) => state,
    () => 'prompt',
  );

/**
 * A page can only ask for permission by opening the device. A device that is busy or missing wasn't
 * refused: that error appears when it is opened for real.
 */
export async function askForMedia(wanted: MediaStreamConstraints): Promise<boolean> {
  try {
    closeStream(await navigator.mediaDevices.getUserMedia(wanted));
    return true;
  } catch (error) {
    return !(error instanceof DOMException && error.name === 'NotAllowedError');
  }
}

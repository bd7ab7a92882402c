// What the browser's microphone and camera have in common.

export function closeStream(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop();
}

/** Some browsers don't tell: there one has to ask. */
export const mediaPermission = (name: 'microphone' | 'camera'): Promise<PermissionState> =>
  navigator.permissions.query({ name }).then(
    ({ state }) => state,
    () => 'prompt',
  );

/**
 * A page can only ask by opening the device. One that is busy or missing has not been refused:
 * its trouble is told when it is opened in earnest.
 */
export async function askForMedia(wanted: MediaStreamConstraints): Promise<boolean> {
  try {
    closeStream(await navigator.mediaDevices.getUserMedia(wanted));
    return true;
  } catch (error) {
    return !(error instanceof DOMException && error.name === 'NotAllowedError');
  }
}

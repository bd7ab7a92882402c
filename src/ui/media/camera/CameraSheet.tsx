/*
 * Runs the camera stage from opening to a sent photo. A session, created once per sheet, keeps the
 * photo, the sending flag and the error texts in a store. The component picks its view from that
 * store and the permission: the preview while there is a photo, the feed once the camera is
 * granted, otherwise the permission request. Presses go back into the session, and its new state
 * selects the next view.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { trackUsage } from '@/data/analytics/usage';
import { useSendChatMedia } from '@/data/chat/send';
import type { Facing } from '@/data/platform/camera';
import type { LocalFile } from '@/data/platform/fileSystem';
import { useStore } from '@/data/stores/createStore';
import { useThemeColor } from '@/design';
import { haptics } from '../../primitives/haptics';
import { useWayBack } from '../../screen/useWayBack';
import { FloatingStage } from '../FloatingStage';
import { CameraFeedView } from './CameraFeedView';
import { createPhotoSession } from './createPhotoSession';
import { PermissionView } from './PermissionView';
import { PreviewView } from './PreviewView';
import { StageError } from './StageError';
import { useCameraPermission } from './useCameraPermission';

const OCCUPIED = 'Камера не открылась — похоже, она занята другим приложением';

type Props = {
  progress: SharedValue<number>;
  /** The app's copy of a shared photo, which the sheet deletes. Another photo needs a new sheet. */
  initialPhoto?: LocalFile | null;
  /** The photo was sent, or is in the outbox. */
  onSent: () => void;
  onClose: () => void;
};

/** Takes or picks a photo and sends it to Тамиро. */
export function CameraSheet({ progress, initialPhoto, onSent, onClose }: Props) {
  const { surface } = useThemeColor();
  const { permission, ask } = useCameraPermission();
  const [facing, setFacing] = useState<Facing>('back');
  const { mutateAsync } = useSendChatMedia();
  // The initialiser runs for the first render only, so the session keeps the first mutateAsync and
  // initialPhoto; later values don't reach it.
  const [session] = useState(() => createPhotoSession(mutateAsync, initialPhoto));
  const { photo, sending, sendError, feedError, pickError } = useStore(session.state);

  const reportOpened = useEffectEvent(() =>
    trackUsage('camera_opened', { source: initialPhoto ? 'share' : 'camera' }),
  );
  useEffect(() => {
    reportOpened();
    session.open();
    // React calls this as a bare function, so close can't depend on `this`. The same holds for
    // takePicture, which is handed to the feed below.
    return session.close;
  }, [session]);

  // A step back is ignored during a send, so it can't close the sheet before the outcome is known.
  useWayBack(() => {
    if (!sending) onClose();
  });

  const openImport = () => {
    haptics.tap();
    void session.pick();
  };
  const flip = () => {
    haptics.tap();
    // The error belongs to the camera being left; if it stayed, its cover would lie over the other
    // camera's picture.
    session.setFeedError(null);
    setFacing(facing === 'back' ? 'front' : 'back');
  };
  const retake = () => {
    haptics.tap();
    session.retake();
  };
  const send = async () => {
    // On a falsy result the sheet stays open, without the success haptic, and the preview shows
    // the store's sendError.
    if (!(await session.send())) return;
    haptics.success();
    onSent();
  };

  return (
    <FloatingStage label="Камера" progress={progress} fill={surface}>
      {photo ? (
        <PreviewView
          photo={photo}
          sending={sending}
          error={sendError}
          onRetake={retake}
          onSend={send}
          onClose={onClose}
        />
      ) : permission === 'granted' ? (
        <CameraFeedView
          facing={facing}
          error={feedError}
          onFailure={() => session.setFeedError(OCCUPIED)}
          onShoot={session.takePicture}
          onImport={openImport}
          onFlip={flip}
          onClose={onClose}
        />
      ) : (
        <PermissionView
          permission={permission}
          onAsk={ask}
          onImport={openImport}
          onClose={onClose}
        />
      )}
      {pickError && <StageError text={pickError} bottom={96} />}
    </FloatingStage>
  );
}

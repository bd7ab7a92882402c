import { Keyboard } from 'react-native';
import { CameraSheet } from '@/ui/media/camera/CameraSheet';
import { CARD_FADE_MS, useOverlay } from '@/ui/motion/useOverlay';
import { useStableCallback } from '@/ui/useStableCallback';
import { useSharedIntoChat } from '../../shared/useSharedIntoChat';

/** The chat's camera. Opened by a tap, or by a photo that another app has shared. */
export function useChatCamera() {
  const overlay = useOverlay(CARD_FADE_MS);

  const open = useStableCallback(() => {
    Keyboard.dismiss();
    overlay.open();
  });
  const shared = useSharedIntoChat(open);

  const close = () => {
    shared.clear();
    overlay.close();
  };

  return {
    open,
    close,
    isOpen: overlay.isOpen,
    progress: overlay.progress,
    photo: shared.photo,
    /** A newly shared photo, or a tap during the fade-out, mounts a new sheet. */
    sheetKey: `${overlay.generation}:${shared.key}`,
  };
}

export function ChatCamera({ camera }: { camera: ReturnType<typeof useChatCamera> }) {
  const { isOpen, sheetKey, progress, photo, close } = camera;
  // Once a photo is sent, the next shared one may already have replaced its sheet.
  const closeIfShown = useStableCallback((key: string) => {
    if (key === sheetKey) close();
  });

  if (!isOpen) return null;
  return (
    <CameraSheet
      key={sheetKey}
      progress={progress}
      initialPhoto={photo}
      onSent={() => closeIfShown(sheetKey)}
      onClose={close}
    />
  );
}

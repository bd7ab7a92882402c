import { Keyboard } from 'react-native';
import { CameraSheet } from '@/ui/media/camera/CameraSheet';
import { CARD_FADE_MS, useOverlay } from '@/ui/motion/useOverlay';
import { useSteady } from '@/ui/useSteady';
import { useSharedIntoChat } from '../../shared/useSharedIntoChat';

/** The chat's camera: opened by a tap, or by a photo that another app has handed over. */
export function useChatCamera() {
  const overlay = useOverlay(CARD_FADE_MS);

  const open = useSteady(() => {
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
    /** A newly shared photo, or a tap in the middle of the fade, gets a fresh sheet. */
    sheetKey: `${overlay.generation}:${shared.key}`,
  };
}

export function ChatCamera({ camera }: { camera: ReturnType<typeof useChatCamera> }) {
  const { isOpen, sheetKey, progress, photo, close } = camera;
  // A photo may arrive when the next shared one has taken its sheet's place.
  const closeIfShown = useSteady((key: string) => {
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

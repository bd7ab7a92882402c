import { useEffect } from 'react';
import { markFirstPicture } from '@/data/stores/firstPicture';

/** Lets everything else load once a screen has reached the glass. */
export function useFirstPicture(hasScreen: boolean) {
  useEffect(() => {
    // A frame's callback runs before the frame is painted, a timer set in it after.
    if (hasScreen) requestAnimationFrame(() => setTimeout(markFirstPicture));
  }, [hasScreen]);
}

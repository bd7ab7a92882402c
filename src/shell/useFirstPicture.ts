import { useEffect } from 'react';
import { markFirstPicture } from '@/data/stores/firstPicture';
import { afterPaint } from './afterPaint';

/** From a frame's beginning until it is on the glass. What follows would get in its way. */
const PAINTING_MS = 100;

/** Lets everything else load once a screen stands. */
export function useFirstPicture(hasScreen: boolean) {
  useEffect(() => {
    if (!hasScreen) return;
    requestAnimationFrame(() => setTimeout(() => afterPaint(markFirstPicture), PAINTING_MS));
  }, [hasScreen]);
}

import { useEffect } from 'react';
import { markFirstPicture } from '@/data/stores/firstPicture';
import { afterPaint } from './afterPaint';

/** From the start of a frame until it is visible. Any work in between would delay it. */
const PAINTING_MS = 100;

/** Starts the work that waits for the first paint. */
export function useFirstPicture(hasScreen: boolean) {
  useEffect(() => {
    if (!hasScreen) return;
    requestAnimationFrame(() => setTimeout(() => afterPaint(markFirstPicture), PAINTING_MS));
  }, [hasScreen]);
}

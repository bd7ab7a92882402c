import { useEffect } from 'react';
import { markFirstPaint } from '@/data/stores/firstPaint';
import { afterPaint } from './afterPaint';

/** From the start of a frame until it is visible. Any work in between would delay it. */
const PAINTING_MS = 100;

/** Starts the work that waits for the first paint. */
export function useFirstPaint(hasScreen: boolean) {
  useEffect(() => {
    if (!hasScreen) return;
    requestAnimationFrame(() => setTimeout(() => afterPaint(markFirstPaint), PAINTING_MS));
  }, [hasScreen]);
}

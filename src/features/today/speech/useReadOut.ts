import { useState } from 'react';
import { useSpoken } from '@/ui/spoken/useSpoken';
import type { Bubble } from './bubble';

/**
 * A screen reader says a bubble once, as soon as it can be seen. He may walk off with it and come
 * back, and its words may still change. A tip can wait until it is read: it would talk over what just
 * came of an answer. What comes back goes on the view that shows them.
 */
export function useReadOut(bubble: Bubble | undefined, isInSight: boolean) {
  const [said, setSaid] = useState<Bubble | null>(null);
  if (bubble && isInSight && bubble.key !== said?.key) setSaid(bubble);
  // Beneath a sheet it waits to be said, and may have its answer by then.
  const isNews = said !== null && said.key === bubble?.key && said.tag?.tone !== 'quiet';
  return useSpoken(isNews ? [said.text, said.tag?.when].filter(Boolean).join(' ') : null);
}

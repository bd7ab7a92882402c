import { useState } from 'react';
import { useSpoken } from '@/ui/spoken/useSpoken';
import type { Bubble } from './bubble';

/**
 * Announces a bubble to screen readers once, when it first becomes visible: Тамиро may walk away
 * and come back, and its text may change. A tip isn't announced, because it would interrupt the
 * result of an answer. Returns props for the view with the text.
 */
export function useReadOut(bubble: Bubble | undefined, isInSight: boolean) {
  const [said, setSaid] = useState<Bubble | null>(null);
  if (bubble && isInSight && bubble.key !== said?.key) setSaid(bubble);
  // Under a sheet the announcement waits, and the bubble may be answered by then.
  const isNews = said !== null && said.key === bubble?.key && said.tag?.tone !== 'quiet';
  return useSpoken(isNews ? [said.text, said.tag?.when].filter(Boolean).join(' ') : null);
}

import { AccessibilityInfo, type ViewInstance } from 'react-native';
import { microphoneOpen } from '@/data/stores/microphoneOpen';
import { say, takeNews } from './say';
import { sentences } from './sentences';
import { showNews } from './useNewsFirst';

let readAt = 0;

/**
 * Moves the screen reader to a view that has just appeared, or back to the opener. What `say` has
 * waiting is read there, before the view's own text: «Отменено. Спроси Тамиро, кнопка».
 */
export function readFrom(view: ViewInstance | null) {
  if (!view || view.isConnected === false || microphoneOpen.get()) return;
  readAt = Date.now();
  const told = takeNews();
  const go = () => AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
  if (told.length > 0 && showNews(view, sentences(told), go)) return;
  go();
  for (const text of told) say(text);
}

/** When the screen reader was last moved. */
export const lastReadAt = () => readAt;

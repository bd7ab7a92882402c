import { AccessibilityInfo, type ViewInstance } from 'react-native';
import { aloud } from '@/time/aloud';
import { say } from './say';
import { takeNews } from './sayOnArrival';
import { showNews } from './useNewsFirst';

/** Earlier, the words at which the reader arrives would cut the news off. */
const ARRIVED_MS = 500;

let readAt = 0;

/**
 * Takes the screen reader to a view that has just come, or back to the one that it came from. What it
 * was saying is cut off, so `news` is read there, before the view's own words: «Отменено. Спроси
 * Тамиро, кнопка».
 */
export function readFrom(view: ViewInstance | null, news = takeNews()) {
  if (!view || view.isConnected === false) {
    if (news) say(news);
    return;
  }
  readAt = Date.now();
  const go = () => AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
  if (news && showNews(view, aloud(news), go)) return;
  go();
  if (news) setTimeout(() => say(news), ARRIVED_MS);
}

/** When the reader was last taken anywhere. */
export const lastReadAt = () => readAt;

import { AccessibilityInfo, type ViewInstance } from 'react-native';

let readAt = 0;

/** Takes the screen reader to a view that has just come, or back to the one that it came from. */
export function readFrom(view: ViewInstance | null) {
  if (!view) return;
  readAt = Date.now();
  AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

/** When the reader was last taken anywhere. */
export const lastReadAt = () => readAt;

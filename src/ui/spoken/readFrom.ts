import { AccessibilityInfo, type ViewInstance } from 'react-native';

/** Takes the screen reader to a view that has just come, or back to the one that it came from. */
export function readFrom(view: ViewInstance | null) {
  if (view) AccessibilityInfo.sendAccessibilityEvent(view, 'focus');
}

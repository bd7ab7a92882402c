import { AccessibilityInfo } from 'react-native';

/** Has a screen reader say what stands nowhere in these words. `useSpoken` is for what can be seen. */
export const say = (text: string) => AccessibilityInfo.announceForAccessibility(text);

import { AccessibilityInfo } from 'react-native';
import { aloud } from '@/time/aloud';

/** Has a screen reader say what stands nowhere in these words. `useSpoken` is for what can be seen. */
export const say = (text: string) => AccessibilityInfo.announceForAccessibility(aloud(text));

import { jest } from '@jest/globals';
import { listen, tell } from './events';
import { phone } from './phone';

/** The app's calls to Android's screen reader, after `AccessibilityInfoModule.kt`. */
export const AccessibilityInfo = {
  ...jest.requireActual<{ default: object }>(
    '@react-native/jest-preset/jest/mocks/AccessibilityInfo',
  ).default,
  isScreenReaderEnabled: async () => phone.hasScreenReader,
  addEventListener: (event: string, listener: () => void) =>
    listen(`AccessibilityInfo.${event}`, listener),
  // Android adds time only if people have asked for it in its settings, and few find those.
  getRecommendedTimeoutMillis: async (usual: number) => usual,
  announceForAccessibility: (text: string) => {
    if (phone.hasScreenReader) tell('TalkBack.say', text);
  },
  sendAccessibilityEvent: (view: object, kind: string) => {
    if (phone.hasScreenReader && kind === 'focus') tell('TalkBack.goTo', view);
  },
};

import { jest } from '@jest/globals';
import { listen, tell } from './events';
import { phone } from './phone';

/** What the app asks of Android's screen reader, and has it do. After `AccessibilityInfoModule.kt`. */
export const AccessibilityInfo = {
  ...jest.requireActual<{ default: object }>(
    '@react-native/jest-preset/jest/mocks/AccessibilityInfo',
  ).default,
  isScreenReaderEnabled: async () => phone.hasScreenReader,
  addEventListener: (event: string, listener: () => void) =>
    listen(`AccessibilityInfo.${event}`, listener),
  // Nothing is added unless the person has asked for it in the phone's settings, and few find those.
  getRecommendedTimeoutMillis: async (usual: number) => usual,
  announceForAccessibility: (text: string) => {
    if (phone.hasScreenReader) tell('TalkBack.say', text);
  },
  sendAccessibilityEvent: (view: object, kind: string) => {
    if (phone.hasScreenReader && kind === 'focus') tell('TalkBack.goTo', view);
  },
};

import { jest } from '@jest/globals';
import { Linking } from './doors';
import { phone } from './phone';

/** React Native's own modules, where Jest's preset leaves them empty. */

type State = 'active' | 'background';
const listeners = new Set<{ event: string; listener: (state?: State) => void }>();

export const AppState = {
  currentState: 'active' as State,
  isAvailable: true,
  addEventListener(event: string, listener: (state?: State) => void) {
    const subscription = { event, listener };
    listeners.add(subscription);
    return { remove: () => listeners.delete(subscription) };
  },
};

/** The person leaves the app for another one, or comes back. */
export function bringTo(state: State) {
  AppState.currentState = state;
  const focus = state === 'active' ? 'focus' : 'blur';
  for (const { event, listener } of [...listeners]) {
    if (event === 'change') listener(state);
    if (event === focus) listener();
  }
}

const Alert = {
  alert: (title: string, message?: string) => phone.does('alert', title, message),
};
const Share = {
  share: async (content: object) => {
    phone.does('shareText', content);
    return { action: 'sharedAction' };
  },
};

for (const [place, module] of Object.entries({ AppState, Linking, Alert, Share })) {
  jest.doMock(`react-native/Libraries/${place}/${place}`, () => ({
    __esModule: true,
    default: module,
  }));
}

require('react-native-gesture-handler/jestSetup');
jest.doMock('@rive-app/react-native', () => require('./rive'));
jest.doMock('react-native-worklets', () => ({
  ...jest.requireActual<object>('react-native-worklets'),
  getUIRuntimeHolder: () => ({}),
  getUISchedulerHolder: () => ({}),
}));

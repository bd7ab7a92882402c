/*
 * Puts modules in place of React Native's own that report to the shared `phone` or pass events
 * through `events.ts`, and gives views fixed sizes, as nothing here computes a layout.
 * `jest.doMock` affects only what is required afterwards, so this has to run before the app is
 * loaded.
 */
import { jest } from '@jest/globals';
import type { Component } from 'react';
import type { LayoutChangeEvent, ViewProps } from 'react-native';
import { Linking } from './doors';
import { listen, tell } from './events';
import { phone } from './phone';
import { AccessibilityInfo } from './screenReader';

/** React Native's own modules, where Jest's preset leaves them empty. */

type State = 'active' | 'background';

const AppState = {
  currentState: 'active' as State,
  isAvailable: true,
  addEventListener: (event: string, listener: () => void) => listen(`AppState.${event}`, listener),
};

/** The person switches to another app, or returns. */
export function bringTo(state: State) {
  // Set before the events, so that a listener that reads `currentState` finds the new state.
  AppState.currentState = state;
  tell('AppState.change', state);
  tell(`AppState.${state === 'active' ? 'focus' : 'blur'}`);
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

const MODULES = {
  'AppState/AppState': AppState,
  'Linking/Linking': Linking,
  'Alert/Alert': Alert,
  'Share/Share': Share,
  'Components/AccessibilityInfo/AccessibilityInfo': AccessibilityInfo,
};
// Each module becomes the default export, under the path from which React Native loads it.
for (const [place, module] of Object.entries(MODULES)) {
  jest.doMock(`react-native/Libraries/${place}`, () => ({ __esModule: true, default: module }));
}

// React Native animates its `Animated` views in JavaScript here, so that they finish.
const animated = 'react-native/src/private/animated/NativeAnimatedHelper';
// The rest of the helper stays real; only the choice of the native driver is overridden.
jest.doMock(animated, () => {
  const { default: helper } = jest.requireActual<{ default: object }>(animated);
  return { __esModule: true, default: { ...helper, shouldUseNativeDriver: () => false } };
});

/**
 * Lists render the rows that fit, and know the sizes only from layout events. This screen is high
 * enough for all rows of a list.
 */
const HEIGHTS = { View: 56, ScrollView: 8000 };
for (const [name, height] of Object.entries(HEIGHTS)) {
  const layout = { x: 0, y: 0, width: 412, height };
  jest.doMock(`react-native/Libraries/Components/${name}/${name}`, () => {
    const { default: Drawn } = jest.requireActual<{ default: typeof Component<ViewProps> }>(
      `@react-native/jest-preset/jest/mocks/${name}`,
    );
    return {
      __esModule: true,
      default: class extends Drawn {
        getBoundingClientRect = () => layout;
        /**
         * Reports the size once, after mounting. Without this event a list wouldn't learn how much
         * room it has: 8000 holds 142 rows of 56.
         */
        override componentDidMount() {
          const event = { nativeEvent: { layout }, persist: () => {} };
          this.props.onLayout?.(event as LayoutChangeEvent);
        }

        /**
         * Here `tell` is the caller's callback, not the function from `events.ts`. It gets x, y,
         * width, height and the position on the page.
         */
        measure(tell: (...sizes: number[]) => void) {
          tell(0, 0, 412, height, 0, 0);
        }

        /**
         * Nothing moves; the call is only noted, for `phone.nativeCallsOf('scrollTo')`.
         */
        scrollTo({ y }: { y: number }) {
          phone.does('scrollTo', y);
        }
      },
    };
  });
}

require('react-native-gesture-handler/jestSetup');
jest.doMock('@rive-app/react-native', () => require('./rive'));
// Worklets stay real except for these two holders, which are native objects on a phone.
jest.doMock('react-native-worklets', () => ({
  ...jest.requireActual<object>('react-native-worklets'),
  getUIRuntimeHolder: () => ({}),
  getUISchedulerHolder: () => ({}),
}));

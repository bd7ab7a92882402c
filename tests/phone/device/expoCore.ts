import { jest } from '@jest/globals';
import { installExpoGlobalPolyfill } from 'expo-modules-core/src/polyfill/dangerous-internal';

// The classes on which native modules are built. On a phone they come from C++.
installExpoGlobalPolyfill();

// A build for people: no developer's tools, and the app draws when it likes, unannounced.
Object.assign(globalThis, { __DEV__: false, IS_REACT_ACT_ENVIRONMENT: false });

// Expo adds to React Native's own class, not to that of Node.js.
const formData = 'react-native/Libraries/Network/FormData';
globalThis.FormData = jest.requireActual<{ default: typeof FormData }>(formData).default;

const asset = { name: 'asset', type: 'png', hash: '', uri: 'asset', width: 1, height: 1 };
jest.doMock('react-native/asset-registry', () => ({
  registerAsset: () => 1,
  getAssetByID: () => ({ ...asset, scales: [1], fileHashes: [''], httpServerLocation: '/' }),
}));

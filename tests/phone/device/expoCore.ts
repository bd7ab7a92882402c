import { jest } from '@jest/globals';
import { installExpoGlobalPolyfill } from 'expo-modules-core/src/polyfill/dangerous-internal';

// The base classes of native modules. On a phone they come from C++.
installExpoGlobalPolyfill();

// A release build: without developer tools, and rendering without `act`.
Object.assign(globalThis, { __DEV__: false, IS_REACT_ACT_ENVIRONMENT: false });

// Expo extends React Native's own class, not that of Node.js.
const formData = 'react-native/Libraries/Network/FormData';
globalThis.FormData = jest.requireActual<{ default: typeof FormData }>(formData).default;

const asset = { name: 'asset', type: 'png', hash: '', uri: 'asset', width: 1, height: 1 };
jest.doMock('react-native/asset-registry', () => ({
  registerAsset: () => 1,
  getAssetByID: () => ({ ...asset, scales: [1], fileHashes: [''], httpServerLocation: '/' }),
}));

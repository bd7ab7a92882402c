/*
 * Registers the small native modules that the app's packages look for. Hashes and random values
 * are real and come from Node's `crypto`, while haptics, sharing and copying are noted by
 * `phone.does`, where a test can find them. The others give fixed answers or do nothing. All this
 * has to happen before `beginProcess`, which hands over only the modules registered by then.
 */
import crypto from 'node:crypto';
import { fonts } from '../../../src/design/fonts';
import { provide } from './nativeModule';
import { phone } from './phone';

const done = async () => null;
/**
 * Node's name for the algorithm: `SHA-256` becomes `sha256`.
 */
const nodeName = (algorithm: string) => algorithm.replace('-', '').toLowerCase();

// Set by React Native. Otherwise the router can't navigate before its second render.
Object.defineProperty(navigator, 'product', { value: 'ReactNative', configurable: true });

provide('ExpoCrypto', {
  digestStringAsync: async (algorithm: string, text: string) =>
    crypto.createHash(nodeName(algorithm)).update(text).digest('hex'),
  // Fills the caller's own array and returns nothing.
  getRandomValues: (array: Uint8Array) => void crypto.randomFillSync(array),
  getRandomBytes: (length: number) => new Uint8Array(crypto.randomBytes(length)),
  randomUUID: () => crypto.randomUUID(),
});

class Unused extends globalThis.expo.SharedObject {}
provide('ExpoCryptoAES', { EncryptionKey: Unused, SealedData: Unused });

provide('ExpoHaptics', {
  notificationAsync: async (kind: string) => phone.does('haptic', kind),
  impactAsync: async (kind: string) => phone.does('haptic', kind),
  // Has no kind of its own, so a fixed word tells it from the other haptics.
  selectionAsync: async () => phone.does('haptic', 'selection'),
  performHapticsAsync: async (kind: string) => phone.does('haptic', kind),
});

provide('ExpoSharing', {
  shareAsync: async (uri: string) => phone.does('shareFile', uri),
  getSharedPayloads: () => [],
});

provide('ExpoAsset', { downloadAsync: async (uri: string) => uri });
provide('ExpoClipboard', { setStringAsync: async (text: string) => phone.does('copy', text) });
// Reports all fonts of the design as loaded already, so there is none to wait for.
provide('ExpoFontLoader', { getLoadedFonts: () => Object.keys(fonts), loadAsync: done });
provide('ExpoApplication', {});
provide('ExpoKeepAwake', { activate: done, deactivate: done });
provide('ExpoSystemUI', { setBackgroundColorAsync: done });
provide('ExpoSplashScreen', {
  hide: () => {},
  setOptions: () => {},
  preventAutoHideAsync: done,
  internalPreventAutoHideAsync: done,
  internalMaybeHideAsync: done,
});

const SENSORS = [
  'ExpoLightSensor',
  'ExpoBarometer',
  'ExponentAccelerometer',
  'ExponentDeviceMotion',
  'ExponentGyroscope',
  'ExponentMagnetometer',
  'ExponentMagnetometerUncalibrated',
  'ExponentPedometer',
];
// Each sensor claims to be available, but no reading is ever emitted here.
for (const name of SENSORS) {
  provide(name, { isAvailableAsync: async () => true, setUpdateInterval: () => {} });
}

// The manifest that `app.config.ts` creates for a build with push keys.
const manifest = {
  name: 'Тамиро',
  slug: 'tamiro',
  scheme: 'tamiro',
  version: '1.0.0',
  android: { package: 'app.tamiro.family' },
  extra: { androidPushConfigured: true, router: {} },
};
// The manifest is passed as JSON text, not as an object.
provide('ExponentConstants', {
  manifest: JSON.stringify(manifest),
  executionEnvironment: 'bare',
  statusBarHeight: 24,
});

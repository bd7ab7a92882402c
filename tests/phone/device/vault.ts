/*
 * Puts `phone.vault` behind the app's native secure store, so that a test can prepare or read
 * entries directly, while the app's own reads and writes settle only after a delay.
 */
import { setTimeout as pause } from 'node:timers/promises';
import { provide } from './nativeModule';
import { phone } from './phone';

/** The keystore takes some time to decrypt. */
const decipher = () => pause(15);

provide('ExpoSecureStore', {
  getValueWithKeyAsync: async (key: string) => {
    await decipher();
    return phone.vault.get(key) ?? null;
  },
  setValueWithKeyAsync: async (value: string, key: string) => {
    await decipher();
    phone.vault.set(key, value);
  },
  deleteValueWithKeyAsync: async (key: string) => void phone.vault.delete(key),
});

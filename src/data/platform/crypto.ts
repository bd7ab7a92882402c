import * as Crypto from 'expo-crypto';

// The package brings its own browser twin.
export const randomBytes = (count: number): Uint8Array => Crypto.getRandomBytes(count);

/** The SHA-256 digest of a text, in hexadecimal. */
export const sha256 = (text: string): Promise<string> =>
  Crypto.digestStringAsync(Crypto.CryptoDigestAlgorithm.SHA256, text);

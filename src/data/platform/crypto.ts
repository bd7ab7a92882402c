import * as Crypto from 'expo-crypto';

// The package has a web version of its own.
export const randomBytes = (count: number): Uint8Array => Crypto.getRandomBytes(count);

/** The SHA-256 digest of a text, in hexadecimal. */
export const sha256 = (text: string): Promise<string> =>
  Crypto.digestStringAsync(Crypto.CryptoDigestAlgorithm.SHA256, text);

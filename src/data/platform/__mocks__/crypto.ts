/*
 * Random bytes and SHA-256 hex digests for tests, computed by Node's own crypto module.
 */
import { createHash, randomBytes as nodeRandomBytes } from 'node:crypto';
import type * as phone from '../crypto';

export const randomBytes: typeof phone.randomBytes = nodeRandomBytes;

export const sha256: typeof phone.sha256 = async (text) =>
  createHash('sha256').update(text).digest('hex');

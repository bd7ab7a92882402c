import { fileSystem } from './fileSystem';
import { randomHex } from './randomHex';

/**
 * Saves a page's recording or photo as a file. Its `blob:` URL would be lost on a reload, while the
 * message may not be sent yet.
 */
export async function keepInCache(blob: Blob): Promise<string> {
  const uri = `${fileSystem.cache()}/media/${randomHex(8)}`;
  const address = URL.createObjectURL(blob);
  await fileSystem.copy(address, uri).finally(() => URL.revokeObjectURL(address));
  return uri;
}

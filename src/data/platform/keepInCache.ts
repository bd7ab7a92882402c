import { fileSystem } from './fileSystem';
import { randomHex } from './randomHex';

/**
 * Makes a file of what a page has recorded or photographed. Its own address would die with a
 * reload, while the message may still be on its way.
 */
export async function keepInCache(blob: Blob): Promise<string> {
  const uri = `${fileSystem.cache()}/media/${randomHex(8)}`;
  const address = URL.createObjectURL(blob);
  await fileSystem.copy(address, uri).finally(() => URL.revokeObjectURL(address));
  return uri;
}

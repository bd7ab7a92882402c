import { fileSystem } from './fileSystem';
import { randomHex } from './randomHex';
import type { SharedFile } from './sharedContent';

/** Photos in the member's gallery aren't ours to delete, copies in the app's folders are. */
const isOurs = (uri: string) =>
  !uri.includes('/../') &&
  [fileSystem.cache(), fileSystem.documents()].some((folder) => uri.startsWith(`${folder}/`));

/** Deletes a file that the app has created and no longer needs. */
export function removeLocalFile(uri: string) {
  try {
    if (isOurs(uri)) fileSystem.remove(uri);
  } catch {
    // A leftover file does no harm.
  }
}

/** Names may contain any character: «Скидка 50%.jpg». */
const addressOf = (path: string) =>
  `file://${encodeURI(path).replace(/[?#]/g, encodeURIComponent)}`;

/**
 * Gives a shared file a unique name in our cache. Most already have a copy there, whose name may be
 * used again. Android's «Файлы» names the path of its original, which only it may read.
 */
export async function adoptSharedFile({ contentUri, filePath, fileName }: SharedFile) {
  const found = filePath ? addressOf(filePath) : contentUri;
  const extension = /\.\w+$/.exec(fileName ?? '')?.[0] ?? '';
  const uri = `${fileSystem.cache()}/shared-${randomHex(8)}${extension}`;
  await fileSystem.copy(isOurs(found) ? found : contentUri, uri);
  removeLocalFile(found);
  return uri;
}

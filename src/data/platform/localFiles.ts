import { fileSystem } from './fileSystem';
import { randomHex } from './randomHex';
import type { SharedFile } from './sharedContent';

/** A photo in the member's gallery is theirs; a copy in one of the app's folders is ours. */
const isOurs = (uri: string) =>
  !uri.includes('/../') &&
  [fileSystem.cache(), fileSystem.documents()].some((folder) => uri.startsWith(`${folder}/`));

/** Deletes a file the app made and no longer needs. */
export function removeLocalFile(uri: string) {
  try {
    if (isOurs(uri)) fileSystem.remove(uri);
  } catch {
    // A file left over does no harm.
  }
}

/** A name may hold anything: «Скидка 50%.jpg». */
const addressOf = (path: string) =>
  `file://${encodeURI(path).replace(/[?#]/g, encodeURIComponent)}`;

/**
 * Makes a shared file the app's own. Most come with a copy in our cache, under a name that the next
 * one may have as well. Android's «Файлы» names the path of its original, which only it may read.
 */
export async function adoptSharedFile({ contentUri, filePath, fileName }: SharedFile) {
  const found = filePath ? addressOf(filePath) : contentUri;
  const extension = /\.\w+$/.exec(fileName ?? '')?.[0] ?? '';
  const uri = `${fileSystem.cache()}/shared-${randomHex(8)}${extension}`;
  await fileSystem.copy(isOurs(found) ? found : contentUri, uri);
  removeLocalFile(found);
  return uri;
}

import { fileSystem } from './fileSystem';
import { randomHex } from './randomHex';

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

export const discardSharedFile = removeLocalFile;

/** Copies a shared photo into the app's own folder: the original may vanish, and stays theirs. */
export async function adoptSharedFile(uri: string): Promise<string> {
  if (!uri.startsWith('file://')) return uri;
  const extension = /\.\w+$/.exec(uri)?.[0] ?? '';
  const copy = `${fileSystem.cache()}/shared-${randomHex(8)}${extension}`;
  try {
    await fileSystem.copy(uri, copy);
    return copy;
  } catch {
    return uri;
  }
}

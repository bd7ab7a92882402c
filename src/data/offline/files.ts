import { fileSystem } from '../platform/fileSystem';

/** The system may clear "cache"; "durable" stays until the app wipes it. */
type Root = 'cache' | 'durable';

const MEDIA = 'offline/outbox-media';

const folder = (root: Root) =>
  `${root === 'cache' ? fileSystem.cache() : fileSystem.documents()}/offline`;

export const offlineStorageAvailable = fileSystem.isAvailable;

// Warnings carry the error's name alone: its message may hold a path.
const warn = (what: string, error: unknown) =>
  console.warn(what, error instanceof Error ? error.name : '');

/** Null for a file that is missing or damaged. Fails when there is one that can't be read. */
export function readOfflineJson(name: string, root: Root = 'durable'): unknown {
  const text = readText(`${folder(root)}/${name}`);
  try {
    return text === null ? null : JSON.parse(text);
  } catch {
    return null;
  }
}

function readText(uri: string) {
  try {
    return fileSystem.readText(uri);
  } catch (error) {
    warn('Не удалось прочитать офлайн-данные:', error);
    throw error;
  }
}

/** Whether the value is on disk now. */
export function writeOfflineJson(name: string, value: unknown, root: Root = 'durable'): boolean {
  try {
    fileSystem.writeText(`${folder(root)}/${name}`, JSON.stringify(value));
    return true;
  } catch (error) {
    warn('Не удалось сохранить офлайн-данные:', error);
    return false;
  }
}

/** Copies a recording or a photo to where it outlives the screen that made it. */
export async function keepOutboxMedia(source: string, name: string): Promise<string> {
  // Names come from other apps too: one must never lead out of the folder.
  const safeName = name.replace(/[^A-Za-z0-9._-]/g, '_');
  const copy = `${fileSystem.documents()}/${MEDIA}/${safeName}`;
  try {
    await fileSystem.copy(source, copy);
  } catch (error) {
    // On a full disk half a copy would only take more room.
    dropOutboxMedia(copy);
    throw error;
  }
  return copy;
}

/** Deletes such a copy, and never a file that lies elsewhere. */
export function dropOutboxMedia(uri: string) {
  if (!uri.includes(`/${MEDIA}/`)) return;
  try {
    fileSystem.remove(uri);
  } catch {
    // Goes with the folder at the next wipe.
  }
}

export function clearOfflineStorage(roots: readonly Root[] = ['cache', 'durable']) {
  for (const root of roots) {
    try {
      fileSystem.remove(folder(root));
    } catch (error) {
      warn('Не удалось стереть офлайн-данные:', error);
    }
  }
}

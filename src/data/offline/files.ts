import { fileSystem } from '../platform/fileSystem';

/** The system may clear "cache"; "durable" stays until the app wipes it. */
type Root = 'cache' | 'durable';

const MEDIA = 'offline/outbox-media';

const folder = (root: Root) =>
  `${root === 'cache' ? fileSystem.cache() : fileSystem.documents()}/offline`;

export const offlineStorageAvailable = fileSystem.isAvailable;

// Warnings contain only the error's name: its message may include a path.
const warn = (what: string, error: unknown) =>
  console.warn(what, error instanceof Error ? error.name : '');

/** Null for a missing or damaged file. Throws if the file exists and can't be read. */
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

/** Returns whether the value was written. */
export function writeOfflineJson(name: string, value: unknown, root: Root = 'durable'): boolean {
  try {
    fileSystem.writeText(`${folder(root)}/${name}`, JSON.stringify(value));
    return true;
  } catch (error) {
    warn('Не удалось сохранить офлайн-данные:', error);
    return false;
  }
}

/** Copies a recording or a photo to the outbox, where it outlives the screen that made it. */
export async function keepOutboxMedia(source: string, name: string): Promise<string> {
  // Names may come from other apps: none may lead out of the folder.
  const safeName = name.replace(/[^A-Za-z0-9._-]/g, '_');
  const copy = `${fileSystem.documents()}/${MEDIA}/${safeName}`;
  try {
    await fileSystem.copy(source, copy);
  } catch (error) {
    // If the disk is full, an incomplete copy would only take up more space.
    dropOutboxMedia(copy);
    throw error;
  }
  return copy;
}

/** Deletes such a copy, but never a file in another folder. */
export function dropOutboxMedia(uri: string) {
  if (!uri.includes(`/${MEDIA}/`)) return;
  try {
    fileSystem.remove(uri);
  } catch {
    // It will be deleted with its folder, at the latest when the session ends.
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

import type { fileSystem as phone } from './fileSystem';

export type { LocalFile } from './fileSystem';

// Texts are in `localStorage`, which is synchronous, recordings and photos in IndexedDB.
const TEXT_PREFIX = 'tamiro.file:';
const STORE = 'files';

/** Files in the browser's storage, under the same URIs as on a phone. */
export const fileSystem: typeof phone = {
  isAvailable: typeof indexedDB !== 'undefined',
  documents: () => 'file:///documents',
  cache: () => 'file:///cache',

  readText: (uri) => localStorage.getItem(TEXT_PREFIX + uri),
  writeText: (uri, text) => localStorage.setItem(TEXT_PREFIX + uri, text),

  copy: async (from, to) => write(to, await open(from)),

  remove(uri) {
    for (const key of Object.keys(localStorage)) {
      const isInside = key.startsWith(`${TEXT_PREFIX}${uri}/`);
      if (isInside || key === TEXT_PREFIX + uri) localStorage.removeItem(key);
    }
    void inStore('readwrite', (store) => store.delete(uri));
    void inStore('readwrite', (store) => store.delete(inside(uri)));
  },

  async list(folder) {
    const uris = await inStore('readonly', (store) => store.getAllKeys(inside(folder)));
    return [
      ...new Set(
        uris.map(
          (uri) =>
            String(uri)
              .slice(folder.length + 1)
              .split('/')[0] ?? '',
        ),
      ),
    ];
  },

  async download(url, to, options) {
    const response = await fetch(url, options);
    if (!response.ok) throw new Error(`response has status: ${response.status}`);
    await write(to, await response.blob());
  },

  startsWith: async (uri, signature) =>
    (await (await open(uri)).slice(0, signature.length).text()) === signature,

  openForForm: async ({ uri, name, mimeType }) =>
    new File([await open(uri)], name, { type: mimeType }),
};

/** The keys of everything in a folder: "0" is the character after "/". */
const inside = (folder: string) => IDBKeyRange.bound(`${folder}/`, `${folder}0`, false, true);

async function open(uri: string): Promise<Blob> {
  // A new recording or a picked photo is still a `blob:` URL of the page.
  if (!uri.startsWith('file:')) return (await fetch(uri)).blob();
  const blob = await inStore<Blob | undefined>('readonly', (store) => store.get(uri));
  if (!blob) throw new Error('Файл не найден');
  return blob;
}

const write = async (uri: string, blob: Blob) => {
  await inStore('readwrite', (store) => store.put(blob, uri));
};

let database: Promise<IDBDatabase> | null = null;

async function inStore<Result>(
  mode: IDBTransactionMode,
  step: (store: IDBObjectStore) => IDBRequest<Result>,
): Promise<Result> {
  database ??= openDatabase();
  const transaction = (await database).transaction(STORE, mode);
  const request = step(transaction.objectStore(STORE));
  // On a full disk the request still succeeds, and only the transaction fails.
  return new Promise((resolve, reject) => {
    transaction.oncomplete = () => resolve(request.result);
    transaction.onabort = () => reject(transaction.error);
  });
}

const openDatabase = () =>
  new Promise<IDBDatabase>((resolve, reject) => {
    const opening = indexedDB.open('tamiro', 1);
    opening.onupgradeneeded = () => opening.result.createObjectStore(STORE);
    opening.onsuccess = () => resolve(opening.result);
    opening.onerror = () => reject(opening.error);
  });

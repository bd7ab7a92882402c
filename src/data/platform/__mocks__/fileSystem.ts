/*
 * Keeps files in one in-memory map from URI to text, which tests and other mocks can read and
 * change directly. Folders aren't stored: they are only prefixes of the keys, so removing and
 * listing compare prefixes.
 */
import type { fileSystem as phone } from '../fileSystem';

export type { LocalFile } from '../fileSystem';

/** The files on the test phone: their contents by URI. */
export const disk = new Map<string, string>();

export const fileSystem: typeof phone = {
  isAvailable: true,
  documents: () => 'file:///documents',
  cache: () => 'file:///cache',
  readText: (uri) => disk.get(uri) ?? null,
  writeText: (uri, text) => {
    disk.set(uri, text);
  },
  copy: async (from, to) => {
    const content = disk.get(from);
    if (content === undefined) throw new Error('no such file');
    disk.set(to, content);
  },
  remove(uri) {
    for (const key of [...disk.keys()]) {
      // The added slash spares siblings: removing `a/b` deletes `a/b/c` but keeps `a/bc`.
      if (key === uri || key.startsWith(`${uri}/`)) disk.delete(key);
    }
  },
  // With `a/x/1` and `a/x/2` on the disk, listing `a` gives `x` once.
  list: async (folder) => [
    ...new Set(
      [...disk.keys()]
        .filter((uri) => uri.startsWith(`${folder}/`))
        .map((uri) => uri.slice(folder.length + 1).split('/')[0] ?? ''),
    ),
  ],
  download: async (_url, to) => {
    disk.set(to, 'PK archive');
  },
  startsWith: async (uri, signature) => disk.get(uri)?.startsWith(signature) ?? false,
  openForForm: async ({ uri, name, mimeType }) => {
    const content = disk.get(uri);
    if (content === undefined) throw new Error('no such file');
    return new File([content], name, { type: mimeType });
  },
};

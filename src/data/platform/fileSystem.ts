import { Directory, File, FileMode, Paths } from 'expo-file-system';

export type LocalFile = { uri: string; name: string; mimeType: string };

const withoutSlash = (uri: string) => uri.replace(/\/+$/, '');

/** The app's own files. Every call can throw. Missing folders are created when writing. */
export const fileSystem = {
  isAvailable: true,

  /** Files stay here until the app deletes them. */
  documents: () => withoutSlash(Paths.document.uri),
  /** The system may delete files here when the phone runs out of space. */
  cache: () => withoutSlash(Paths.cache.uri),

  /** Null if the file doesn't exist. */
  readText(uri: string): string | null {
    const file = [new File(uri), new File(`${uri}.new`)].find(({ exists }) => exists);
    return file ? file.textSync() : null;
  },

  /**
   * The old text stays readable until the new one is complete: if the phone turned off while
   * writing, messages would be lost.
   */
  writeText(uri: string, text: string) {
    const file = new File(uri);
    makeFolderOf(file);
    const next = new File(`${uri}.new`);
    next.writeSync(text);
    next.moveSync(file, { overwrite: true });
  },

  async copy(from: string, to: string) {
    const copy = new File(to);
    makeFolderOf(copy);
    await new File(from).copy(copy, { overwrite: true });
  },

  /** Deletes a file, or a folder with all that's in it. */
  remove(uri: string) {
    const found = [new File(uri), new File(`${uri}.new`), new Directory(uri)];
    for (const item of found) if (item.exists) item.delete();
  },

  /** The names of a folder's entries. */
  list: async (folder: string): Promise<string[]> =>
    new Directory(folder).list().map(({ name }) => name),

  /** If the server refuses the download, the error's message contains the status. */
  async download(
    url: string,
    to: string,
    options: { headers: Record<string, string>; signal: AbortSignal },
  ) {
    const file = new File(to);
    makeFolderOf(file);
    await File.downloadFileAsync(url, file, options);
  },

  /** Checks a file's real type by its first bytes. */
  async startsWith(uri: string, signature: string): Promise<boolean> {
    const file = new File(uri).open(FileMode.ReadOnly);
    try {
      return String.fromCharCode(...(await file.readBytes(signature.length))) === signature;
    } finally {
      file.close();
    }
  },

  /** The file as a part of a form. Throws here, before the request, if the file can't be read. */
  async openForForm({ uri, name, mimeType }: LocalFile): Promise<Blob> {
    const bytes = await new File(uri).bytes();
    // The phone's `fetch` reads a part with `bytes()`, and its headers from `name` and `type`.
    return {
      name,
      type: mimeType,
      size: bytes.length,
      bytes: async () => bytes,
    } as unknown as Blob;
  },
};

const makeFolderOf = (file: File) =>
  file.parentDirectory.create({ intermediates: true, idempotent: true });

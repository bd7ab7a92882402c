import { Directory, File, FileMode, Paths } from 'expo-file-system';

export type LocalFile = { uri: string; name: string; mimeType: string };

const withoutSlash = (uri: string) => uri.replace(/\/+$/, '');

/** The app's own files. Every call can fail. Folders are made when something goes into them. */
export const fileSystem = {
  isAvailable: true,

  /** Stays until the app deletes it. */
  documents: () => withoutSlash(Paths.document.uri),
  /** The system may clear it when the phone runs out of room. */
  cache: () => withoutSlash(Paths.cache.uri),

  /** Null for a file that isn't there. */
  readText(uri: string): string | null {
    const file = [new File(uri), new File(`${uri}.new`)].find(({ exists }) => exists);
    return file ? file.textSync() : null;
  },

  /**
   * The old text stays readable until the new one is complete: the phone may die in the middle,
   * and a message cut in half is a lost message.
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

  /** The names of what lies in a folder. */
  list: async (folder: string): Promise<string[]> =>
    new Directory(folder).list().map(({ name }) => name),

  /** A refused download fails with the status in its message. */
  async download(
    url: string,
    to: string,
    options: { headers: Record<string, string>; signal: AbortSignal },
  ) {
    const file = new File(to);
    makeFolderOf(file);
    await File.downloadFileAsync(url, file, options);
  },

  /** Tells by its first bytes what a file really is. */
  async startsWith(uri: string, signature: string): Promise<boolean> {
    const file = new File(uri).open(FileMode.ReadOnly);
    try {
      return String.fromCharCode(...(await file.readBytes(signature.length))) === signature;
    } finally {
      file.close();
    }
  },

  /** The file as a part of a form. One that can't be read fails here, before a request is made. */
  async openForForm({ uri, name, mimeType }: LocalFile): Promise<Blob> {
    const bytes = await new File(uri).bytes();
    // The phone's fetch reads a part through `bytes` and takes its headers from the two names.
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

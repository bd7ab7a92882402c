/*
 * Keeps the phone's file system in a temporary folder of this machine and gives it to the app as
 * the `FileSystem` module. A path on the phone becomes a real one when `DISK` is put before it.
 * The app's URIs go through `pathOf` and mostly `ownPath` first, which throw for what the app may
 * not reach, while `putFile` and `lendFile` write without these checks. `formatDisk` has to run
 * before the app writes, since `writeSync` creates no folders.
 */
import fs from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { provide } from './nativeModule';
import { nodeFetch } from './nodeFetch';

/** The folder on this machine that is the phone's disk. */
const DISK = fs.mkdtempSync(path.join(tmpdir(), 'tamiro-phone-'));
const HOME = '/data/user/0/app.tamiro.family/';

export const onDisk = (file: string) => DISK + file;
export const inCache = (name: string) => `${HOME}cache/${name}`;

/** An empty disk, as on a new phone. */
export function formatDisk() {
  // With `force`, a folder that is already gone is no error. Lent files lie on the same disk and
  // disappear as well.
  fs.rmSync(DISK, { recursive: true, force: true });
  for (const folder of ['files', 'cache']) fs.mkdirSync(onDisk(HOME + folder), { recursive: true });
}
export const removeDisk = () => fs.rmSync(DISK, { recursive: true, force: true });

/** Creates a file as another app or the system would, and returns its URI. */
export function putFile(file: string, content: string | Uint8Array) {
  fs.mkdirSync(path.dirname(onDisk(file)), { recursive: true });
  fs.writeFileSync(onDisk(file), content);
  return `file://${file}`;
}

const lentPath = (uri: string) => onDisk(`/lent/${encodeURIComponent(uri)}`);

/** Another app's file, which ours may read by its `content://` URI until it is taken back. */
export function lendFile(uri: string, content: string) {
  putFile(`/lent/${encodeURIComponent(uri)}`, content);
  return { takeBack: () => fs.rmSync(lentPath(uri)) };
}

/** `File(URI.create(uri))`: Java rejects a URI in which something isn't escaped. */
export function pathOf(uri: string) {
  const isIllegal = /[ "<>\\^`{|}[\]]/.test(uri) || /%(?![0-9a-f]{2})/i.test(uri);
  if (isIllegal) throw new Error(`IllegalArgumentException: Illegal character in path: ${uri}`);
  if (!uri.startsWith('file:')) throw new Error(`URI scheme is not "file": ${uri}`);
  if (/[?#]/.test(uri)) throw new Error(`URI has a query or fragment component: ${uri}`);
  // Normalized after decoding, so that an escaped `..%2F` is resolved before `ownPath` compares
  // the path with `HOME`.
  return path.normalize(decodeURIComponent(new URL(uri).pathname));
}

/** The files of other apps can't be read or even seen by their paths. */
function ownPath(uri: string) {
  if (uri.startsWith('content:')) {
    if (fs.existsSync(lentPath(uri))) return lentPath(uri);
    throw new Error(`SecurityException: Permission Denial: reading ${uri}`);
  }
  const file = pathOf(uri);
  // `HOME` ends with a slash, so a neighbouring folder whose name merely begins in the same way
  // doesn't match.
  if (!file.startsWith(HOME)) throw new Error(`Missing permission for accessing ${uri}`);
  return onDisk(file);
}
/**
 * Undefined for a missing file and for a path outside `HOME`, which makes `exists` false and
 * `size` 0 instead of an error. A malformed or `content:` URI still throws, in `pathOf`.
 */
const statOf = (uri: string) =>
  pathOf(uri).startsWith(HOME) ? fs.statSync(ownPath(uri), { throwIfNoEntry: false }) : undefined;

const uriOf = (file: string) => `file://${encodeURI(file.slice(DISK.length))}`;

type Replacing = { overwrite?: boolean };

// Expo's own File and Directory extend these classes. They override methods, which wouldn't work
// with members of each object, such as arrow functions.
class Item {
  constructor(protected address: string) {}

  validatePath() {}
  get uri() {
    return this.address.replace(/\/$/, '');
  }

  delete() {
    const file = ownPath(this.address);
    if (!fs.existsSync(file)) throw new Error(`${this.address} does not exist`);
    fs.rmSync(file, { recursive: true });
  }

  copySync(to: Item, options?: Replacing) {
    fs.copyFileSync(ownPath(this.address), this.makeRoom(to, options));
  }
  async copy(to: Item, options?: Replacing) {
    this.copySync(to, options);
  }

  moveSync(to: Item, options?: Replacing) {
    // Comes before the renaming, because it checks both places and clears the target.
    const target = this.makeRoom(to, options);
    fs.renameSync(ownPath(this.address), target);
    // The object follows its file: afterwards its `uri` is the new place.
    this.address = uriOf(target);
  }
  async move(to: Item, options?: Replacing) {
    this.moveSync(to, options);
  }

  /**
   * Finds the real path where the item will land. A directory as `to` keeps the item's name, so
   * `cache/a.jpg` sent to `files` becomes `files/a.jpg`; otherwise `to` is the target itself.
   * Nothing is removed until all checks have passed, so a refused call changes nothing on the
   * disk.
   */
  private makeRoom(to: Item, { overwrite = false }: Replacing = {}) {
    const source = ownPath(this.address);
    const wanted = ownPath(to.address);
    const target =
      to instanceof FileSystemDirectory ? path.join(wanted, path.basename(source)) : wanted;
    if (!fs.existsSync(source)) throw new Error(`${this.address} does not exist`);
    if (!fs.existsSync(path.dirname(target))) throw new Error('The destination does not exist');
    if (fs.existsSync(target) && !overwrite) throw new Error('Destination already exists');
    // If both are the same file, removing the target would destroy the source.
    if (target !== source) fs.rmSync(target, { recursive: true, force: true });
    return target;
  }
}

class FileSystemFile extends Item {
  get exists() {
    return statOf(this.address)?.isFile() ?? false;
  }
  get size() {
    return statOf(this.address)?.size ?? 0;
  }

  writeSync(content: string | Uint8Array) {
    fs.writeFileSync(ownPath(this.address), content);
  }
  textSync() {
    return fs.readFileSync(ownPath(this.address), 'utf8');
  }
  async bytes() {
    return new Uint8Array(fs.readFileSync(ownPath(this.address)));
  }

  open() {
    // The content is read once, so later changes of the file don't reach an open handle.
    const content = fs.readFileSync(ownPath(this.address));
    let at = 0;
    const readBytes = async (length: number) => {
      at += length;
      // `subarray` stops at the end: of 10 bytes, three reads of 4 give 4, 4 and 2, and the next
      // gives an empty array.
      return new Uint8Array(content.subarray(at - length, at));
    };
    return { readBytes, close: () => {} };
  }
}

class FileSystemDirectory extends Item {
  get exists() {
    return statOf(this.address)?.isDirectory() ?? false;
  }

  create({ intermediates = false, idempotent = false } = {}) {
    if (this.exists && idempotent) return;
    // Without `intermediates`, Node.js throws if the parent is missing or the folder exists
    // already.
    fs.mkdirSync(ownPath(this.address), { recursive: intermediates });
  }

  listAsRecords() {
    const folder = ownPath(this.address);
    return fs.readdirSync(folder, { withFileTypes: true }).map((entry) => {
      const uri = uriOf(path.join(folder, entry.name));
      return { isDirectory: entry.isDirectory(), uri: entry.isDirectory() ? `${uri}/` : uri };
    });
  }
}

async function downloadFileAsync(
  url: string,
  to: FileSystemFile,
  options: { headers?: Record<string, string>; idempotent?: boolean } = {},
) {
  const answer = await nodeFetch(url, { headers: options.headers });
  if (!answer.ok) throw new Error(`Unable to download a file: status ${answer.status}`);
  // Checked before writing, so a refused download leaves the existing file as it was.
  if (to.exists && !options.idempotent) throw new Error('Destination already exists');
  to.writeSync(new Uint8Array(await answer.arrayBuffer()));
  return to.uri;
}

class Unused {}

provide('FileSystem', {
  documentDirectory: `file://${HOME}files/`,
  cacheDirectory: `file://${HOME}cache/`,
  bundleDirectory: 'asset://',
  FileSystemFile,
  FileSystemDirectory,
  FileSystemUploadTask: Unused,
  FileSystemDownloadTask: Unused,
  FileSystemWatcher: Unused,
  downloadFileAsync,
  cancelDownloadAsync: () => {},
});

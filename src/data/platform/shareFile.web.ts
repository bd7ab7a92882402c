import { fileSystem } from './fileSystem';
import type { shareFile as phone } from './shareFile';

/** A browser has no share sheet for files, so the file is downloaded. */
export const shareFile: typeof phone = async (uri, { mimeType }) => {
  const name = uri.slice(uri.lastIndexOf('/') + 1);
  const href = URL.createObjectURL(await fileSystem.openForForm({ uri, name, mimeType }));
  Object.assign(document.createElement('a'), { href, download: name }).click();
  URL.revokeObjectURL(href);
};

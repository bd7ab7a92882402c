import type { LocalFile } from '@/data/platform/fileSystem';
import { adoptSharedFile, discardSharedFile } from '@/data/platform/localFiles';

/** Makes shared photos the app's own. Only the newest reaches the screen, whichever is copied first. */
export function createPhotoAdoption() {
  let generation = 0;

  return {
    /** Null for a photo that nobody waits for any more. */
    async adopt(photo: LocalFile): Promise<LocalFile | null> {
      const mine = ++generation;
      const uri = await adoptSharedFile(photo.uri);
      const isCopy = uri !== photo.uri;
      if (isCopy) discardSharedFile(photo.uri);
      if (mine === generation) return { ...photo, uri };
      if (isCopy) discardSharedFile(uri);
      return null;
    },

    abandon() {
      generation += 1;
    },
  };
}

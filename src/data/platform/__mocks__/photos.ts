/*
 * Imitates shrinking a photo without any pixels: the size is read from `disk`, scaled and stored
 * under a new URI.
 */
import type { photos as phone } from '../photos';
import { disk } from './fileSystem';

let copies = 0;

/** In tests the content of a photo's file is its size: "4000x3000". */
function sizeOf(uri: string) {
  const size = disk.get(uri);
  if (size === undefined) throw new Error('no such file');
  const [width = Number.NaN, height = Number.NaN] = size.split('x').map(Number);
  return { width, height };
}

export const photos: typeof phone = {
  pick: async () => null,
  async shrinkToJpeg({ uri }, side) {
    const { width, height } = sizeOf(uri);
    const scale = side / Math.max(width, height);
    // Also true for NaN, when the content isn't a size. With a side of 2000, "4000x3000" becomes
    // "2000x1500".
    if (!(scale < 1)) return null;
    const copy = `file:///cache/resized-${++copies}.jpg`;
    disk.set(copy, `${Math.round(width * scale)}x${Math.round(height * scale)}`);
    return copy;
  },
};

import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import type { LocalFile } from './fileSystem';

type Picked = { uri: string; fileName?: string | null; mimeType?: string | null };

/** A photo with fifty megapixels takes 200 MB in memory, so none is ever decoded at full size. */
export const photos = {
  /** Opens the system's picker, which needs no permission. Returns a copy, or null if closed. */
  async pick(): Promise<Picked | null> {
    // With any other quality the picker would decode the photo.
    const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', quality: 1 });
    return assets?.[0] ?? null;
  },

  /**
   * Returns the URI of a JPEG in the cache whose longer side has `side` pixels, or null if the
   * photo isn't larger. To tell, it is decoded with one pixel more, which is then cropped.
   */
  async shrinkToJpeg({ uri }: LocalFile, side: number, quality: number): Promise<string | null> {
    const bound = side + 1;
    const context = ImageManipulator.manipulate(uri, { maxWidth: bound, maxHeight: bound });
    const { width, height } = await context.renderAsync();
    if (Math.max(width, height) < bound) return null;
    const size = { width: Math.min(width, side), height: Math.min(height, side) };
    const image = await context.crop({ originX: 0, originY: 0, ...size }).renderAsync();
    const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality });
    return saved.uri;
  },
};

/** The URI for an `Image`, null until it is known. */
export const usePhotoAddress = (photo: LocalFile): string | null => photo.uri;

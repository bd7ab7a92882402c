import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import type { LocalFile } from './fileSystem';

type Picked = { uri: string; fileName?: string | null; mimeType?: string | null };

/** Fifty megapixels take 200 MB when a phone decodes them all: no photo is ever decoded whole. */
export const photos = {
  /** The system's own window, which needs no permission. It gives a copy, or null when closed. */
  async pick(): Promise<Picked | null> {
    // The file itself is copied at full quality only.
    const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', quality: 1 });
    return assets?.[0] ?? null;
  },

  /**
   * The address of a JPEG in the cache whose longer side has that many pixels, or null for a photo
   * that has no more. One pixel too many tells the two apart, and is cut off again.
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

/** Where an image view finds the photo; null until that is known. */
export const usePhotoAddress = (photo: LocalFile): string | null => photo.uri;

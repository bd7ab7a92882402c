import { ImageManipulator, type ImageRef, SaveFormat } from 'expo-image-manipulator';
import { launchImageLibraryAsync } from 'expo-image-picker';
import type { LocalFile } from './fileSystem';

type Picked = { uri: string; fileName?: string | null; mimeType?: string | null };

/** One side; the other follows. */
export type Resize = { width: number } | { height: number };

const KEPT_TYPES = ['image/jpeg', 'image/png'];

export const photos = {
  /** The system's own window, which needs no permission. It gives a copy, or null when closed. */
  async pick(quality: number): Promise<Picked | null> {
    const { assets } = await launchImageLibraryAsync({ mediaTypes: 'images', quality });
    const picked = assets?.[0];
    if (!picked) return null;
    // Android makes a JPEG of a HEIC, a WebP or a GIF, and still tells the original's name and type.
    return KEPT_TYPES.includes(picked.mimeType ?? '') ? picked : { uri: picked.uri };
  },

  measure: ({ uri }: LocalFile) =>
    decoded(uri, null, async ({ width, height }) => ({ width, height })),

  /** Gives the address of a new file in the cache. */
  resizeToJpeg: ({ uri }: LocalFile, size: Resize, quality: number) =>
    decoded(uri, size, async (image) => {
      const saved = await image.saveAsync({ format: SaveFormat.JPEG, compress: quality });
      return saved.uri;
    }),
};

/** A decoded photo takes fifty megabytes: it is let go at once, whatever happens. */
async function decoded<Result>(
  uri: string,
  size: Resize | null,
  read: (image: ImageRef) => Promise<Result>,
) {
  const context = ImageManipulator.manipulate(uri);
  let image: ImageRef | undefined;
  try {
    if (size) context.resize(size);
    image = await context.renderAsync();
    return await read(image);
  } finally {
    image?.release();
    context.release();
  }
}

/** Where an image view finds the photo; null until that is known. */
export const usePhotoAddress = (photo: LocalFile): string | null => photo.uri;

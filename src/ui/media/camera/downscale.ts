import type { LocalFile } from '@/data/platform/fileSystem';
import { photos, type Resize } from '@/data/platform/photos';

export const PHOTO_MAX_SIDE = 1600;
export const PHOTO_JPEG_QUALITY = 0.8;

/** Null for a photo that is small enough, or whose size makes no sense. */
export function resizeSpec(width: number, height: number, maxSide: number): Resize | null {
  if (!(Math.max(width, height) > maxSide)) return null;
  return width >= height ? { width: maxSide } : { height: maxSide };
}

/** "IMG_0042.HEIC" → "IMG_0042.jpg", "scan" → "scan.jpg" */
const jpegName = (name: string) => `${name.replace(/\.[^.]*$/, '')}.jpg`;

/** A smaller copy of a large photo. A small one, or one that can't be read, comes back as it is. */
export async function downscaleForUpload(photo: LocalFile): Promise<LocalFile> {
  try {
    const { width, height } = await photos.measure(photo);
    const spec = resizeSpec(width, height, PHOTO_MAX_SIDE);
    if (!spec) return photo;
    const uri = await photos.resizeToJpeg(photo, spec, PHOTO_JPEG_QUALITY);
    return { uri, name: jpegName(photo.name), mimeType: 'image/jpeg' };
  } catch {
    return photo;
  }
}

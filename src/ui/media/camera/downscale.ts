import type { LocalFile } from '@/data/platform/fileSystem';
import { photos } from '@/data/platform/photos';

const PHOTO_MAX_SIDE = 1600;
export const PHOTO_JPEG_QUALITY = 0.8;

/** "IMG_0042.HEIC" → "IMG_0042.jpg", "scan" → "scan.jpg" */
const jpegName = (name: string) => `${name.replace(/\.[^.]*$/, '')}.jpg`;

/** A smaller copy of a large photo. A small or unreadable one is returned unchanged. */
export async function downscaleForUpload(photo: LocalFile): Promise<LocalFile> {
  try {
    const uri = await photos.shrinkToJpeg(photo, PHOTO_MAX_SIDE, PHOTO_JPEG_QUALITY);
    return uri ? { uri, name: jpegName(photo.name), mimeType: 'image/jpeg' } : photo;
  } catch {
    return photo;
  }
}

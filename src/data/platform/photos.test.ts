/*
 * Checks `shrinkToJpeg` against a fake manipulator that tracks only sizes: `manipulate` decodes
 * within the bounds it is given, `crop` replaces the size, and the saved URI spells it out. The
 * string returned thus shows the copy's final dimensions.
 */
import { ImageManipulator } from 'expo-image-manipulator';

vi.mock('expo-image-picker', () => ({}));
vi.mock('expo-image-manipulator', () => ({
  ImageManipulator: { manipulate: vi.fn() },
  SaveFormat: { JPEG: 'jpeg' },
}));

const { photos } = await vi.importActual<typeof import('./photos')>('./photos');

type Size = { width: number; height: number };

/** Like Android, decodes a photo as large as the bounds allow. */
function decode({ width, height }: Size, bounds: { maxWidth?: number; maxHeight?: number } = {}) {
  const { maxWidth = width, maxHeight = height } = bounds;
  const scale = Math.min(1, maxWidth / width, maxHeight / height);
  return { width: Math.round(width * scale), height: Math.round(height * scale) };
}

// With side 1600 the bound is 1601. A 6120x8160 photo is scaled by 1601 / 8160 to 1201x1601, and
// the crop takes off the last row. At 1600x1200 no side reaches 1601, hence null.
test.each([
  [{ width: 1600, height: 1200 }, null],
  [{ width: 1601, height: 1200 }, '1600x1200'],
  [{ width: 6120, height: 8160 }, '1201x1600'],
  [{ width: 4000, height: 4000 }, '1600x1600'],
])('a photo of %o becomes %s and is never decoded at full size', async (photo, copy) => {
  vi.mocked(ImageManipulator.manipulate).mockImplementation((_uri, bounds) => {
    let size = decode(photo, bounds);
    // Leaves a little room above 1601. Without bounds, the third photo would arrive with 8160
    // pixels and fail here.
    expect(Math.max(size.width, size.height)).toBeLessThan(1700);
    const context = {
      crop(rectangle: Size) {
        size = { width: rectangle.width, height: rectangle.height };
        return context;
      },
      renderAsync: async () => ({
        ...size,
        saveAsync: async () => ({ uri: `${size.width}x${size.height}` }),
      }),
    };
    return context as never;
  });
  const file = { uri: 'file:///cache/photo', name: 'photo.jpg', mimeType: 'image/jpeg' };
  expect(await photos.shrinkToJpeg(file, 1600, 0.8)).toBe(copy);
});

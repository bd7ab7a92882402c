/*
 * Checks which photos are shrunk for upload and how the copy is named, using sizes stored on an
 * in-memory disk.
 */
import { disk } from '@/data/platform/__mocks__/fileSystem';
import { downscaleForUpload } from './downscale';

const uri = 'file:///cache/original';

// The longer side becomes 1600 and the other follows: 1200 × 1600 / 1601 is about 1199.25, hence
// 1199. Only the last extension is replaced.
test.each([
  ['1601x1200', 'IMG_0042.HEIC', '1600x1199', 'IMG_0042.jpg'],
  ['1200x1601', 'scan', '1199x1600', 'scan.jpg'],
  ['4000x4000', 'a.b.png', '1600x1600', 'a.b.jpg'],
])('%s %s → %s %s', async (size, name, newSize, newName) => {
  disk.set(uri, size);
  const copy = await downscaleForUpload({ uri, name, mimeType: 'image/png' });
  expect(copy).toMatchObject({ name: newName, mimeType: 'image/jpeg' });
  expect(disk.get(copy.uri)).toBe(newSize);
});

// Null stands for a missing file. The very same object must come back.
test.each(['1600x1200', '0x0', 'no size', null])('size %s is sent unchanged', async (size) => {
  if (size) disk.set(uri, size);
  else disk.clear();
  const photo = { uri, name: 'notice.png', mimeType: 'image/png' };
  expect(await downscaleForUpload(photo)).toBe(photo);
});

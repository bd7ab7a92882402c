/*
 * Runs adoptions against an in-memory disk and looks at both the result and the files left behind,
 * because a photo that nobody waits for must not leave a copy.
 */
import { beforeEach, expect, test } from 'vitest';
import { disk } from '@/data/platform/__mocks__/fileSystem';
import { createPhotoAdoption } from './createPhotoAdoption';

beforeEach(() => disk.clear());

function shared(name: string) {
  const uri = `file:///cache/${name}`;
  disk.set(uri, name);
  return { uri, name, mimeType: 'image/jpeg' };
}

test('of two photos only the newer one is shown, and only its copy stays', async () => {
  const { adopt } = createPhotoAdoption();
  // Both calls take their number before either copy is ready: `a.jpg` gets 1 and `b.jpg` 2. When
  // the first copy finishes, 1 is no longer the newest, so it is deleted.
  const [older, newer] = await Promise.all([adopt(shared('a.jpg')), adopt(shared('b.jpg'))]);
  expect(older).toBeNull();
  expect(newer?.uri).toMatch(/\/shared-\w{16}\.jpg$/);
  // The content `b.jpg` shows whose copy it is. Both originals are gone too.
  expect([...disk]).toEqual([[newer?.uri, 'b.jpg']]);
});

test('a copy that is ready after the chat has gone is deleted', async () => {
  const { adopt, abandon } = createPhotoAdoption();
  const copying = adopt(shared('a.jpg'));
  // Comes before the `await` on purpose, so that the number changes while the copy is still being
  // made.
  abandon();
  expect([await copying, disk.size]).toEqual([null, 0]);
});

// The same address comes back when copying fails, so nothing counts as a copy and nothing is
// deleted.
test('a photo that cannot be copied goes on as it is', async () => {
  const photo = { uri: 'content://media/7', name: '7.jpg', mimeType: 'image/jpeg' };
  expect(await createPhotoAdoption().adopt(photo)).toEqual(photo);
});

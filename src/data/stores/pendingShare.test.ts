import { disk } from '../platform/__mocks__/fileSystem';
import { adoptSharedFile } from '../platform/localFiles';
import {
  clearPendingShare,
  offerShare,
  type Share,
  shareFromIntent,
  takeShare,
} from './pendingShare';

const photo = (uri: string): Share => ({
  kind: 'photo',
  photo: { uri, name: 'a.jpg', mimeType: 'image/jpeg' },
});
const OURS = 'file:///cache/shared-1.jpg';
const THEIRS = 'file:///storage/emulated/0/DCIM/anniversary.jpg';

test.each([
  ['a picture beats its caption', { files: [image('a.jpg')], text: 'смотри' }, photo('/a')],
  [
    'a document leaves its link',
    { files: [{ path: '/b', mimeType: 'application/pdf' }], text: ' ', webUrl: ' https://a.ru ' },
    { kind: 'text', text: 'https://a.ru' },
  ],
  ['a long text is cut after trimming', { text: ` ${'а'.repeat(9000)}` }, cut('а'.repeat(8192))],
  ['nothing usable', { text: ' ' }, null],
  [
    'a name that no address may hold',
    { files: [image('a.jpg', 'file:///a#b/50% [2].jpg')] },
    photo('file:///a%23b/50%25%20%5B2%5D.jpg'),
  ],
  [
    'an address of another app’s',
    { files: [image('a.jpg', 'content://a/50%25')] },
    photo('content://a/50%25'),
  ],
])('%s', (_name, intent, share) => {
  expect(shareFromIntent(intent)).toEqual(share);
});

test('a photo we no longer need is deleted when it is our copy, never from the gallery', () => {
  disk.set(OURS, '').set(THEIRS, '');
  offerShare(photo(OURS));
  offerShare(photo(OURS));
  expect(disk.has(OURS)).toBe(true);
  offerShare(photo(THEIRS));
  clearPendingShare();
  expect([...disk.keys()]).toEqual([THEIRS]);
  expect(takeShare()).toBeNull();
});

test('a shared photo is adopted; what cannot be copied is used where it lies', async () => {
  disk.set(THEIRS, 'photo');
  const copy = await adoptSharedFile(THEIRS);
  expect(copy).toMatch(/^file:\/\/\/cache\/shared-[0-9a-f]{16}\.jpg$/);
  expect(disk.get(copy)).toBe('photo');
  expect(await adoptSharedFile('file:///gone.jpg')).toBe('file:///gone.jpg');
  expect(await adoptSharedFile('content://photo')).toBe('content://photo');
});

function image(fileName: string, path = '/a') {
  return { path, mimeType: 'image/jpeg', fileName };
}
function cut(text: string): Share {
  return { kind: 'text', text };
}

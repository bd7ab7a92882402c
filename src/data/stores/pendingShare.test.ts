/*
 * Runs shares through receiving, copying and taking, against an in-memory `disk` whose keys are
 * file URIs. Most tests look at two results: what `takeShare` hands over, and which files are left
 * on `disk`. The pending share is module state, so each test takes or clears it before it ends.
 */
import { disk } from '../platform/__mocks__/fileSystem';
import { actionToast, hideActionToast } from './actionToast';
import { clearPendingShare, offerShare, receiveShare, type Share, takeShare } from './pendingShare';

const photo = (uri: string): Share => ({
  kind: 'photo',
  photo: { uri, name: 'a.jpg', mimeType: 'image/jpeg' },
});
const BREAD = { kind: 'text', text: 'купить хлеб' } as const;
const OURS = 'file:///cache/shared-1.jpg';
const THEIRS = 'content://documents/primary%3ADownload%2Fa.jpg';
/**
 * A matcher instead of a string, because the name of a copy has 16 hex digits that differ from run
 * to run.
 */
const COPY = expect.stringMatching(/^file:\/\/\/cache\/shared-[0-9a-f]{16}\.jpg$/);

beforeEach(() => {
  disk.clear();
  disk.set(THEIRS, 'photo');
  hideActionToast();
});

// The long text starts with a space: cutting before trimming would leave 8191 letters instead of
// 8192.
test.each([
  ['a picture beats its caption', { files: [image()], text: 'смотри' }, photo(COPY)],
  [
    'a document leaves its link',
    { files: [{ ...image(), mimeType: 'application/pdf' }], text: ' https://a.ru ' },
    { kind: 'text', text: 'https://a.ru' },
  ],
  [
    'a long text is cut after trimming',
    { text: ` ${'а'.repeat(9000)}` },
    { kind: 'text', text: 'а'.repeat(8192) },
  ],
  ['nothing usable', { text: ' ' }, null],
])('what is taken from a share: %s', async (_name, shared, share) => {
  await receiveShare(shared);
  expect(takeShare()).toEqual(share);
});

test.each([
  ['only its app may read where it lies', '/storage/emulated/0/Download/a.jpg', THEIRS],
  [
    'the phone has copied it for us',
    '/cache/№1 [2] 50%?.jpg',
    'file:///cache/%E2%84%961%20%5B2%5D%2050%25%3F.jpg',
  ],
])('a shared photo is copied into the app’s cache: %s', async (_name, filePath, readable) => {
  disk.clear();
  // The photo lies at this one address, so the copy succeeds only if the file is read from there.
  // In the second row, that takes a path whose special characters are percent-encoded.
  disk.set(readable, 'photo');
  await receiveShare({ files: [image(filePath)] });
  expect(takeShare()).toEqual(photo(COPY));
  // The phone's copy in the second row must be gone afterwards. The other app's file may stay, so
  // it is filtered out.
  expect([...disk.keys()].filter((uri) => uri !== THEIRS)).toEqual([COPY]);
});

test('an unreadable photo shows a toast and does not replace the pending share', async () => {
  offerShare(BREAD);
  disk.clear();
  await receiveShare({ files: [image()] });
  expect(actionToast()?.text).toBe('Не получилось открыть фото — попробуй ещё раз');
  expect(takeShare()).toEqual(BREAD);
});

test.each([
  ['a newer share has come', () => receiveShare({ text: BREAD.text }), BREAD],
  ['the member has gone', clearPendingShare, null],
])('a photo is dropped when %s while it was copied', async (_name, meanwhile, left) => {
  // Not awaited, so that `meanwhile` raises `arrivals` during the copying. The photo's number is
  // then out of date, and its finished copy is deleted instead of offered.
  const copying = receiveShare({ files: [image()] });
  await meanwhile();
  await copying;
  expect(takeShare()).toEqual(left);
  expect([...disk.keys()]).toEqual([THEIRS]);
});

test('a photo that is no longer needed is deleted only if it is the app’s own copy', () => {
  disk.set(OURS, '');
  offerShare(photo(OURS));
  // Offering the same file again must not delete it, although it replaces a pending photo.
  offerShare(photo(OURS));
  expect(disk.has(OURS)).toBe(true);
  offerShare(photo(THEIRS));
  clearPendingShare();
  expect([...disk.keys()]).toEqual([THEIRS]);
  expect(takeShare()).toBeNull();
});

/**
 * A function declaration is hoisted, so the tables above can call it while the module loads.
 */
function image(filePath = '/storage/emulated/0/Download/a.jpg') {
  return { contentUri: THEIRS, filePath, mimeType: 'image/jpeg', fileName: 'a.jpg' };
}

/*
 * Drives a photo session from shot or gallery to upload, against an in-memory disk that maps a
 * file's address to its size, such as 4000x3000. The upload is a mock that succeeds unless a test
 * says otherwise. The tests overlap calls on purpose, holding back a preparation or an answer
 * while something else happens. After each one the session is closed and the disk must be empty,
 * so a leaked file fails even a test about something else.
 */
import { ApiError } from '@/data/api/errors';
import { disk } from '@/data/platform/__mocks__/fileSystem';
import { photos } from '@/data/platform/photos';
import { showActionToast } from '@/data/stores/actionToast';
import type { SendMedia } from '../sendMediaOnce';
import { createPhotoSession } from './createPhotoSession';

vi.mock('@/data/stores/actionToast');

/**
 * The large size exceeds the limit of 1600 and is shrunk into a second file. The small one is used
 * as it is, so source and result share one address. Deletion differs between the two.
 */
const LARGE = '4000x3000';
const SMALL = '800x600';
const REFUSAL = new ApiError(503, 'Сервис отдыхает');

const send = vi.fn<SendMedia>();
let session: ReturnType<typeof createPhotoSession>;

// The spies on the photo library are undone and the default answer is restored, so answers queued
// by one test cannot reach the next.
beforeEach(() => {
  vi.restoreAllMocks();
  vi.mocked(showActionToast).mockClear();
  disk.clear();
  send.mockReset().mockResolvedValue({ messageId: 'm1' });
  session = createPhotoSession(send);
});

// However the sheet is closed, no file is left.
afterEach(() => {
  // close() spares a photo that is still being sent, so an upload has to be settled before its
  // test ends.
  session.close();
  expect([...disk.keys()]).toEqual([]);
});

const state = () => session.state.get();
const sent = () => send.mock.calls.map(([message]) => message);
/**
 * A timer fires after the promise callbacks already queued, so pending steps that wait for nothing
 * else have run by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

function fileOf(name: string, size: string) {
  const uri = `file:///cache/${name}`;
  disk.set(uri, size);
  return { uri, name, mimeType: 'image/png' };
}

function pick(name: string, size: string) {
  const { uri, mimeType } = fileOf(name, size);
  // Stubs one choice only. A later pick without a stub reaches the library's own function.
  vi.spyOn(photos, 'pick').mockResolvedValueOnce({ uri, fileName: name, mimeType });
  return session.pick();
}

/** Keeps the next photo in preparation until the returned function is called. */
function holdPreparation() {
  const { promise, resolve } = Promise.withResolvers<void>();
  const shrink = vi.spyOn(photos, 'shrinkToJpeg');
  // The one-time stub is used up by the time it calls the same function, so the inner call makes
  // the real copy. That copy is already on the disk while its result is held back, and an
  // abandoned preparation must delete it too.
  shrink.mockImplementationOnce(async (...asked) => {
    const copy = await photos.shrinkToJpeg(...asked);
    await promise;
    return copy;
  });
  return async () => {
    resolve();
    await settle();
  };
}

test('the shutter takes one picture at a time, and only its small copy stays', async () => {
  const shoot = vi.fn(async () => fileOf('shot', LARGE).uri);
  // The first call marks the session as shooting before it first waits, so the second returns
  // without touching the shutter.
  await Promise.all([session.takePicture({ shoot }), session.takePicture({ shoot })]);
  expect(shoot).toHaveBeenCalledTimes(1);
  expect(state().photo?.name).toMatch(/^photo-\d+\.jpg$/);
  // The long side goes from 4000 to 1600, a factor of 0.4, so 3000 becomes 1200. The original is
  // deleted once the copy exists.
  expect([...disk]).toEqual([[state().photo?.uri, '1600x1200']]);
});

test('the error of a failed shot stays until the next one succeeds', async () => {
  await session.takePicture({ shoot: () => Promise.reject(new Error('busy')) });
  expect(state().feedError).toBe('Не получилось снять — попробуй ещё раз');
  // The stub file is declared as PNG, but only its address is passed on: a shot is labelled as
  // JPEG by the session.
  await session.takePicture({ shoot: async () => fileOf('shot', SMALL).uri });
  expect(state()).toMatchObject({ feedError: null, photo: { mimeType: 'image/jpeg' } });
});

test('a gallery that fails shows an error, one that is cancelled picks nothing', async () => {
  vi.spyOn(photos, 'pick').mockRejectedValueOnce(new Error('gone'));
  await session.pick();
  expect(state().pickError).toBe('Не получилось открыть фото — попробуй ещё раз');
  // Nothing is stubbed this time, so the gallery returns no photo. The old error is cleared before
  // the gallery opens.
  await session.pick();
  expect(state()).toMatchObject({ pickError: null, photo: null });
});

describe.each([LARGE, SMALL])('while a photo of %s is prepared', (size) => {
  test.each([
    ['another is picked', () => pick('later.png', SMALL), 'later.png'],
    ['«Переснять» is pressed', () => session.retake(), undefined],
    ['the sheet closes', () => session.close(), undefined],
  ])('%s', async (_name, meanwhile, shown) => {
    const prepared = holdPreparation();
    void pick('earlier.png', size);
    // The earlier photo must reach its held preparation first. Otherwise it would be numbered
    // after the interruption and count as the latest.
    await settle();
    await meanwhile();
    await prepared();
    // The held photo finishes last but is dropped: a newer pick or a retake has raised the count,
    // and a closed sheet refuses it by its own flag.
    expect(state().photo?.name).toBe(shown);
    expect(disk.size).toBe(shown ? 1 : 0);
  });

  // On a slow phone, the photo can be seen and tapped before the sheet reports that it is open.
  test.each([
    ['once the sheet is open', () => session.open(), () => {}],
    ['even sooner', () => {}, () => session.open()],
  ])('a tap on «Отправить» %s sends a shared photo when ready', async (_when, before, after) => {
    const prepared = holdPreparation();
    const shared = fileOf('shared.png', size);
    // Replaces the session from the setup, so the final clean-up closes this one.
    session = createPhotoSession(send, shared);
    before();
    expect(state().photo).toBe(shared);
    // Both taps wait for the same preparation. The first to resume sets the sending flag, and the
    // second finds it and gives false.
    const taps = [session.send(), session.send()];
    after();
    await settle();
    expect(send).not.toHaveBeenCalled();

    await prepared();
    expect(await Promise.all(taps)).toEqual([true, false]);
    expect(sent().map(({ media }) => media.name)).toEqual([
      size === LARGE ? 'shared.jpg' : 'shared.png',
    ]);
  });
});

// The key is made when a photo is adopted, not when it is sent, so a repeated request can be
// recognised by the service.
test('retries keep the photo’s key, a new photo has its own, and 409 means delivered', async () => {
  send.mockRejectedValue(REFUSAL);
  await pick('first.png', SMALL);
  await session.send();
  expect(await session.send()).toBe(false);
  expect(state()).toMatchObject({ sending: false, sendError: 'Сервис отдыхает' });

  session.retake();
  await pick('second.png', SMALL);
  expect(state().sendError).toBeNull();
  send.mockRejectedValue(new ApiError(409, 'Уже пришло'));
  // The duplicate answer counts as success, so the file is deleted. The second tap sends nothing,
  // which leaves three requests in total.
  expect(await Promise.all([session.send(), session.send()])).toEqual([true, false]);

  const [first, again, second] = sent().map(({ payload }) => payload);
  expect(again).toEqual(first);
  expect(second?.externalId).not.toBe(first?.externalId);
  expect(disk.size).toBe(0);
});

test.each([true, false])('an upload outlives its sheet (succeeds: %s)', async (arrives) => {
  const answer = Promise.withResolvers<{ messageId: string }>();
  send.mockReturnValueOnce(answer.promise);
  await pick('notice.png', SMALL);
  const result = session.send();
  // send() has already raised its flag, so this late photo is prepared, refused and deleted
  // without replacing the one on its way.
  await pick('late.png', SMALL);
  session.close();
  expect([...disk.keys()]).toEqual(['file:///cache/notice.png']);

  // With the sheet gone, nobody would see the error in it, so a failure is reported by a toast and
  // the file is deleted.
  if (arrives) answer.resolve({ messageId: 'm1' });
  else answer.reject(REFUSAL);
  expect(await result).toBe(arrives);
  expect(disk.size).toBe(0);
  expect(vi.mocked(showActionToast).mock.calls).toEqual(
    arrives ? [] : [[{ text: 'Не отправлено · Сервис отдыхает' }]],
  );
});

import { apiErrorMessage } from '@/data/api/errors';
import { newExternalId } from '@/data/api/random';
import { reportNotSent } from '@/data/chat/reportNotSent';
import type { Shutter } from '@/data/platform/camera';
import type { LocalFile } from '@/data/platform/fileSystem';
import { removeLocalFile } from '@/data/platform/localFiles';
import { photos } from '@/data/platform/photos';
import { createStore } from '@/data/stores/createStore';
import { type SendMedia, sendMediaOnce } from '../sendMediaOnce';
import { downscaleForUpload, PHOTO_JPEG_QUALITY } from './downscale';

type PhotoState = {
  /** What the preview shows. */
  photo: LocalFile | null;
  /** Stays true after a success, until the sheet is gone. */
  sending: boolean;
  sendError: string | null;
  feedError: string | null;
  pickError: string | null;
};

const jpeg = (uri: string) => ({ uri, name: `photo-${Date.now()}.jpg`, mimeType: 'image/jpeg' });

/**
 * The photo of one camera sheet, from the shot to the chat. Every incoming file is the app's own
 * copy, and is deleted here as soon as it is replaced, sent or abandoned.
 */
export function createPhotoSession(send: SendMedia, initialPhoto: LocalFile | null = null) {
  const state = createStore<PhotoState>({
    photo: initialPhoto,
    sending: false,
    sendError: null,
    feedError: null,
    pickError: null,
  });
  /** Identifies the photo in the preview for the service. Null until the photo is prepared. */
  let externalId: string | null = null;
  /** Only the latest photo counts, whichever is prepared first. */
  let adoptions = 0;
  /** A shared photo is visible while it is still being prepared. */
  let preparing: Promise<void> | undefined;
  let isShooting = false;
  let isClosed = false;

  const show = (change: Partial<PhotoState>) => state.set({ ...state.get(), ...change });

  function deletePhoto() {
    const { photo } = state.get();
    if (photo) removeLocalFile(photo.uri);
  }

  async function adopt(source: LocalFile) {
    const mine = ++adoptions;
    const photo = await downscaleForUpload(source);
    if (photo.uri !== source.uri) removeLocalFile(source.uri);
    if (mine !== adoptions || isClosed || state.get().sending) return removeLocalFile(photo.uri);
    if (state.get().photo?.uri !== photo.uri) deletePhoto();
    externalId = newExternalId();
    show({ photo, sendError: null });
  }

  /** Called once when the sheet opens. On a slow phone, a tap on «Отправить» may come first. */
  function open() {
    if (initialPhoto && state.get().photo === initialPhoto) preparing ??= adopt(initialPhoto);
  }

  return {
    state,
    open,

    /** A photo that is being sent is kept until it has arrived or failed. */
    close() {
      isClosed = true;
      if (!state.get().sending) deletePhoto();
    },

    async takePicture(shutter: Shutter | null) {
      if (isShooting || !shutter) return;
      isShooting = true;
      try {
        const uri = await shutter.shoot(PHOTO_JPEG_QUALITY);
        if (!uri) return;
        show({ feedError: null });
        await adopt(jpeg(uri));
      } catch {
        show({ feedError: 'Не получилось снять — попробуй ещё раз' });
      } finally {
        isShooting = false;
      }
    },

    async pick() {
      show({ pickError: null });
      try {
        const picked = await photos.pick();
        if (!picked) return;
        const { uri, name, mimeType } = jpeg(picked.uri);
        await adopt({ uri, name: picked.fileName || name, mimeType: picked.mimeType || mimeType });
      } catch {
        show({ pickError: 'Не получилось открыть фото — попробуй ещё раз' });
      }
    },

    setFeedError: (feedError: string | null) => show({ feedError }),

    retake() {
      if (state.get().sending) return;
      adoptions += 1;
      externalId = null;
      deletePhoto();
      show({ photo: null, sendError: null, pickError: null });
    },

    /** Resolves to whether the photo has arrived, or is safe in the outbox. */
    async send(): Promise<boolean> {
      open();
      const meant = adoptions;
      if (!externalId) await preparing;
      const { photo, sending } = state.get();
      if (!photo || !externalId || sending || meant !== adoptions) return false;
      show({ sending: true, sendError: null });
      try {
        await sendMediaOnce(send, { payload: { externalId, kind: 'photo' }, media: photo });
        deletePhoto();
        return true;
      } catch (error) {
        if (isClosed) {
          deletePhoto();
          reportNotSent(error);
        }
        show({ sending: false, sendError: apiErrorMessage(error) });
        return false;
      }
    },
  };
}

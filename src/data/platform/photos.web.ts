/*
 * Picks, shrinks and shows photos with the browser's own means. A picked file is copied to the
 * cache, and its URI is what `shrinkToJpeg` and `usePhotoAddress` later open through `fileSystem`.
 */
import { useEffect, useState } from 'react';
import { drawJpeg } from './drawJpeg';
import { fileSystem } from './fileSystem';
import { keepInCache } from './keepInCache';
import type { photos as phone, usePhotoAddress as usePhoneAddress } from './photos';

export const photos: typeof phone = {
  async pick() {
    const file = await chooseFile();
    if (!file) return null;
    // People can change the picker's filter.
    if (!file.type.startsWith('image/')) throw new Error('это не фото');
    return { uri: await keepInCache(file), fileName: file.name, mimeType: file.type };
  },

  async shrinkToJpeg(photo, side, quality) {
    const image = await createImageBitmap(await fileSystem.openForForm(photo));
    try {
      // For side 1600, a 4000x3000 photo has scale 0.4 and becomes 1600x1200. A scale of 1 or more
      // means that it already fits.
      const scale = side / Math.max(image.width, image.height);
      if (scale >= 1) return null;
      const [width, height] = [Math.round(image.width * scale), Math.round(image.height * scale)];
      // Awaited here, or `finally` would close the bitmap while it is still being drawn.
      return await drawJpeg(image, { width, height }, quality);
    } finally {
      image.close();
    }
  },
};

const chooseFile = () =>
  new Promise<File | undefined>((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = 'image/*';
    // Closing the picker without a choice leaves no file, so this resolves to undefined and `pick`
    // returns null.
    input.onchange = input.oncancel = () => resolve(input.files?.[0]);
    input.click();
  });

/** The app's files are in IndexedDB, so an image needs a `blob:` URL. */
export const usePhotoAddress: typeof usePhoneAddress = (photo) => {
  const [address, setAddress] = useState<string | null>(null);

  useEffect(() => {
    let isShown = true;
    const opening = fileSystem.openForForm(photo).then(URL.createObjectURL, () => null);
    void opening.then((opened) => isShown && setAddress(opened));
    // The URL is revoked through the promise, so one that is created only after unmounting is
    // released too.
    return () => {
      isShown = false;
      void opening.then((opened) => opened && URL.revokeObjectURL(opened));
    };
  }, [photo]);

  return address;
};

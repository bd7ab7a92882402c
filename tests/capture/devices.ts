import type { Page } from '@playwright/test';
import { chatHistoryResponseSchema } from '@/contracts/chat/requests';
import type { FamilyService } from '../familyService';

export const SEND = { path: '/chat/messages', method: 'POST' };

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

export const allowDevices = (page: Page) =>
  page.context().grantPermissions(['microphone', 'camera']);

/** Playwright permanently denies all permissions that aren't in the list. */
export const refuseDevices = (page: Page) => page.context().grantPermissions([]);

type Watched = { tracks: MediaStreamTrack[] };

/** Call it before the page opens. The returned function counts the devices in use. */
export async function watchDevices(page: Page) {
  await page.addInitScript(() => {
    const tracks: MediaStreamTrack[] = [];
    Object.assign(window, { tracks });
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices);
    navigator.mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted);
      tracks.push(...stream.getTracks());
      return stream;
    };
  });
  return () =>
    page.evaluate(
      () => (window as unknown as Watched).tracks.filter((t) => t.readyState === 'live').length,
    );
}

/** As if another app used the camera and the microphone. */
export const occupyDevices = (page: Page) =>
  page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () =>
      Promise.reject(new DOMException('Device in use', 'NotReadableError'));
  });

/** Moves the page's clock past the limit of ten minutes. */
export const speakToLimit = (page: Page) =>
  page.evaluate(() => {
    const now = Date.now;
    Date.now = () => now() + 600_900;
  });

/** Waits until the recording is long enough to be sent. */
export const speak = (page: Page) => page.getByLabel(/^Записано 0:(?!00)/).waitFor();

/** The stored recordings and photos, each opened as by a player or a viewer. */
export const keptMedia = (page: Page) =>
  page.evaluate(async () => {
    const settled = <Result>(request: IDBRequest<Result>) =>
      new Promise<Result>((resolve) => {
        request.onsuccess = () => resolve(request.result);
      });
    const database = await settled(indexedDB.open('tamiro'));
    const files: Blob[] = await settled(
      database.transaction('files').objectStore('files').getAll(),
    );
    database.close();

    async function open(file: Blob) {
      if (file.type.startsWith('image/')) {
        const { width, height } = await createImageBitmap(file);
        return { bytes: file.size, width, height };
      }
      const player = new OfflineAudioContext(1, 1, 8000);
      const sound = await player.decodeAudioData(await file.arrayBuffer());
      const isAudible = sound.getChannelData(0).some((sample) => Math.abs(sample) > 0.01);
      return { bytes: file.size, isAudible };
    }
    return Promise.all(files.map(open));
  });

/** Draws a school's notice of that size. Returns a data URL. */
export const drawNotice = (page: Page, width: number, height: number) =>
  page.evaluate(
    (size) => {
      const canvas = Object.assign(document.createElement('canvas'), size);
      const pen = canvas.getContext('2d') as CanvasRenderingContext2D;
      pen.fillStyle = '#E8E4DA';
      pen.fillRect(0, 0, size.width, size.height);
      pen.fillStyle = '#223';
      pen.textAlign = 'center';
      pen.font = `${size.width / 18}px serif`;
      ['Уважаемые родители!', 'Собрание 3 «Б» класса', 'в четверг в 18:30'].forEach((line, at) => {
        pen.fillText(line, size.width / 2, size.height * (0.35 + at / 10));
      });
      return canvas.toDataURL();
    },
    { width, height },
  );

/** Chooses such a notice in the file dialog that the button opens. */
export async function importNotice(page: Page, opener: string, width: number, height: number) {
  const address = await drawNotice(page, width, height);
  const buffer = Buffer.from(address.split(',')[1] ?? '', 'base64');
  await chooseFile(page, opener, { name: 'notice.png', mimeType: 'image/png', buffer });
  return buffer.length;
}

export async function chooseFile(
  page: Page,
  opener: string,
  file: { name: string; mimeType: string; buffer: Buffer },
) {
  const [chooser] = await Promise.all([
    page.waitForEvent('filechooser'),
    button(page, opener).click(),
  ]);
  await chooser.setFiles(file);
}

/** Waits for the first frame of the camera. */
export const aim = (page: Page) =>
  page.waitForFunction(() => (document.querySelector('video')?.readyState ?? 0) >= 2);

export async function shoot(page: Page) {
  await aim(page);
  await button(page, 'Сделать снимок').click();
  await button(page, 'Отправить').waitFor();
}

type Posted = {
  payload: { externalId: string; kind: string; durationSec?: number };
  media: { name: string; type: string; size: number };
};

export const postedMedia = async (service: FamilyService) =>
  (await service.requests(SEND.path, SEND.method)).map(({ body }) => body as Posted);

/** The recordings and photos in Анна's chat, oldest first. */
export async function mediaInChat(service: FamilyService) {
  const token = await service.client.signIn();
  const page = await service.client.read(chatHistoryResponseSchema, 'GET /chat/messages', {
    token,
  });
  return page.entries.flatMap((entry) =>
    entry.kind === 'user' && entry.inputType !== 'text' ? [entry.inputType] : [],
  );
}

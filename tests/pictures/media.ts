/*
 * Describes screenshots of recording a voice message and of adding a photo, taken on the lists
 * route by someone signed in. A picture is a name plus a row of small steps that run one after
 * another on the open screen, so the order of the steps is the scenario. Steps that prepare the
 * devices or add a fault stand before the tap that meets them. The two places where a voice can be
 * recorded share one set of pictures and differ in the taps that open them.
 */
import type { Page } from '@playwright/test';
import {
  aim,
  allowDevices,
  button,
  chooseFile,
  importNotice,
  occupyDevices,
  refuseDevices,
  SEND,
  speak,
  speakToLimit,
} from '../capture/devices';
import type { FamilyService } from '../familyService';
import { signIn } from '../people';
import type { Picture } from './picture';

type Step = (page: Page, service: FamilyService) => Promise<unknown>;

function picture(name: string, ...steps: Step[]): Picture {
  return {
    name,
    route: '/lists',
    before: signIn,
    // The steps run in sequence, not in parallel, because a later one needs what an earlier one
    // opened or prepared.
    async after(page, service) {
      for (const step of steps) await step(page, service);
    },
  };
}

const press =
  (name: string): Step =>
  (page) =>
    button(page, name).click();

const done = press('Готово, отправить голосовое');
/**
 * Goes right before the sending tap, so that the fault is in place when the message leaves.
 */
const stall: Step = (_page, service) => service.spoil({ ...SEND, connection: 'stall' });
const refuse: Step = (_page, service) =>
  service.spoil({ ...SEND, status: 429, message: 'Слишком много сообщений — подожди минуту' });

/** The permission dialog stays open. */
const keepAsking: Step = (page) =>
  page.evaluate(() => {
    // The promise never settles, so the app goes on waiting for an answer. This has to happen
    // before the panel asks for the microphone, hence before the opening taps.
    navigator.mediaDevices.getUserMedia = () => new Promise(() => {});
  });

/** «Отправлено» would close before the screenshot, so its timer gets longer. */
const holdPause: Step = (page) =>
  page.evaluate(() => {
    // The real function is saved first, or the replacement would call itself. A delay of 900
    // becomes 60 seconds, while one of 300 stays 300. Timers that are already running keep their
    // delay.
    const wait = window.setTimeout;
    Object.assign(window, {
      setTimeout: (run: () => void, ms: number) => wait(run, ms === 900 ? 60_000 : ms),
    });
  });

const voicePictures = (place: string, ...open: Step[]) => {
  const record = [allowDevices, ...open, speak];
  return [
    picture(`${place}: preparing`, keepAsking, ...open),
    picture(`${place}: recording`, ...record),
    picture(`${place}: limit`, ...record, speakToLimit),
    picture(`${place}: sending`, ...record, stall, done),
    picture(`${place}: sent`, ...record, holdPause, done),
    picture(`${place}: refused`, ...record, refuse, done),
    picture(`${place}: no microphone`, refuseDevices, ...open),
  ];
};

const openCamera = press('Фото или скриншот');
const notice: Step = (page) => importNotice(page, 'Выбрать фото', 1200, 1600);
const letter: Step = (page) =>
  chooseFile(page, 'Выбрать фото', {
    name: 'letter.txt',
    mimeType: 'text/plain',
    buffer: Buffer.from('Привет'),
  });

/** The voice panel and the camera, with the browser's fake devices. */
export const mediaPictures: Picture[] = [
  ...voicePictures('voice panel', press('Сказать голосом')),
  ...voicePictures('voice in the line', press('Спроси Тамиро'), press('Голос')),
  picture('camera: permission', openCamera),
  picture('camera: denied', refuseDevices, openCamera),
  picture('camera: no photo', openCamera, letter),
  picture('camera: feed', allowDevices, openCamera, aim),
  picture('camera: busy', allowDevices, occupyDevices, openCamera),
  picture('camera: preview', openCamera, notice),
  picture('camera: sending', openCamera, notice, stall, press('Отправить')),
  picture('camera: refused', openCamera, notice, refuse, press('Отправить')),
];

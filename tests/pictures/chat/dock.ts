/*
 * Lists the pictures of the lower part of the chat and of the user's own bubbles. The input scenes
 * start from one answered greeting and then bring the dock into a state through the page: a held
 * or refused send, a recording, a missing microphone, something shared. The bubble scenes skip the
 * dock and place messages directly, either in the stored history or in the outbox.
 */
import type { OutboxItem } from '../../../src/data/offline/outbox';
import { allowDevices, refuseDevices, SEND, speak } from '../../capture/devices';
import { inList, leaveInOutbox, sharePhoto, shareText, YESTERDAY } from '../../chat/dock';
import { MESSAGES } from '../../chat/room';
import { holdAnswers } from '../../holdAnswers';
import type { Picture } from '../picture';
import { conversation } from './conversation';

const NOTICE =
  'Уважаемые родители! В четверг в 18:30 состоится родительское собрание 3 «Б» класса, кабинет 214. ' +
  'Просим принести сменную обувь и сдать по 1500 рублей на экскурсию в Политехнический музей.';

/**
 * With nothing said the chat shows its welcome, so the input scenes begin with a greeting.
 */
const said = ['Привет'];

/**
 * Builds the part of an outbox item that voice and photo share. The cast is needed because the
 * payload is typed only as an object; the caller adds the state.
 */
const media = (payload: object) =>
  ({ kind: 'media', payload, media: { uri: 'data:,x', name: 'x' } }) as Partial<OutboxItem>;

export const dockPictures: Picture[] = [
  conversation('welcome', {}),
  conversation('welcome, a phrase tried', {
    after: async ({ page, press }) => {
      await page.getByRole('tab', { name: 'Пример 3' }).click();
      await press(/^Попробовать/);
    },
  }),
  conversation('input, starter chips', { said }),
  conversation('input, answer chips', { said: ['Встреча с классным в пятницу'] }),
  conversation('input, slow network', {
    said,
    after: async (room) => {
      // The greeting was answered before the chat opened, so holding answers here leaves just the
      // notice on its way.
      await holdAnswers(room.page, MESSAGES);
      await room.send(NOTICE);
      await inList(room, 'отправляю').waitFor();
    },
  }),
  conversation('input, refused', {
    said,
    after: async (room, service) => {
      const message = 'Слишком много сообщений подряд — подожди минуту и попробуй ещё раз';
      // `SEND` is spread first, so the status and message given here win over any of its own.
      await service.spoil({ ...SEND, status: 429, message });
      await room.send(NOTICE);
    },
  }),
  conversation('input, recording', {
    said,
    after: async ({ page, press }) => {
      // The devices must be allowed before the press that starts the recording, and `speak` needs
      // a recording that is already running.
      await allowDevices(page);
      await press('Голосовое сообщение');
      await speak(page);
    },
  }),
  conversation('input, no microphone', {
    said,
    after: async ({ page, press }) => {
      // Refused before the press, since that is when the microphone is asked for.
      await refuseDevices(page);
      await press('Голосовое сообщение');
    },
  }),
  conversation('input, a shared text', { said, after: (room) => shareText(room, NOTICE) }),
  conversation('input, a shared photo', { said, after: sharePhoto }),
  conversation('bubbles, stored', {
    // Covers the kinds and states that a stored message can show: 75 seconds is a voice message of
    // 1:15, the empty text belongs to a failed one, and the repeated word makes 60 letters with no
    // place to break.
    before: ({ give }) =>
      give(
        { text: NOTICE, forwarded: true },
        { text: 'Купи хлеба', inputType: 'voice', durationSec: 75, status: 'REJECTED' },
        { text: '', inputType: 'voice', status: 'FAILED' },
        { text: 'Расписание кружка', inputType: 'photo', status: 'AWAITING_CLARIFICATION' },
        { text: `https://school.example/${'raspisanie'.repeat(6)}`, status: 'ANSWERED' },
      ),
  }),
  conversation('bubbles, a forwarded one unfolded', {
    before: ({ give }) => give({ text: NOTICE, forwarded: true }),
    // The bubble is given folded; pressing its heading unfolds the whole notice.
    after: ({ press }) => press(/^Переслано/),
  }),
  conversation('bubbles, queued', {
    before: async (room) => {
      // Held before the outbox is filled, so that an attempt to send a waiting message gets no
      // answer that would change its state.
      await holdAnswers(room.page, MESSAGES);
      await leaveInOutbox(room, [
        { text: 'Окулист завтра в 10', state: 'waiting', createdAt: YESTERDAY },
        { text: 'Купить хлеб', state: 'failed', error: 'Сообщение слишком длинное, сократи его' },
        { text: 'Уже у Тамиро', state: 'sent', serverMessageId: 'not-fetched-yet' },
        { text: 'Нет, в 11', state: 'waiting' },
        { ...media({ kind: 'voice', durationSec: 600 }), state: 'waiting' },
        { ...media({ kind: 'photo' }), state: 'waiting' },
      ]);
    },
  }),
];

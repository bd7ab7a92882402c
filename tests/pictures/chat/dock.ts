import type { Page } from '@playwright/test';
import type { ChatUserEntry } from '../../../src/contracts/chat/entries';
import type { OutboxItem } from '../../../src/data/offline/outbox';
import { allowDevices, button, refuseDevices, SEND, speak } from '../../capture/devices';
import {
  inList,
  input,
  leaveInOutbox,
  type Newcomer,
  sharePhoto,
  shareText,
  signInNewcomer,
  write,
} from '../../chat/dock';
import type { Picture } from '../picture';

const NOTICE =
  'Уважаемые родители! В четверг в 18:30 состоится родительское собрание 3 «Б» класса, кабинет 214. ' +
  'Просим принести сменную обувь и сдать по 1500 рублей на экскурсию в Политехнический музей.';

type Prepare = (page: Page, member: Newcomer) => Promise<unknown>;

const picture = (name: string, prepare?: Prepare, after?: Picture['after']): Picture => ({
  name: `chat dock ${name}`,
  route: '/chat',
  before: async (page, service) => {
    const member = await signInNewcomer(page, service);
    await prepare?.(page, member);
  },
  async after(page, service) {
    await input(page).waitFor();
    await after?.(page, service);
  },
});

const greeted: Prepare = (_page, { ask }) => ask('Привет');

/** Forwarded messages and transcripts come from the messenger, which isn't here. */
const withHistory =
  (messages: Partial<ChatUserEntry>[]): Prepare =>
  (page) => {
    const entries = messages.map((message, at) => ({
      kind: 'user',
      id: `message-${at}`,
      inputType: 'text',
      text: '',
      status: 'CONFIRMED',
      createdAt: new Date().toISOString(),
      ...message,
    }));
    const headers = { 'Access-Control-Allow-Origin': '*' };
    return page.route('**/chat/messages', (route) =>
      route.fulfill({ headers, json: { entries, nextCursor: null } }),
    );
  };

const media = (payload: object) =>
  ({ kind: 'media', payload, media: { uri: 'data:,x', name: 'x' } }) as Partial<OutboxItem>;

const forwarded = withHistory([{ text: NOTICE, forwarded: true }]);

export const dockPictures: Picture[] = [
  picture('welcome'),
  picture('welcome tried', undefined, async (page) => {
    await page.getByRole('tab', { name: 'Пример 3' }).click();
    await page.getByRole('button', { name: /^Попробовать/ }).click();
  }),
  picture('starter chips', greeted),
  picture('answer chips', (_page, { ask }) => ask('Стоматолог завтра')),
  picture('slow', greeted, async (page, service) => {
    await service.spoil({ ...SEND, connection: 'stall' });
    await write(page, NOTICE);
    await inList(page, 'отправляю').waitFor();
  }),
  picture('refused', greeted, async (page, service) => {
    const message = 'Слишком много сообщений подряд — подожди минуту и попробуй ещё раз';
    await service.spoil({ ...SEND, status: 429, message });
    await write(page, NOTICE);
  }),
  picture('recording', greeted, async (page) => {
    await allowDevices(page);
    await button(page, 'Голосовое сообщение').click();
    await speak(page);
  }),
  picture('no microphone', greeted, async (page) => {
    await refuseDevices(page);
    await button(page, 'Голосовое сообщение').click();
  }),
  picture('shared text', greeted, (page) => shareText(page, NOTICE)),
  picture('shared photo', greeted, sharePhoto),
  picture(
    'bubbles',
    withHistory([
      { text: NOTICE, forwarded: true },
      { inputType: 'voice', durationSec: 75, text: 'Купи хлеба', status: 'REJECTED' },
      { inputType: 'voice', status: 'FAILED' },
      { inputType: 'photo', text: 'Расписание кружка', status: 'AWAITING_CLARIFICATION' },
      { text: `https://school.example/${'raspisanie'.repeat(6)}`, status: 'ANSWERED' },
    ]),
  ),
  picture('forwarded unfolded', forwarded, (page) =>
    page.getByRole('button', { name: /^Переслано/ }).click(),
  ),
  picture('queued', async (page, member) => {
    await page.route('**/chat/messages', (route) =>
      route.request().method() === 'POST' ? undefined : route.continue(),
    );
    await leaveInOutbox(page, member, [
      { text: 'Окулист завтра в 10', state: 'waiting', createdAt: Date.now() - 86_400_000 },
      { text: 'Купить хлеб', state: 'failed', error: 'Сообщение слишком длинное, сократи его' },
      { text: 'Уже у Тамиро', state: 'sent', serverMessageId: 'not-fetched-yet' },
      { text: 'Нет, в 11', state: 'waiting' },
      { ...media({ kind: 'voice', durationSec: 600 }), state: 'waiting' },
      { ...media({ kind: 'photo' }), state: 'waiting' },
    ]);
  }),
];

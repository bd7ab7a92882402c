/*
 * Tests how the outbox is emptied: what triggers sending, how long failed messages wait, in which
 * order messages leave and when they are dropped from the outbox. The outbox, the connectivity
 * state and the sender are real, while the API and the file system are mocked and time is fake.
 * Tests queue messages, start the sender, move the clock or the connection, and then compare
 * `states()`, what the outbox holds, with `heard()`, the ids the service was asked to accept.
 */
import { QueryClient, QueryObserver } from '@tanstack/react-query';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { ApiError } from '../api/errors';
import { chatHistoryKey } from '../cache/kinds';
import { noteRequestFailed, noteServerReached, resetConnectivity } from '../offline/connectivity';
import {
  clearOutbox,
  loadOutbox,
  type Message,
  outboxItems,
  queueMedia,
  queueText,
} from '../offline/outbox';
import { disk, fileSystem } from '../platform/__mocks__/fileSystem';
import { sendOutboxItem } from './post';
import { sendOrQueue } from './sendOrQueue';
import { sendWaitingMessages } from './sendWaitingMessages';

vi.mock('../errors/reporting');
vi.mock('../api');

const service = vi.mocked(api);
/**
 * Status 0 stands for no response at all, unlike a 503, which proves that the service was reached.
 */
const SILENCE = new ApiError(0, '');
/**
 * The tests use the externalId as the messageId, so a history entry with the id 1 matches the
 * queued message 1.
 */
const answer = (messageId: string) => ({
  messageId,
  duplicate: false,
  clarificationAnswer: false,
});
const states = () => outboxItems().map(({ externalId, state }) => `${externalId} ${state}`);
const heard = () => service.sendChatMessage.mock.calls.map(([, { externalId }]) => externalId);
/**
 * Moves no time, but lets pending promises and timers that are already due run.
 */
const settle = () => vi.advanceTimersByTimeAsync(0);

let client: QueryClient;
let stop = () => {};
const start = () => {
  client = new QueryClient({ defaultOptions: { queries: { retry: false } } });
  stop = sendWaitingMessages({ client, memberId: 'anna', timezone: 'Europe/Moscow' });
};

beforeEach(async () => {
  // It is noon in Moscow, so the hour that some tests let pass stays within one day for `dayOf`.
  vi.useFakeTimers({ now: Date.parse('2026-04-03T09:00:00Z') });
  vi.resetAllMocks();
  service.sendChatMessage.mockImplementation(async (_token, { externalId }) => answer(externalId));
  vault.set('tamiro.session-token', 'token');
  disk.clear();
  clearOutbox();
  resetConnectivity();
  // Some tests queue messages before `start`, which is what loads the outbox otherwise.
  await loadOutbox('anna');
});
afterEach(() => {
  stop();
  vi.useRealTimers();
});

test('messages left by an earlier run are sent, and leave the outbox once the chat has them', async () => {
  for (const id of ['1', '2']) queueText('anna', { externalId: id, text: id });
  start();
  const history = { entries: [{ kind: 'user', id: '1' }], nextCursor: null };
  const chat = new QueryObserver(client, {
    queryKey: chatHistoryKey('anna'),
    queryFn: async () => ({ pages: [history], pageParams: [null] }),
  });
  const leaveChat = chat.subscribe(() => {});
  await vi.advanceTimersByTimeAsync(10);
  expect(heard()).toEqual(['1', '2']);
  // The history has only entry 1. Message 2 was sent too, but stays until a fetched page contains
  // it.
  expect(states()).toEqual(['2 sent']);
  leaveChat();
});

test('sending is retried 15 s after a 503, or as soon as an unreachable service responds', async () => {
  service.sendChatMessage.mockRejectedValueOnce(new ApiError(503, ''));
  start();
  queueText('anna', { externalId: '1', text: '1' });
  // One millisecond short of the 15 s, to show that the retry comes neither earlier nor later.
  await vi.advanceTimersByTimeAsync(14_999);
  expect(states()).toEqual(['1 waiting']);
  await vi.advanceTimersByTimeAsync(1);
  expect(states()).toEqual(['1 sent']);

  service.sendChatMessage.mockRejectedValueOnce(SILENCE);
  queueText('anna', { externalId: '2', text: '2' });
  // Without a response no retry is timed, so even a minute changes nothing. Only the reconnection
  // below starts the sender again.
  await vi.advanceTimersByTimeAsync(60_000);
  expect(states()).toEqual(['1 sent', '2 waiting']);
  noteServerReached();
  await settle();
  expect(states()).toEqual(['1 sent', '2 sent']);
});

test('after an offline start, messages are sent as soon as the connection is back', async () => {
  queueText('anna', { externalId: '1', text: '1' });
  service.sendChatMessage.mockRejectedValueOnce(SILENCE);
  start();
  // The open chat notices only after five seconds that there is no response.
  const chat = new QueryObserver(client, {
    queryKey: chatHistoryKey('anna'),
    queryFn: () => new Promise((_resolve, reject) => setTimeout(reject, 5000, SILENCE)),
  });
  const leaveChat = chat.subscribe(() => {});
  await vi.advanceTimersByTimeAsync(1000);
  // The flush is still waiting for the history's refetch, so this reconnection can't start another
  // one. The message goes out when the flush ends and the sender looks at the outbox again.
  noteServerReached();
  await vi.advanceTimersByTimeAsync(5000);
  expect(states()).toEqual(['1 sent']);
  leaveChat();
});

test('a message that keeps failing is retried ever less often and does not block the others', async () => {
  const began = Date.now();
  const tries: number[] = [];
  service.sendChatMessage.mockImplementation(async (_token, { externalId }) => {
    if (externalId !== 'photo') return answer(externalId);
    tries.push((Date.now() - began) / 1000);
    throw new ApiError(500, '');
  });
  start();
  for (const id of ['photo', 'its caption']) queueText('anna', { externalId: id, text: id });
  await vi.advanceTimersByTimeAsync(14_999);
  // The first failure holds back the caption as well. It is sent only after the photo has failed a
  // second time, at 15 s.
  expect(states()).toEqual(['photo waiting', 'its caption waiting']);
  await vi.advanceTimersByTimeAsync(1);
  expect(states()).toEqual(['photo waiting', 'its caption sent']);

  await vi.advanceTimersByTimeAsync(3600_000);
  // The waits double: 15, 30, 60 and 120 s.
  expect(tries.slice(0, 5)).toEqual([0, 15, 45, 105, 225]);
  expect(tries.length).toBeLessThan(12);
  // The photo is still waiting at this point, and a new message must get through all the same.
  const message = { kind: 'text', externalId: 'now', text: 'now' } as const;
  const post = () => sendOutboxItem(message, 'token');
  expect(await sendOrQueue({ memberId: 'anna', message, post })).toMatchObject({
    messageId: 'now',
  });
});

test('after a 429, a message waits for the requested time, even if the connection changes', async () => {
  // The third argument is the wait that the service asks for, in seconds.
  service.sendChatMessage.mockRejectedValueOnce(new ApiError(429, '', 3600));
  start();
  for (const id of ['1', '2']) queueText('anna', { externalId: id, text: id });
  await settle();
  expect(states()).toEqual(['1 waiting', '2 sent']);
  // Losing and regaining the connection ends the delays that the app chose itself, but must not
  // shorten this one.
  noteRequestFailed(SILENCE);
  noteServerReached();
  await vi.advanceTimersByTimeAsync(3599_000);
  expect(heard()).toEqual(['1', '2']);
  await vi.advanceTimersByTimeAsync(1000);
  expect(heard()).toEqual(['1', '2', '1']);
});

test('a recording whose file is gone fails without blocking the next message', async () => {
  disk.set('file:///cache/voice.m4a', 'звук');
  // Offline, the sender leaves the outbox alone until noteServerReached below.
  noteRequestFailed(SILENCE);
  await queueMedia('anna', {
    payload: { externalId: 'voice', kind: 'voice', durationSec: 1 },
    media: { uri: 'file:///cache/voice.m4a', name: 'voice.m4a', mimeType: 'audio/mp4' },
  });
  queueText('anna', { externalId: '2', text: '2' });
  // Deletes the outbox's copy. The original in the cache is still there, but isn't what gets sent.
  disk.delete('file:///documents/offline/outbox-media/voice-voice.m4a');
  // The real function is needed here: a mock would never touch the file and so wouldn't notice
  // that it is gone.
  const { chat } = await vi.importActual<typeof import('../api/chat')>('../api/chat');
  service.sendChatMedia.mockImplementation(chat.sendChatMedia);

  start();
  noteServerReached();
  await settle();
  expect(outboxItems()).toMatchObject([
    { externalId: 'voice', state: 'failed', error: 'Не удалось отправить' },
    { externalId: '2', state: 'sent' },
  ]);
});

test('a photo that is still being copied into the outbox is not overtaken by later messages', async () => {
  // Copying takes 500 ms, which leaves time for the next message to be written meanwhile.
  vi.spyOn(fileSystem, 'copy').mockImplementationOnce(
    () => new Promise((resolve) => setTimeout(resolve, 500)),
  );
  // Routes media through the text mock, so that `heard()` gives one common order for both kinds.
  service.sendChatMedia.mockImplementation((token, { externalId }) =>
    service.sendChatMessage(token, { externalId, text: '' }),
  );
  const write = (message: Message) =>
    sendOrQueue({ memberId: 'anna', message, post: (token) => sendOutboxItem(message, token) });
  start();

  // None of the three is awaited: each has to be handed over while the one before is still
  // pending.
  void write({ kind: 'text', externalId: 'before', text: 'Вот расписание' });
  void write({
    kind: 'media',
    externalId: 'photo',
    payload: { externalId: 'photo', kind: 'photo' },
    media: { uri: 'file:///cache/photo.jpg', name: 'photo.jpg', mimeType: 'image/jpeg' },
  });
  void write({ kind: 'text', externalId: 'after', text: 'Только среду' });
  await vi.advanceTimersByTimeAsync(1000);
  expect(heard()).toEqual(['before', 'photo', 'after']);
});

test('nothing more is sent after the member has signed out', async () => {
  start();
  // Stops before the outbox has finished loading, so the first attempt, which follows the loading,
  // must also find the sender stopped.
  stop();
  queueText('anna', { externalId: '1', text: '1' });
  await vi.advanceTimersByTimeAsync(60_000);
  expect(heard()).toEqual([]);
});

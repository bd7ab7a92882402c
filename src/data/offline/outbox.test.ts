/*
 * Plays out message histories on a mocked disk: messages enter the outbox through `queueText`,
 * `queueMedia` or `sendOrQueue`, are mirrored in a JSON file, and leave through a flush followed
 * by pruning, or by removal. A restart discards the memory and reads that file again, which shows
 * what was really stored. The modules keep their state between tests, so the disk is emptied and
 * the outbox reopened before each one, and a direct send has to settle before its test ends.
 */
import type { ChatSendResponse } from '@/contracts/chat/requests';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { ApiError, apiErrorMessage } from '../api/errors';
import { sendOrQueue } from '../chat/sendOrQueue';
import { disk, fileSystem } from '../platform/__mocks__/fileSystem';
import { flushOutbox } from './flushOutbox';
import {
  clearOutbox,
  loadOutbox,
  type Message,
  type OutboxItem,
  outboxItems,
  pruneSent,
  pruneSentWithoutId,
  queueMedia,
  queueText,
  removeOutboxItem,
  retryOutboxItem,
} from './outbox';

const FILE = 'file:///documents/offline/chat-outbox.json';
const NO_ANSWER = new ApiError(0, 'Нет связи');

const text = (externalId: string) => ({ externalId, text: externalId });
const states = () => outboxItems().map(({ externalId, state }) => `${externalId} ${state}`);

/** Restarts the app: memory is lost, files stay. */
const restart = async (memberId = 'anna') => {
  // `loadOutbox` returns early if the owner is unchanged, so without clearing first it wouldn't
  // read the file again.
  clearOutbox();
  await loadOutbox(memberId);
};

/**
 * Only a message with `createdAt` 0 falls on another day: `now` is 1, so `dayOf` gives `today` for
 * it and for any real timestamp, but «раньше» for 0.
 */
const flush = (send: (item: OutboxItem) => Promise<{ messageId: string }>, today = 'понедельник') =>
  flushOutbox({ memberId: 'anna', send, dayOf: (at) => (at ? today : 'раньше'), now: () => 1 });

/** A service that accepts every message and records their order. */
const listener = () => {
  const heard: string[] = [];
  const send = async ({ externalId }: { externalId: string }) => {
    heard.push(externalId);
    return { messageId: `id-${externalId}` };
  };
  return { heard, send };
};

beforeEach(async () => {
  vault.set('tamiro.session-token', 'token');
  disk.clear();
  await restart();
});
afterEach(() => vi.restoreAllMocks());

test('queued messages survive a restart and go out once, in order', async () => {
  for (const id of ['1', '2', '3']) queueText('anna', text(id));
  queueText('anna', text('2'));
  await restart();
  await restart();

  const { heard, send } = listener();
  expect(await flush(send)).toBe('done');
  expect(await flush(send)).toBe('done');
  expect(heard).toEqual(['1', '2', '3']);
});

/** Anna sends a message. The test decides when and how its request ends. */
const say = (message: Message) => {
  const { promise, resolve, reject } = Promise.withResolvers<ChatSendResponse>();
  // Some tests reject a request that `post` never started. Without this handler, the rejection
  // would be unhandled and fail the run.
  promise.catch(() => {});
  const post = vi.fn(() => promise);
  return { sent: sendOrQueue({ memberId: 'anna', message, post }), post, resolve, reject };
};
const sayText = (id: string) => say({ kind: 'text', ...text(id) });

const record = (id: string) => {
  disk.set(`file:///cache/${id}.m4a`, id);
  const payload = { externalId: id, kind: 'voice' as const, durationSec: 3 };
  const media = { uri: `file:///cache/${id}.m4a`, name: 'voice.m4a', mimeType: 'audio/mp4' };
  return say({ kind: 'media', externalId: id, payload, media });
};

test('a message that fails to send keeps its place before later ones', async () => {
  const first = sayText('в 10');
  const second = sayText('нет, в 11');
  expect(await second.sent).toMatchObject({ queued: true, messageId: 'outbox:нет, в 11' });
  expect(second.post).not.toHaveBeenCalled();

  // A flush that already waits for the direct message must not overtake it either.
  const { heard, send } = listener();
  // This flush finds a direct send and sleeps until it settles. By then the rejected message is
  // queued, and its earlier turn sorts it before the second one.
  const flushed = flush(send);
  first.reject(NO_ANSWER);
  expect(await first.sent).toMatchObject({ queued: true });
  await flushed;
  expect(heard).toEqual(['в 10', 'нет, в 11']);
});

test('recordings keep their order, however long it takes to copy one', async () => {
  queueText('anna', text('0'));
  const copy = fileSystem.copy;
  vi.spyOn(fileSystem, 'copy').mockImplementationOnce(async (from, to) => {
    await new Promise((resolve) => setTimeout(resolve, 5));
    await copy(from, to);
  });
  // The queued «0» keeps the outbox busy, so all three are queued. The slow copy lets 2 and 3
  // enter the list before 1, but turns are taken at writing, and `inTurn` sorts 1 back to its
  // place.
  await Promise.all([record('1').sent, record('2').sent, sayText('3').sent]);
  expect(states()).toEqual(['0 waiting', '1 waiting', '2 waiting', '3 waiting']);
});

test('messages that were being sent when the app closed are queued on the next start', async () => {
  const recording = record('1');
  sayText('2');
  // The screen that sends a message shows it, so it isn't listed as queued.
  expect(states()).toEqual(['2 waiting']);
  await restart();
  expect(states()).toEqual(['1 waiting', '2 waiting']);
  // Ends the pending send. `clearOutbox` doesn't reset the count of direct sends, so the member's
  // outbox would stay busy in later tests.
  recording.reject(new ApiError(400, ''));
  await recording.sent.catch(() => {});
});

test.each([
  ['has arrived', (message: ReturnType<typeof say>) => message.resolve({} as ChatSendResponse)],
  ['was refused', (message: ReturnType<typeof say>) => message.reject(new ApiError(400, ''))],
])('a message that %s is not sent again after a restart', async (_name, end) => {
  const message = sayText('1');
  end(message);
  await message.sent.catch(() => {});
  // In both cases, the copy written down for the time of sending has to be gone from the file, or
  // the restart would load it as waiting.
  await restart();
  expect(states()).toEqual([]);
});

// The same member is tried too, because comparing ids can't tell two sessions of Anna apart. Only
// the increased `generation` does.
describe.each(['oleg', 'anna'])(
  'a message of an ended session is not sent in the next session, of %s',
  (next) => {
    test.each([
      ['on its way', 1, 'Не удалось сохранить сообщение'],
      ['before it set out', 0, 'участник сменился'],
    ])('%s', async (_name, posts, error) => {
      const secret = sayText('секрет');
      if (posts) await vi.waitFor(() => expect(secret.post).toHaveBeenCalled());
      // `clearOutbox` empties only the memory and leaves the file to its caller, so the test has
      // to delete it here.
      disk.clear();
      await restart(next);
      queueText(next, text('привет'));
      secret.reject(NO_ANSWER);

      await expect(secret.sent).rejects.toThrow(error);
      expect(secret.post).toHaveBeenCalledTimes(posts);
      expect(states()).toEqual(['привет waiting']);
      expect(disk.get(FILE)).not.toContain('секрет');
    });
  },
);

// A text fails when the outbox file is written, so `keep` leaves the list unchanged. A recording
// fails earlier, while its file is copied. Either way, nothing may be listed as queued.
test.each([
  ['a text', 'writeText', sayText],
  ['a recording', 'copy', record],
] as const)('if the disk is too full to queue %s, the error says so', async (_name, step, send) => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  vi.spyOn(fileSystem, step).mockImplementation(() => {
    throw new Error('no space');
  });
  const message = send('1');
  message.reject(NO_ANSWER);
  expect(await message.sent.catch(apiErrorMessage)).toContain('кончилось место');
  expect(outboxItems()).toEqual([]);
});

// A refusal or a 409 settles the message, and the queue goes on. A 503, silence or a 401 may pass,
// so message 2 waits for its retry, and 3 stays behind it to keep the order.
test.each<[string, Error, string[], string]>([
  ['a refusal', new ApiError(400, 'Слишком длинно'), ['1 sent', '2 failed', '3 sent'], 'done'],
  ['a known message', new ApiError(409, ''), ['1 sent', '2 sent', '3 sent'], 'done'],
  ['a busy server', new ApiError(503, ''), ['1 sent', '2 waiting', '3 waiting'], 'later'],
  ['silence', NO_ANSWER, ['1 sent', '2 waiting', '3 waiting'], 'later'],
  ['a dead session', new ApiError(401, ''), ['1 sent', '2 waiting', '3 waiting'], 'later'],
])('the second of three messages is answered with %s', async (_name, error, expected, result) => {
  for (const id of ['1', '2', '3']) queueText('anna', text(id));
  const { send } = listener();
  expect(
    await flush((item) => (item.externalId === '2' ? Promise.reject(error) : send(item))),
  ).toBe(result);
  expect(states()).toEqual(expected);
});

test('a message from an earlier day needs confirmation and does not block the others', async () => {
  disk.set(
    FILE,
    JSON.stringify({
      v: 1,
      memberId: 'anna',
      items: [{ ...text('завтра в 10'), kind: 'text', createdAt: 0, state: 'waiting' }],
    }),
  );
  await restart();
  queueText('anna', text('купи хлеб'));

  const { heard, send } = listener();
  await flush(send);
  expect(states()).toEqual(['завтра в 10 confirm', 'купи хлеб sent']);

  const [asked] = outboxItems();
  // Retrying sets `confirmed`, which skips the day check; `createdAt` is still 0 and would
  // otherwise ask again.
  if (asked) retryOutboxItem(asked);
  await flush(send);
  expect(heard).toEqual(['купи хлеб', 'завтра в 10']);
});

test('a sent message stays sent after a restart, until the chat shows it', async () => {
  for (const id of ['1', '2']) queueText('anna', text(id));
  const { heard, send } = listener();
  await flush((item) =>
    item.externalId === '2' ? Promise.reject(new ApiError(409, '')) : send(item),
  );
  await restart();
  await flush(send, 'вторник');
  expect(heard).toEqual(['1']);

  // Message 2 got a 409 and has no server id, so it can't be found among the shown ones and needs
  // the second way of pruning.
  pruneSent(new Set(['id-1']));
  expect(states()).toEqual(['2 sent']);
  pruneSentWithoutId();
  expect(states()).toEqual([]);
});

test('a message that the chat shows leaves the outbox together with all earlier ones', async () => {
  for (const id of ['1', '2', '3']) queueText('anna', text(id));
  await flush(listener().send);
  pruneSent(new Set(['id-2']));
  expect(states()).toEqual(['3 sent']);
});

test('changes that another tab has made to the outbox are not overwritten', async () => {
  for (const id of ['1', '2']) queueText('anna', text(id));
  // Edits the file without touching the module's memory, which stays outdated until the next
  // `rereadOutbox`.
  const otherTab = (change: (items: OutboxItem[]) => unknown[]) => {
    const file = JSON.parse(disk.get(FILE) ?? '');
    disk.set(FILE, JSON.stringify({ ...file, items: change(file.items) }));
  };
  otherTab((items) => [...items, { ...items[0], ...text('3') }]);
  queueText('anna', text('4'));
  otherTab((items) => items.slice(1));

  const { heard, send } = listener();
  await flush(send);
  expect(heard).toEqual(['2', '3', '4']);
  await restart();
  expect(states()).toEqual(['2 sent', '3 sent', '4 sent']);
});

test('after a new sign-in, a tab takes over the order of the stored outbox', async () => {
  queueText('anna', text('1'));
  const file = JSON.parse(disk.get(FILE) ?? '');
  file.items.push({ ...file.items[0], ...text('other tab') });
  disk.set(FILE, JSON.stringify(file));
  // The restart forgets the turns. Loaded messages count as 0 and keep the file's order, since
  // sorting is stable, and 3 gets a higher turn.
  await restart();
  queueText('anna', text('3'));
  expect(states()).toEqual(['1 waiting', 'other tab waiting', '3 waiting']);
});

test('a queued recording survives its original file and is deleted with its message', async () => {
  disk.set('file:///cache/voice.m4a', 'звук');
  const payload = { externalId: 'app-1', kind: 'voice' as const, durationSec: 3 };
  const media = { uri: 'file:///cache/voice.m4a', name: '../voice.m4a', mimeType: 'audio/mp4' };
  expect(await queueMedia('anna', { payload, media })).toBe(true);
  disk.delete('file:///cache/voice.m4a');

  // The slash in the name becomes an underscore, so `app-1-../voice.m4a` can't lead out of the
  // folder.
  const copy = 'file:///documents/offline/outbox-media/app-1-.._voice.m4a';
  expect(disk.get(copy)).toBe('звук');
  const [item] = outboxItems();
  if (item) removeOutboxItem(item);
  expect(disk.has(copy)).toBe(false);
});

test.each([
  ['cut in half', '{"v":1,"memberId":"anna","items":[{"ki', []],
  ['of another member', '{"v":1,"memberId":"oleg","items":[{"externalId":"1"}]}', []],
  ['with damaged messages', damagedFile(), ['2 waiting']],
])('an outbox file %s does not stop the start', async (_name, content, expected) => {
  disk.set(FILE, content);
  await restart();
  expect(states()).toEqual(expected);
  // None of these files makes the outbox unreadable, a state in which it would refuse to write.
  expect(queueText('anna', text('3'))).toBe(true);
});

/**
 * A function declaration, because the table above calls it before this line is reached. The whole
 * message is stored as «sending» and must come back as «waiting», since no request survives a
 * restart.
 */
function damagedFile() {
  const whole = { ...text('2'), kind: 'text', createdAt: 1, state: 'sending' };
  const damaged = [null, { externalId: '1' }, { ...whole, createdAt: 'x' }, { ...whole, state: 7 }];
  return JSON.stringify({ v: 1, memberId: 'anna', items: [...damaged, whole] });
}

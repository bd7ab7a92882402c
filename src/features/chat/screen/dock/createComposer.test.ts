/*
 * Checks how the composer sends, retries and keeps messages, with a scripted service and fake
 * time. `openComposer` opens a composer whose requests fail with the given statuses in turn, and
 * `pass` lets requests and timers run. Most checks compare the posted texts with the number of
 * distinct keys: a repeated message must keep its `externalId`, and a new one must get its own.
 * The last tests open a second composer, because drafts are kept outside the first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { ChatSendRequest } from '@/contracts/chat/requests';
import { ApiError } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';
import { dropOtherDrafts, keepDraftsOf } from '@/data/stores/drafts';
import { createComposer } from './createComposer';

vi.mock('@/data/stores/actionToast');

beforeEach(() => {
  vi.useFakeTimers();
  vi.mocked(showActionToast).mockClear();
  // Drafts outlive a composer, so one left by an earlier test could otherwise appear in the next
  // test's input.
  dropOtherDrafts('anna');
});
afterEach(() => void vi.useRealTimers());

/** The service answers with these statuses one after another, then accepts everything. */
function openComposer(...statuses: number[]) {
  // Filled before the failure is thrown, so refused attempts count as well.
  const posted: ChatSendRequest[] = [];
  const composer = createComposer(async (message) => {
    posted.push(message);
    const status = statuses.shift();
    if (status !== undefined) throw new ApiError(status, 'Не вышло');
  });
  const keys = () => new Set(posted.map(({ externalId }) => externalId)).size;
  // `open` is called at once, and what it returns closes the composer again. `shown` reads the
  // current state on each call.
  return { ...composer, posted, keys, shown: composer.state.get, close: composer.open() };
}

/**
 * Even 0 ms is useful: the async version lets pending promises settle, so a request gets its
 * answer.
 */
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

test('blank text is not sent, nor is anything while a request is pending', async () => {
  const { submit, setText, posted, shown } = openComposer();
  submit('  ');
  submit(' хлеб ');
  setText('молоко');
  // Ignored because «хлеб» is still pending. The text stays in the input, and the delivery of
  // «хлеб» doesn't clear it.
  submit('молоко');
  await pass();
  expect(posted).toEqual([{ text: 'хлеб', externalId: expect.stringMatching(/^app-\w{16}$/) }]);
  expect(shown()).toMatchObject({ text: 'молоко', isSending: false });
});

test.each([
  ['the same words go again under the same key', 'хлеб', 1],
  ['other words are another message', 'батон', 2],
])('after a refusal %s', async (_name, next, keyCount) => {
  const { submit, keys, shown } = openComposer(500);
  submit('хлеб');
  // Well past the 800 ms of the automatic retry. The service would accept a second request, so a
  // failure still shown here means that a 500 isn't repeated automatically.
  await pass(5000);
  expect(shown()).toMatchObject({ text: 'хлеб', failed: { error: { status: 500 } } });
  submit(next);
  await pass();
  expect([keys(), shown().text, shown().failed]).toEqual([keyCount, '', null]);
});

test.each([
  ['Купить кефир', 2],
  ['Купить молоко ', 1],
])('«Повторить» sends the current text of the input: «%s»', async (typed, keyCount) => {
  const { submit, setText, retryFailed, posted, keys, shown } = openComposer(0, 429);
  submit('Купить молоко');
  await pass();
  // Before the automatic retry.
  setText(typed);
  // Sent by hand within the 800 ms and refused with 429; the next one succeeds. Three posts in
  // total show that the automatic retry didn't add a fourth. «Купить молоко » is trimmed to the
  // first text and keeps its key, while «Купить кефир» gets a second one.
  retryFailed();
  await pass(5000);
  retryFailed();
  await pass();
  const sent = typed.trim();
  expect(posted.map(({ text }) => text)).toEqual(['Купить молоко', sent, sent]);
  expect([keys(), shown().text, shown().failed]).toEqual([keyCount, '', null]);
});

test('clearing the input cancels the automatic retry', async () => {
  const { submit, setText, posted, shown } = openComposer(0);
  submit('хлеб');
  await pass();
  setText('');
  await pass(5000);
  expect([posted.length, shown().failed]).toEqual([1, null]);
});

test('text typed during a request survives its failure and the retry', async () => {
  const { submit, setText, retryFailed, posted, shown } = openComposer(500);
  submit('хлеб');
  setText('и молоко');
  await pass();
  retryFailed();
  // Does nothing, as the first retry is still pending: the service sees two posts, not three.
  retryFailed();
  await pass();
  expect(posted.map(({ text }) => text)).toEqual(['хлеб', 'хлеб']);
  expect(shown()).toMatchObject({ text: 'и молоко', failed: null });
});

test('a refused message returns to the input once that is empty again', async () => {
  const { submit, setText, retryFailed, posted, keys, shown } = openComposer(500);
  submit('хлеб');
  setText('и молоко');
  await pass();
  submit('и молоко');
  // Also ignored, since «и молоко» is on its way. Once that is delivered and the input is empty,
  // «хлеб» comes back with its old error and key, hence two keys for three posts.
  retryFailed();
  await pass();
  expect(shown()).toMatchObject({ text: 'хлеб', failed: { error: { status: 500 } } });
  submit('хлеб');
  await pass();
  expect(posted.map(({ text }) => text)).toEqual(['хлеб', 'и молоко', 'хлеб']);
  expect([keys(), shown().text, shown().failed]).toEqual([2, '', null]);
});

test('the same text typed during the request is a new message, and stays in the input', async () => {
  const { submit, setText, shown } = openComposer();
  submit('да');
  // Equal text isn't enough to clear the input on delivery: this «да» was typed after the first
  // was sent.
  setText('да');
  await pass();
  expect(shown().text).toBe('да');
});

test('a duplicate counts as delivered', async () => {
  // After the 502, the retry under the same key is answered with 409. The composer treats that as
  // success and clears the input.
  const { submit, retryFailed, keys, shown } = openComposer(502, 409);
  submit('хлеб');
  await pass();
  retryFailed();
  await pass();
  expect([keys(), shown().text, shown().failed]).toEqual([1, '', null]);
});

test('a request without a response is retried once, after 800 ms', async () => {
  // Three failures are scripted but two are used: a second automatic retry would have made a third
  // post.
  const { submit, posted, keys, shown } = openComposer(0, 0, 0);
  submit('хлеб');
  await pass(799);
  expect(posted).toHaveLength(1);
  await pass(5000);
  expect([posted.length, keys(), shown().text]).toEqual([2, 1, 'хлеб']);
});

test.each([
  ['before', 0, [[{ text: 'Не отправлено · Не вышло' }]]],
  ['after', 100, []],
])('closing the screen %s the failure prevents the retry', async (_when, ms, toasts) => {
  vi.mocked(showActionToast).mockClear();
  const { submit, close, posted } = openComposer(0);
  submit('хлеб');
  // With 0 the screen closes before the failure arrives, so a toast has to report it. With 100 the
  // failure has already been shown, and closing just cancels the retry due at 800 ms.
  if (ms) await pass(ms);
  close();
  await pass(5000);
  expect(posted).toHaveLength(1);
  expect(vi.mocked(showActionToast).mock.calls).toEqual(toasts);
});

test.each([
  ['', 'адрес'],
  ['  ', 'адрес'],
  ['Запиши', 'Запиши\nадрес'],
])('a shared text is appended to «%s»', (typed, text) => {
  const { setText, append, shown } = openComposer();
  setText(typed);
  append('адрес');
  // Blank input is replaced, while real text gets a line break before the addition. The signal is
  // 1 because `append` asks for focus and `setText` doesn't.
  expect(shown()).toMatchObject({ text, focusSignal: 1 });
});

test('a message refused after the chat was closed is kept for the next visit, with its key', async () => {
  const first = openComposer(502);
  first.submit('хлеб');
  first.close();
  await pass();
  const { retryFailed, shown, posted } = openComposer();
  expect(shown().text).toBe('хлеб');
  retryFailed();
  await pass();
  // Compares whole requests, so the `externalId` must have survived the closing, too.
  expect(posted).toEqual(first.posted);
});

test.each([
  ['before', 0],
  ['after', 1],
])('a message refused with 401 %s the chat closes returns after sign-in', async (_name, ms) => {
  const { submit, setText, close } = openComposer(401);
  submit('хлеб');
  setText('и молоко');
  // `ms` is a switch here, not a duration: 0 lets the refusal arrive while the chat is open, 1
  // leaves it until after `close`. Either way the refused text ends up ahead of the typed one.
  if (ms === 0) await pass();
  keepDraftsOf('anna');
  close();
  await pass();
  dropOtherDrafts('anna');
  expect(openComposer().shown()).toMatchObject({ text: 'хлеб\nи молоко', failed: null });
  expect(showActionToast).not.toHaveBeenCalled();
  // Another user signs in, so the drafts kept for the first must not appear.
  dropOtherDrafts('oleg');
  expect(openComposer().shown().text).toBe('');
});

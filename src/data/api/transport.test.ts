/*
 * Checks what callers of the request layer get for good, broken and foreign responses, mostly over
 * real HTTP on the loopback interface. A test puts its listener into the shared `answer` before it
 * sends anything, and the server looks that variable up for each request. Uploads also need the
 * file in `disk` first. The timeout test at the end replaces `fetch` and the clock, so it never
 * reaches the server.
 */
import { createServer, type IncomingMessage, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';
import { settings } from '@/contracts/settings';
import { disk } from '../platform/__mocks__/fileSystem';
import { api } from '.';
import { request } from './transport';

// A real local server: a mocked `fetch` wouldn't show what a broken connection does to a response.
let answer: RequestListener;
/**
 * The wrapper reads `answer` at request time; passing the variable itself would hand over
 * `undefined`, since no test has set it yet.
 */
const server = createServer((incoming, outgoing) => answer(incoming, outgoing));

beforeAll(async () => {
  await new Promise<void>((resolve) => {
    // Port 0 lets the system pick a free port, which is known only once the server listens. Hence
    // the URL is built after this wait.
    server.listen(0, '127.0.0.1', resolve);
  });
  settings.apiUrl = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
});
afterAll(() => {
  server.closeAllConnections();
  server.close();
});

const reply = (status: number, body = ''): RequestListener => {
  return (_incoming, outgoing) => outgoing.writeHead(status).end(body);
};

/**
 * Both have status 0, so only the message tells them apart: this one means that the request's own
 * controller was aborted, the other covers the remaining failures.
 */
const LATE = { status: 0, message: 'Сервер не ответил вовремя — попробуй ещё раз' };
const SILENT = { status: 0, message: 'Нет связи с сервером, проверь интернет' };

test.each<[string, RequestListener, object]>([
  ['no answer at all', () => {}, LATE],
  [
    'a head whose body never comes',
    (_incoming, outgoing) => {
      // Node holds the head back until the first body bytes unless it is flushed. Without that,
      // `fetch` itself would hang, as in the case above, instead of `response.text()`.
      outgoing.writeHead(200, { 'Content-Length': 100 }).flushHeaders();
    },
    LATE,
  ],
  [
    'a successful body cut in the middle',
    (_incoming, outgoing) => {
      outgoing.writeHead(200, { 'Content-Length': 100 });
      // Cutting the connection in the write callback lets these 13 of the 100 promised bytes go
      // out first.
      outgoing.write('{"messageId":', () => outgoing.destroy());
    },
    SILENT,
  ],
  ['a hotel’s page that calls itself a success', reply(200, '<html>Wi-Fi</html>'), SILENT],
  ['a protection service’s page', reply(403, '<html>Are you human?</html>'), SILENT],
  ['a proxy that wants a name', reply(401, '<html>Authorization Required</html>'), SILENT],
  ['a gateway’s 404 while the service restarts', reply(404, '404 page not found\n'), SILENT],
  ['a gateway’s 404 without a word', reply(404), SILENT],
  ['a dropped connection', (incoming) => incoming.destroy(), SILENT],
])('%s is reported as a connection error', async (_name, listener, error) => {
  answer = listener;
  await expect(request({ path: '/', timeoutMs: 500 })).rejects.toMatchObject(error);
});

const voice = { uri: 'file:///cache/voice.m4a', name: 'voice.m4a', mimeType: 'audio/mp4' };

test.each([
  ['a message', () => api.sendChatMessage('abc', { externalId: '1', text: 'Купи хлеб' })],
  ['a recording', () => api.sendChatMedia('abc', { externalId: '1', kind: 'voice' }, voice)],
  ['a page of the chat', () => api.chatHistory('abc')],
  ['the chat’s news', () => api.chatUpdates('abc', { waitMs: 0 })],
  ['the session', () => api.me('abc')],
])('for %s, a 200 without the expected JSON is a connection error', async (_name, ask) => {
  disk.set(voice.uri, 'звук');
  // The first two bodies both parse to null and `{}` is valid JSON, so it takes the check against
  // the expected format to reject them. Only the page fails at parsing.
  for (const body of ['', 'null', '{}', '<html>Wi-Fi</html>']) {
    answer = reply(200, body);
    await expect(ask()).rejects.toMatchObject(SILENT);
  }
});

// An empty or non-string message falls back to the general text, and a wait that isn't a positive
// number becomes null. The 404 with `{}` keeps its status because a JSON object counts as the
// service's own response. The 502 page keeps its status too: only 401, 403 and 404 are checked for
// a foreign origin.
test.each([
  [429, '{"message":"Подожди","retryAfterSec":30}', 'Подожди', 30],
  [500, '{"message":"","retryAfterSec":0}', 'Что-то пошло не так, попробуй ещё раз', null],
  [400, '{"message":7,"retryAfterSec":"30"}', 'Что-то пошло не так, попробуй ещё раз', null],
  [404, '{"message":"Этой записи уже нет"}', 'Этой записи уже нет', null],
  [404, '{}', 'Что-то пошло не так, попробуй ещё раз', null],
  [502, '<html>Bad Gateway</html>', 'Что-то пошло не так, попробуй ещё раз', null],
])('the error for the response %i %s', async (status, body, message, retryAfterSec) => {
  answer = reply(status, body);
  await expect(request({ path: '/' })).rejects.toMatchObject({ status, message, retryAfterSec });
});

test.each(['404 page not found\n', ''])(
  '404 %j from an optional endpoint stays a 404',
  async (body) => {
    answer = reply(404, body);
    // Without `isOptional` the same two bodies give status 0, as in the first table.
    await expect(request({ path: '/', isOptional: true })).rejects.toMatchObject({ status: 404 });
  },
);

test('a 204 response is null', async () => {
  answer = reply(204);
  expect(await request({ path: '/' })).toBeNull();
});

test('a request whose signal is already aborted fails', async () => {
  answer = reply(200, '{}');
  // A signal that is already aborted fires no further event, so this passes only because
  // `exchange` also checks `aborted` after it starts listening.
  const signal = AbortSignal.abort();
  await expect(request({ path: '/', signal })).rejects.toMatchObject(LATE);
});

test('authorization and content-type are sent only with a token and a body', async () => {
  const seen: IncomingMessage['headers'][] = [];
  answer = (incoming, outgoing) => {
    seen.push(incoming.headers);
    outgoing.end('{}');
  };
  // An empty token counts as none, whereas the empty object in the next request still counts as a
  // body.
  await request({ path: '/', method: 'POST', token: '' });
  await request({ path: '/', method: 'POST', token: 'abc', body: {} });
  expect(seen[0]).not.toHaveProperty('content-type');
  expect(seen[0]).not.toHaveProperty('authorization');
  expect(seen[1]).toMatchObject({
    'content-type': 'application/json',
    authorization: 'Bearer abc',
  });
});

test('a recording is uploaded with its payload, file name and type', async () => {
  disk.set(voice.uri, 'звук');
  let form = new Map<string, FormDataEntryValue>();
  answer = async (incoming, outgoing) => {
    const body = Buffer.concat(await incoming.toArray());
    // The multipart boundary is in this header; without it the body couldn't be split into fields
    // again.
    const headers = { 'Content-Type': incoming.headers['content-type'] ?? '' };
    const received: unknown = await new Response(body, { headers }).formData();
    form = new Map(received as Iterable<[string, FormDataEntryValue]>);
    outgoing.end('{"messageId":"1"}');
  };
  await api.sendChatMedia('abc', { externalId: '1', kind: 'voice' }, voice);

  expect(form.get('payload')).toBe('{"externalId":"1","kind":"voice"}');
  const file = form.get('media') as File;
  expect([file.name, file.type, await file.text()]).toEqual(['voice.m4a', 'audio/mp4', 'звук']);
});

// One minute plus a millisecond for every 2 bytes: 2,000 bytes add 1 s, 2,000,000 add 1,000 s.
test.each([
  [2_000, 61],
  [2_000_000, 1060],
])('the upload of a recording of %i bytes times out after %i seconds', async (size, seconds) => {
  vi.useFakeTimers();
  // Settles only on abort, so nothing but the timeout can end the upload.
  const hang = (_url: string, { signal }: { signal: AbortSignal }) =>
    new Promise((_resolve, reject) => signal.addEventListener('abort', reject));
  vi.stubGlobal('fetch', hang);
  disk.set(voice.uri, '.'.repeat(size));
  const start = Date.now();
  const sending = api.sendChatMedia('abc', { externalId: '1', kind: 'voice' }, voice);
  // The handler is attached before the clock moves, so it records the fake time of the abort, not
  // the full hour.
  const takes = sending.catch(() => (Date.now() - start) / 1000);
  // The async variant lets promises run in between, which is needed because the upload sets its
  // timer only after several awaits.
  await vi.advanceTimersByTimeAsync(3600_000);
  expect(await takes).toBe(seconds);
  vi.unstubAllGlobals();
  vi.useRealTimers();
});

/*
 * Checks the simulated faults and the request log against a real running service, over HTTP. Each
 * test first plants a fault through `/_test/faults` and then makes the request that meets it. The
 * service is shared by the tests, so a fault that isn't used up would reach the next one.
 */
import { startService } from '../startService';
import { createClient } from './client';

let service: Awaited<ReturnType<typeof startService>>;
beforeAll(async () => {
  service = await startService({ testSwitches: true });
});
afterAll(() => service.stop());

/**
 * Makes its client at each call, because `service` has no value until `beforeAll` has run.
 */
const fault = (body: object) => createClient(service.url).send('POST /_test/faults', { body });

test('a simulated error applies once, with its message and retry time, and allows CORS', async () => {
  await fault({ path: '/auth/*', status: 429, message: 'Подожди', retryAfterSec: 7 });
  const refused = await fetch(`${service.url}/auth/me`, {
    headers: { Origin: 'http://localhost:8081' },
  });
  expect(refused.status).toBe(429);
  expect(refused.headers.get('access-control-allow-origin')).toBe('http://localhost:8081');
  expect(await refused.json()).toEqual({ message: 'Подожди', retryAfterSec: 7 });
  // The fault applied once by default, so this request reaches the real endpoint, which refuses it
  // for lack of a token.
  expect((await fetch(`${service.url}/auth/me`)).status).toBe(401);
});

test('a dropped connection sends no response, but can still carry out the request', async () => {
  const { send, signIn } = createClient(service.url);
  const token = await signIn();
  await fault({ path: '/auth/logout', connection: 'drop' });
  await expect(send('POST /auth/logout', { token })).rejects.toThrow();
  // The token still works, so the dropped logout was never carried out.
  expect((await send('GET /auth/me', { token })).status).toBe(200);

  await fault({ path: '/auth/logout', connection: 'drop', carriedOut: true });
  await expect(send('POST /auth/logout', { token })).rejects.toThrow();
  // Now the logout did happen, though its caller saw the same failure as before.
  expect((await send('GET /auth/me', { token })).status).toBe(401);
});

test('a response can stop after its headers: the body is cut off or never arrives', async () => {
  const token = await createClient(service.url).signIn();
  const ask = (signal?: AbortSignal) =>
    fetch(`${service.url}/auth/me`, { headers: { Authorization: `Bearer ${token}` }, signal });

  await fault({ path: '/auth/me', connection: 'cut', carriedOut: true });
  // `fetch` resolves as soon as the headers are there, so the status is readable and the failure
  // shows when the body is read.
  const cut = await ask();
  expect(cut.status).toBe(200);
  await expect(cut.text()).rejects.toThrow();

  await fault({ path: '/auth/me', connection: 'stall' });
  // A stalled body would never end by itself. The signal covers both the request and the reading,
  // and ends them after 300 ms.
  const patience = AbortSignal.timeout(300);
  const stalled = await ask(patience);
  expect(stalled.status).toBe(200);
  await expect(stalled.text()).rejects.toThrow();
  expect(patience.aborted).toBe(true);
});

test('the request log includes requests that got a simulated error', async () => {
  const { send } = createClient(service.url);
  // Removes what the earlier tests have logged, since the list below must have exactly one
  // request.
  await send('DELETE /_test/requests');
  await fault({ path: '/auth/login', status: 500 });
  await send('POST /auth/login?from=test', { body: { email: 'a@b.ru' } });
  const { body } = await send('GET /_test/requests?path=/auth/login&method=POST');
  expect(body.requests).toMatchObject([
    { method: 'POST', query: { from: 'test' }, body: { email: 'a@b.ru' }, status: 500 },
  ]);
});

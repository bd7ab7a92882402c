/*
 * Checks over real HTTP what the endpoint layer promises whatever the route: bodies that arrive
 * slowly or torn, refusals in plain words, the Host check on the letters page, and the public
 * documents. One service and one signed-in token are shared by all tests, so changes to the
 * profile carry over from one to the next.
 */
import { once } from 'node:events';
import { request } from 'node:http';
import { setTimeout as sleep } from 'node:timers/promises';
import { CONSENT_DOCUMENT_URL, PRIVACY_POLICY_URL, TERMS_OF_USE_URL } from '@/contracts/constants';
import { startService } from './startService';
import { createClient } from './testing/client';

let service: Awaited<ReturnType<typeof startService>>;
let client: ReturnType<typeof createClient>;
let token: string;
beforeAll(async () => {
  service = await startService({ testSwitches: true });
  client = createClient(service.url);
  token = await client.signIn();
});
afterAll(() => service.stop());

test('a slow request body does not overwrite changes made while it was arriving', async () => {
  const route = 'PATCH /families/members/self';
  const body = '{"colorKey":7}';
  // The length in characters equals the length in bytes only because this body is plain ASCII: 14
  // of each.
  const headers = { Authorization: `Bearer ${token}`, 'Content-Length': body.length };
  const slow = request(`${service.url}/families/members/self`, { method: 'PATCH', headers });
  const answered = new Promise((resolve) => slow.once('response', resolve));
  // Sends `{"col`, 5 bytes of the promised 14, so the service has the headers but must wait for
  // the rest.
  slow.write(body.slice(0, 5));
  await sleep(50);
  // Lands while the slow request is still open. Had that one read the member before its body was
  // complete, its later write would put the old `reminderFollowUp` back.
  await client.send(route, { token, body: { reminderFollowUp: false } });
  slow.end(body.slice(5));
  await answered;

  const { member } = (await client.send('GET /auth/me', { token })).body;
  expect(member).toMatchObject({ colorKey: 7, reminderFollowUp: false });
});

// The numbers and the long name lie just past their limits: 101 letters against 100, 1001 against
// 1000, 0 against 1. The last case has no wording of its own and names the field instead.
test.each([
  ['PATCH /families/members/self', { displayName: '' }, 'Здесь нужен текст'],
  [
    'PATCH /families/members/self',
    { displayName: 'ы'.repeat(101) },
    'Слишком длинно — не больше 100 символов',
  ],
  ['POST /rewards/prizes', { title: 'Кино', price: 1001 }, 'Слишком много — не больше 1000'],
  ['POST /rewards/prizes', { title: 'Кино', price: 0 }, 'Слишком мало — не меньше 1'],
  ['PATCH /families/members/self', { snoozeDelayMin: 45 }, 'Запрос не подходит: snoozeDelayMin'],
])('%s with %o is refused in plain words', async (route, body, message) => {
  expect(await client.send(route, { token, body })).toEqual({ status: 400, body: { message } });
});

const tornWords = new FormData();
// A valid form whose JSON part breaks off after the key; the second case below breaks the form
// itself, which never reaches its closing boundary.
tornWords.set('payload', '{"externalId":');
tornWords.set('media', new File(['sound'], 'voice.m4a'));

test.each([
  ['words are', tornWords],
  ['form is', new Blob(['--x\r\nsound'], { type: 'multipart/form-data; boundary=x' })],
])('a voice message whose %s torn is refused with status 400', async (_name, body) => {
  const headers = { Authorization: `Bearer ${token}` };
  const sent = await fetch(`${service.url}/chat/messages`, { method: 'POST', headers, body });
  expect(sent.status).toBe(400);
});

// Only the header varies; the connection goes to the test service each time. The last case begins
// with an allowed name, so a check by prefix would wrongly let it in.
test.each([
  ['localhost:4310', 200],
  ['127.0.0.1:4310', 200],
  ['service.test', 200],
  ['evil.example:4310', 403],
  ['localhost.evil.example', 403],
])('letters requested with the Host header %s: status %i', async (host, status) => {
  const asking = request(`${service.url}/_letters`, { headers: { Host: host } }).end();
  const [answer] = await once(asking, 'response');
  // The body is not read, so `resume` drains it and lets the connection finish.
  expect(answer.resume().statusCode).toBe(status);
});

test.each([PRIVACY_POLICY_URL, CONSENT_DOCUMENT_URL, TERMS_OF_USE_URL])(
  'the service has a page for %s',
  async (url) => {
    // Only the path of the public address is used, so the page is requested from the test service.
    const page = await fetch(service.url + new URL(url).pathname);
    expect(page.headers.get('Content-Type')).toContain('text/html');
  },
);

/*
 * Checks accounts from the outside, with HTTP calls to a service that is started once and shared
 * by all the tests here. Since the store is shared as well, tests that change an account register
 * a new person with an unused address, while the demo account serves for signing in and out.
 * Letters aren't delivered: the tests read their codes and links through `/_test/` endpoints,
 * which need `testSwitches`. A test that moves the service's clock has to set it back, or the
 * later ones would run at the wrong time.
 */
import { ISSUED_EMAIL_TOKEN, SESSION_ENDED_BY_PASSWORD } from '@/contracts/accountConstants';
import {
  joinResponseSchema,
  meResponseSchema,
  passwordResetCheckResponseSchema,
} from '@/contracts/auth';
import { DEMO_ACCOUNT } from '../demo/demoFamily';
import { startService } from '../startService';
import { createClient } from '../testing/client';

let service: Awaited<ReturnType<typeof startService>>;
let client: ReturnType<typeof createClient>;
beforeAll(async () => {
  service = await startService({ testSwitches: true });
  client = createClient(service.url);
});
afterAll(() => service.stop());

/**
 * Counts the people registered so far, which keeps addresses and request keys apart. The first
 * gets a key of 32 ones, the tenth "10" repeated 32 times, so 64 characters.
 */
let people = 0;
const newcomer = () => {
  people += 1;
  return {
    email: `olga${people}@tamiro.example`,
    password: 'длинный пароль',
    familyName: 'Орловы',
    displayName: 'Ольга',
    colorKey: 0,
    requestKey: String(people).repeat(32),
    consentGranted: true,
  };
};
const register = (body: object) => client.read(joinResponseSchema, 'POST /auth/register', { body });
/**
 * Takes the first letter of this kind from the list, which has the newest first. The list isn't
 * limited to one member, so call this right after the step that sends the letter.
 */
const lastLetter = async (kind: string) => {
  const { body } = await client.send('GET /_test/letters');
  return body.letters.find((letter: { kind: string }) => letter.kind === kind);
};

test('a retried registration creates one family, and its email address is then taken', async () => {
  const body = newcomer();
  const first = await register(body);
  // The same request key, address and password: the retry must lead to the family that exists, not
  // to a 409 for its own address.
  expect((await register(body)).family.id).toBe(first.family.id);
  // With another key this is no retry but a second registration, for which the address is taken.
  const other = { ...body, requestKey: 'another key of somebody' };
  expect((await client.send('POST /auth/register', { body: other })).status).toBe(409);

  // The user corrects the mistyped address on the same screen, then that response gets lost too.
  const mended = { ...body, email: 'right@tamiro.example' };
  // The request key is still that of the first family, but the address is new, so a second family
  // is created.
  const second = await register(mended);
  expect(second.family.id).not.toBe(first.family.id);
  // Now two families share one request key. The retry must find the one whose founder has this
  // address, not simply the first with the key.
  expect((await register(mended)).family.id).toBe(second.family.id);
});

test('the code of the last letter confirms the address', async () => {
  const { token } = await register(newcomer());
  const { code } = await lastLetter('verify');
  // A fixed wrong code could by chance be the right one. If the letter says 000000, 111111 is sent
  // instead.
  const wrong = code === '000000' ? '111111' : '000000';
  const answer = (sent: string) =>
    client.send('POST /auth/email/verify-code', { token, body: { code: sent } });
  // The wrong attempt comes first, which also shows that it doesn't use up the right code.
  expect((await answer(wrong)).status).toBe(400);
  expect((await answer(code)).body).toEqual({ verified: true });
  expect(
    (await client.read(meResponseSchema, 'GET /auth/me', { token })).member.emailVerified,
  ).toBe(true);
});

test('the code and the link of a letter still succeed once the address is confirmed', async () => {
  const { token } = await register(newcomer());
  const { code, token: link } = await lastLetter('verify');
  const typeCode = () => client.send('POST /auth/email/verify-code', { token, body: { code } });
  const follow = () => client.send('POST /auth/email/verify', { body: { token: link } });
  // The first call confirms the address and the other two repeat it with the same letter, by link
  // and by code. A user who types the code and then also taps the link must not see an error.
  for (const confirm of [typeCode, follow, typeCode]) {
    expect((await confirm()).body).toEqual({ verified: true });
  }
});

// Follows one member from a mistyped address to the right one, and tries the first letter's link
// both before and after the new address is confirmed.
test('a letter to the old address cannot confirm the new one', async () => {
  const { token, member } = await register(newcomer());
  const mistyped = await lastLetter('verify');
  const follow = async (letter: { token: string }) =>
    (await client.send('POST /auth/email/verify', { body: letter })).status;
  const change = (email: string) =>
    client.send('POST /auth/email/change', { token, body: { email } });

  // The demo account already has this address. The refusal must leave the member's own address
  // free to be changed by the next call.
  expect((await change(DEMO_ACCOUNT.email)).status).toBe(409);
  expect((await change('olga.right@tamiro.example')).status).toBe(200);
  expect(await follow({ token: mistyped.token })).toBe(400);
  const { token: link, to } = await lastLetter('verify');
  expect(to).toBe('olga.right@tamiro.example');
  expect(await follow({ token: link })).toBe(200);
  // The mistyped address belongs to somebody else: the link in their letter must not sign them in.
  expect(await follow({ token: mistyped.token })).toBe(400);
  // The old address no longer signs in, even with the right password.
  expect(
    (
      await client.send('POST /auth/login', {
        body: { email: member.email, password: 'длинный пароль' },
      })
    ).status,
  ).toBe(403);
});

test('a letter can be resent, but only after a pause', async () => {
  const { token } = await register(newcomer());
  // The registration has just sent a letter, and one more may follow at once. The next request
  // within the pause is the one refused.
  expect((await client.send('POST /auth/email/resend', { token })).status).toBe(200);
  const refused = await client.send('POST /auth/email/resend', { token });
  expect(refused.status).toBe(429);
  expect(refused.body.retryAfterSec).toBeGreaterThan(0);
});

test('changing the password ends all other sessions and tells them why', async () => {
  const { email, password, ...rest } = newcomer();
  const here = await register({ email, password, ...rest });
  const there = await client.signIn({ email, password });
  // Not awaited, so that this long poll is open while the password changes. It would wait up to 20
  // seconds by itself, and has to be answered with the reason when its session ends.
  const held = client.send('GET /chat/updates?waitMs=20000', { token: there });

  const body = { currentPassword: password, newPassword: 'совсем другой' };
  const refused = { currentPassword: 'не тот пароль', newPassword: 'совсем другой' };
  const change = (sent: object) =>
    client.send('POST /auth/password/change', { token: here.token, body: sent });
  // A wrong current password is refused first, and the correct request after it still works.
  expect((await change(refused)).status).toBe(403);
  expect((await change(body)).status).toBe(200);

  // The session that changed the password goes on. The other one gets 401 with the reason, both
  // for a new call and for the poll that was already waiting.
  expect((await client.send('GET /auth/me', { token: here.token })).status).toBe(200);
  const ended = { status: 401, body: { message: SESSION_ENDED_BY_PASSWORD } };
  expect(await client.send('GET /auth/me', { token: there })).toEqual(ended);
  expect(await held).toEqual(ended);
});

test('only the newest reset link works, once and for an hour', async () => {
  const { email, ...rest } = newcomer();
  await register({ email, ...rest });
  const ask = async () => {
    await client.send('POST /auth/password/reset-request', { body: { email } });
    return (await lastLetter('reset')).token;
  };
  const isValid = async (token: string) => {
    const sent = { body: { token } };
    const format = passwordResetCheckResponseSchema;
    return (await client.read(format, 'POST /auth/password/reset-check', sent)).valid;
  };
  // Asking again replaces the earlier link, even though nobody has used it.
  const older = await ask();
  const token = await ask();
  expect(token).toMatch(ISSUED_EMAIL_TOKEN);
  expect(await isValid(older)).toBe(false);
  expect(await isValid(token)).toBe(true);

  // Two hours ahead is well past the hour for which a link works, so the result doesn't depend on
  // the seconds that the test takes.
  const inTwoHours = new Date(Date.now() + 2 * 3_600_000).toISOString();
  await client.itIs(inTwoHours);
  expect(await isValid(token)).toBe(false);
  // Back to the real time. Otherwise the link would still count as expired in the next step, and
  // later tests would run two hours ahead.
  await client.itIs(null);

  const body = { token, password: 'новый пароль' };
  // The checks above haven't used up the link. Setting the password does, so the check after it
  // says that the link is no longer valid.
  await client.read(joinResponseSchema, 'POST /auth/password/reset-confirm', { body });
  expect(await isValid(token)).toBe(false);
  await client.signIn({ email, password: 'новый пароль' });
});

test('a password reset does not reveal unknown addresses, but rejects malformed ones', async () => {
  const ask = (email: string) =>
    client.send('POST /auth/password/reset-request', { body: { email } });
  // The answer is the one a registered address gets. A malformed address can be refused openly,
  // since that tells nothing about who is registered.
  expect((await ask('nobody@tamiro.example')).body).toEqual({ requested: true });
  expect(await ask('не почта')).toEqual({
    status: 400,
    body: { message: 'Введи корректный адрес почты' },
  });
});

test('signing out ends only this session, signing out everywhere ends all of them', async () => {
  const here = await client.signIn(DEMO_ACCOUNT);
  const there = await client.signIn(DEMO_ACCOUNT);
  const status = async (token: string) => (await client.send('GET /auth/me', { token })).status;
  await client.send('POST /auth/logout', { token: here });
  expect([await status(here), await status(there)]).toEqual([401, 200]);
  const telegram = 'POST /families/members/self/telegram-code';
  // Issued before signing out everywhere, so the 404 at the end comes from the code having been
  // ended with the sessions.
  const { code } = (await client.send(telegram, { token: there })).body;
  const held = client.send('GET /chat/updates?waitMs=20000', { token: there });
  await client.send('POST /auth/logout-all', { token: there });
  expect(await status(there)).toBe(401);
  // The other phones notice at once.
  expect((await held).status).toBe(401);
  // Somebody who had the phone can't get back in by linking their own messenger.
  expect((await client.send('POST /_test/telegram-link', { body: { code } })).status).toBe(404);
});

test('a sign-in link from the messenger works only once', async () => {
  const { body: letter } = await client.send('POST /_test/app-link', { body: {} });
  const enter = () => client.send('POST /auth/app-enter', { body: { token: letter.token } });
  // With an empty body, the test endpoint makes the link for this demo member.
  expect((await enter()).body.member.id).toBe('demo-anna');
  expect((await enter()).status).toBe(400);
});

// Each row has a name for the title, a route and its body. The password in the second row must be
// the one that `newcomer` sets, or the change would be refused.
test.each([
  ['signing out everywhere', 'POST /auth/logout-all', undefined],
  [
    'a new password',
    'POST /auth/password/change',
    { currentPassword: 'длинный пароль', newPassword: 'совсем другой' },
  ],
  ['unlinking the messenger', 'DELETE /families/members/self/binding', undefined],
])('%s ends the sign-in link that the messenger has sent', async (_name, route, body) => {
  const { token, member } = await register(newcomer());
  const link = { memberId: member.id };
  // The link is made for the new member and isn't followed before the route is called. The 400
  // therefore comes from that call, not from the link having been used.
  const { body: letter } = await client.send('POST /_test/app-link', { body: link });
  expect((await client.send(route, { token, body })).status).toBe(200);
  const enter = await client.send('POST /auth/app-enter', { body: { token: letter.token } });
  expect(enter.status).toBe(400);
});

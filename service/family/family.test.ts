/*
 * Drives a freshly started service through its HTTP routes and checks how people enter and leave a
 * family and what they can reach there. Before each test a new service starts and Анна signs in,
 * so no state carries over and her session token serves for the calls that need an adult. Guests
 * come in through the demo invite, and the service's clock is moved where a time limit matters.
 * Results are compared mainly by member id, because two people may share a name.
 */
import { FAMILY_INVITE_MAX_USES, REMOVED_FROM_FAMILY } from '@/contracts/accountConstants';
import { type AuthSession, joinResponseSchema, meResponseSchema } from '@/contracts/auth';
import {
  childJoinCreatedSchema,
  childJoinStatusResponseSchema,
  pendingChildJoinsResponseSchema,
} from '@/contracts/childJoin';
import { memberChangeRequestsResponseSchema } from '@/contracts/family';
import { hintsResponseSchema } from '@/contracts/hints';
import { DEMO_CHILD_CODE, DEMO_FAMILY_CODE, DEMO_SECOND_ACCOUNT } from '../demo/demoFamily';
import { startService } from '../startService';
import { createClient } from '../testing/client';
import { LIMITED_CODE } from './joining';

let service: Awaited<ReturnType<typeof startService>>;
let client: ReturnType<typeof createClient>;
let anna: string;
beforeEach(async () => {
  service = await startService({ testSwitches: true });
  client = createClient(service.url);
  anna = await client.signIn();
});
afterEach(() => service.stop());

/**
 * Without a request key, a second call with the same name within a minute counts as a retry and
 * returns the same member. Tests that need separate guests therefore pass different names or keys.
 * A refusal surfaces here as a rejected promise, whereas the plain send used elsewhere returns the
 * status to compare.
 */
const join = (displayName: string, requestKey?: string): Promise<AuthSession> =>
  client.read(joinResponseSchema, 'POST /auth/join', {
    body: { code: DEMO_FAMILY_CODE, displayName, consentGranted: true, requestKey },
  });
const checkCode = (code: string) => client.send('POST /auth/invites/check', { body: { code } });
const me = (token: string) => client.read(meResponseSchema, 'GET /auth/me', { token });

test('an invite admits five people, and the inviter is told about each of them', async () => {
  expect((await checkCode(DEMO_FAMILY_CODE)).body).toEqual({
    kind: 'family',
    familyName: 'Соколовы',
    inviterName: 'Анна',
  });
  // Different names keep these joins from being taken for retries, so with a limit of five the
  // loop uses up the whole invite, and the check then answers 404.
  for (let guest = 1; guest <= FAMILY_INVITE_MAX_USES; guest++) await join(`Гость ${guest}`);
  expect((await checkCode(DEMO_FAMILY_CODE)).status).toBe(404);
  expect((await checkCode(LIMITED_CODE)).status).toBe(429);

  const hints = () => client.read(hintsResponseSchema, 'GET /hints?platform=web', { token: anna });
  // The exhausted flag belongs to the join that took the last place: with five guests, four
  // entries carry false and the fifth true.
  const { joined } = await hints();
  expect(
    joined.map(({ invitedByYou, inviteExhausted }) => [invitedByYou, inviteExhausted]),
  ).toEqual([...Array(FAMILY_INVITE_MAX_USES - 1).fill([true, false]), [true, true]]);
  await client.send(`POST /hints/joined/${joined[0]?.id}/seen`, { token: anna });
  expect((await hints()).joined).toHaveLength(FAMILY_INVITE_MAX_USES - 1);
});

test('new features are announced to existing members, but not to new ones', async () => {
  await client.send('POST /_test/reset', { body: { now: '2025-03-03T06:00:00.000Z' } });
  const newsFor = async (token: string) =>
    (await client.read(hintsResponseSchema, 'GET /hints?platform=web', { token })).news;
  expect(await newsFor(await client.signIn())).toHaveLength(1);
  expect(await newsFor((await join('Света')).token)).toEqual([]);
});

describe('a request is retried after its response was lost', () => {
  const aMinuteLater = () => client.itIs(new Date(Date.now() + 61_000).toISOString());

  test('joining again within a minute returns the same member and uses the invite once', async () => {
    const { member } = await join('Света');
    expect((await join('Света')).member.id).toBe(member.id);
    await aMinuteLater();
    expect((await join('Света')).member.id).not.toBe(member.id);

    // Света has taken two places by now, one before and one after the minute. With a limit of
    // five, guests 3 and 4 follow, and Оля gets the last place.
    for (let guest = 3; guest < FAMILY_INVITE_MAX_USES; guest++) await join(`Гость ${guest}`);
    const last = await join('Оля');
    // The retry succeeds although no place is left, because it uses none. Revoking the invite,
    // however, ends such retries even within the minute.
    expect((await join('Оля')).member.id).toBe(last.member.id);

    await client.send('DELETE /auth/invites', { token: anna });
    await expect(join('Оля')).rejects.toThrow();
  });

  test('only the same request key is a retry: two people of the same name become two members', async () => {
    const [hers, his] = ['a'.repeat(32), 'b'.repeat(32)];
    const { member } = await join('Саша', hers);
    const others = [await join('Саша', his), await join('Саша')].map((other) => other.member.id);
    expect(new Set([member.id, ...others]).size).toBe(3);

    // Hours later, after the last place was taken and the invite revoked, with a corrected name.
    for (const guest of ['Света', 'Оля']) await join(guest);
    await client.send('DELETE /auth/invites', { token: anna });
    const now = new Date(Date.now() + 5 * 3_600_000).toISOString();
    await client.itIs(now);
    // With a key, neither the five hours nor the full and revoked invite stops the retry. It
    // renames the member who is already there instead of adding one.
    const again = await join('Александра', hers);
    expect([again.member.id, again.member.displayName]).toEqual([member.id, 'Александра']);
    const names = again.family.members.map(({ displayName }) => displayName);
    expect(names.slice(-5)).toEqual(['Александра', 'Саша', 'Саша', 'Света', 'Оля']);
  });

  test.each<[string, (joined: AuthSession) => Promise<unknown>]>([
    ['signed out', ({ token }) => client.send('POST /auth/logout', { token, body: {} })],
    ['signed out everywhere', ({ token }) => client.send('POST /auth/logout-all', { token })],
    [
      'signed in on another phone',
      async ({ member }) => {
        const route = `POST /families/members/${member.id}/binding-code`;
        const { code } = (await client.send(route, { token: anna })).body;
        await client.send('POST /auth/join-child', { body: { code } });
      },
    ],
  ])('a request key no longer opens the profile of a member who has %s', async (_name, change) => {
    const key = 'a'.repeat(32);
    const joined = await join('Саша', key);
    await change(joined);
    // A key that still worked would return the same member under the new name, as in the test
    // above, so a different id shows that it has lapsed.
    expect((await join('Оля', key)).member.id).not.toBe(joined.member.id);
  });

  test.each<[string, (joined: AuthSession) => ReturnType<typeof client.send>]>([
    [
      'has set a password',
      ({ token }) =>
        client.send('POST /auth/email/bind', {
          token,
          body: { email: 'sveta@example.com', password: 'длинный пароль 1' },
        }),
    ],
    [
      'was made a child',
      ({ member }) =>
        client.send(`POST /families/members/${member.id}/role`, {
          token: anna,
          body: { role: 'CHILD', guardianConsent: true },
        }),
    ],
  ])('joining again does not open the profile of a member who %s', async (_name, change) => {
    const joined = await join('Света');
    // If the change were refused, the member would still be open to a retry, and the id check
    // below would fail for the wrong reason.
    expect((await change(joined)).status).toBeLessThan(300);
    expect((await join('Света')).member.id).not.toBe(joined.member.id);
  });

  test('joining again does not bring back a removed member', async () => {
    const { member } = await join('Света');
    await client.send(`DELETE /families/members/${member.id}`, { token: anna });
    await expect(join('Света')).rejects.toThrow('Код не подходит');
  });

  test('a child’s personal code keeps working for a minute after its first use', async () => {
    const enter = () => client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } });
    const { member } = (await enter()).body;
    expect((await enter()).body.member.id).toBe(member.id);
    await aMinuteLater();
    expect((await enter()).status).toBe(404);
  });

  test('a repeated join request asks the adults only once, until they have declined it', async () => {
    const body = { code: DEMO_FAMILY_CODE, displayName: 'Соня', requestKey: '5'.repeat(32) };
    const ask = () => client.read(childJoinCreatedSchema, 'POST /auth/child-requests', { body });
    const first = await ask();
    // The whole reply is equal, the expiry included: a retry returns the stored request and
    // doesn't prolong it.
    expect(await ask()).toEqual(first);

    const { requests } = (await client.send('GET /families/child-joins', { token: anna })).body;
    expect(requests).toHaveLength(1);
    await client.send(`POST /families/child-joins/${requests[0].id}/decision`, {
      token: anna,
      body: { approve: false, asKnown: false },
    });
    // A declined request no longer counts for its phone, so the same key now gets a new token and
    // the adults are asked again.
    expect((await ask()).token).not.toBe(first.token);
  });
});

test('a child waits for an adult’s approval, which opens their existing profile', async () => {
  const body = { code: DEMO_FAMILY_CODE, displayName: 'елизавета' };
  const { token } = await client.read(childJoinCreatedSchema, 'POST /auth/child-requests', {
    body,
  });
  const status = () =>
    client.read(childJoinStatusResponseSchema, 'POST /auth/child-requests/status', {
      body: { token },
    });
  expect(await status()).toEqual({ status: 'pending' });

  const { requests } = await client.read(
    pendingChildJoinsResponseSchema,
    'GET /families/child-joins',
    { token: anna },
  );
  expect(requests).toMatchObject([{ displayName: 'Елизавета', known: true }]);
  await client.send(`POST /families/child-joins/${requests[0]?.id}/decision`, {
    token: anna,
    body: { approve: true, asKnown: true },
  });
  const decided = await status();
  // The status check also narrows the type, since a session exists only in the approved reply.
  // Another status yields false, which fails the comparison.
  expect(decided.status === 'approved' && decided.session.member.id).toBe('demo-elizaveta');
});

describe('repeated join requests never duplicate a child', () => {
  const knock = async (displayName: string, requestKey?: string) => {
    const body = { code: DEMO_FAMILY_CODE, displayName, requestKey };
    return (await client.send('POST /auth/child-requests', { body })).body.token as string;
  };
  // Leaves out the children of the demo family, so the list holds just those that the requests or
  // the test itself have added.
  const children = async () =>
    (await me(anna)).family.members.flatMap(({ role, id, displayName }) =>
      role === 'CHILD' && !id.startsWith('demo-') ? [displayName] : [],
    );
  // Undefined until the request is approved. After that the call signs the phone in, and the id
  // tells which profile it opened.
  const whoEnters = async (token: string) =>
    (await client.send('POST /auth/child-requests/status', { body: { token } })).body.session
      ?.member.id;
  // The list is read as Анна, and the answers are sent at once as the given adult. The endpoint
  // works out for itself whether the child is known, so the fixed asKnown doesn't keep Лёва from
  // his own profile below.
  const decideAll = async (as: string, body = { approve: true, asKnown: false }) => {
    const { requests } = (await client.send('GET /families/child-joins', { token: anna })).body;
    const answers = requests.map(({ id }: { id: string }) =>
      client.send(`POST /families/child-joins/${id}/decision`, { token: as, body }),
    );
    return (await Promise.all(answers)).map(({ status }) => status);
  };

  test('when the request is repeated hours later with another spelling', async () => {
    const phone = '7'.repeat(32);
    const first = await knock('Алёна', phone);
    const now = new Date(Date.now() + 5 * 3_600_000).toISOString();
    await client.itIs(now);
    // «алена» and «Алёна» count as one name, and after five hours the request is still within its
    // day, so the adults keep a single question.
    expect(await knock('алена', phone)).toBe(first);
    expect(await decideAll(anna)).toEqual([204]);
    expect(await children()).toEqual(['Алёна']);
    expect(await knock('Алёна', phone)).toBe(first);
  });

  test('when two phones ask, each with a request and a decision of its own', async () => {
    const phones = [await knock('Соня', '1'.repeat(32)), await knock('Соня', '2'.repeat(32))];
    const stranger = await knock('Соня');
    const { requests } = (await client.send('GET /families/child-joins', { token: anna })).body;
    const decide = (index: number, approve: boolean) =>
      client.send(`POST /families/child-joins/${requests[index].id}/decision`, {
        token: anna,
        body: { approve, asKnown: false },
      });
    await decide(0, true);
    // The first approval has added Соня, but it opens nothing for the other two requests, which
    // carry the same name and await decisions of their own.
    expect([await whoEnters(phones[1] ?? ''), await whoEnters(stranger)]).toEqual([
      undefined,
      undefined,
    ]);
    // Соня was added after this request was made, so approving it finds her by name and adds
    // nobody. Both phones end up in one profile, and the declined stranger gets none.
    await decide(1, true);
    await decide(2, false);
    const entered = await Promise.all([...phones, stranger].map(whoEnters));
    expect(entered).toEqual([entered[0], entered[0], undefined]);
    expect(await children()).toEqual(['Соня']);
  });

  test('when Лёва types his name as «Лева»', async () => {
    const phone = await knock('Лева');
    await decideAll(anna);
    expect([await whoEnters(phone), await children()]).toEqual(['demo-leva', []]);
  });

  test('when both parents approve at once, or one of them adds the child meanwhile', async () => {
    const konstantin = await client.signIn(DEMO_SECOND_ACCOUNT);
    const phone = await knock('Соня');
    // Whichever decision comes first closes the request; the other finds it already decided and
    // gets 409. The order isn't fixed, hence the sort.
    const both = await Promise.all([decideAll(anna), decideAll(konstantin)]);
    expect(both.flat().sort()).toEqual([204, 409]);

    const tablet = await knock('Мия');
    await client.send('POST /families/members', {
      token: konstantin,
      body: { displayName: 'Мия', guardianConsent: true },
    });
    // Мия was added by hand after the tablet had asked, so the approval opens that profile and
    // doesn't create a second one.
    await decideAll(anna);
    expect(await children()).toEqual(['Соня', 'Мия']);
    expect(await whoEnters(tablet)).not.toBe(await whoEnters(phone));
  });
});

test('removing a member who joined earlier needs their consent', async () => {
  const guest = await join('Гость');
  const remove = (id: string, token: string) =>
    client.send(`DELETE /families/members/${id}`, { token });
  // Анна was in the family before the guest, so the guest's call creates a request for her to
  // answer. In the other direction, below, the removal takes effect at once.
  expect((await remove('demo-anna', guest.token)).body).toEqual({
    deleted: false,
    requested: true,
  });

  const requests = await client.read(
    memberChangeRequestsResponseSchema,
    'GET /families/member-requests',
    { token: anna },
  );
  expect(requests.incoming).toMatchObject([{ kind: 'REMOVE', requestedById: guest.member.id }]);
  await client.send(`POST /families/member-requests/${requests.incoming[0]?.id}/decision`, {
    token: anna,
    body: { accept: false },
  });
  expect((await me(anna)).family.members).toHaveLength(5);

  // Not awaited here, because this long poll must be open while the guest is removed. It then has
  // to end with the same 401 as a new call.
  const held = client.send('GET /chat/updates?waitMs=20000', { token: guest.token });
  expect((await remove(guest.member.id, anna)).body).toEqual({ deleted: true, requested: false });
  const ended = { status: 401, body: { message: REMOVED_FROM_FAMILY } };
  expect(await client.send('GET /auth/me', { token: guest.token })).toEqual(ended);
  expect(await held).toEqual(ended);
});

test('a family is deleted a day after the request, unless the deletion is cancelled', async () => {
  const ask = () => client.send('POST /families/current/deletion', { token: anna, body: {} });
  await ask();
  expect((await me(anna)).family.pendingDeletion?.initiatorDisplayName).toBe('Анна');
  await client.send('POST /families/current/deletion/cancel', { token: anna });
  expect((await me(anna)).family.pendingDeletion).toBeNull();

  const { cancelAt } = (await ask()).body;
  // The clock is set to the very moment that the second request returned, so the deadline itself
  // already counts as passed.
  await client.itIs(cancelAt);
  expect((await client.send('GET /auth/me', { token: anna })).status).toBe(401);
  expect((await checkCode(DEMO_FAMILY_CODE)).status).toBe(404);
});

test('the messenger is linked with the code that the app shows', async () => {
  const { body } = await client.send('POST /families/members/self/telegram-code', { token: anna });
  await client.send('POST /_test/telegram-link', { body: { code: body.code, username: 'anna' } });
  expect((await me(anna)).member).toMatchObject({
    messengerUsername: 'anna',
    notifyMessenger: true,
  });
  await client.send('DELETE /families/members/self/binding', { token: anna });
  expect((await me(anna)).member.messengerUserId).toBeNull();
});

test('another family’s data can be neither accessed nor referred to', async () => {
  const { token, member, family } = await client.read(joinResponseSchema, 'POST /auth/register', {
    body: {
      email: 'olga@tamiro.example',
      password: 'длинный пароль',
      familyName: 'Орловы',
      displayName: 'Ольга',
      requestKey: 'another family’s key',
      consentGranted: true,
    },
  });
  // Анна names a member of the other family in her task. The task is created, but the foreign id
  // is dropped from the participants rather than refused.
  const { body: event } = await client.send('POST /calendar/families/demo-family/events', {
    token: anna,
    body: {
      requestKey: `app-${'0'.repeat(32)}`,
      recordType: 'TASK',
      title: 'Тайна',
      startsAt: null,
      participantIds: ['demo-leva', member.id],
    },
  });
  expect(event.participantIds).toEqual(['demo-leva']);

  const home = `/calendar/families/${family.id}`;
  // Naming the other family in the path gives 403. An event or member of that family, reached
  // through a route that doesn't name it, gives 404, as if it didn't exist.
  for (const [route, body] of [
    ['GET /calendar/families/demo-family/tasks'],
    [`GET ${home}/events/${event.id}`],
    [`PATCH ${home}/events/${event.id}`, { done: true }],
    ['DELETE /families/members/demo-leva'],
    ['POST /rewards/bonus', { memberId: 'demo-leva', delta: 5 }],
    ['POST /memory', { kind: 'FACT', text: 'Чужое', subjectMemberId: 'demo-leva' }],
  ] as const) {
    expect([route, (await client.send(route, { token, body })).status]).toEqual([
      route,
      route.includes('demo-family') ? 403 : 404,
    ]);
  }
});

test('only an adult can renew a child’s consent after it has lapsed', async () => {
  const pending = async () => (await me(anna)).family.pendingGuardianConsents;
  const agree = (token: string) =>
    client.send('POST /families/members/demo-leva/consent', { token });
  await client.send('POST /_test/lapse-consent', { body: { memberId: 'demo-leva' } });
  const leva = await client.send('POST /auth/join-child', { body: { code: DEMO_CHILD_CODE } });

  // Лёва's own session is refused, and the lapsed consent stays on the list until Анна renews it.
  expect((await agree(leva.body.token)).status).toBe(403);
  expect(await pending()).toEqual([{ memberId: 'demo-leva', displayName: 'Лёва' }]);
  await agree(anna);
  expect(await pending()).toEqual([]);
});

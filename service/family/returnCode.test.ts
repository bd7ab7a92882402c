/*
 * Plays out the life of a code for a member's own profile: who may issue it, who hears of it, what
 * ends it and what it opens. Members act through conversations of their own, while somebody
 * without a session goes through the open auth routes. The order in which people join matters
 * throughout, because the right to issue a code depends on who was an adult here first.
 */
import { DEMO_CHILD_CODE, DEMO_FAMILY_CODE } from '../demo/demoFamily';
import { type Conversation, conversationOf } from '../testing/conversation';
import { demoOn, MONDAY } from '../testing/demoOn';
import { foundFamily } from '../testing/foundFamily';

// A code that lets a member back into their own profile, with all that only they can see.

const demo = demoOn(MONDAY);
const NOTES = '/calendar/families/demo-family/notes';

/**
 * Returns the whole response with its status, so a refusal can be compared. A conversation's
 * `call` returns the body and throws on refusal.
 */
const open = (route: string, body: unknown) => demo.client.send(`POST /auth/${route}`, { body });
/**
 * Checking a code doesn't use it up: the first test checks one and then enters with it.
 */
const works = async (code: string) => (await open('invites/check', { code })).status === 200;
const enter = (code: string) => open('join-child', { code });
/**
 * The last message as one string, so that a test can look for words in whichever block holds them.
 */
const newsOf = async (member: Conversation) => JSON.stringify((await member.history()).at(-1));
const codeFor = async (giver: Conversation, id: string): Promise<string> =>
  (await giver.call(`POST /families/members/${id}/binding-code`)).code;

/**
 * Adds a new adult through the family code. The result is both a conversation and the member,
 * whose id the routes need.
 */
async function join(displayName: string) {
  const body = { code: DEMO_FAMILY_CODE, displayName, consentGranted: true };
  const { token, member } = (await open('join', body)).body;
  return { ...conversationOf(demo.client, token), member };
}

const LOGIN = { email: 'lyusya@pochat.example', password: 'parol-lyusi' };
const bindAddress = (who: Conversation) => who.call('POST /auth/email/bind', LOGIN);

// Neither a missing address nor an unconfirmed one is sure to bring her back, so in both cases an
// adult who was here before her may issue the code.
test.each([
  ['has no other way in', async () => {}],
  ['has mistyped her address', bindAddress],
])('a grandmother who %s returns to her profile with an adult’s code', async (_, prepare) => {
  const ludmila = await join('Людмила');
  await ludmila.call(`POST ${NOTES}`, { text: 'Пенсия 12-го', visibility: 'PRIVATE' });
  await prepare(ludmila);

  const code = await codeFor(demo.anna, ludmila.member.id);
  expect(await newsOf(ludmila)).toContain('Выдан код для входа в твой профиль. Кто выдал: Анна');
  await ludmila.call('POST /auth/logout');
  expect((await open('invites/check', { code })).body).toEqual({
    kind: 'child',
    familyName: 'Соколовы',
    memberName: 'Людмила',
    grownUp: true,
  });
  // The same member id and the private note show that she is back in her old profile, not in a new
  // one with the same name.
  const back = (await enter(code)).body;
  expect(back.member.id).toBe(ludmila.member.id);
  const { notes } = await conversationOf(demo.client, back.token).call(`GET ${NOTES}`);
  expect(notes.map(({ text }: { text: string }) => text)).toContain('Пенсия 12-го');
});

test('only an adult who joined earlier can issue a code for a member with unconfirmed email', async () => {
  const { client, anna, konstantin } = demo;
  const ludmila = await join('Людмила');
  await bindAddress(ludmila);
  // Both join after Ludmila, one after the other, which is why the guest is told that she has been
  // here longer.
  const [guest, removed] = [await join('Гость'), await join('Бывший')];
  await anna.call(`DELETE /families/members/${removed.member.id}`);
  const leva = conversationOf(client, (await enter(DEMO_CHILD_CODE)).body.token);
  const olga = conversationOf(client, (await foundFamily(client)).token);

  // Each asker meets a different rule. For Ludmila herself `refuseStranger` would say that she can
  // sign in alone, so the refusal over her unconfirmed address has to come before it.
  for (const [who, refusal] of [
    [guest, 'Людмила в семье дольше тебя — такой код даст Анна'],
    [leva, 'только взрослые'],
    [olga, 'Этого человека нет в семье'],
    [removed, 'Тебя убрали из этой семьи'],
    [ludmila, 'Сначала подтверди почту'],
  ] as const) {
    await expect(codeFor(who, ludmila.member.id)).rejects.toThrow(refusal);
  }

  // Nobody has been here longer than the founder, so nobody can issue her code.
  await expect(codeFor(konstantin, 'demo-anna')).rejects.toThrow('войдёт сам');
  // The new address is unconfirmed, so Anna is no longer sure to return by herself. She still has
  // a password, and no adult was here before her, so the refusal changes from "will sign in alone"
  // to "nobody can issue it".
  await anna.call('POST /auth/email/change', { email: 'anna@pochat.example' });
  for (const later of [konstantin, guest]) {
    await expect(codeFor(later, 'demo-anna')).rejects.toThrow('такой код дать некому');
  }
});

test('a new member cannot issue a code for somebody who joined earlier', async () => {
  // Ludmila has no password here: being an adult is enough to guard her profile from a newcomer.
  const [ludmila, guest] = [await join('Людмила'), await join('Гость')];
  await expect(codeFor(guest, ludmila.member.id)).rejects.toThrow('такой код даст Анна');
});

test('a child who has just become an adult cannot issue a code for another adult', async () => {
  const ludmila = await join('Людмила');
  await bindAddress(ludmila);
  const guest = await join('Гость');
  // The guest gets this code while Leva is still a child. After the role change below the same
  // request is refused, so the order can't be swapped.
  const { token } = (await enter(await codeFor(guest, 'demo-leva'))).body;
  const asLeva = conversationOf(demo.client, token);
  await guest.call('POST /families/members/demo-leva/role', { role: 'ADULT' });

  const herPlace = `/families/members/${ludmila.member.id}`;
  await expect(codeFor(asLeva, ludmila.member.id)).rejects.toThrow(
    'Взрослый профиль у тебя недавно — такой код даст Анна',
  );
  // Changing a role follows the same seniority: Leva became an adult after Ludmila, so she is only
  // asked to agree and nothing changes yet.
  const asked = await asLeva.call(`POST ${herPlace}/role`, { role: 'CHILD' });
  expect(asked).toEqual({ status: 'requested' });
  // A guest doesn't get a code for a child who has become an adult here either.
  await expect(codeFor(guest, 'demo-leva')).rejects.toThrow('такой код даст Анна');
});

/**
 * Something that should end a code already issued. It gets Ludmila's conversation, and the giver
 * for the case in which the giver is removed.
 */
type Happens = (ludmila: Conversation, giver: { member: { id: string } }) => Promise<unknown>;

const linkTelegram: Happens = async (ludmila) => {
  const { code } = await ludmila.call('POST /families/members/self/telegram-code');
  await demo.client.send('POST /_test/telegram-link', { body: { code } });
  // The messenger is unlinked again, but the codes stay ended.
  await ludmila.call('DELETE /families/members/self/binding');
};

/**
 * Changing the address afterwards leaves her unconfirmed again. The code must therefore have been
 * ended by the confirmation itself, not merely refused because of her present state.
 */
const confirmAddress: Happens = async (ludmila) => {
  const { body } = await demo.client.send('GET /_test/letters');
  await ludmila.call('POST /auth/email/verify-code', { code: body.letters[0].code });
  await ludmila.call('POST /auth/email/change', { email: 'lyusya@pochta.example' });
};

/**
 * Needs a bound address. Binding has already sent a letter, so this relies on the newest letter
 * standing first.
 */
const resetPassword = async () => {
  await open('password/reset-request', { email: LOGIN.email });
  const { body } = await demo.client.send('GET /_test/letters');
  await open('password/reset-confirm', { token: body.letters[0].token, password: 'новый пароль' });
};

const aWeekLater = () => demo.client.itIs('2025-03-10T06:01:00.000Z');

// The second column is how Ludmila stands before the code is issued: "by mail" binds her address
// first, "by code" leaves her without one, so that binding or linking can itself be the event.
test.each<[string, 'by mail' | 'by code', Happens]>([
  ['she has a password', 'by code', bindAddress],
  ['she has linked Telegram', 'by code', linkTelegram],
  ['she has confirmed her address', 'by mail', confirmAddress],
  ['she has signed in by herself', 'by mail', () => open('login', LOGIN)],
  ['she has set a new password', 'by mail', resetPassword],
  ['she has signed out everywhere', 'by mail', (ludmila) => ludmila.call('POST /auth/logout-all')],
  [
    'the one who gave it has been removed',
    'by mail',
    (_, { member }) => demo.anna.call(`DELETE /families/members/${member.id}`),
  ],
  ['a week has passed', 'by mail', aWeekLater],
])('a code for an adult’s profile stops working when %s', async (_name, way, happens) => {
  // The guest joins first and so may issue a code for Ludmila even when she has a password. In the
  // opposite order he would be refused.
  const [giver, ludmila] = [await join('Гость'), await join('Людмила')];
  // Has to precede the code, since binding an address is itself one of the things that end it.
  if (way === 'by mail') await bindAddress(ludmila);
  const code = await codeFor(giver, ludmila.member.id);
  // Without this check, a code that never worked would pass the test too.
  expect(await works(code)).toBe(true);
  await happens(ludmila, giver);
  expect(await works(code)).toBe(false);
  expect((await enter(code)).status).toBe(404);
});

test('only the newest code for a member’s profile works, and only once', async () => {
  const { client, anna, konstantin } = demo;
  const ludmila = await join('Людмила');
  const { code: invite } = await ludmila.call('POST /auth/invites', { source: 'family_screen' });
  const { code: telegram } = await ludmila.call('POST /families/members/self/telegram-code');
  const working = async (codes: string[]) =>
    (await Promise.all(codes.map(works))).filter(Boolean).length;

  const strayed = await codeFor(anna, ludmila.member.id);
  // Issued at the same time, either code may turn out to be the newest, so the test counts the
  // working ones instead of naming one.
  const codes = await Promise.all(
    [anna, konstantin].map((giver) => codeFor(giver, ludmila.member.id)),
  );
  expect([await works(strayed), await working(codes)]).toEqual([false, 1]);

  // Entering with both at once lets in one device, and the replaced code gets 404.
  const answers = await Promise.all(codes.map(enter));
  expect(answers.map(({ status }) => status).sort()).toEqual([200, 404]);
  await client.itIs('2025-03-03T06:02:00.000Z');
  expect(await working(codes)).toBe(0);

  // Her other codes go on working.
  expect(await works(invite)).toBe(true);
  // A linking code is tried by linking, and the messenger id on her profile shows that it worked.
  await client.send('POST /_test/telegram-link', { body: { code: telegram } });
  expect((await ludmila.call('GET /auth/me')).member.messengerUserId).not.toBeNull();
});

test('the other adults are notified when a code for a child’s profile is issued', async () => {
  const guest = await join('Гость');
  await codeFor(guest, 'demo-leva');
  for (const adult of [demo.anna, demo.konstantin]) {
    expect(await newsOf(adult)).toContain('Выдан код для входа в профиль «Лёва». Кто выдал: Гость');
  }
  // The giver isn't told of their own deed, and a guest who has just joined has no other messages.
  expect(await guest.history()).toEqual([]);
});

/*
 * Follows a join request from a child's phone through the adults' decision to the sign-in. Two
 * identifiers matter throughout: the token, with which the phone polls and which survives a
 * correction, and the request id, with which adults decide and which a correction replaces. The
 * optional request key marks the phone, so that repeated asks can be matched to each other. The
 * tests cover which profile an approval opens, when it runs out and what withdraws a request.
 */
import { DEMO_FAMILY_CODE } from '../demo/demoFamily';
import { demoOn, MONDAY } from '../testing/demoOn';
import { foundFamily } from '../testing/foundFamily';

// Who gets in when an adult approves, and for how long.

const demo = demoOn(MONDAY);
const PHONE = 'a'.repeat(32);
const STRANGER = 'b'.repeat(32);

const open = (route: string, body: unknown) => demo.client.send(`POST /auth/${route}`, { body });
const ask = async (displayName: string, requestKey?: string): Promise<string> =>
  (await open('child-requests', { code: DEMO_FAMILY_CODE, displayName, requestKey })).body.token;
/**
 * Asking about an approved request also signs the child in, so the result is the name of the
 * opened profile. Otherwise it is the bare status, such as pending or expired.
 */
const fateOf = async (token: string) => {
  const { status, session } = (await open('child-requests/status', { token })).body;
  return session?.member.displayName ?? status;
};
const questions = async () => (await demo.anna.call('GET /families/child-joins')).requests;
const decide = ({ id, known }: { id: string; known: boolean }, approve = true) =>
  demo.anna.call(`POST /families/child-joins/${id}/decision`, { approve, asKnown: known });
const letIn = async (name: string, requestKey?: string) => {
  const token = await ask(name, requestKey);
  await decide((await questions()).at(-1));
  return token;
};
const addChild = (displayName: string, ...aliases: string[]) =>
  demo.anna.call('POST /families/members', { displayName, aliases, guardianConsent: true });
const children = async () =>
  (await demo.anna.call('GET /auth/me')).family.members
    .filter(({ role }: { role: string }) => role === 'CHILD')
    .map(({ displayName }: { displayName: string }) => displayName);

test.each([
  ['миша', 'Михаил', true],
  ['Малой', 'Малой', false],
  ['Соня', 'Соня', true],
  ['Анна', 'Анна', false],
])('the adults see a request by «%s» as «%s», known: %s', async (typed, displayName, known) => {
  // «миша» fits a nickname of Михаил alone, so it names him. «малой» belongs to two children and
  // therefore to neither, which keeps the typed name. «Соня» is a nickname of Софья too, but the
  // child with exactly that name wins. «Анна» is an adult, and adults are not searched.
  await addChild('Михаил', 'Миша', 'малой');
  await addChild('Софья', 'малой', 'Соня');
  await addChild('Соня');
  await ask(typed);
  expect(await questions()).toMatchObject([{ displayName, known }]);
});

test('a nickname added after a new child’s request does not let them into that profile', async () => {
  const friend = await ask('Миша');
  const [question] = await questions();
  // Nicknames count at the moment of asking. Later matching compares display names alone, so
  // Михаил is not taken for Миша and the approval adds a new child.
  await addChild('Михаил', 'Миша');
  await decide(question);
  expect(await fateOf(friend)).toBe('Миша');
  expect(await children()).toEqual(['Лёва', 'Елизавета', 'Михаил', 'Миша']);
});

test('a pending request does not open the profile of a child who takes its name later', async () => {
  const grandmother = await ask('Людмила');
  const child = await ask('Лёва');
  const { token } = (await open('join-child', { code: 'LEVA22' })).body;
  await demo.client.send('PATCH /families/members/self', {
    token,
    body: { displayName: 'Людмила' },
  });
  // The first request has no child attached, and Лёва joined before it was made, so his new name
  // doesn't match it. The second has stored his id, which the renaming doesn't touch.
  const waiting = await questions();
  expect(waiting).toMatchObject([{ known: false }, { known: true }]);
  for (const question of waiting) await decide(question);
  const idOf = async (asked: string) =>
    (await open('child-requests/status', { token: asked })).body.session.member.id;
  expect(await idOf(grandmother)).not.toBe('demo-leva');
  expect(await idOf(child)).toBe('demo-leva');
});

test('correcting the name replaces the request, and approving the old one admits nobody', async () => {
  const phone = await ask('Лизаа', PHONE);
  const [mistyped] = await questions();
  // The token stays the same, so the phone can go on polling, while the request moves to a new id.
  // The old id then finds nothing, which gives the refusal below.
  expect(await ask('Елизавета', PHONE)).toBe(phone);
  await expect(decide(mistyped)).rejects.toThrow('Такой просьбы нет');
  expect(await fateOf(phone)).toBe('pending');

  const [corrected, ...others] = await questions();
  expect([corrected.displayName, others]).toEqual(['Елизавета', []]);
  await decide(corrected);
  expect(await fateOf(phone)).toBe('Елизавета');
  expect(await children()).toEqual(['Лёва', 'Елизавета']);
});

test('correcting the name after the approval opens the profile that was already added', async () => {
  await letIn('Сона', PHONE);
  // The approval of «Сона» has already created a child, and no child is called «Соня», so this ask
  // returns the approved request instead of raising a new question.
  expect(await fateOf(await ask('Соня', PHONE))).toBe('Сона');
  expect([await questions(), await children()]).toEqual([[], ['Лёва', 'Елизавета', 'Сона']]);
});

test('a request sent to another family is withdrawn from the first one', async () => {
  const { call } = await foundFamily(demo.client);
  const { code } = await call('POST /auth/invites', {});
  const phone = await ask('Соня', PHONE);
  // The key finds the pending request, which moves to the other family with its token unchanged.
  await open('child-requests', { code, displayName: 'Соня', requestKey: PHONE });
  expect(await questions()).toEqual([]);
  expect((await call('GET /families/child-joins')).requests).toMatchObject([
    { displayName: 'Соня' },
  ]);
  expect(await fateOf(phone)).toBe('pending');
});

test('an approval holds only for the phone that asked and the name that was shown', async () => {
  const phone = await letIn('Лёва', PHONE);
  for (const [name, key] of [
    ['Лёва', STRANGER],
    ['Лёва', undefined],
    ['Елизавета', PHONE],
  ] as const) {
    // The first two rows find no earlier request, as the key differs or is missing. The third
    // finds the approved one, but the name means another child and that request is no longer
    // pending, so a new question is asked beside it.
    const other = await ask(name, key);
    expect([name, key, await fateOf(other)]).toEqual([name, key, 'pending']);
  }
  expect(await fateOf(phone)).toBe('Лёва');
});

test.each<[string, () => Promise<unknown>]>([
  ['a day has passed', () => demo.client.itIs('2025-03-04T06:01:00.000Z')],
  [
    'the child has grown up',
    () => demo.anna.call('POST /families/members/demo-leva/role', { role: 'ADULT' }),
  ],
  [
    'the child has signed out everywhere',
    async () => {
      const { token } = (await open('join-child', { code: 'LEVA22' })).body;
      await demo.client.send('POST /auth/logout-all', { token });
    },
  ],
  [
    'the child has a new password',
    async () => {
      const { token } = (await open('join-child', { code: 'LEVA22' })).body;
      const [currentPassword, newPassword] = ['parol-levy', 'novyi-parol'];
      const login = { email: 'leva@pochta.example', password: currentPassword };
      await demo.client.send('POST /auth/email/bind', { token, body: login });
      const body = { currentPassword, newPassword };
      await demo.client.send('POST /auth/password/change', { token, body });
    },
  ],
])('an approval no longer opens the profile once %s', async (_name, happens) => {
  const tablet = await letIn('Лёва', PHONE);
  await happens();
  expect(await fateOf(tablet)).toBe('expired');
  expect(await fateOf(await ask('Лёва', PHONE))).toBe('pending');
});

test('an approval expires when the adult who gave it leaves the family', async () => {
  const tablet = await letIn('Лёва', PHONE);
  await demo.anna.call('DELETE /families/members/self');
  expect(await fateOf(tablet)).toBe('expired');
});

test('joining with a personal code withdraws the request of that phone, and no other', async () => {
  const phone = await ask('Лёваа', PHONE);
  const friend = await ask('Гриша', STRANGER);
  // «Лёваа» matches no child, so approving it after this sign-in would add a second profile. The
  // key picks out the request to withdraw, and its token then reads as expired because the row is
  // gone.
  await open('join-child', { code: 'LEVA22', requestKey: PHONE });
  expect(await questions()).toMatchObject([{ displayName: 'Гриша' }]);
  expect([await fateOf(phone), await fateOf(friend)]).toEqual(['expired', 'pending']);
});

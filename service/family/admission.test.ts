/*
 * Pins down what an adult without a confirmed contact may and may not do. Each table row prepares
 * its call while Анна is still verified, then her address is changed, so the refusal can come from
 * the action alone. The refused call must leave her account, history and the open requests as they
 * were. The very same call succeeds once a messenger is linked, and a second test covers the
 * decisions that need no such proof.
 */
import { DEMO_FAMILY_CODE } from '../demo/demoFamily';
import { demoOn, MONDAY } from '../testing/demoOn';

// Who may invite people and consent for a child.

const demo = demoOn(MONDAY);
const MEMBERS = '/families/members';

/** Gives Анна a new address, which isn't confirmed yet. */
const unproveAnna = () => demo.anna.call('POST /auth/email/change', { email: 'a@pochta.example' });

async function linkMessenger() {
  const { code } = await demo.anna.call(`POST ${MEMBERS}/self/telegram-code`);
  await demo.client.send('POST /_test/telegram-link', { body: { code } });
}

async function knock(displayName: string) {
  const body = { code: DEMO_FAMILY_CODE, displayName };
  await demo.client.send('POST /auth/child-requests', { body });
  const { requests } = await demo.anna.call('GET /families/child-joins');
  return `POST /families/child-joins/${requests.at(-1).id}/decision`;
}

/**
 * The outer function is the preparation, which has nothing to do here, and the inner one sends the
 * call. The test runs the inner one twice, first refused and then accepted.
 */
const call = (route: string, body?: unknown) => async () => () => demo.anna.call(route, body);

test.each<[string, () => Promise<() => Promise<unknown>>]>([
  ['invite', call('POST /auth/invites', { source: 'family_screen' })],
  ['add a child', call(`POST ${MEMBERS}`, { displayName: 'Соня', guardianConsent: true })],
  ['open a child’s own place', call(`POST ${MEMBERS}/demo-leva/binding-code`)],
  ['consent anew', call(`POST ${MEMBERS}/demo-leva/consent`)],
  ['make somebody a child', call(`POST ${MEMBERS}/demo-konstantin/role`, { role: 'CHILD' })],
  [
    'let a new child in',
    async () => {
      const decision = await knock('Соня');
      // The child is new, even though the phone claims to know them.
      return () => demo.anna.call(decision, { approve: true, asKnown: true });
    },
  ],
])('only a verified adult may %s', async (_, prepare) => {
  const action = await prepare();
  await unproveAnna();
  const everything = async () => [
    await demo.anna.call('GET /auth/me'),
    await demo.anna.history(),
    await demo.anna.call('GET /families/child-joins'),
  ];
  const before = await everything();

  await expect(action()).rejects.toThrow(/подтверди почту/i);
  expect(await everything()).toEqual(before);

  await linkMessenger();
  await action();
});

test('an unverified adult may reject requests, revoke invites and admit a known child', async () => {
  const { anna } = demo;
  // Лёва matches a child of the family, so his approval skips the check for a proven adult. Гриша
  // is unknown, but declining never reaches that check.
  const [stranger, leva] = [await knock('Гриша'), await knock('Лёва')];
  await unproveAnna();

  await anna.call(stranger, { approve: false, asKnown: false });
  await anna.call(leva, { approve: true, asKnown: true });
  expect(await anna.call('GET /families/child-joins')).toEqual({ requests: [] });
  expect(await anna.call('DELETE /auth/invites')).toEqual({ revoked: true });
});

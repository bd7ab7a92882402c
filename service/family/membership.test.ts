/*
 * Runs role changes, removals and join requests against the demo family through its HTTP-style
 * client, then checks what the members can see afterwards. busyLeva first gives the child Лёва
 * open business of several kinds, so that the tests can check that it is cleaned up. The tests
 * expect the demo family in its starting state, because several of them remove or change the same
 * members.
 */
import { DEMO_CHILD_CODE, DEMO_FAMILY_CODE } from '../demo/demoFamily';
import { type Conversation, conversationOf } from '../testing/conversation';
import { demoOn, FAMILY, MONDAY } from '../testing/demoOn';

// What the confirmation sheets of a member's card promise.

const demo = demoOn(MONDAY);
const CONSENT = '/families/members/self/consent';

/**
 * Returns the whole response, so refusals can be checked by status. A Conversation's call gives
 * the body instead and rejects on a refusal.
 */
const open = (route: string, body: unknown) => demo.client.send(`POST /auth/${route}`, { body });
const works = async (code: string) => (await open('invites/check', { code })).status === 200;
/**
 * Takes only the latest entry, so it must be read before anything else is written to that member's
 * history. Turning it into a string lets toContain find the text wherever it sits in the entry.
 */
const newsOf = async (member: Conversation) => JSON.stringify((await member.history()).at(-1));

/** Лёва has requested a prize and reported a task, and somebody asks to join under his name. */
async function busyLeva() {
  const { anna, client } = demo;
  const leva = conversationOf(
    client,
    (await open('join-child', { code: DEMO_CHILD_CODE })).body.token,
  );
  // The request key is built from the number of participants, so the two tasks below get different
  // keys: thirty-two 1s for Лёва alone, thirty-two 2s for the pair.
  const give = (title: string, participantIds: string[]) =>
    anna.call(`POST ${FAMILY}/events`, {
      requestKey: `app-${String(participantIds.length).repeat(32)}`,
      recordType: 'TASK',
      title,
      startsAt: null,
      participantIds,
      rewardStars: 3,
      needsCheck: true,
    });
  const own = await give('Своё', ['demo-leva']);
  // A second participant makes this task outlive Лёва's part in it, which is why the two tasks are
  // expected to end up differently.
  const shared = await give('Общее', ['demo-leva', 'demo-elizaveta']);
  // The task has needsCheck, so marking it done opens a check for the adults instead of settling
  // it.
  await leva.call(`PATCH ${FAMILY}/events/${shared.id}`, { done: true });
  const { prizes } = await leva.call('GET /rewards');
  await leva.call('POST /rewards/requests', { prizeId: prizes[0].id });
  await open('child-requests', { code: DEMO_FAMILY_CODE, displayName: 'Лёва' });
  return { leva, own, shared };
}

// Both ways of ceasing to be a child in the family must clean up the same things, so they share
// one body.
test.each([
  ['grows up', 'POST /families/members/demo-leva/role', { role: 'ADULT' }],
  ['is removed', 'DELETE /families/members/demo-leva', undefined],
])('a child who %s leaves no open prize requests, goals or questions', async (_, route, body) => {
  const { anna } = demo;
  const { own, shared } = await busyLeva();
  // A question counts as open while at least one of its buttons is unused.
  const openQuestions = async () =>
    (await anna.history()).filter(
      (entry) =>
        entry.kind === 'assistant' &&
        entry.type === 'assistant_message' &&
        entry.payload.buttons.some(({ used }) => !used),
    );
  // The reported task, the prize request and the join request each ask Anna something. Without
  // this check, the empty list expected at the end could pass because nothing had been asked.
  expect((await openQuestions()).length).toBeGreaterThanOrEqual(3);

  await anna.call(route, body);

  // Nobody is left to earn the reward of Лёва's own task, so it is dropped. The shared one keeps
  // its 3 stars for the other child and loses only the pending check.
  expect(await anna.call(`GET ${FAMILY}/events/${own.id}`)).toMatchObject({ rewardStars: null });
  expect(await anna.call(`GET ${FAMILY}/events/${shared.id}`)).toMatchObject({
    rewardStars: 3,
    checkRequestedAt: null,
  });
  expect(await anna.call('GET /rewards')).toMatchObject({ requests: [], goals: [] });
  expect(await anna.call('GET /families/child-joins')).toEqual({ requests: [] });
  expect(await openQuestions()).toEqual([]);
  expect(await works(DEMO_CHILD_CODE)).toBe(false);
});

test('a child who becomes an adult must give their own consent, and loses their goal', async () => {
  const { anna, konstantin } = demo;
  const { leva } = await busyLeva();
  const hasConsent = async () => (await leva.call(`GET ${CONSENT}`)).granted;
  expect(await hasConsent()).toBe(true);
  // A child can't consent for themselves; the consent that is granted at this point came from an
  // adult.
  await expect(leva.call(`POST ${CONSENT}`)).rejects.toThrow('взрослый');
  await anna.call('POST /families/members/demo-leva/role', { role: 'ADULT' });

  // The adult's consent doesn't carry over to the grown-up profile, so it has to be given anew.
  expect(await hasConsent()).toBe(false);
  await leva.call(`POST ${CONSENT}`);
  expect(await hasConsent()).toBe(true);
  expect(await newsOf(leva)).toContain('Теперь у тебя взрослый профиль');
  for (const adult of [anna, konstantin]) {
    expect(await newsOf(adult)).toContain('Лёва: теперь взрослый профиль');
  }

  // Going back to CHILD records Anna's consent along with the role, so nothing is left pending.
  // The goal lost earlier doesn't come back.
  await anna.call('POST /families/members/demo-leva/role', { role: 'CHILD' });
  expect(await hasConsent()).toBe(true);
  expect((await anna.call('GET /rewards')).goals).toEqual([]);
  expect((await anna.call('GET /auth/me')).family.pendingGuardianConsents).toEqual([]);
});

test('an adult who becomes a child can’t invite or remove, and loses open invites and requests', async () => {
  const { anna, konstantin } = demo;
  const { code } = await konstantin.call('POST /auth/invites', { source: 'family_screen' });
  // Anna has to agree to this, so it leaves a request waiting for her and she stays in the family.
  await konstantin.call('DELETE /families/members/demo-anna');
  expect((await anna.call('GET /families/member-requests')).incoming).toHaveLength(1);

  await anna.call('POST /families/members/demo-konstantin/role', { role: 'CHILD' });

  expect((await anna.call('GET /families/member-requests')).incoming).toEqual([]);
  // Only the invite that Konstantin issued stops working; the family's other code still opens.
  expect([await works(code), await works(DEMO_FAMILY_CODE)]).toEqual([false, true]);
  await expect(konstantin.call('POST /auth/invites', { source: 'family_screen' })).rejects.toThrow(
    'только взрослые',
  );
  await expect(konstantin.call('DELETE /families/members/demo-leva')).rejects.toThrow(
    'только взрослый',
  );
});

test('removing a member revokes the invite that they used, leaving the family does not', async () => {
  const join = async (displayName: string) =>
    (await open('join', { code: DEMO_FAMILY_CODE, displayName, consentGranted: true })).body;
  const [leaver, guest] = [await join('Вера'), await join('Гость')];

  // Leaving comes first, so the check after it shows that the code survives this step. Вера and
  // the guest used the same code, and only the guest's removal by an adult ends it.
  await demo.client.send('DELETE /families/members/self', { token: leaver.token });
  expect(await works(DEMO_FAMILY_CODE)).toBe(true);
  await demo.anna.call(`DELETE /families/members/${guest.member.id}`);
  expect(await works(DEMO_FAMILY_CODE)).toBe(false);
});

// The told list leaves out whoever did it: when Anna removes the child, only Konstantin is checked
// for news.
test.each([
  {
    what: 'deletes their own profile',
    by: 'leva',
    id: 'self',
    told: ['anna', 'konstantin'],
    how: 'Это сделали на телефоне ребёнка.',
  },
  {
    what: 'is removed',
    by: 'anna',
    id: 'demo-leva',
    told: ['konstantin'],
    how: 'Кто убрал: Анна.',
  },
] as const)('the other adults are notified when a child $what', async ({ by, id, told, how }) => {
  // Merging Лёва's conversation into the demo lets by and told pick people by key.
  const people = { ...demo, ...(await busyLeva()) };
  await people[by].call(`DELETE /families/members/${id}`);
  for (const adult of told) {
    const news = await newsOf(people[adult]);
    expect(news).toContain('Лёва: профиль удалён');
    expect(news).toContain(`${how} Звёзд было: 12.`);
  }
});

test('an adult who asked to join as a child by mistake still needs approval', async () => {
  const knock = async (displayName: string) =>
    (await open('child-requests', { code: DEMO_FAMILY_CODE, displayName })).body.token;
  const correct = (token: string) =>
    open('child-requests/grown-up', { token, consentGranted: true });
  const fateOf = async (token: string) => (await open('child-requests/status', { token })).body;

  const token = await knock('Людмила');
  // Read before the correction to keep the old request's id. Both refused approvals below omit
  // grownUp, so their different errors show that correcting the request gave it a new id.
  const { requests: asChild } = await demo.anna.call('GET /families/child-joins');
  expect((await correct(token)).status).toBe(204);
  // Repeating the correction is harmless: it succeeds again and the request stays pending.
  expect((await correct(token)).status).toBe(204);
  expect(await fateOf(token)).toEqual({ status: 'pending', grownUp: true });
  const { requests } = await demo.anna.call('GET /families/child-joins');
  expect(requests).toMatchObject([{ displayName: 'Людмила', known: false, grownUp: true }]);
  expect(await newsOf(demo.anna)).toContain('Людмила просится в семью как взрослый');

  const letIn = ({ id }: { id: string }, grownUp?: boolean) =>
    demo.anna.call(`POST /families/child-joins/${id}/decision`, {
      approve: true,
      asKnown: false,
      grownUp,
    });
  // An adult with stale data approves a child.
  await expect(letIn(asChild[0])).rejects.toThrow('Такой просьбы нет');
  // An older app has shown the request as a child's.
  await expect(letIn(requests[0])).rejects.toThrow('Обнови приложение');
  await letIn(requests[0], true);
  const { session } = await fateOf(token);
  expect(session.member.role).toBe('ADULT');
  // The consentGranted sent with the correction counts as the new adult's own consent, so nothing
  // more is asked after approval.
  expect((await conversationOf(demo.client, session.token).call(`GET ${CONSENT}`)).granted).toBe(
    true,
  );
  // Once the request has been approved, it can no longer be corrected.
  expect((await correct(token)).status).toBe(409);

  // Лёва is already a child of this family, so only his card can make him an adult.
  expect((await correct(await knock('Лева'))).status).toBe(409);
});

test('the last adult cannot leave a family with children', async () => {
  const { anna, konstantin } = demo;
  // Two adults and two children start out, so this leaves Anna as the only adult. Her refused
  // attempt must change nothing, hence the three members at the end.
  await konstantin.call('DELETE /families/members/self');
  await expect(anna.call('DELETE /families/members/self')).rejects.toThrow('последний взрослый');
  expect((await anna.call('GET /auth/me')).family.members).toHaveLength(3);
});

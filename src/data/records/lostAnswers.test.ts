/*
 * Checks that a change whose answer is lost counts as saved only if the service has carried it
 * out. `carriedOut` sets which of the two happened, while the sender sees the same failure in
 * both. The tests first prepare or read their records, mostly through `phone.talk`, then set the
 * fault, and only then use the hook, so that the fault is still unused when the change is sent.
 * Two tests about cancelled series and one about the toast for an unsaved bonus go beyond this
 * pattern.
 */
import type { CalendarEntry } from '@/contracts/calendar';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { useDeleteMemory, useUpdateMemory } from '../family/memory';
import { session } from '../session/__mocks__/SessionProvider';
import { actionToast } from '../stores/actionToast';
import { openPhone } from '../testing/openPhone';
import { useCancelEvent, useDeleteRecord, useUpdateEvent } from './calendar';
import { useDeleteNote, useFlagNote, useRewriteNote } from './notes';
import { useDeletePurchase, useUpdatePurchase } from './purchases';
import {
  useArchivePrize,
  useDecidePrize,
  useRequestPrize,
  useSetRewardGoal,
  useStarBonus,
  useUpdatePrize,
} from './rewards';
import { useSetTaskDone, useUpdateTask } from './tasks';

vi.mock('../session/SessionProvider');

const TICK = { path: '/calendar/families/*/events/*', method: 'PATCH', status: 502 };
/**
 * Here the sender gets no status at all, unlike with the 502 above.
 */
const DECISION = { path: '/rewards/requests/*/decision', method: 'POST', connection: 'cut' };

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  phone = await openPhone();
});
afterEach(() => phone.close());

/**
 * Makes the phone the child's. The token and the member have to change together, or requests would
 * be sent as one person while the hooks act for another. `Object.assign` changes the mocked
 * session in place, because the mock holds that same object. Call it before using the hook under
 * test.
 */
async function handToChild() {
  const { token, member } = await phone.enterAsChild();
  vault.set('tamiro.session-token', token);
  Object.assign(session, { member });
}

// Because the task has `needsCheck`, a child's tick only sets `checkRequestedAt`, and it takes an
// adult's to set `completedAt`. An outcome that is a string means that the change must be
// rejected: the `catch` below puts this string in place of the error.
test.each<[string, boolean, boolean, Partial<CalendarEntry> | string]>([
  ['a child’s tick has counted', true, true, { checkRequestedAt: expect.any(String) }],
  ['a child’s tick has not', true, false, 'не засчитано'],
  ['an adult’s «Засчитать» has counted', false, true, { completedAt: expect.any(String) }],
  ['an adult’s «Засчитать» has not', false, false, 'не засчитано'],
])('the answer is lost: %s', async (_case, isChild, carriedOut, outcome) => {
  const { id: eventId } = await phone.talk.call('POST /calendar/families/demo-family/events', {
    requestKey: `app-${'0'.repeat(32)}`,
    recordType: 'TASK',
    title: 'Полить цветы',
    startsAt: null,
    participantIds: ['demo-leva'],
    rewardStars: 2,
    needsCheck: true,
  });
  // An adult needs a child's tick to confirm. It is sent straight to the service with the child's
  // token, so that the phone itself stays the adult's.
  if (isChild) await handToChild();
  else
    await api.updateEvent((await phone.enterAsChild()).token, 'demo-family', eventId, {
      done: true,
    });

  await phone.break({ ...TICK, carriedOut });
  const tick = phone.use(useSetTaskDone).mutateAsync({ eventId, done: true });
  const answer = await tick.catch(() => 'не засчитано');
  expect(answer).toEqual(typeof outcome === 'string' ? outcome : expect.objectContaining(outcome));
});

/**
 * Turns success and failure into a value that can be compared with `arrived` directly.
 */
const isTaken = (answer: Promise<unknown>) =>
  answer.then(
    () => true,
    () => false,
  );

const FAMILY = '/calendar/families/demo-family';

/** Changes of the first record in a list. */
const CHANGES: [string, list: string, one: string, change: (id: string) => Promise<unknown>][] = [
  [
    'a purchase’s tick',
    `${FAMILY}/purchases`,
    `${FAMILY}/purchases/*`,
    (purchaseId) =>
      phone.use(useUpdatePurchase).mutateAsync({ purchaseId, patch: { bought: true } }),
  ],
  [
    'a purchase’s new name',
    `${FAMILY}/purchases`,
    `${FAMILY}/purchases/*`,
    (purchaseId) =>
      phone.use(useUpdatePurchase).mutateAsync({ purchaseId, patch: { title: 'Кефир' } }),
  ],
  [
    'a task’s new name and note',
    `${FAMILY}/tasks`,
    `${FAMILY}/events/*`,
    (eventId) =>
      phone.use(useUpdateTask).mutateAsync({
        eventId,
        patch: { title: 'Полить кактус', description: 'Чуть-чуть' },
        over: { participantIds: [], description: [''] },
      }),
  ],
  [
    'an event’s new place',
    `${FAMILY}/tasks`,
    `${FAMILY}/events/*`,
    (id) => phone.use(() => useUpdateEvent(id)).mutateAsync({ location: 'Актовый зал' }),
  ],
  [
    'a cancelled event',
    `${FAMILY}/tasks`,
    `${FAMILY}/events/*/cancel`,
    (id) => phone.use(() => useCancelEvent(id)).mutateAsync('one'),
  ],
  [
    'a note’s new text',
    `${FAMILY}/notes`,
    `${FAMILY}/notes/*`,
    (id) => phone.use(useRewriteNote).mutateAsync({ id, text: 'Ключ у соседки', over: [''] }),
  ],
  [
    'a hidden note',
    `${FAMILY}/notes`,
    `${FAMILY}/notes/*`,
    (noteId) => phone.use(useFlagNote).mutateAsync({ noteId, patch: { visibility: 'PRIVATE' } }),
  ],
  [
    'a corrected fact',
    '/memory',
    '/memory/*',
    (id) => phone.use(useUpdateMemory).mutateAsync({ id, patch: { text: 'Ест всё' }, over: [''] }),
  ],
  [
    'a deleted purchase',
    `${FAMILY}/purchases`,
    `${FAMILY}/purchases/*`,
    (id) => phone.use(useDeletePurchase).mutateAsync(id),
  ],
  [
    'a deleted task',
    `${FAMILY}/tasks`,
    `${FAMILY}/events/*`,
    (id) => phone.use(useDeleteRecord).mutateAsync(id),
  ],
  [
    'a deleted note',
    `${FAMILY}/notes`,
    `${FAMILY}/notes/*`,
    (id) => phone.use(useDeleteNote).mutateAsync(id),
  ],
  ['a deleted fact', '/memory', '/memory/*', (id) => phone.use(useDeleteMemory).mutateAsync(id)],
  [
    'a prize’s new price',
    '/rewards',
    '/rewards/prizes/*',
    (id) => phone.use(useUpdatePrize).mutateAsync({ id, patch: { price: 77 } }),
  ],
  [
    'a removed prize',
    '/rewards',
    '/rewards/prizes/*',
    (id) => phone.use(useArchivePrize).mutateAsync(id),
  ],
  [
    'a child’s new goal',
    '/rewards',
    '/rewards/goal',
    (prizeId) => phone.use(useSetRewardGoal).mutateAsync({ prizeId, memberId: 'demo-elizaveta' }),
  ],
];

// `list` is where the id of an existing record comes from, and `one` is the path on which the
// change is broken. The changes are functions because `phone` isn't set until `beforeEach` runs,
// long after the table has been built.
describe.each(CHANGES)('%s whose response is lost', (_name, list, one, change) => {
  test.each([true, false])('counts as saved only if it was carried out: %s', async (arrived) => {
    // The answers are objects with one or more lists under different names, so their values are
    // flattened and the first entry with an `id` is taken. For `/rewards` this relies on that
    // entry being a prize.
    const records = Object.values(await phone.talk.call(`GET ${list}`)).flat() as { id?: string }[];
    const id = records.find((record) => record.id)?.id ?? '';
    await phone.break({ path: one, status: 502, carriedOut: arrived });
    expect(await isTaken(change(id))).toBe(arrived);
  });
});

test('a cancelled series whose response is lost isn’t taken for one cancelled lesson', async () => {
  const { tasks } = await phone.talk.call(`GET ${FAMILY}/tasks`);
  await phone.break({ path: `${FAMILY}/events/*/cancel`, status: 502, carriedOut: true });
  const cancel = phone.use(() => useCancelEvent(tasks[0].id)).mutateAsync;
  // Finding the record cancelled wouldn't tell whether its whole series was. The answer must
  // therefore have the count of a cancelled series, and not just be the record as it is stored.
  expect(await cancel('series')).toHaveProperty('seriesCancelledCount', 0);
});

test('a lost request for a series cancels it even if another phone has cancelled one lesson', async () => {
  // The moment that many days from now, in UTC. Its first ten characters are the date.
  const day = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();
  const { id } = await phone.talk.call(`POST ${FAMILY}/events`, {
    requestKey: `app-${'1'.repeat(32)}`,
    title: 'Шахматы',
    startsAt: day(1),
    repeat: { weekdays: [0, 1, 2, 3, 4, 5, 6], endsOn: day(4).slice(0, 10) },
  });
  // Stands for the other phone. From now on the lesson whose id is used below is cancelled, but
  // its series isn't.
  await phone.talk.call(`POST ${FAMILY}/events/${id}/cancel`, { scope: 'one' });
  // Without `carriedOut` the request for the series has no effect. The hook has to send it again,
  // and must not take the one cancelled lesson for proof that it arrived.
  await phone.break({ path: `${FAMILY}/events/*/cancel`, status: 502 });
  await phone.use(() => useCancelEvent(id)).mutateAsync('series');
  const { events } = await phone.talk.call(`GET ${FAMILY}/events?from=${day(0)}&to=${day(6)}`);
  const lessons = events.filter(({ title }: CalendarEntry) => title === 'Шахматы');
  // Ensures that there are lessons besides the one cancelled first, without which the next check
  // would prove nothing. The series runs daily from day 1 to day 4, so it has about four.
  expect(lessons.length).toBeGreaterThan(2);
  // The set leaves one entry for each different status, so a single lesson that still takes place
  // would fail the test.
  expect(new Set(lessons.map(({ status }: CalendarEntry) => status))).toEqual(
    new Set(['CANCELLED']),
  );
});

test('the toast about a failed bonus disappears once the same bonus is given', async () => {
  await phone.break({ path: '/rewards/bonus', method: 'POST', status: 502 });
  const bonus = { memberId: 'demo-leva', delta: 3 };
  const { mutate } = phone.use(useStarBonus);
  // `mutate` doesn't return a promise, so the failure shows only in the toast.
  mutate(bonus);
  await vi.waitFor(() => expect(actionToast()?.text).toMatch(/^Бонус не сохранился/));
  // The same number of stars for another child is another bonus, whose success must leave the
  // toast alone.
  mutate({ ...bonus, memberId: 'demo-elizaveta' });
  // The toast has to be checked after this bonus has been settled. Any earlier, it would be there
  // in any case.
  await vi.waitFor(() => expect(phone.client.isMutating()).toBe(0));
  expect(actionToast()).not.toBeNull();
  mutate(bonus);
  await vi.waitFor(() => expect(actionToast()).toBeNull());
});

test.each([true, false])(
  'a child’s «Хочу» whose response is lost counts only if it was carried out: %s',
  async (arrived) => {
    const { prizes } = await phone.talk.call('GET /rewards');
    const { id } = prizes.find(({ title }: { title: string }) => title === 'Мороженое');
    // The hook below acts for whoever is signed in, so the phone is handed over before it is used.
    await handToChild();
    await phone.break({ path: '/rewards/requests', status: 502, carriedOut: arrived });
    expect(await isTaken(phone.use(useRequestPrize).mutateAsync(id))).toBe(arrived);
  },
);

test.each([true, false])(
  'a «Выдать» whose response is lost counts only if it was carried out: %s',
  async (arrived) => {
    const { prizes } = await phone.talk.call('GET /rewards');
    const { id: prizeId } = prizes.find(({ title }: { title: string }) => title === 'Мороженое');
    // The child asks through the API with a token of their own, while the phone stays with the
    // adult who decides.
    await api.requestPrize((await phone.enterAsChild()).token, { prizeId });
    // The decision goes to the first request in this list, so it has to be read after the child
    // has asked.
    const { requests } = await phone.talk.call('GET /rewards');

    await phone.break({ ...DECISION, carriedOut: arrived });
    const decide = phone.use(useDecidePrize).mutateAsync;
    expect(await isTaken(decide({ requestId: requests[0].id, grant: true }))).toBe(arrived);
  },
);

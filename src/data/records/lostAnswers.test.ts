import type { CalendarEntry } from '@/contracts/calendar';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { api } from '../api';
import { session } from '../session/__mocks__/SessionProvider';
import { openPhone } from '../testing/openPhone';
import { useUpdatePurchase } from './purchases';
import { useDecidePrize } from './rewards';
import { useSetTaskDone } from './tasks';

vi.mock('../session/SessionProvider');

const TICK = { path: '/calendar/families/*/events/*', method: 'PATCH', status: 502 };
const DECISION = { path: '/rewards/requests/*/decision', method: 'POST', connection: 'cut' };

let phone: Awaited<ReturnType<typeof openPhone>>;
beforeEach(async () => {
  phone = await openPhone();
});
afterEach(() => phone.close());

async function handToChild() {
  const { token, member } = await phone.enterAsChild();
  vault.set('tamiro.session-token', token);
  Object.assign(session, { member });
}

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

const isTaken = (answer: Promise<unknown>) =>
  answer.then(
    () => true,
    () => false,
  );

test.each([true, false])('a purchase’s tick meets silence; has it arrived? %s', async (arrived) => {
  const { purchases } = await phone.talk.call('GET /calendar/families/demo-family/purchases');
  await phone.break({ ...TICK, path: '/calendar/families/*/purchases/*', carriedOut: arrived });
  const tick = phone.use(useUpdatePurchase).mutateAsync;
  const answer = tick({ purchaseId: purchases[0].id, patch: { bought: true } });
  expect(await isTaken(answer)).toBe(arrived);
});

test.each([true, false])('«Выдать» meets silence; has it arrived? %s', async (arrived) => {
  const { prizes } = await phone.talk.call('GET /rewards');
  const { id: prizeId } = prizes.find(({ title }: { title: string }) => title === 'Мороженое');
  await api.requestPrize((await phone.enterAsChild()).token, { prizeId });
  const { requests } = await phone.talk.call('GET /rewards');

  await phone.break({ ...DECISION, carriedOut: arrived });
  const decide = phone.use(useDecidePrize).mutateAsync;
  expect(await isTaken(decide({ requestId: requests[0].id, grant: true }))).toBe(arrived);
});

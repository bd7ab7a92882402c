/*
 * Runs the answer hook against a mocked service and checks four things: what is sent, which
 * haptics fire, which toasts appear and whether the app navigates. `ask` builds a fresh hook over
 * a seeded cache, and `sent`, `felt` and `told` read the results back from the mocks. The main
 * cases run both for a question in its own row and for one without.
 */
import { QueryClient } from '@tanstack/react-query';
import { router } from 'expo-router';
import { api } from '@/data/api';
import { ApiError } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';
import { runHook } from '@/data/testing/runHook';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { sampleEntry } from '@/time/sampleEntry';
import { haptics } from '@/ui/primitives/haptics';
import { type FamilyAnswer, useFamilyAnswer } from './useFamilyAnswer';

vi.mock('expo-router', () => {
  // One object for every call, so its identity is stable between renders. The screen counts as
  // focused, and `addListener` returns an unsubscribe function that does nothing.
  const navigation = { isFocused: () => true, addListener: () => () => {} };
  return { router: { replace: vi.fn() }, useNavigation: () => navigation };
});
vi.mock('@/data/api');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/data/stores/actionToast');
vi.mock('@/ui/spoken/readFrom', () => ({ readFrom: vi.fn() }));
// Empty, because `useGoOn` calls `say` only when a row unmounts before the response, and nothing
// is mounted here.
vi.mock('@/ui/spoken/say', () => ({}));
vi.mock('@/ui/spoken/sayOnArrival', () => ({ sayOnArrival: vi.fn() }));
vi.mock('@/ui/primitives/haptics', () => ({ haptics: { success: vi.fn(), warning: vi.fn() } }));

const REQUESTS = ['updateEvent', 'decidePrize', 'decideChildJoin', 'decideMemberRequest'] as const;

/** Everything that was sent to the service, without the token. */
const sent = () =>
  REQUESTS.flatMap((one) => vi.mocked(api[one]).mock.calls.map(([, ...rest]) => rest));
/**
 * Lists which kinds were felt, not how often, with success before warning whatever the order of
 * the calls.
 */
const felt = () =>
  (['success', 'warning'] as const).filter(
    (kind) => vi.mocked(haptics[kind]).mock.calls.length > 0,
  );
const told = () => vi.mocked(showActionToast).mock.calls.map(([{ text }]) => text);

/**
 * The fixtures lack the verdict (`done`, `grant`, `approve` or `accept`), which each case adds by
 * spreading.
 */
const check = { kind: 'task-check', id: 'dishes' } as const;
const decide = { kind: 'prize-decide', requestId: 'r' } as const;
const join = { kind: 'child-join', requestId: 'r', asKnown: false, name: 'Лёва' } as const;
const change = { kind: 'member-change', requestId: 'r', leaves: true } as const;

const dishes = sampleEntry({ id: 'dishes', title: 'Посуда' });
const reported = { ...dishes, checkRequestedAt: '2025-03-03T12:00:00Z' };

/** Not mounted, because the question is gone by the time the response arrives. */
function ask(inRow: boolean) {
  // A new client for each call, so no test sees another's cache.
  const client = new QueryClient();
  client.setQueryData(['deeds-tasks', 'home', 'anna'], [reported]);
  return runHook(client, () => useFamilyAnswer({ inRow })).answer;
}

beforeEach(() => {
  vi.clearAllMocks();
  vault.set('tamiro.session-token', 'token');
  // `clearAllMocks` forgets the calls but not the implementations, so without these defaults the
  // rejections set by the refusal test would leak into later tests.
  for (const one of REQUESTS) vi.mocked(api[one]).mockResolvedValue({ id: 'dishes' } as never);
  vi.mocked(api.getEvent).mockResolvedValue(reported as never);
});

describe.each([
  ['in its row', true],
  ['on Today', false],
])('an answer %s', (_where, inRow) => {
  // Columns: the answer, the request body, the haptics, the toasts. A granted prize and the
  // refusals of requests show no toast, since `confirm` passes their words to `sayOnArrival`.
  // Accepting a change that removes the member navigates instead, and has a test of its own below.
  test.each<[FamilyAnswer, unknown[], string[], string[]]>([
    [{ ...check, done: true }, ['home', 'dishes', { done: true }], ['success'], ['Засчитано']],
    [
      { ...check, done: false },
      ['home', 'dishes', { done: false }],
      ['success'],
      ['Вернули на доделку'],
    ],
    [{ ...decide, grant: true }, ['r', { grant: true }], ['success'], []],
    [{ ...decide, grant: false }, ['r', { grant: false }], [], []],
    [
      { ...join, approve: true },
      ['r', { approve: true, asKnown: false }],
      ['success'],
      ['Лёва теперь в семье'],
    ],
    [{ ...join, approve: false }, ['r', { approve: false, asKnown: false }], [], []],
    [{ ...change, accept: false }, ['r', { accept: false }], [], []],
  ])('%o is sent once, with its feedback', async (answer, body, feeling, words) => {
    expect(await ask(inRow)(answer)).toBe(true);
    // `toEqual` treats an undefined property as absent, so the `grownUp` that a join passes along
    // needn't be listed.
    expect(sent()).toEqual([body]);
    expect(felt()).toEqual(feeling);
    expect(told()).toEqual(words);
  });

  test.each<[FamilyAnswer, string]>([
    [{ ...check, done: true }, 'Отметка «Посуда» не сохранилась. Нельзя'],
    [{ ...decide, grant: true }, 'Ответ не засчитан. Нельзя'],
    [{ ...join, approve: true }, 'Ответ не засчитан. Нельзя'],
    [{ ...change, accept: true }, 'Ответ не засчитан. Нельзя'],
  ])('%o can be retried after a refusal', async (answer, words) => {
    for (const one of REQUESTS) vi.mocked(api[one]).mockRejectedValue(new ApiError(500, 'Нельзя'));
    // Both taps must share one hook, because the set of answered subjects lives in its ref.
    const give = ask(inRow);
    // The first call records its subject before it awaits anything, so the second returns false
    // without sending. The first is false because the service refuses.
    expect(await Promise.all([give(answer), give(answer)])).toEqual([false, false]);
    expect(sent()).toHaveLength(1);
    expect(felt()).toEqual(['warning']);
    expect(told()).toEqual([words]);
    // The rejection skips `confirm`, so even the accepted removal, the last case, stays on its
    // screen.
    expect(router.replace).not.toHaveBeenCalled();

    // A failed answer takes its subject out of the set again, so the same hook sends a second
    // request.
    await give(answer);
    expect(sent()).toHaveLength(2);
  });
});

test.each([true, false])('a check decided by another adult is not sent (%s)', async (done) => {
  // The cache still holds the task as waiting for its check, while the service returns it as
  // completed two seconds after the check was requested.
  const counted = { ...dishes, completedAt: '2025-03-03T12:00:02Z' };
  vi.mocked(api.getEvent).mockResolvedValue(counted as never);
  expect(await ask(false)({ ...check, done })).toBe(false);
  expect(sent()).toEqual([]);
  expect(told().at(-1)).toBe('Уже решено');
});

// Only the member who loses the family is sent away. With `leaves: false` the same acceptance is
// just spoken.
test.each([
  [{ ...change, accept: true }, 1],
  [{ ...change, accept: true, leaves: false }, 0],
])('%o navigates to the start screen %i times', async (answer, times) => {
  await ask(true)(answer);
  expect(router.replace).toHaveBeenCalledTimes(times);
});

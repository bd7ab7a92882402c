/*
 * Runs the family answer hook against a mocked API and compares what was sent, felt and shown for
 * each kind of answer. One table covers accepted answers, one the return to the start after
 * leaving, and one refusals. The helpers read the recorded mock calls, so they depend on the reset
 * before each test.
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
import { type FamilyAnswer, useFamilyAnswers } from './useFamilyAnswers';

vi.mock('expo-router', () => ({ router: { replace: vi.fn() } }));
vi.mock('@/data/api');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/data/stores/actionToast');
vi.mock('@/ui/primitives/haptics', () => ({ haptics: { success: vi.fn(), warning: vi.fn() } }));

const REQUESTS = [
  'updateEvent',
  'requestPrize',
  'decidePrize',
  'decideChildJoin',
  'decideMemberRequest',
] as const;

/** All that the service was told, the token aside. */
const sent = () =>
  REQUESTS.flatMap((one) => vi.mocked(api[one]).mock.calls.map(([, ...rest]) => rest));
/**
 * Tells which kinds of haptics fired, not how often, and always lists success before warning.
 */
const felt = () =>
  (['success', 'warning'] as const).filter(
    (kind) => vi.mocked(haptics[kind]).mock.calls.length > 0,
  );
const told = () => vi.mocked(showActionToast).mock.calls.map(([{ text }]) => text);

/**
 * Left without `done`, which each row adds by spreading. The id matches the sample task, whose
 * title the refusal message needs.
 */
const check = { kind: 'task-check', id: 'dishes' } as const;
const wish: FamilyAnswer = { kind: 'prize-ask', prizeId: 'cinema' };
const decide = { kind: 'prize-decide', requestId: 'r' } as const;
const join = { kind: 'child-join', requestId: 'r', asKnown: false, name: 'Лёва' } as const;
const change = { kind: 'member-change', requestId: 'r', leaves: true } as const;

const tasks = [sampleEntry({ id: 'dishes', title: 'Посуда' })];
/**
 * Every call mounts the hook afresh with its own client, so nothing carries over between tests.
 */
const answers = () => runHook(new QueryClient(), () => useFamilyAnswers(tasks));

beforeEach(() => {
  vi.clearAllMocks();
  vault.set('tamiro.session-token', 'token');
  // Clearing the mocks erases recorded calls but not implementations, so success is set again here
  // after a test that made the requests fail.
  for (const one of REQUESTS) vi.mocked(api[one]).mockResolvedValue({ id: 'dishes' } as never);
});

// Columns: the answer, the request's arguments after the token, the haptics, the toast texts.
test.each<[FamilyAnswer, unknown[], string[], string[]]>([
  [{ ...check, done: true }, ['home', 'dishes', { done: true }], ['success'], ['Засчитано']],
  [
    { ...check, done: false },
    ['home', 'dishes', { done: false }],
    ['success'],
    ['Вернули на доделку'],
  ],
  [wish, [{ prizeId: 'cinema' }], [], []],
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
])('%o', async (answer, body, feeling, words) => {
  await answers()(answer);
  // Calls of all the listed requests are gathered, so this also proves that no second request went
  // out.
  expect(sent()).toEqual([body]);
  expect(felt()).toEqual(feeling);
  expect(told()).toEqual(words);
});

test.each([
  [{ ...change, accept: true }, 1],
  [{ ...change, accept: true, leaves: false }, 0],
])('%o leads back to the start: %i', async (answer, times) => {
  await answers()(answer);
  expect(router.replace).toHaveBeenCalledTimes(times);
});

test.each<[FamilyAnswer, string[], string]>([
  [{ ...check, done: true }, [], 'Отметка «Посуда» не сохранилась. Нельзя'],
  [wish, [], 'Просьба не отправилась. Нельзя'],
  [{ ...decide, grant: true }, ['warning'], 'Нельзя'],
  [{ ...join, approve: true }, ['warning'], 'Нельзя'],
  [{ ...change, accept: true }, ['warning'], 'Нельзя'],
])('%o, refused, can be answered again', async (answer, feeling, words) => {
  for (const one of REQUESTS) vi.mocked(api[one]).mockRejectedValue(new ApiError(409, 'Нельзя'));
  // One instance is kept for all three calls, because the record of answers under way lives in a
  // ref of the hook.
  const give = answers();
  // Both calls start before the first request settles, so the second finds its subject under way
  // and returns without sending.
  await Promise.all([give(answer), give(answer)]);
  expect(sent()).toHaveLength(1);
  expect(felt()).toEqual(feeling);
  expect(told()).toEqual([words]);
  expect(router.replace).not.toHaveBeenCalled();

  // The refusal has released the subject, so the same answer goes out again and the total becomes
  // two.
  await give(answer);
  expect(sent()).toHaveLength(2);
});

/*
 * Checks what an adult feels and reads after answering a task check or a prize request whose row
 * has already gone. Each case makes the service accept or refuse, awaits the answer, then compares
 * the haptics and the toasts. The two hooks differ on refusal: a check always tells of it in a
 * toast, while a request does so only when the answer came too late.
 */
import { QueryClient } from '@tanstack/react-query';
import { api } from '@/data/api';
import { ApiError } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';
import { runHook } from '@/data/testing/runHook';
import { vault } from '@/design/platform/__mocks__/secureStorage';
import { haptics } from '@/ui/primitives/haptics';
import { useCheckAnswer, useRequestAnswer } from './useAnswers';

vi.mock('@/data/api');
vi.mock('@/data/session/SessionProvider');
vi.mock('@/data/stores/actionToast');
vi.mock('@/ui/primitives/haptics', () => ({ haptics: { success: vi.fn(), warning: vi.fn() } }));

/**
 * Wrapped in functions because hooks may run only inside `runHook`, not while the table is built.
 */
const ROWS = {
  check: () => useCheckAnswer({ id: 'dishes', title: 'Посуда' }),
  request: () => useRequestAnswer('cinema'),
};

// A hook that is run this way is never mounted: to its mutation, the row has gone.
test.each([
  ['check', true, null, ['success'], []],
  ['check', false, null, [], []],
  ['check', true, 500, [], ['Отметка «Посуда» не сохранилась. Нельзя']],
  ['check', false, 500, [], ['Отметка «Посуда» не сохранилась. Нельзя']],
  ['request', true, null, ['success'], []],
  ['request', true, 500, ['warning'], []],
  ['request', false, 409, [], ['Нельзя']],
] as const)(
  'a %s that has gone, agreed: %s, refusal: %s',
  async (row, agrees, status, felt, told) => {
    // The mocks are shared by all cases, and calls left from the previous one would count as
    // feedback here.
    vi.clearAllMocks();
    vault.set('tamiro.session-token', 'token');
    // A null status means success; any other is thrown as the service's refusal.
    const reply = async () => {
      if (status) throw new ApiError(status, 'Нельзя');
      return { id: 'dishes' } as never;
    };
    // Both endpoints get the same reply, so the case need not know which one its row uses.
    vi.mocked(api.updateEvent).mockImplementation(reply);
    vi.mocked(api.decidePrize).mockImplementation(reply);

    // Resolves even when the service refuses, because `outcomeOf` turns a failure into `false`; a
    // rejection would fail the test here.
    await runHook(new QueryClient(), ROWS[row]).answer(agrees);

    const kinds = ['success', 'warning'] as const;
    // Lists which kinds were felt, not how often; the toasts below are compared one by one.
    expect(kinds.filter((kind) => vi.mocked(haptics[kind]).mock.calls.length > 0)).toEqual(felt);
    expect(vi.mocked(showActionToast).mock.calls.map(([{ text }]) => text)).toEqual(told);
  },
);

/*
 * Checks when `useSpoken` passes a text to `say`, which is mocked so that its calls can be
 * counted. Both tests run the hook through `openScreen`. The first flips the shared `screen` flag
 * between texts; the second opens a window above the hook and advances fake timers.
 */
import { QueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { openScreen } from '@/data/testing/openScreen';
import { say } from './say';
import { useSpoken } from './useSpoken';
import { createWindow } from './windows';

const screen = { isInFront: true };
vi.mock('./say', () => ({ say: vi.fn() }));
vi.mock('./Beneath', async () => {
  const { createContext } = await import('react');
  const { isUnderWindow } = await import('./windows');
  // Without a provider, the hook gets this default, so a window opened by a test covers it.
  return { Beneath: createContext(isUnderWindow) };
});
vi.mock('@/data/cache/onScreen', async (load) => ({
  ...(await load<object>()),
  // Read at call time: `vi.mock` is hoisted above `screen`.
  useCurrentScreen: () => ({ isInFront: () => screen.isInFront }),
}));

test('a text is announced on mount and on change, but not by a covered screen', async () => {
  let shown: string | null = '';
  const { now } = openScreen(new QueryClient(), () => {
    const [text, show] = useState<string | null>('Сохраняю');
    useSpoken(text);
    // Runs after the hook's own effect, so a matching `shown` means that text was handled.
    useEffect(() => {
      shown = text;
    });
    return { show };
  });
  const show = async (text: string | null) => {
    now.show(text);
    await vi.waitFor(() => expect(shown).toBe(text));
  };

  await show('Не сохранилось');
  await show(null);
  screen.isInFront = false;
  await show('Нет связи');
  screen.isInFront = true;
  await show('Не сохранилось');
  expect(vi.mocked(say).mock.calls.flat()).toEqual([
    'Сохраняю',
    'Не сохранилось',
    'Не сохранилось',
  ]);
});

test('an announcement interrupted by a sheet is repeated after the sheet closes', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  vi.mocked(say).mockClear();
  openScreen(new QueryClient(), () => useSpoken('Засчитать 2 звезды?'));
  const close = createWindow().open();
  // 19 letters at 85 ms each: the hook looks for a covering window after 1615 ms.
  vi.advanceTimersByTime(10_000);
  expect(say).toHaveBeenCalledTimes(1);
  close();
  vi.advanceTimersByTime(10_000);
  expect(say).toHaveBeenCalledTimes(2);
});

import { QueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { openScreen } from '@/data/testing/openScreen';
import { say } from './say';
import { useSpoken } from './useSpoken';

const screen = { isInFront: true };
vi.mock('./say', () => ({ say: vi.fn() }));
vi.mock('@/data/cache/onScreen', async (load) => ({
  ...(await load<object>()),
  useCurrentScreen: () => ({ isInFront: () => screen.isInFront }),
}));

test('news is said as it comes and as it changes, but not by a covered screen', async () => {
  let shown: string | null = '';
  const { now } = openScreen(new QueryClient(), () => {
    const [text, show] = useState<string | null>('Сохраняю');
    useSpoken(text);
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

/*
 * Runs `useAttempt` in a small screen whose request stays open until the test refuses or accepts
 * it. In between, the test can close the sheet or leave the screen, and then checks what `run`
 * resolved to and which toasts were asked for. The toast store is mocked, so calls are recorded
 * and cleared before each test.
 */
import { QueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { ApiError } from '@/data/api/errors';
import { showActionToast } from '@/data/stores/actionToast';
import { openScreen } from '@/data/testing/openScreen';
import { useAttempt } from './useAttempt';

vi.mock('expo-router', () => {
  const navigation = { isFocused: () => true, addListener: () => () => {} };
  return { useNavigation: () => navigation };
});
vi.mock('@/data/stores/actionToast');
vi.mock('@/ui/primitives/haptics', () => ({ haptics: {} }));

const told = () => vi.mocked(showActionToast).mock.calls.map(([{ text }]) => text);
const keep = vi.fn();
const close = vi.fn();
beforeEach(() => void vi.clearAllMocks());

type Options = Parameters<typeof useAttempt>[1];

/** A screen that sends a request. The test decides when and how it is answered. */
function tryIt(options: Options = {}) {
  const answer = Promise.withResolvers<void>();
  let inEffect: unknown;
  const screen = openScreen(new QueryClient(), () => {
    // The state may itself be a function, as in the scrolled case. Given to `useState` without
    // this wrapper, it would be called as the initialiser, and its result stored instead.
    const [visible, setVisible] = useState(() => options.visible ?? true);
    const attempt = useAttempt('Попробуй ещё', { ...options, visible });
    useEffect(() => {
      inEffect = visible;
    });
    return { ...attempt, setVisible };
  });
  const attempt = screen.now.run(() => answer.promise);
  return {
    screen,
    // Waits until an effect has seen `visible` as false. An answer given before that would still
    // meet an open sheet.
    closeSheet: () => {
      screen.now.setVisible(false);
      return vi.waitFor(() => expect(inEffect).toBe(false));
    },
    refuse: () => {
      answer.reject(new ApiError(500, 'Занято'));
      return attempt;
    },
    agree: () => {
      answer.resolve();
      return attempt;
    },
  };
}

type Screen = ReturnType<typeof tryIt>;

test.each<[string, Options, (screen: Screen) => unknown, string[]]>([
  ['is there', {}, () => {}, []],
  ['has closed the sheet', {}, ({ closeSheet }) => closeSheet(), ['Приз не выдан. Занято']],
  ['has left', {}, ({ screen }) => screen.leave(), ['Приз не выдан. Занято']],
  ['has scrolled on', { visible: () => false }, () => {}, ['Приз не выдан. Занято']],
  ['has left words behind', { keep }, ({ screen }) => screen.leave(), []],
])('where a failure is shown if the user %s', async (_where, options, go, words) => {
  const tried = tryIt({ unsaved: 'Приз не выдан', ...options });
  await go(tried);
  expect(await tried.refuse()).toBe(false);
  expect(told()).toEqual(words);
  // `keep` takes the place of the toast, so the row that passes it expects one call and no words.
  expect(keep).toHaveBeenCalledTimes(options?.keep ? 1 : 0);
});

test('an error stays on its screen until the next attempt', async () => {
  const { screen, refuse } = tryIt();
  await refuse();
  await vi.waitFor(() => expect(screen.now).toMatchObject({ error: 'Занято', busy: false }));
  // A promise that never settles keeps the attempt under way, so the next `run` returns false
  // without calling its action.
  void screen.now.run(() => new Promise(() => {}));
  await vi.waitFor(() => expect(screen.now).toMatchObject({ error: null, busy: true }));
  expect(await screen.now.run(async () => {})).toBe(false);
});

test.each<[string, (screen: Screen) => unknown, number]>([
  ['is open', () => {}, 1],
  ['was closed meanwhile', ({ closeSheet }) => closeSheet(), 0],
])('success with a sheet that %s; a late tap does nothing', async (_how, go, times) => {
  const tried = tryIt({ leaves: close });
  await go(tried);
  expect(await tried.agree()).toBe(true);
  expect(close).toHaveBeenCalledTimes(times);
  // With `leaves`, a success never lowers the count of running requests. It stays at 1, whether or
  // not the sheet was still open.
  expect(await tried.screen.now.run(async () => {})).toBe(false);
});

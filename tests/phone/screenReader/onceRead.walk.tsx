/*
 * Presses a button inside `OnceRead` twice through the screen reader, at once and after
 * `DOUBLE_TAP_MS`, and expects only the second press to arrive.
 */
import { afterAll, beforeAll, expect, jest, test } from '@jest/globals';
import { act, render } from '@testing-library/react-native/pure';
import { View } from 'react-native';
import { Press } from '@/ui/primitives/Press';
import { DOUBLE_TAP_MS } from '@/ui/primitives/secondTap';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { listenTo } from './listenTo';

beforeAll(() => void jest.useFakeTimers());
afterAll(() => void jest.useRealTimers());

test('a button ignores a screen reader’s press until its question could be heard', async () => {
  const press = jest.fn();
  const { container, unmount } = await render(
    <View>
      <OnceRead>
        <Press accessibilityRole="button" accessibilityLabel="Выдать" onPress={press} />
      </OnceRead>
    </View>,
  );
  const reader = listenTo(() => container);
  // The stop is looked up anew for each press. Without one the result is undefined, which fails
  // both expectations, so a missing button can't pass for an ignored press.
  const answer = async () => {
    const stop = reader.find('Выдать');
    return stop && reader.act(stop);
  };
  // False means that a capture handler on the way up from the stop has called `stopPropagation`,
  // so `act` sent no click.
  expect(await answer()).toBe(false);
  expect(press).not.toHaveBeenCalled();

  await act(() => jest.advanceTimersByTimeAsync(DOUBLE_TAP_MS));
  expect(await answer()).toBe(true);
  expect(press).toHaveBeenCalledTimes(1);
  await unmount();
});

import { setTimeout as pause } from 'node:timers/promises';
import { expect, jest, test } from '@jest/globals';
import { render } from '@testing-library/react-native/pure';
import { View } from 'react-native';
import { Press } from '@/ui/primitives/Press';
import { DOUBLE_TAP_MS } from '@/ui/primitives/secondTap';
import { OnceRead } from '@/ui/sheet/OnceRead';
import { listenTo } from './listenTo';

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
  const act = async () => {
    const stop = reader.find('Выдать');
    return stop && reader.act(stop);
  };
  expect(await act()).toBe(false);
  expect(press).not.toHaveBeenCalled();

  await pause(DOUBLE_TAP_MS + 50);
  expect(await act()).toBe(true);
  expect(press).toHaveBeenCalledTimes(1);
  await unmount();
});

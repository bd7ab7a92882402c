/*
 * Raises short messages from buttons and shows them in a toast area mounted below. The buttons and
 * that area meet only in the toast store, apart from the signed-in flag that is passed down as a
 * prop.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { SESSION_ENDED_BY_PASSWORD } from '@/contracts/accountConstants';
import { showActionToast } from '@/data/stores/actionToast';
import { ActionToasts } from '@/shell/toast/ActionToasts';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { Sample } from '../Sample';

export const title = 'Короткие сообщения';

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

export default function Toasts() {
  const [isSignedIn, setSignedIn] = useState(true);
  const [undone, setUndone] = useState(0);

  const create = () =>
    showActionToast({
      text: 'Записано · пт, 3 апр. 09:30',
      action: {
        label: 'Отменить',
        run: async () => {
          // Keeps the undo pending for four seconds, long enough to see how the toast looks in the
          // meantime.
          await pause(4000);
          // Several undos may be waiting at once, so each adds to the latest count and not to the
          // one it started with.
          setUndone((count) => count + 1);
        },
      },
    });
  const createStubborn = () =>
    showActionToast({
      text: 'Записано',
      action: {
        label: 'Отменить',
        // The failure is told by a new toast and the promise still resolves, so the count of
        // undone records stays as it was.
        run: async () => showActionToast({ text: 'Не получилось отменить — запись осталась' }),
      },
    });

  return (
    <>
      <Sample name="ActionToasts">
        <Button title="Записать" onPress={create} />
        <Button title="Записать навсегда" onPress={createStubborn} />
        <Button title="Сохранить" onPress={() => showActionToast({ text: 'Сохранено' })} />
        <Button
          title="Сменить пароль"
          onPress={() => {
            showActionToast({ text: SESSION_ENDED_BY_PASSWORD, outlivesSession: true });
            // Nothing here sets the flag back to true, so the sample stays signed out until it is
            // mounted again.
            setSignedIn(false);
          }}
        />
        <ThemedText>{`Отменено: ${undone}`}</ThemedText>
      </Sample>
      <View style={{ height: 220 }}>
        <ActionToasts isSignedIn={isSignedIn} />
      </View>
    </>
  );
}

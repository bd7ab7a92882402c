import { useRef, useState } from 'react';
import { enableAppPush } from '@/data/push/device';
import { markPushPrepromptDismissed } from '@/data/push/preprompt';
import { pushErrorMessage } from '@/data/push/texts';
import { useMe } from '@/data/session/useMe';
import { Button } from '@/ui/primitives/Button';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { Sheet } from '@/ui/sheet/Sheet';

type Props = {
  visible: boolean;
  /** They have turned notifications on, or don't want them now. */
  onDone: () => void;
};

/** Says what notifications are good for before the system asks, which it does only so often. */
export function PushPrepromptSheet({ visible, onDone }: Props) {
  const { memberId } = useMe();
  const isAsking = useRef(false);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const finish = () => {
    markPushPrepromptDismissed();
    onDone();
  };
  const decline = () => {
    if (!isAsking.current) finish();
  };
  const enable = async () => {
    // Two taps can come before the first redraw, when `busy` still reads false.
    if (isAsking.current) return;
    isAsking.current = true;
    setBusy(true);
    setError(null);
    await enableAppPush(memberId).then(finish, (reason) =>
      setError(pushErrorMessage(reason, 'Не получилось, попробуй ещё раз')),
    );
    isAsking.current = false;
    setBusy(false);
  };

  return (
    <Sheet visible={visible} title="Напоминания" onClose={decline}>
      <ThemedText>
        Включи уведомления — напоминание придёт, даже когда приложение закрыто. Дальше устройство
        спросит разрешение.
      </ThemedText>
      {error && <ErrorLine>{error}</ErrorLine>}
      <Button title="Включить" disabled={busy} onPress={enable} />
      <Button title="Не сейчас" variant="soft" disabled={busy} onPress={decline} />
    </Sheet>
  );
}

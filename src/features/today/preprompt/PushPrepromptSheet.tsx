/*
 * Shows the offer to turn on notifications and carries out the answer. Success, declining and the
 * way to the settings all go through `finish`, which records the dismissal and then calls
 * `onDone`. A failed attempt leaves the sheet open with its error, and the button for the settings
 * appears only if that error is the denied permission.
 */
import { useRef, useState } from 'react';
import { allowPushInSettings } from '@/data/push/allowPushInSettings';
import { enableAppPush } from '@/data/push/device';
import { markPushPrepromptDismissed } from '@/data/push/preprompt';
import { NATIVE_PERMISSION_DENIED_MESSAGE, pushErrorMessage } from '@/data/push/texts';
import { useMe } from '@/data/session/useMe';
import { openSettings } from '@/ui/openSettings';
import { Button } from '@/ui/primitives/Button';
import { QuietAction } from '@/ui/primitives/QuietAction';
import { ThemedText } from '@/ui/primitives/ThemedText';
import { ErrorLine } from '@/ui/settings/ErrorLine';
import { Sheet } from '@/ui/sheet/Sheet';

type Props = {
  visible: boolean;
  /** Called when notifications are on, or were declined for now. */
  onDone: () => void;
};

/** Explains notifications before the system asks for permission, which it does only a few times. */
export function PushPrepromptSheet({ visible, onDone }: Props) {
  const { memberId } = useMe();
  const isAsking = useRef(false);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const finish = () => {
    markPushPrepromptDismissed();
    onDone();
  };
  // Also answers `onClose` of the sheet, which `busy` doesn't disable, so the ref keeps the sheet
  // from being dismissed during a request.
  const decline = () => {
    if (!isAsking.current) finish();
  };
  const enable = async () => {
    // Two taps can come before the next render, while `busy` is still false.
    if (isAsking.current) return;
    isAsking.current = true;
    setBusy(true);
    // Takes the settings button away together with the old error.
    setError(null);
    // The rejection becomes a text here, so the lines below unlock the sheet after a failure too.
    await enableAppPush(memberId).then(finish, (reason) =>
      setError(pushErrorMessage(reason, 'Не получилось, попробуй ещё раз')),
    );
    isAsking.current = false;
    setBusy(false);
  };
  // Finishes first, so the offer counts as dismissed whatever the member then chooses in the
  // settings.
  const allowInSettings = () => {
    finish();
    void openSettings(() => allowPushInSettings(memberId));
  };

  return (
    <Sheet visible={visible} title="Напоминания" onClose={decline}>
      <ThemedText>
        Включи уведомления — напоминание придёт, даже когда приложение закрыто. Дальше устройство
        спросит разрешение.
      </ThemedText>
      {error && <ErrorLine>{error}</ErrorLine>}
      {error === NATIVE_PERMISSION_DENIED_MESSAGE && (
        <QuietAction title="Открыть настройки" onPress={allowInSettings} />
      )}
      <Button title="Включить" disabled={busy} onPress={enable} />
      <Button title="Не сейчас" variant="soft" disabled={busy} onPress={decline} />
    </Sheet>
  );
}

/*
 * Shows one of two things, depending on `state`: a plain row with the reason why reminders can't
 * be turned on, or a switch. The switch follows `state` and keeps no value of its own; `toggle`
 * asks for the change. The only local state is the message of a failed attempt, which goes away
 * when `state` changes or a new attempt begins.
 */
import { useState } from 'react';
import {
  NATIVE_PERMISSION_DENIED_MESSAGE,
  NATIVE_PUSH_UNCONFIGURED_MESSAGE,
  pushErrorMessage,
} from '@/data/push/texts';
import type { usePushSubscription } from '@/data/push/usePushSubscription';
import { openSettings } from '../openSettings';
import { useOnChange } from '../useOnChange';
import { GroupError } from './ErrorLine';
import { SettingsRow } from './SettingsRow';
import { SwitchRow } from './SwitchRow';

const LABEL = 'Напоминания на устройстве';
/**
 * One text for each state that has no switch. A new state of that kind needs an entry here and a
 * place in the condition below.
 */
const REASONS = {
  denied: NATIVE_PERMISSION_DENIED_MESSAGE,
  unsupported: NATIVE_PUSH_UNCONFIGURED_MESSAGE,
};

/** Turns reminders on this phone on and off, or says why that can't be done here. */
export function PushSettingsRow({
  state,
  busy,
  toggle,
  allowInSettings,
}: ReturnType<typeof usePushSubscription>) {
  const [error, setError] = useState<string | null>(null);
  // The phone's settings can turn them on, too.
  useOnChange(state, () => setError(null));
  // Used in two places: under the reason when permission is denied, and under the switch when an
  // attempt fails for that same reason.
  const openSettingsRow = (
    <SettingsRow
      icon="devices"
      label="Открыть настройки"
      trailing="external"
      onPress={() => openSettings(allowInSettings)}
    />
  );

  // Hooks have to stay above this early return, or their number would change with `state`. Only
  // 'denied' gets the row that opens the settings.
  if (state === 'denied' || state === 'unsupported') {
    return (
      <>
        <SettingsRow
          icon="bell"
          label={LABEL}
          sublabel={REASONS[state]}
          accessibilityLabel={`${LABEL}. ${REASONS[state]}`}
          accessibilityRole="text"
        />
        {state === 'denied' && openSettingsRow}
      </>
    );
  }

  // A failed attempt leaves the switch where `state` has it, and only adds the message below.
  const change = (on: boolean) => {
    setError(null);
    toggle(on).catch((reason) =>
      setError(pushErrorMessage(reason, 'Не удалось изменить, попробуй ещё раз')),
    );
  };

  // While `state` is 'checking', the switch looks off and can't be pressed. The settings row
  // depends on the exact text of the error, so `pushErrorMessage` has to return that constant
  // unchanged for it to appear.
  return (
    <>
      <SwitchRow
        icon="bell"
        label={LABEL}
        sublabel="Работает на этом устройстве: напоминание придёт, даже когда приложение закрыто. При включении устройство спросит разрешение на уведомления"
        accessibilityLabel="Push-уведомления устройства"
        value={state === 'on'}
        onValueChange={change}
        disabled={busy || state === 'checking'}
      />
      {error && <GroupError>{error}</GroupError>}
      {error === NATIVE_PERMISSION_DENIED_MESSAGE && openSettingsRow}
    </>
  );
}

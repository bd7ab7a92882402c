import { useExitWarning } from '@/ui/members/useExitWarning';
import { ConfirmRow } from '@/ui/settings/ConfirmRow';
import { SettingsRow } from '@/ui/settings/SettingsRow';

type Props = { busy: boolean; onSignOut: () => void };

export function SignOutRow({ busy, onSignOut }: Props) {
  const warning = useExitWarning();
  if (warning) {
    return (
      <ConfirmRow
        label="Выйти"
        confirm={{
          ...warning,
          title: 'Выйти с этого устройства?',
          action: 'Выйти',
        }}
        onConfirm={onSignOut}
        disabled={busy}
      />
    );
  }
  return (
    <SettingsRow
      icon="logout"
      label="Выйти"
      sublabel="Вход на других устройствах сохранится"
      accessibilityLabel="Выйти с этого устройства. Вход на других устройствах сохранится"
      trailing="none"
      onPress={onSignOut}
      disabled={busy}
    />
  );
}

export function SignOutEverywhereRow({ busy, onSignOut }: Props) {
  const warning = useExitWarning();
  return (
    <ConfirmRow
      icon="devices"
      label="Выйти на всех устройствах"
      sublabel="Если устройство потерялось или в аккаунт вошёл кто-то чужой"
      confirm={{
        ...warning,
        title: 'Выйти на всех устройствах?',
        points: [
          'Все входы — в приложении, на других телефонах и в браузерах — закроются сразу',
          ...(warning?.points ?? []),
        ],
        action: 'Выйти везде',
      }}
      onConfirm={onSignOut}
      disabled={busy}
    />
  );
}

import { useSession } from '@/data/session/SessionProvider';
import { lockedOut } from '@/ui/members/lockedOut';
import { ConfirmRow } from '@/ui/settings/ConfirmRow';
import { SettingsRow } from '@/ui/settings/SettingsRow';

type Props = { busy: boolean; onSignOut: () => void };

export function SignOutRow({ busy, onSignOut }: Props) {
  const { member, family } = useSession();
  const warning = lockedOut(member, family);
  if (warning) {
    return (
      <ConfirmRow
        label="Выйти"
        confirm={{
          title: 'Выйти с этого устройства?',
          points: [warning.point],
          undo: warning.way,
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
  const { member, family } = useSession();
  const warning = lockedOut(member, family);
  return (
    <ConfirmRow
      icon="devices"
      label="Выйти на всех устройствах"
      sublabel="Если устройство потерялось или в аккаунт вошёл кто-то чужой"
      confirm={{
        title: 'Выйти на всех устройствах?',
        points: [
          'Все входы — в приложении, на других телефонах и в браузерах — закроются сразу',
          ...(warning ? [warning.point] : []),
        ],
        undo: warning?.way,
        action: 'Выйти везде',
      }}
      onConfirm={onSignOut}
      disabled={busy}
    />
  );
}

/*
 * Two rows that end sessions, on this device or on all of them. Both ask useExitWarning whether
 * something would be lost and put its answer into their confirmation. They differ when there is no
 * warning: signing out here then happens on the first tap, while signing out everywhere still
 * asks. The caller owns the request and passes `busy`, which disables both rows while it runs.
 */
import { useState } from 'react';
import { useExitWarning } from '@/ui/members/useExitWarning';
import { ConfirmRow } from '@/ui/settings/ConfirmRow';
import { ConfirmSheet } from '@/ui/settings/ConfirmSheet';
import { SettingsRow } from '@/ui/settings/SettingsRow';

type Props = { busy: boolean; onSignOut: () => void };

export function SignOutRow({ busy, onSignOut }: Props) {
  const warning = useExitWarning();
  // Kept apart from `warning`, which can vanish while the sheet is open. The sheet's spec then
  // falls back on its empty `points`, since spreading undefined adds nothing.
  const [isAsking, setAsking] = useState(false);
  return (
    <>
      {warning ? (
        <SettingsRow
          icon="logout"
          tone="danger"
          danger
          label="Выйти"
          trailing="none"
          onPress={() => setAsking(true)}
          disabled={busy}
        />
      ) : (
        <SettingsRow
          icon="logout"
          label="Выйти"
          sublabel="Вход на других устройствах сохранится"
          accessibilityLabel="Выйти с этого устройства. Вход на других устройствах сохранится"
          trailing="none"
          onPress={onSignOut}
          disabled={busy}
        />
      )}
      {/* Stays open if the unsent message arrives meanwhile, and the warning is gone. */}
      <ConfirmSheet
        visible={isAsking}
        spec={{
          points: [],
          ...warning,
          title: 'Выйти с этого устройства?',
          action: 'Выйти',
        }}
        onConfirm={onSignOut}
        onClose={() => setAsking(false)}
      />
    </>
  );
}

export function SignOutEverywhereRow({ busy, onSignOut }: Props) {
  // The warning is spread first, so the title and points below replace its own. Its points are
  // added again after the fixed one, which would otherwise push them out.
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

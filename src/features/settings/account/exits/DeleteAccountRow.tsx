import { router } from 'expo-router';
import type { Family, FamilyMember } from '@/contracts/members';
import { useSession } from '@/data/session/SessionProvider';
import { ConfirmRow } from '@/ui/settings/ConfirmRow';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';

type Props = { busy: boolean; onDelete: () => void };

export function DeleteAccountRow({ busy, onDelete }: Props) {
  const { member, family } = useSession();
  if (!member || !family) return null;
  if (family.members.length === 1) {
    return <LastMemberRow isPlanned={family.pendingDeletion !== null} busy={busy} />;
  }
  return (
    <ConfirmRow
      icon="family"
      label="Удалить аккаунт"
      sublabel="Профиль уйдёт из семьи, личные записи сотрутся"
      confirm={{
        title: 'Удалить аккаунт?',
        points: losses(member, family),
        before: {
          label: 'Сначала скачать свои данные',
          onPress: () => router.push(settingsRoutes.privacy),
        },
        action: 'Удалить',
      }}
      onConfirm={onDelete}
      disabled={busy}
    />
  );
}

function losses({ email, role }: FamilyMember, { members }: Family) {
  const isGuardian = role === 'ADULT' && members.some((one) => one.role === 'CHILD');
  return [
    email ? 'Аккаунт с почтой и паролем удалится безвозвратно' : 'Профиль удалится безвозвратно',
    'Согласие на обработку данных отзовётся',
    'Твои сообщения сотрутся; общие события останутся в семье, но уже без ссылки на тебя; личные записи «Только я» сотрутся',
    ...(isGuardian
      ? [
          'Согласия за детей, выданные тобой, отзовутся: без другого взрослого с согласием сообщения ребёнка перестанут обрабатываться и будут обезличены',
        ]
      : []),
  ];
}

/** Without anybody left the whole family goes, and that takes a day in which to think again. */
function LastMemberRow({ isPlanned, busy }: { isPlanned: boolean; busy: boolean }) {
  const [label, sublabel, spoken] = isPlanned
    ? ['Удаление семьи запланировано', 'Отменить можно в настройках семьи до конца отсчёта']
    : [
        'Удалить аккаунт и данные семьи',
        'Ты последний в семье: аккаунт и данные сотрутся через 24 часа, до этого удаление можно отменить',
        'Ты последний в семье: данные сотрутся через 24 часа, до этого удаление можно отменить',
      ];
  return (
    <SettingsRow
      icon="family"
      label={label}
      sublabel={sublabel}
      accessibilityLabel={`${label}. ${spoken ?? sublabel}`}
      onPress={() => router.push('/family-settings')}
      disabled={busy}
    />
  );
}

/*
 * Offers to delete the account, in one of two ways that depend on who would remain in the family.
 * If others can carry on, the row asks for confirmation, lists what will be lost and then calls
 * onDelete. If the member is the last one, or the last adult, it deletes nothing itself and leads
 * to the family settings, where the whole family's deletion is handled. whoIsLast makes that
 * choice, and losses and LAST_WORDS supply the words.
 */
import { router } from 'expo-router';
import type { Family, FamilyMember } from '@/contracts/members';
import type { RewardsOverview } from '@/contracts/rewards';
import { joinAnd } from '@/contracts/rules/joinAnd';
import { starsLabel } from '@/contracts/starWording';
import { balanceOf, goalPrize } from '@/data/records/rewardRules';
import { useRewards } from '@/data/records/rewards';
import { useSession } from '@/data/session/SessionProvider';
import { ConfirmRow } from '@/ui/settings/ConfirmRow';
import { SettingsRow } from '@/ui/settings/SettingsRow';
import { settingsRoutes } from '@/ui/settings/settingsRoutes';

type Props = { busy: boolean; onDelete: () => void };

export function DeleteAccountRow({ busy, onDelete }: Props) {
  const { member, family } = useSession();
  // A child's savings are the one use of this data. Until it arrives, the confirmation leaves that
  // point out and the row works all the same.
  const { data: overview } = useRewards(member?.role === 'CHILD');
  if (!member || !family) return null;
  // This must come before the ordinary row: its onDelete makes the member leave the family, which
  // doesn't fit someone whose account takes the family along.
  const who = whoIsLast(member, family);
  if (who) return <LastRow who={who} isPlanned={family.pendingDeletion !== null} busy={busy} />;
  return (
    <ConfirmRow
      icon="family"
      label="Удалить аккаунт"
      sublabel="Профиль уйдёт из семьи, личные записи сотрутся"
      confirm={{
        title: 'Удалить аккаунт?',
        points: losses(member, family, overview),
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

function losses(
  { id, email, role }: FamilyMember,
  { members }: Family,
  overview: RewardsOverview | undefined,
) {
  // The point about consents is for an adult in a family with at least one child; in a family of
  // adults it would make no sense.
  const isGuardian = role === 'ADULT' && members.some((one) => one.role === 'CHILD');
  return [
    email ? 'Аккаунт с почтой и паролем удалится безвозвратно' : 'Профиль удалится безвозвратно',
    ...(role === 'CHILD' && overview ? savingsLost(overview, id) : []),
    'Согласие на обработку данных отзовётся',
    'Твои сообщения сотрутся; общие события останутся в семье, но уже без ссылки на тебя; личные записи «Только я» сотрутся',
    ...(isGuardian
      ? [
          'Согласия за детей, выданные тобой, отзовутся: без другого взрослого с согласием сообщения ребёнка перестанут обрабатываться и будут обезличены',
        ]
      : []),
  ];
}

/** «Пропадёт накопленное: 12 звёзд и цель «Велосипед»» */
function savingsLost(overview: RewardsOverview, childId: string) {
  // No stars and no goal give no point at all, rather than a sentence with nothing after the
  // colon. With no stars but a goal, the goal is named alone.
  const stars = balanceOf(overview, childId);
  const goal = goalPrize(overview, childId);
  const saved = [stars > 0 ? starsLabel(stars) : [], goal ? `цель «${goal.title}»` : []].flat();
  return saved.length > 0 ? [`Пропадёт накопленное: ${joinAnd(saved)}`] : [];
}

type Last = 'member' | 'adult';

/** Children can't approve newcomers: without an adult they would stay among themselves. */
function whoIsLast({ id, role }: FamilyMember, { members }: Family): Last | null {
  const others = members.filter((one) => one.id !== id);
  // Has to be checked first, because `every` is true for an empty list and a lone adult would
  // count as 'adult'. With one adult and two children, the adult gets 'adult' and each child gets
  // null.
  if (others.length === 0) return 'member';
  return role === 'ADULT' && others.every((one) => one.role === 'CHILD') ? 'adult' : null;
}

/**
 * `spoken` is for a screen reader, which has just read the row's label; without it, `shown` is
 * read.
 */
const LAST_WORDS: Record<Last, { shown: string; spoken?: string }> = {
  member: {
    shown:
      'Ты последний в семье: аккаунт и данные сотрутся через 24 часа, до этого удаление можно отменить',
    spoken: 'Ты последний в семье: данные сотрутся через 24 часа, до этого удаление можно отменить',
  },
  adult: {
    shown:
      'Ты последний взрослый в семье: через 24 часа сотрутся и профили детей, с их делами и звёздами. До этого удаление можно отменить',
  },
};

type LastProps = { who: Last; isPlanned: boolean; busy: boolean };

/** The last adult's account takes the whole family with it, after a day to think it over. */
function LastRow({ who, isPlanned, busy }: LastProps) {
  const { shown, spoken = shown } = LAST_WORDS[who];
  // The planned case has two entries, so `read` is undefined there and the spoken label falls back
  // on the sublabel.
  const [label, sublabel, read] = isPlanned
    ? ['Удаление семьи запланировано', 'Отменить можно в настройках семьи до конца отсчёта']
    : ['Удалить аккаунт и данные семьи', shown, spoken];
  return (
    <SettingsRow
      icon="family"
      label={label}
      sublabel={sublabel}
      accessibilityLabel={`${label}. ${read ?? sublabel}`}
      onPress={() => router.push('/family-settings')}
      disabled={busy}
    />
  );
}

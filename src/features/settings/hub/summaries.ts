/*
 * Turns stored settings into the short lines shown in the hub. Each function is pure and takes
 * only the member or preference fields it needs, so the tests can pass plain objects.
 */
import type { FamilyMember } from '@/contracts/members';
import { proactiveLevelOf } from '@/contracts/proactiveLevels';
import type { AppearancePrefs } from '@/design';
import { THEME_NAMES } from '../appearance/themes';
import { notifyMessengerOf } from '../options/notifyMessengerOf';
import { PROACTIVE_LEVEL_TEXTS } from '../proactive/levelTexts';

// The current settings, as the hub shows them under each row.

const SKIES: Record<AppearancePrefs['sky'], string> = {
  auto: 'небо по времени суток',
  morning: 'всегда утро',
  none: 'без неба',
};

export const appearanceSummary = ({ theme, sky }: AppearancePrefs) =>
  `${THEME_NAMES[theme]} · ${SKIES[sky]}`;

/**
 * No level means that the member's settings match none of the named ones, and the text then says
 * they are custom.
 */
export function proactiveSummary(member: FamilyMember) {
  const level = proactiveLevelOf(member);
  return level ? PROACTIVE_LEVEL_TEXTS[level].label : 'Свои настройки';
}

type Linked = Pick<
  FamilyMember,
  'messengerUserId' | 'messengerUsername' | 'notifyMessenger' | 'notifyTelegram'
>;

export function messengersSummary(member: Linked) {
  const { messengerUserId, messengerUsername } = member;
  if (!messengerUserId) return 'Подключить Telegram — пересылать из чатов';
  const linked = `Telegram ${messengerUsername ? `@${messengerUsername}` : 'подключён'}`;
  return notifyMessengerOf(member) ? `${linked} · напоминания туда` : linked;
}

/**
 * Only `'PRIVATE'` reads as "just me"; any other visibility is worded as the family.
 */
export function privacySummary({ defaultRecordVisibility }: FamilyMember) {
  const whom = defaultRecordVisibility === 'PRIVATE' ? 'только мне' : 'семье';
  return `Новые записи — ${whom} · согласие · выгрузка`;
}

export function accountSummary({
  email,
  emailVerified,
}: Pick<FamilyMember, 'email' | 'emailVerified'>) {
  if (email === null) return 'Почта для входа · выход';
  return emailVerified ? 'Почта подтверждена · выход' : 'Почта не подтверждена · выход';
}

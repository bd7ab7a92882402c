/*
 * Holds the wording of the confirmation sheets for changing a role and for removing a member.
 * `roleChange` also picks the target role, so the text people agree to and the value that is sent
 * come from the same branch.
 */
import type { MemberRole } from '@/contracts/values';
import type { ConfirmSpec } from '@/ui/settings/ConfirmSheet';

type RoleChange = { to: MemberRole; label: string; confirm: ConfirmSpec };

const ALL_ARE_TOLD = 'Участник и взрослые семьи получат сообщение';

/** The change to the other role, and its consequences. */
export function roleChange(name: string, from: MemberRole): RoleChange {
  // There are only two outcomes: ADULT leads to CHILD, and anything else leads to ADULT. For
  // «Костя» as an adult, `to` is CHILD and the title is «Костя — ребёнок?».
  if (from === 'ADULT') {
    const points = [
      'Ты — законный представитель ребёнка и даёшь согласие на обработку его данных',
      'Если согласие за детей давал этот участник, теперь его даёшь ты',
      'Приглашать в семью и убирать участников будет нельзя',
      'Если участник в семье дольше тебя, сначала спросим его — без ответа ничего не изменится',
      ALL_ARE_TOLD,
    ];
    const confirm = { title: `${name} — ребёнок?`, points, action: 'Да, ребёнок' };
    return { to: 'CHILD', label: 'Сделать ребёнком', confirm };
  }
  const points = [
    'Твоё согласие снимется, при следующем входе участник подтвердит, что ему есть 18',
    'Звёзды с открытых заданий снимутся, заявки на призы и копилка закроются',
    ALL_ARE_TOLD,
  ];
  const confirm = { title: `${name} — взрослый?`, points, action: 'Да, взрослый' };
  return { to: 'ADULT', label: 'Сделать взрослым', confirm };
}

export const REMOVAL: ConfirmSpec = {
  title: 'Убрать из семьи?',
  points: [
    'Доступ отключится сразу: приложение, Telegram и напоминания',
    'Взрослого, который в семье дольше тебя, сначала спросим — без ответа ничего не изменится',
    'Вернуть — только новым приглашением',
  ],
  action: 'Убрать',
};

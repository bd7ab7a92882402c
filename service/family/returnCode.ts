import { isProvenAdult } from '@/contracts/rules/isProvenAdult';
import { returnsAlone, surelyReturns } from '@/contracts/rules/returnsAlone';
import { issueCode } from '../members/codes';
import { adultsOf, wasAdultBefore } from '../members/relatives';
import { heading, tell } from '../messages/chatBook';
import { Refusal } from '../store/refusal';
import type { MemberRow } from '../store/rows';
import type { Service } from '../store/service';

/**
 * A code with which a member signs in to their own profile again, and sees everything private in
 * it.
 */
export function issueReturnCode(service: Service, giver: MemberRow, member: MemberRow) {
  refuseStranger(service, giver, member);
  tellOfCode(service, giver, member);
  return issueCode(service, {
    familyId: member.familyId,
    kind: 'child',
    memberId: member.id,
    issuedById: giver.id,
  });
}

/** Somebody who joined yesterday must not open what a member has kept private for years. */
function refuseStranger(service: Service, giver: MemberRow, member: MemberRow) {
  const { profile } = member;
  if (member.id === giver.id || surelyReturns(profile)) {
    throw new Refusal(409, 'Этот человек войдёт сам: по почте или через Telegram');
  }
  // A member with a password can probably sign in alone: only a mistyped address would keep them
  // out.
  const hasPassword = returnsAlone(profile);
  const isGuarded = profile.role === 'ADULT' || hasPassword;
  if (!isGuarded || wasAdultBefore(giver, member)) return;

  const reason =
    member.joinedAt < giver.joinedAt
      ? `${profile.displayName} в семье дольше тебя`
      : 'Взрослый профиль у тебя недавно';
  const elder = adultsOf(service, member.familyId).find(
    (one) => one.id !== member.id && wasAdultBefore(one, member) && isProvenAdult(one.profile),
  );
  if (elder) {
    throw new Refusal(403, `${reason} — такой код даст ${elder.profile.displayName}`);
  }
  if (hasPassword) {
    throw new Refusal(403, `${reason}, и такой код дать некому. Войти можно по почте и паролю.`);
  }
}

/**
 * Tells the member, so that nobody issues a code behind their back. For a child, the other adults
 * are told.
 */
function tellOfCode(service: Service, giver: MemberRow, member: MemberRow) {
  const { displayName, role } = member.profile;
  const announce = (to: MemberRow, profile: string) => {
    const news = `Выдан код для входа в ${profile}. Кто выдал: ${giver.profile.displayName}`;
    tell(service, to, { kind: 'member_change', blocks: [heading(news)], buttons: [] });
  };
  if (role === 'ADULT') return announce(member, 'твой профиль');
  for (const adult of adultsOf(service, member.familyId)) {
    if (adult.id !== giver.id) announce(adult, `профиль «${displayName}»`);
  }
}

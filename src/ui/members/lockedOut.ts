import type { Family, FamilyMember } from '@/contracts/members';
import { returnsAlone } from '@/contracts/rules/returnsAlone';

/**
 * What to tell somebody who could not come back alone after signing out, and how to change that;
 * null for members who can.
 */
export function lockedOut(member: FamilyMember | null, family: Family | null) {
  if (!member || returnsAlone(member)) return null;
  const isHelped = family?.members.some(({ id, role }) => id !== member.id && role === 'ADULT');
  return {
    point: isHelped
      ? 'Вернуться получится только по новому коду от взрослого в семье'
      : 'Вернуться не получится: в семье больше нет взрослого, который даст новый код',
    way: member.email
      ? 'Подтверди почту по ссылке из письма — тогда вернёшься без кода от взрослого.'
      : 'Привяжи почту в «Способах входа» — тогда вернёшься без кода от взрослого.',
  };
}

/*
 * Gathers what signing out would cost a member into the parts of a confirmation sheet. There are
 * two independent losses: messages that haven't been sent yet, and the way back into the account.
 * Each one adds its own point and its own remedy, a button to the chat for the messages and an
 * `undo` hint for the account.
 */
import { router } from 'expo-router';
import type { Family, FamilyMember } from '@/contracts/members';
import { returnsAlone, surelyReturns } from '@/contracts/rules/returnsAlone';
import { useJustSent } from '@/data/chat/justSent';
import { useOutbox } from '@/data/offline/outbox';
import { useSession } from '@/data/session/SessionProvider';
import type { ConfirmSpec } from '../settings/ConfirmSheet';

/** What the member would lose by signing out, and how to prevent it; null if nothing. */
export function useExitWarning(): Pick<ConfirmSpec, 'points' | 'before' | 'undo'> | null {
  const { member, family } = useSession();
  const unsent = useUnsentCount(member?.id);
  const locked = lockedOut(member, family);
  if (unsent === 0 && !locked) return null;
  // At least one of the two points exists here, because the case with neither has returned
  // already. The unsent messages come first.
  return {
    points: [unsentPoint(unsent), locked?.point].filter((point) => point !== undefined),
    before:
      unsent > 0 ? { label: 'Посмотреть в чате', onPress: () => router.push('/chat') } : undefined,
    undo: locked?.way,
  };
}

/** Messages in the outbox, and one that is being sent directly. */
function useUnsentCount(memberId: string | undefined) {
  // The outbox is counted whole, whereas messages being sent directly are counted only for this
  // member.
  const queued = useOutbox().filter(({ state }) => state !== 'sent');
  const underWay = useJustSent().filter(
    (one) => one.memberId === memberId && one.state === 'sending',
  );
  // A message can be in both lists at once, so they are merged by `externalId`: two queued and one
  // under way that is also queued make 2, not 3.
  return new Set([...queued, ...underWay].map(({ externalId }) => externalId)).size;
}

function unsentPoint(count: number) {
  if (count === 0) return undefined;
  return count === 1
    ? 'Твоё сообщение для Тамиро ещё не отправлено — оно сотрётся'
    : `Твои сообщения для Тамиро ещё не отправлены — сотрутся все ${count}`;
}

/** For a member who couldn't sign in again without help. */
function lockedOut(member: FamilyMember | null, family: Family | null) {
  // The order matters: members certain to return leave first, then those who can return alone but
  // depend on an unconfirmed address, and the rest need a new code.
  if (!member || surelyReturns(member)) return null;
  if (returnsAlone(member)) {
    return {
      point: `Войти снова можно только по почте ${member.email} — если в адресе ошибка, вернуться не получится`,
      way: 'Подтверди почту кодом из письма — тогда точно вернёшься.',
    };
  }
  // Without a loaded family this is undefined, which gives the same text as a family with no other
  // adult.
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

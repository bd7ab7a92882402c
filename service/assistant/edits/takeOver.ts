import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { withShortNames } from '../words/calledSo';
import { type Heard, peopleIn } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { saidBefore } from '../words/saidBefore';
import { type OpenRecord, stillOpen } from './candidates';
import { applyAtOnce, offerOf } from './offers';

// Somebody has to fetch Лиза, even if her father can't.

/**
 * «Забрать Лизу» needs another adult. So may «Родительское собрание», unless they say themselves
 * that they won't come: then it is theirs to cancel.
 */
export function needsSomebody({ title }: OpenRecord, away: MemberRow[], { me }: Heard): boolean {
  const isErrand = isInfinitive(wordsOf(title)[0] ?? '');
  const isOwn = away.some(({ id }) => id === me.id);
  return away.some(({ profile }) => profile.role === 'ADULT') && (isErrand || !isOwn);
}

export function askWhoInstead(heard: Heard, { eventId, title }: OpenRecord): Reply {
  const question = `«${title}» остаётся в планах. Кто вместо? Напиши имя, и я поменяю.`;
  return { ...sayText(heard.messageId, question), memo: { toTakeOver: eventId } };
}

const WHO = /^(?:(?:давай|тогда|пусть|может|наверное) )*([а-я]+)(?: ([а-я]+))?[^а-я]*$/;
const CAN = /^(?:с?мо[жг][а-я]+|схо[жд][а-я]+|пойд[а-я]+|сам[аи]?)$/;

/** «Я», «бабушка заберёт», but not «бабушка заболела» */
function whoDoes(errand: OpenRecord, clause: string, heard: Heard): MemberRow[] {
  const [, who = '', verb = ''] = WHO.exec(withShortNames(clause, heard.family)) ?? [];
  const isItsVerb = normalizePhrase(errand.title).startsWith(verb.slice(0, 3));
  if (!isItsVerb && !CAN.test(verb)) return [];
  const named = who === 'я' ? [heard.me] : peopleIn({ ...heard, norm: who });
  // If one grandmother can't, «бабушка» is the other.
  const others = named.filter(({ id }) => !errand.participantIds.includes(id));
  return others.length > 0 ? others : named;
}

/** «Папа не сможет забрать Лизу, я заберу» */
export function giveTo(service: Service, heard: Heard, errand: OpenRecord, clause: string) {
  const [who, another] = whoDoes(errand, clause, heard);
  if (!who) return null;
  if (another) {
    const names = [who, another].map(({ profile }) => profile.displayName);
    const question = `Кто именно: ${names.join(' или ')}?`;
    return { ...sayText(heard.messageId, question), memo: { toTakeOver: errand.eventId } };
  }
  const changes = { participantIds: [who.id], participantNames: [who.profile.displayName] };
  const meant = { found: [errand], isExact: true, isAll: false };
  const offer = offerOf(heard, { operation: 'UPDATE', changes }, meant);
  return offer && applyAtOnce(service, heard, offer);
}

/** «Бабушка», said to «Кто вместо?» */
export function takeOver(service: Service, heard: Heard): Reply | null {
  const id = saidBefore(service, heard).at(-1)?.memo.toTakeOver;
  if (!id) return null;
  const errand = stillOpen(service, heard, ['EVENT', 'TASK']).find((one) => one.eventId === id);
  return errand ? giveTo(service, heard, errand, heard.norm) : null;
}

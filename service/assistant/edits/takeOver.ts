import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wordsOf } from '@/contracts/rules/phrase/language/words';
import type { MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { asTitle, type Heard, isMember, peopleIn } from '../words/heard';
import { type Reply, sayText } from '../words/reply';
import { saidBefore } from '../words/saidBefore';
import { withShortNames } from '../words/shortNames';
import { type OpenRecord, stillOpen } from './candidates';
import { applyAtOnce, changeTo, offerForOne } from './offers';

// Somebody has to fetch Лиза, even if her father can't.

/**
 * «Забрать Лизу» needs another adult. So may «Родительское собрание», unless they say themselves
 * that they won't come: then it is theirs to cancel.
 */
export function needsSomebody(record: OpenRecord, away: MemberRow[], { me }: Heard): boolean {
  const isOwn = away.some(({ id }) => id === me.id);
  return away.some(({ profile }) => profile.role === 'ADULT') && (isErrand(record) || !isOwn);
}

/** «Забрать Лизу», «Папе забрать Лизу» */
export const isErrand = ({ title }: OpenRecord): boolean => wordsOf(title).some(isInfinitive);

/** «Забрать Лизу» may be in her calendar, too. */
export const childrenOn = ({ participantIds }: OpenRecord, { family }: Heard): MemberRow[] =>
  family.filter(({ id, profile }) => profile.role === 'CHILD' && participantIds.includes(id));

export function askWhoInstead(heard: Heard, { eventId, title }: OpenRecord): Reply {
  const question = `«${title}» остаётся в планах. Кто вместо? Напиши имя, и я поменяю.`;
  return { ...sayText(heard.messageId, question), memo: { toTakeOver: eventId } };
}

const WHO = /^(?:(?:давай|тогда|пусть|может|наверное) )*([а-я]+)(?: ([а-я]+))?[^а-я]*$/;
const CAN = /^(?:с?мо[жг][а-я]+|схо[жд][а-я]+|пойд[а-я]+|сам[аи]?)$/;

/** «Я», «бабушка заберёт», but not «бабушка заболела» */
function whoDoes(errand: OpenRecord, clause: string, heard: Heard): MemberRow[] {
  const [, one = '', other = ''] = WHO.exec(withShortNames(clause, heard.family)) ?? [];
  const isVerb = (word: string) =>
    CAN.test(word) || wordsOf(errand.title).some((its) => its.startsWith(word.slice(0, 3)));
  // «Бабушка заберёт» and «заберёт бабушка»
  const [who, verb] = other && isVerb(one) ? [other, one] : [one, other];
  if (!isVerb(verb)) return [];
  const named = who === 'я' ? [heard.me] : peopleIn({ ...heard, norm: who });
  // If one grandmother can't, «бабушка» is the other.
  const others = named.filter(({ id }) => !errand.participantIds.includes(id));
  return others.length > 0 ? others : named;
}

/** «Папе забрать Лизу» → «Забрать Лизу» */
function withoutDoer(title: string, heard: Heard): string {
  const [, doer = '', errand = ''] = /^([а-яё]+):?\s(.+)$/is.exec(title) ?? [];
  const isTold = isInfinitive(wordsOf(errand)[0] ?? '') && isMember(doer, heard);
  return isTold ? asTitle(errand) : title;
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
  const people = [who, ...childrenOn(errand, heard).filter((child) => child !== who)];
  const title = withoutDoer(errand.title, heard);
  const changes = {
    ...(title !== errand.title && { title }),
    ...changeTo(people),
  };
  const offer = offerForOne(heard, { operation: 'UPDATE', changes }, errand);
  return offer && applyAtOnce(service, heard, offer);
}

/** «Бабушка», said to «Кто вместо?» */
export function takeOver(service: Service, heard: Heard): Reply | null {
  const id = saidBefore(service, heard).at(-1)?.memo.toTakeOver;
  if (!id) return null;
  const errand = stillOpen(service, heard, ['EVENT', 'TASK']).find((one) => one.eventId === id);
  return errand ? giveTo(service, heard, errand, heard.norm) : null;
}

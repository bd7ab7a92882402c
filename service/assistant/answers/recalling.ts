import { wordsOf } from '@/contracts/rules/phrase/language/words';
import { canSee } from '../../members/visibility';
import type { MemoryRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { type Heard, peopleIn, saying } from '../words/heard';
import { likeness, mostLike } from '../words/likeness';

/** The items of the family's memory that the member can see. */
export const knownTo = ({ store }: Service, { me }: Heard) =>
  store.memory.ofFamily(me.familyId).filter((item) => canSee(me, item));

/** «Мария Ивановна: Учительница Лёвы», «Лёва: Аллергия на орехи» */
function inWords({ label, text, subjectMemberId }: MemoryRow, heard: Heard) {
  const isNamed = peopleIn(saying(text, heard)).length > 0;
  const subject = heard.family.find(({ id }) => id === subjectMemberId && !isNamed);
  const about = label ?? subject?.profile.displayName;
  return about ? `${about}: ${text}` : text;
}

/** «Размер обуви Лёвы — 34» has the same words as an older «… — 33», which no longer holds. */
const latestOf = (facts: string[]): string[] => {
  const measured = (fact: string) =>
    /(?<!\d)\d{1,3}(?!\d)/.test(fact) ? `${wordsOf(fact)}` : fact;
  return [...new Map(facts.map((fact) => [measured(fact), fact])).values()];
};

/** The facts on a subject or, without one, on the people whom the question names. */
export function recall(service: Service, heard: Heard, subject: string) {
  const asked = peopleIn(heard);
  const facts = knownTo(service, heard)
    .map((fact) => inWords(fact, heard))
    .filter((text) => {
      const people = peopleIn(saying(text, heard));
      const isAboutThem = people.some((one) => asked.includes(one));
      return asked.length === 0 || isAboutThem || (subject !== '' && people.length === 0);
    });
  const { found, isExact } = subject
    ? mostLike(subject, facts, (text) => text)
    : { found: facts, isExact: true };
  // A fact that shares one word of three isn't an answer.
  const isAnswer = found[0] && (isExact || likeness(subject, found[0]) >= 0.5);
  return isAnswer ? { facts: latestOf(found), isExact } : null;
}

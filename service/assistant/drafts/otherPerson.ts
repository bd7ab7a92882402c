import type { CardRecord } from '@/contracts/chat/cards';
import { formsOf, type NameCase } from '@/contracts/rules/phrase/language/names';
import { normalizePhrase } from '@/contracts/rules/phrase/language/words';
import type { MemberRow } from '../../store/rows';
import { asTitle, calledIn, type Heard, peopleIn, saying } from '../words/heard';
import { withShortNames } from '../words/shortNames';
import { asParticipants } from './readRecord';

const WORDS = /[а-яё]+/gi;

/** «Лиза к окулисту», and then «ой, Лёву»: replaces the participant, and the name in the title. */
export function withOther(
  { title: written, participantIds }: CardRecord,
  other: MemberRow,
  heard: Heard,
): Partial<CardRecord> {
  const title = withShortNames(written, heard.family);
  const whoIs = (word: string) => peopleIn(saying(word, heard))[0];
  const said = heard.text.match(WORDS)?.findLast((word) => whoIs(word) === other);
  const before = title.match(WORDS)?.find((word) => whoIs(word));
  const named = before && whoIs(before);
  if (!said || !named || named === other) return asParticipants([other]);

  const insteadOf = (gone: string) =>
    asParticipants(
      heard.family.filter(
        ({ id }) => id === other.id || (participantIds.includes(id) && id !== gone),
      ),
    );
  const isSubject = casesOf(said, other, heard).includes('nominative');
  const done = isSubject && participantIds.includes(heard.me.id) ? doneBy(said, title) : null;
  if (done) return { ...insteadOf(heard.me.id), title: asTitle(done) };
  const casesBefore = casesOf(before, named, heard);
  if (participantIds.includes(named.id)) {
    const name = inCase(said, casesBefore[0], other, heard);
    return { ...insteadOf(named.id), title: asTitle(title.replace(before, name ?? before)) };
  }
  // After «Забрать Лизу», «Лёву» replaces her in the title, while «папе» tells who is to do it.
  const isInstead = casesOf(said, other, heard).some((one) => casesBefore.includes(one));
  return isInstead ? { title: asTitle(title.replace(before, said)) } : asParticipants([other]);
}

const I_DO: [verb: RegExp, theyDo: string][] = [
  [/(забер|вез|вед)у(?![а-яё])/i, '$1ёт'],
  [/(забира|встреча)ю(?![а-яё])/i, '$1ет'],
];
const I = /(?<![а-яё])я(?![а-яё])/i;

/** «Я заберу Лизу», and then «нет, папа» → «папа заберёт Лизу» */
function doneBy(name: string, title: string): string | null {
  const [verb, theyDo] = I_DO.find(([one]) => one.test(title)) ?? [];
  if (!verb || !theyDo) return null;
  const told = title.replace(verb, theyDo);
  return I.test(told)
    ? told.replace(I, name)
    : `${name} ${told.charAt(0).toLowerCase()}${told.slice(1)}`;
}

/** All forms of the name or nickname that the word is a form of. */
const formsWith = (word: string, { id }: MemberRow, heard: Heard) =>
  calledIn(heard)
    .filter((one) => one.id === id)
    .flatMap(({ displayName, aliases }) => [displayName, ...aliases].map(formsOf))
    .find((forms) => forms.has(normalizePhrase(word)));

const casesOf = (word: string, who: MemberRow, heard: Heard): readonly NameCase[] =>
  formsWith(word, who, heard)?.get(normalizePhrase(word)) ?? [];

function inCase(said: string, nameCase: NameCase | undefined, who: MemberRow, heard: Heard) {
  const forms = [...(formsWith(said, who, heard) ?? [])].flatMap(([form, cases]) =>
    nameCase && cases.includes(nameCase) ? form : [],
  );
  const form = forms.find(({ length }) => length === said.length) ?? forms[0];
  if (!form) return undefined;
  // The known forms are in lower case and without «ё», so the typed letters are kept where they
  // match.
  const norm = normalizePhrase(said);
  const same = [...form].findIndex((letter, at) => letter !== norm[at]);
  return same < 0 ? said.slice(0, form.length) : said.slice(0, same) + form.slice(same);
}

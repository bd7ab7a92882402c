import type { EditRecordKind } from '@/contracts/chat/editOffers';
import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wordsOf } from '@/contracts/rules/phrase/language/words';
import { type Heard, peopleIn } from '../words/heard';
import { withShortNames } from '../words/shortNames';

// Reads the words that describe a record, apart from its day.

/** «то, что в 12», «запись к врачу»: any record. */
const ANY_RECORD = /^(?:то|запис[ьи]|дел[оа]|планы?|событи[ея])$/;
const KINDS: [words: RegExp, kind: EditRecordKind][] = [
  [/^(?:задач[аиу]?|задани[еяй])$/, 'TASK'],
  [/^замет(?:к[аиу]|ок)$/, 'NOTE'],
  [/^(?:покуп(?:к[аиу]|ок)|спис(?:ок|к[аеу]))$/, 'PURCHASE'],
];
const FILLING = new Set(
  (
    'про для или что это эту этот уже наконец только все всё мой моя мое мою моего моей мои наш наша ' +
    'нашу наши нас нам нами меня мне мной сама сам пожалуйста спасибо проверь также тоже больше ' +
    'молодец умница надо нужно давай давайте пойти прийти поехать приехать'
  ).split(' '),
);
/**
 * «Подарок для Кости», «поездка к маме»: after these words a person is part of the title, not a
 * participant.
 */
const AIMED_AT = new Set(['к', 'ко', 'для', 'про', 'о', 'об']);

/** A word that tells one record from another. `personIds`: the members whom it names. */
export type Mark = { word: string; personIds: string[]; isAimedAt: boolean };

export function marksIn(text: string, heard: Heard): Mark[] {
  const words = wordsOf(withShortNames(text, heard.family));
  return words.flatMap((word, at) => {
    if (word.length < 3 || FILLING.has(word) || isKind(word)) return [];
    const people = peopleIn({ ...heard, norm: word });
    const personIds = (people.length > 0 ? people : ownersIn(word, heard)).map(({ id }) => id);
    return { word, personIds, isAimedAt: AIMED_AT.has(words[at - 1] ?? '') };
  });
}

/** «Лизин», «папину» */
function ownersIn(word: string, heard: Heard) {
  const [, stem] = /^([а-я]{2,})ин[а-я]{0,3}$/.exec(word) ?? [];
  return stem ? peopleIn({ ...heard, norm: `${stem}а ${stem}я` }) : [];
}

/** «задачи», «заметку»: the kind that the words name. */
export const kindIn = (text: string): EditRecordKind | undefined =>
  wordsOf(text).flatMap((word) => KINDS.find(([words]) => words.test(word))?.[1] ?? [])[0];

const isKind = (word: string) => ANY_RECORD.test(word) || KINDS.some(([words]) => words.test(word));

const ADJECTIVE = /^[а-я]{3,}(?:[ыио]й|[ая]я|[ое]е|ые|(?<![нт])ие)$/;

const FETCH = /^(?:забрать|встретить|(?:от|при|до)вез?с?ти)\s/i;

/**
 * What a title is about: «собрание» in «Родительское собрание», «кружок» in «Оплатить кружок», and
 * «Лизу» in «Забрать Лизу из сада».
 */
export function subjectsOf(title: string, heard: Heard): string[] {
  const marks = marksIn(title, heard).filter(({ word }) => !isInfinitive(word));
  const [whom] = FETCH.test(title) ? marks : [];
  if (whom && whom.personIds.length > 0) return [whom.word];
  const things = marks.filter(({ personIds }) => personIds.length === 0).map(({ word }) => word);
  const subject = things.find((word) => !ADJECTIVE.test(word)) ?? things[0];
  return subject ? [subject] : marks.map(({ word }) => word);
}

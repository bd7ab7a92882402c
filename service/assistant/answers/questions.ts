import { asksBesideDay, asksForPlans, whosePlans } from '@/contracts/rules/phrase/asksForPlans';
import { isRequest } from '@/contracts/rules/phrase/language/requests';
import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { wholeWords, wordsOf } from '@/contracts/rules/phrase/language/words';
import type { MemberRow } from '../../store/rows';
import { type Heard, isMember, peopleIn, whenIn } from '../words/heard';
import { daysAsked } from './daysAsked';

// How a question is worded, and what it is about.

const IS_QUESTION = wholeWords(
  'что|кто|когда|где|куда|как(?! обычно)|чем|на что|(?!вряд|едва)[а-я]+ ли|найди|покажи|свобод[а-я]+|' +
    // «во сколько», «по каким дням», «до какого числа»
    '(?:(?:во?|до|по|на|к|у|через|со?|за) )?(?:скольк[ои]|как(?:ой|ая|ое|ие|ого|ому|ом|ую|им)|кого|кому)',
);
const ASKS_LAST = /(?<!\sна)\s(?:когда|где|во сколько)$/;
const ASKS_INSIDE = new RegExp(
  '\\s(?:где будет|у кого|как(?:ой|ая|ое|ие)(?: размер(?: [а-я]+)?| брать| купить)?|' +
    '(?:во сколько|кто) [а-я]+т(?:ь|ся)?)$',
);

/**
 * «Лизу сегодня во сколько забрать», but neither «узнать, кто забирает» nor «врач завтра в 10, кто
 * ведёт»
 */
function asksInside(norm: string): boolean {
  const before = wordsOf(norm.slice(0, ASKS_INSIDE.exec(norm)?.index ?? 0));
  const isWish = (word: string) =>
    isInfinitive(word) || isRequest(word) || word === 'надо' || word === 'нужно';
  return before.length > 0 && !/\d/.test(norm) && !before.some(isWish);
}
/** What questions contain besides their subject. */
const ASKING_WORDS = wholeWords(
  [
    'что|когда|где|куда|как|как[а-я]{2,3}|сколько|кто|кого|кому|кем|чем|нибудь|найди|покажи|помни(?:шь|те)|знае(?:шь|те)',
    'есть|это|был[аио]?|буд[еу]т|надо|нужно|долж(?:ен|на|ны)|делаем|сделать|осталось|занят[аы]?|свобод[а-я]*|начинается',
    'нас|нам|меня|мне|мы|мои|наши|(?<=у )детей|дет(?:и|ям)|(?<=у )(?:мужа|жены)|все|всего|всех|про|там',
    'сейчас|потом|дальше|(?:под)?скажи(?:те)?|пожалуйста',
    'планы?|планах|расписание|запланировано|записано|календар[ье]|дела?|событи[ейя]|задач[аиу]?|заметк[а-я]+',
    'перв[а-я]+|последн[а-я]+|ближайш[а-я]+|следующ[а-я]+',
    'числ[оа]|вечера?|недел[юе]|(?:день|дн(?:и|я|ей|ям))(?! рожд)|раз',
  ].join('|'),
  'g',
);

function withoutDays(heard: Heard): string {
  const pieces = [
    ...(daysAsked(heard)?.said ?? []),
    ...(whenIn(heard.text, heard)?.fragments ?? []),
  ];
  return pieces.reduce((text, piece) => text.replace(piece, ' '), heard.norm);
}

const BIRTHDAY = wholeWords('др', 'g');

/** The words that name the question's subject. Days and people's names don't count. */
export function subjectOf(heard: Heard): string {
  const norm = withoutDays(heard).replace(BIRTHDAY, 'день рождения');
  return wordsOf(norm.replace(ASKING_WORDS, ' '))
    .filter((word) => word.length > 2 && !isMember(word, heard))
    .join(' ');
}

const MINE = wholeWords('я|меня|мне|мои');
const CHILDREN = wholeWords('у детей|дети|детям');
/** A wife asks for her husband, who isn't «бабушка» or «мама Оля». */
const SPOUSES = [
  { words: wholeWords('муж[ауе]?'), others: /^(?:баб|дед|мам)/i },
  { words: wholeWords('жен[ауые]'), others: /^(?:баб|дед|пап)/i },
];
const LONE_PREPOSITION = /(?<![а-я])(?:во?|со?|на|до|по|за)(?=\s{2})/g;

/** Whose plans a question asks for. Empty: anybody's. */
export function peopleAsked(heard: Heard): MemberRow[] {
  // In «с 5 по 11 марта Лиза свободна?» the «с», left alone, would seem to belong to her name, and
  // in «что должна сделать Лиза?» the infinitive.
  const norm = withoutDays(heard).replace(LONE_PREPOSITION, '').replace(' сделать', '');
  const children = heard.family.filter(({ profile }) => profile.role === 'CHILD');
  const adults = heard.family.filter((one) => one.id !== heard.me.id && !children.includes(one));
  const spouses = SPOUSES.filter(({ words }) => words.test(norm)).flatMap(({ others }) =>
    adults.filter(
      ({ profile }) => ![profile.displayName, ...profile.aliases].some((name) => others.test(name)),
    ),
  );
  return [
    ...(MINE.test(norm) ? [heard.me] : []),
    ...(CHILDREN.test(norm) ? children : []),
    ...(spouses.length === 1 ? spouses : []),
    ...peopleIn({ ...heard, norm }),
  ];
}

const SOMEBODY_IS_FREE = wholeWords('свобод(?:ен|на)');

/** «Саша завтра свободен?», though the family calls nobody so */
export function isAboutStranger(heard: Heard, subject: string): boolean {
  const { norm } = heard;
  if (peopleAsked(heard).length > 0) return false;
  if (CHILDREN.test(norm) || SPOUSES.some(({ words }) => words.test(norm))) return true;
  // «Кто завтра у врача?» is about the family.
  if (subject === '' || subject.includes(' ') || norm.includes('кто')) return false;
  return ` ${norm}`.includes(` у ${subject}`) || SOMEBODY_IS_FREE.test(norm);
}

const LEADS_TO_QUESTION =
  /^(?:(?:а|и|ну) )?(?:(?:сегодня|завтра|послезавтра|во? [а-я]+) (?=кто\s))?/;

/** «а когда утренник», «в среду кто свободен», «собрание во сколько» */
export const asksSomething = (norm: string): boolean =>
  norm.replace(LEADS_TO_QUESTION, '').search(IS_QUESTION) === 0 ||
  ASKS_LAST.test(norm) ||
  asksInside(norm);

/** «Вторник что у нас», «я завтра свободна» */
function asksLater(heard: Heard): boolean {
  const words = wordsOf(withoutDays(heard)).filter((word) => !isMember(word, heard));
  const rest = words.join(' ');
  return asksBesideDay(rest) || ASKS_LAST.test(rest);
}

/** A question, with or without «?» */
export const isQuestion = (heard: Heard): boolean =>
  heard.norm.endsWith('?') ||
  asksSomething(heard.norm) ||
  asksForPlans(heard.norm) ||
  isMember(whosePlans(heard.norm) ?? '', heard) ||
  asksLater(heard);

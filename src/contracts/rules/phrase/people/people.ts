import type { MemberRole } from '../../../values';
import { addressOf, formsOf, type NameCase } from '../language/names';
import { casesAfter, isPreposition } from '../language/prepositions';
import { isRequestTo } from '../language/requests';
import { isInfinitive } from '../language/title';
import { withoutTold } from '../language/told';
import { normalizePhrase, singleSpaced, wholeWords } from '../language/words';
import { withoutOwn } from './ownRelatives';

export type Called = {
  id: string;
  displayName: string;
  aliases: readonly string[];
  role?: MemberRole;
};

/** Members' ids, in the family's order. */
export type PhrasePeople = {
  /** The members whom the phrase mentions. */
  named: string[];
  /** Those of them who are to do it. Empty: the author is. */
  doing: string[];
  /** The phrase tells them to do something: «Лёве и Асе надо убрать игрушки». */
  isInstruction: boolean;
  /**
   * The author is there, too: «кино с Костей», «встречаем маму», «я заберу Лизу», and «день рождения
   * мамы», of which she needs no reminder.
   */
  isMeeting?: boolean;
};

/** The cases of a name after an infinitive. «Помыть полы» and «дочитать роман» name nobody. */
const AFTER_INFINITIVE: readonly NameCase[] = ['dative', 'accusative', 'instrumental'];

// These look like names in the right case, but aren't.
const OTHER_MEANINGS = wholeWords(
  'отключ[а-я]+ света|света не будет|слава богу|король лев|костюм льва|любовь и голуби|[а-я]*читать [а-я]+ роман|^полей|^свет (?=[а-я]+и(?![а-я]))|' +
    '(?:\\d{1,2}|начал[аео]|кон(?:ец|ца|це)|середин[аеу]) (?:марта|мая)',
  'g',
);

const REMIND = new Set('напомни напомните напомнить напоминай напоминайте напоминать'.split(' '));
const REMIND_ME = wholeWords('(?:напомн(?:и|ите|ить)|напомина(?:й|йте|ть)) мне(?! и )');
/** «Лёве нужны кроссовки», «Лизе подарок», «Лиза заболела»: nothing that they are to do. */
const NOTHING_TO_DO = wholeWords(
  'нуж(?:ен|на|ны)|подар(?:ок|ки)|сюрприз|хоч(?:ет|ут)|прос[ия]т|(?<=^[а-я]+ )просил[аи]?|заболел[аи]?|боле[ею]т|(?:потерял|забыл|сломал|разбил)[аи]?',
);
/** Not «ёлка Лизе с подарком», «Лизе подарили щенка»: these are hers. */
const GIFT = /(?<! с )подар(?!ил|очн)|дарим|сюрприз/;
/**
 * Words that may stand before the person who is to do it: «надо Лёве к врачу», «пусть Ася польёт
 * цветы».
 */
const LEADS = new Set(
  'надо нужно необходимо прошу пора должен должна должны пусть срочно обязательно что чтобы и не ты'.split(
    ' ',
  ),
);
const JOINS = new Set(['и', 'с', 'со', ',', '+']);
/** Words for the author. They count only next to somebody else: «мы с Костей», «Костя и я». */
const SPEAKER = new Set('я мы мне нам мной'.split(' '));
const isSpeaker = (word: string, before: string) =>
  SPEAKER.has(word) || (word === 'нас' && before === 'у');
/** «Я заберу Лизу», «отвезу Лёву на каток» */
const I_GO = wholeWords(
  'забер(?:у|ем)|забира(?:ю|ем)|встреча(?:ю|ем)|(?:от|под|до|при)?вез(?:у|ем)|' +
    '(?:от|при)?вед(?:у|ем)|(?:по)?едем|поеду|еду(?= (?:с|к)о? )|(?:ид|пойд)(?:у|ем)|(?:по)?сижу|' +
    // not «у Аси танцы, я на работе» or «я записал Асю на танцы»
    '(?<!, )(?:я|мы)(?! (?:не|записал[аи]?))',
);
const BIRTHDAY = wholeWords('день рождения|др|юбилей');
const POLITE = new Set([',', 'пожалуйста', 'ты', 'не']);
/** «Маме позвонить», «Лёве купить кроссовки»: done for them, not by them. */
const DONE_FOR_SOMEBODY = new Set(
  (
    'позвонить написать сказать рассказать напомнить помочь дать отдать передать подарить ' +
    'принести привезти вернуть купить заказать оплатить записать постричь'
  ).split(' '),
);

type Name = Pick<Called, 'id' | 'role'> & { cases: readonly NameCase[] };

// Cached, because the same family is looked up on every keystroke.
const known = new WeakMap<readonly Called[], ReadonlyMap<string, Name[]>>();

/** The members whom each word may name, in the family's order. */
function namesOf(family: readonly Called[]): ReadonlyMap<string, Name[]> {
  const named = known.get(family);
  if (named) return named;
  const names = new Map<string, Name[]>();
  for (const { id, role, displayName, aliases } of family) {
    for (const [form, cases] of [displayName, ...aliases].flatMap((name) => [...formsOf(name)])) {
      names.set(form, [...(names.get(form) ?? []), { id, role, cases }]);
    }
  }
  known.set(family, names);
  return names;
}

/** «Серёж, забери Мишу» calls Серёжа, but «кость собаке» calls nobody: no request follows. */
function calledFirst(words: readonly string[], family: readonly Called[]): readonly Called[] {
  const isAsked = isRequestTo(words.slice(1).find((word) => !POLITE.has(word)) ?? '');
  const isCalled = (name: string) => addressOf(name) === words[0];
  return isAsked
    ? family.filter(({ displayName, aliases }) => isCalled(displayName) || aliases.some(isCalled))
    : [];
}

/**
 * «Забрать Асю» mentions her; «Асе сделать уроки» and «Ася: уроки» are hers to do. «Мы с Асей» are
 * she and the author (`selfId`).
 */
export function peopleIn(text: string, family: readonly Called[], selfId?: string): PhrasePeople {
  const said = withoutTold(singleSpaced(normalizePhrase(text))).replace(OTHER_MEANINGS, ' ');
  const self = family.find(({ id }) => id === selfId);
  const norm = withoutOwn(said, self);
  const { named, doing, met, isInstruction } = rolesIn(norm, family, selfId);
  if (REMIND_ME.test(norm) || (!isInstruction && NOTHING_TO_DO.test(norm))) doing.clear();
  const isTheirs = family.some(({ id, role }) => role === 'ADULT' && named.has(id) && !met.has(id));
  const ids = family.map(({ id }) => id);
  return {
    named: ids.filter((id) => named.has(id) || doing.has(id)),
    doing: ids.filter((id) => doing.has(id)),
    isInstruction: isInstruction && doing.size > 0,
    isMeeting:
      named.size > 0 &&
      doing.size === 0 &&
      (I_GO.test(norm) || (isTheirs ? BIRTHDAY.test(norm) : met.size > 0)),
  };
}

/** Reads word by word whom a phrase names, who of them is to do it, and whom the author meets. */
function rolesIn(norm: string, family: readonly Called[], selfId?: string) {
  const words = norm.match(/[a-zа-я]+|[^a-zа-я\s]+/g) ?? [];
  const names = namesOf(family);
  const isName = (word = '') => names.has(word);
  const called = calledFirst(words, family);
  const named = new Set(called.map(({ id }) => id));
  const doing = new Set(named);
  const verb = words.find(isVerb) ?? '';
  const met = new Set<string>();
  // In «Лизе к врачу, купить подарок», only the second clause is about a gift.
  const gifts = norm.split(/[^a-zа-я\s]+/).map((clause) => GIFT.test(clause));
  let clause = 0;
  let isOpening = true;
  let isInstruction = false;
  let lastDoing = called.length > 0 ? 0 : Number.NaN;

  for (const [at, word] of words.entries()) {
    const before = words[at - 1] ?? '';
    isInstruction ||= isOpening && (word === verb || isRequestTo(word));
    const isJoined = lastDoing === at - 2 && JOINS.has(before);
    const place = { word, before, verb, isOpening, isJoined, isLast: at === words.length - 1 };
    const isBeside = () => isJoined || (JOINS.has(words[at + 1] ?? '') && isName(words[at + 2]));
    if (selfId && isSpeaker(word, before) && isBeside()) {
      named.add(selfId);
      doing.add(selfId);
      lastDoing = at;
    }
    for (const { id, role, cases } of names.get(word) ?? []) {
      if (!fits(cases, place)) continue;
      const isGiven = gifts[clause] && isReceiver(cases, before);
      if (!isGiven) named.add(id);
      // «Лёве сделать подарок маме» is for Лёва to do.
      if ((verb || !isGiven) && does(cases, place)) {
        doing.add(id);
        lastDoing = at;
      } else if (role === 'ADULT' && isMet(cases, before)) met.add(id);
    }
    const isBreak = !/[a-zа-я]/.test(word);
    if (isBreak) clause += 1;
    const opens =
      lastDoing === at || LEADS.has(word) || isPreposition(word) || isPreposition(before);
    isOpening &&= opens || isBreak;
  }
  return { named, doing, met, isInstruction };
}

/** Whether a normalised word addresses a member: «мам», «лиза». */
export const isAddress = (word: string, family: readonly Called[]): boolean =>
  family.some(({ displayName, aliases }) =>
    [displayName, ...aliases].some(
      (name) => addressOf(name) === word || formsOf(name).get(word)?.includes('nominative'),
    ),
  );

const isVerb = (word: string) =>
  DONE_FOR_SOMEBODY.has(word) || (!LEADS.has(word) && isInfinitive(word));

/** Where in the phrase a name stands. */
type Place = {
  word: string;
  before: string;
  isLast: boolean;
  /** The phrase's first verb. */
  verb: string;
  /** Only opening words (`LEADS`), prepositions or other names stand before it. */
  isOpening: boolean;
  /** Joined to somebody who is to do it: «Лёва с Асей», «Лёве и Асе». */
  isJoined: boolean;
};

function fits(cases: readonly NameCase[], { word, before, isLast }: Place): boolean {
  // «Мусор вынести Костя»
  if (isLast && isSubject(word, cases) && isVerb(before)) return true;
  const governed = casesAfter(before) ?? (isVerb(before) ? AFTER_INFINITIVE : null);
  return !governed || governed.some((one) => cases.includes(one));
}

/** Whether the form can only be a subject: «Костя», but not «Костю». */
const isSubject = (word: string, cases: readonly NameCase[]): boolean =>
  /[ая]$/.test(word) && cases.includes('nominative') && !cases.includes('accusative');

/** «Подарок маме», «подарок для мамы»: it is for her, not with her. */
const isReceiver = (cases: readonly NameCase[], before: string): boolean =>
  before === 'для' || (cases.includes('dative') && !isPreposition(before));

const isMet = (cases: readonly NameCase[], before: string): boolean =>
  isPreposition(before)
    ? ['с', 'со', 'к', 'ко'].includes(before)
    : cases.includes('accusative') && !cases.includes('genitive');

function does(
  cases: readonly NameCase[],
  { word, before, verb, isOpening, isJoined, isLast }: Place,
): boolean {
  const isObject = cases.includes('accusative');
  // «Прошу Костю привезти картошку»
  if (before === 'прошу') return isObject;
  // «Напомни Лёве…»
  if (REMIND.has(before)) return cases.includes('dative');
  // «Папа с Лёвой», «Лёве и Асе»
  if (isJoined) return isPreposition(before) || !isObject;
  if (isLast && isSubject(word, cases) && !isPreposition(before)) return true;
  // «У Лёвы», «помочь Асе»
  if (isPreposition(before) || isVerb(before)) return false;
  // «Лёва: уроки», «вынести мусор — Лёва»
  if (cases.includes('nominative')) return isOpening || !isObject;
  // «Лёве сделать уроки», but not «Лёве купить кроссовки» or «постирать куртку Лёве»
  return isOpening && !isObject && cases.includes('dative') && !DONE_FOR_SOMEBODY.has(verb);
}

const FETCH = wholeWords(
  '(?:забери|встреть|отвези|подвези|довези)(?:те)?|забрать|встретить|(?:от|под|до)везти|' +
    'заберешь|встретишь|(?:от|под|до)везешь',
);
// «Забери у меня сумку» means the bag, not the author.
const US = wholeWords('(?<!(?:у|от|для|за|ко?|про) )(?:меня|нас)');

/** «Забери меня в пять» is a task for the other adults, unless the phrase says who is to do it. */
export function withFetchers(
  people: PhrasePeople,
  text: string,
  { members, selfId }: { members: readonly (Called & { role: MemberRole })[]; selfId?: string },
): PhrasePeople {
  const norm = normalizePhrase(text);
  const isForUs = selfId && people.doing.length === 0 && FETCH.test(norm) && US.test(norm);
  if (!isForUs) return people;
  const fetching = members
    .filter(({ id, role }) => role === 'ADULT' && id !== selfId && !people.named.includes(id))
    .map(({ id }) => id);
  const isHere = (id: string) =>
    id === selfId || people.named.includes(id) || fetching.includes(id);
  return {
    named: members.map(({ id }) => id).filter(isHere),
    doing: fetching,
    isInstruction: fetching.length > 0,
  };
}

import { MAX_EVENT_FIELD_LENGTH } from '@/contracts/constants';
import { tidyTitle, titleWithout } from '@/contracts/rules/phrase/language/title';
import { normalizePhrase, wordsOf } from '@/contracts/rules/phrase/language/words';
import { peopleIn as idsIn, withFetchers } from '@/contracts/rules/phrase/people/people';
import { findWhen } from '@/contracts/rules/phrase/when/parseWhenText';
import { withDaysSpelled } from '@/contracts/rules/phrase/when/spelling';
import type { ChatRow, MemberRow } from '../../store/rows';
import type { Service } from '../../store/service';
import { asCalled, withShortNames } from './shortNames';

/** A member's words, with what is needed to understand them. */
export type Heard = {
  /** The id of the member's chat entry, to which the replies refer. */
  messageId: string;
  text: string;
  /** The end of a very long message. It isn't read, but a note keeps it. */
  rest: string;
  /** Lower case, with «е» for «ё»; positions are those of `text`. */
  norm: string;
  me: MemberRow;
  family: MemberRow[];
  now: Date;
  timeZone: string;
  /** What it changes mustn't be seen by others. The wish itself is no longer in the text. */
  isSecret?: boolean;
};

/** The same member and moment, with other words: a part of the message, or its plainer wording. */
export const saying = (text: string, heard: Heard): Heard => ({
  ...heard,
  text,
  norm: normalizePhrase(text),
});

/** Cut off, so that a pasted page can't overflow a title. */
const READ_LENGTH = 1000;

/** Courtesies at the end aren't part of the request: «…, запиши плиз». «Спасибо!» alone stays. */
const CLOSING =
  /(?<=[а-яё\d»")]{2})(?<!^(?:большое|огромное|и))[\s,.!]+(?:(?:заранее\s|большое\s)?(?:пож[ао]л[уй]+ста|плиз|плз|пж|пжл?ст?а?|сп[ао]сибо|спс|благодарю)[\s.!)]*)+$/i;

/** «Тамиро купи хлеб» and «да, Тамиро» mean the same without his name, but «Тамиро!» is a greeting. */
const BY_NAME = /^(?:эй[\s,]+)?тамиро[\s,.:!]+(?=[^\s,.:!?])|,\s*тамиро(?=[\s.!?)]*$)/i;

/** «Завтра че?», «во скока бассейн», but not the title «Приготовить че-нибудь» */
const HASTY = /(?<![а-яё])(?<!(?:ть|ти|чь)\s.*)(?:(ч[еёо]|шт?о)|(каг?да)|скол?к[оа])(?![а-яё])/gi;
/** «Что у нас 25?» */
const ASKS_DATE = /^(?:что|планы)(?:\sу\s[а-яё]+)?(?:\sна)?\s\d{1,2}(?=[\s?]*$)/i;
const withQuestionSpelled = (text: string) =>
  text
    .replace(HASTY, (_, what, when) => (what && 'что') || (when && 'когда') || 'сколько')
    .replace(ASKS_DATE, '$& числа')
    .replace(/(утром|вечером)\sнакануне/i, 'накануне $1');

export function heardOf({ store, now, habits }: Service, me: MemberRow, row: ChatRow): Heard {
  const words = row.entry.kind === 'user' ? row.entry.text : '';
  const whole = (words || habits.heard || '').trim();
  const said = whole.slice(0, READ_LENGTH);
  const text = withQuestionSpelled(withDaysSpelled(said.replace(CLOSING, '').replace(BY_NAME, '')));
  return {
    messageId: row.id,
    text,
    rest: whole.slice(READ_LENGTH),
    norm: normalizePhrase(text),
    me,
    family: store.members.ofFamily(me.familyId),
    now: now(),
    timeZone: me.profile.timezone,
  };
}

const BETWEEN_CLAUSES = /(?:[,.;!]+(?=[\sа-яё])|\s[–—-](?=\s))\s*(?:а\s+)?/i;

/** «Взял молоко. Порошка нет нигде» → «Взял молоко», «Порошка нет нигде» */
export const clausesIn = (said: string): string[] =>
  said
    .replace(/[\s,.;!]+$/, '')
    .split(BETWEEN_CLAUSES)
    .filter(Boolean);

export const asTitle = (text: string): string =>
  tidyTitle(text.replace(/\s+([,.;:])/g, '$1')).slice(0, MAX_EVENT_FIELD_LENGTH);

/** The text without these pieces, as a title. */
export const leaveOut = (text: string, pieces: string[]): string =>
  asTitle(titleWithout(text, pieces));

/** «у Лёвы», «маме»: members named in any case, by alias or by the first word of their name. */
export const peopleIn = (heard: Heard): MemberRow[] => membersIn(heard).named;

/** Whether a word names somebody of the family: «Лёве», «папы». */
export const isMember = (word: string, heard: Heard): boolean =>
  peopleIn(saying(word, heard)).length > 0;

const ABOUT_PEOPLE = ['для', 'у', 'и', 'с', 'со', 'еще', 'плюс', 'добавь', 'тоже'];

/**
 * The people, if nothing else is named: «с папой», «для Льва и Лизы», «мне», but not «папе подарок».
 */
export function peopleAlone(heard: Heard, norm: string): MemberRow[] {
  if (/^(?:мне|я сама?)$/.test(norm)) return [heard.me];
  const isAboutPeople = (word: string) => ABOUT_PEOPLE.includes(word) || isMember(word, heard);
  return wordsOf(norm).every(isAboutPeople) ? peopleIn({ ...heard, norm }) : [];
}

/** «Лиза полила цветы» without Лиза */
export const withoutNames = (text: string, people: MemberRow[], heard: Heard): string =>
  withShortNames(text, heard.family).replace(/[а-яё]+/gi, (word) => {
    const named = peopleIn(saying(word, heard));
    return named.some((one) => people.includes(one)) ? '' : word;
  });

/** Members as the phrase rules know them. */
export const calledIn = ({ family }: Heard) => asCalled(family);

/**
 * The members whom a message names, and those of them who are to do it. «15 марта» names no Марта.
 * `attending`: with the author of «я заберу Лизу».
 */
export function membersIn(heard: Heard) {
  const { norm, family, me } = heard;
  const members = calledIn(heard);
  const undated = titleWithout(norm, whenIn(norm, heard)?.fragments ?? []);
  const text = withShortNames(undated, family);
  const people = idsIn(text, members, me.id);
  const { named, doing, isInstruction } = withFetchers(people, text, { members, selfId: me.id });
  const rowsOf = (ids: string[]) => family.filter(({ id }) => ids.includes(id));
  return {
    named: rowsOf(named),
    doing: rowsOf(doing),
    attending: rowsOf(people.isMeeting ? [...named, me.id] : named),
    isInstruction,
  };
}

const FILLING = new Set(
  (
    'а ну да нет не ой стоп он она оно они только ага ок хорошо ладно спасибо давай давайте ' +
    'пусть будет лучше наверное наверно может быть думаю скорее всего точно примерно около где то ' +
    'часов часиков ближе это как обычно'
  ).split(' '),
);
const LEADS_ON = new Set(['в', 'во', 'на', 'к', 'ко', 'с', 'со', 'у', 'до', 'после', 'перед']);

/**
 * Whether the words beside a day name a subject: «хор в пятницу», but not «наверное, в пятницу
 * после школы».
 */
export function hasSubject(rest: string, heard: Heard): boolean {
  const [first] = tellingWords(rest, heard);
  return first !== undefined && !LEADS_ON.has(first);
}

/** The words that say more than «наверное», and name no member. */
export const tellingWords = (rest: string, heard: Heard): string[] =>
  wordsOf(rest).filter((word) => !FILLING.has(word) && !isMember(word, heard));

/** The phrase's day and time. */
export const whenIn = (text: string, { now, timeZone }: Heard) => findWhen(text, { now, timeZone });

/** What a phrase says besides its day and time, as a title. */
export const withoutWhen = (text: string, heard: Heard): string =>
  leaveOut(text, whenIn(text, heard)?.fragments ?? []);

/** A title without the days that stay in it: «Отпуск с 1 по 14 июля» → «Отпуск». */
export function nameIn(title: string, heard: Heard): string {
  const { fragments = [], spans = [] } = whenIn(title, heard) ?? {};
  return leaveOut(title, [...fragments, ...spans]);
}

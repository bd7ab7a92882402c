import { MONTHS_GENITIVE } from '../../formats';
import { withHoursSpelled } from '../hour/typedHours';
import { normalizePhrase, WEEKDAY_WORDS } from '../language/words';

/**
 * Words that are recognised when misspelt. Only long ones: in a short word, one other letter easily
 * makes another word.
 */
const FORGIVEN = [
  ...[...WEEKDAY_WORDS.keys()].filter((word) => word.length > 6),
  ...[
    'сегодня',
    'завтра',
    'послезавтра',
    'вечером',
    'вечера',
    'ночью',
    'одиннадцать',
    'одиннадцатого',
  ],
  ...['каждый', 'каждую', 'через', 'недели', 'неделю', 'недель', 'выходные', 'выходных'],
  ...['ий', 'ая', 'ую', 'ее', 'ей', 'ие', 'их'].map((ending) => `следующ${ending}`),
];
/**
 * Words that are recognised after a number, even if short: «15 мрта», «5 сентебря», «в 5 урта».
 * Little else can stand there.
 */
const AFTER_DAY_NUMBER = ['числа', ...MONTHS_GENITIVE.filter((month) => month !== 'мая')];
const AFTER_HOUR = ['утра', 'ночи'];

/**
 * Real words that are one letter away from those above. Complete, by a dictionary of all word
 * forms.
 */
const OTHER_WORDS = new RegExp(
  '^(?:завтрак|вчера|веер(?:а|ом)|венера|вебер(?:а|ом)|путниц(?:.|ам)|потниц.|' +
    'четвер(?:о|т|ти|ни|к(?:[аиу]|ам))|пятниц(?:ей|ею|ами|ах)?|суббот(?:ами|ах)?|' +
    '(?:понедельник|вторник|четверг)(?:е|ом|ами|ах)|воскресен(?:ь(?:ем|ями|ях)|и(?:й|и|ем|ями|ях))|' +
    'воскрешени[еяю]|одиннадцат(?!ь$|ого$).*|следующ(?:ем|им|ею)|кажд(?:о[ейю]|ы[емх])|вечер(?:[еиуюя]|ам|ах|ка|ов|ок)?|' +
    'чере[пнд]|берез|(?:не[джмт]|над|[спр]ед)ел.*|ночь|новью|ничью|вы(?:ход|вод|год)н.*|входн.*|' +
    '[кпф]арта|юля|мар(?:ка|фа|са|ата?|т[уеы])|мачта|числ[оеу]|чисто|утка|но[гжсл]и|[ст]очи)$',
);

/**
 * The words by their first and their last two letters: one slip leaves at least one of the ends
 * intact.
 */
const BY_EDGE = new Map<string, string[]>();
for (const word of FORGIVEN) {
  for (const edge of [word.slice(0, 2), word.slice(-2)]) {
    BY_EDGE.set(edge, [...(BY_EDGE.get(edge) ?? []), word]);
  }
}

const WORD = /[а-я]{3,}/g;
const BEHIND_HOUR = /(?<![а-я])в\s+\d{1,2}\s?$/;
/** «в суботу», «зафтра», «15 сентебря»: one letter wrong, missing or too many, or two swapped. */
export function withDaysSpelled(phrase: string): string {
  const norm = normalizePhrase(phrase);
  let spelled = '';
  let at = 0;
  for (const { 0: word, index } of norm.matchAll(WORD)) {
    const meant = wordMeantBy(word, norm, index);
    if (!meant || meant === word) continue;
    spelled += phrase.slice(at, index) + meant;
    at = index + word.length;
  }
  return withHoursSpelled(spelled + phrase.slice(at), norm).replace(
    SHORTENED,
    (word) => IN_FULL[word.charAt(0).toLowerCase()] ?? word,
  );
}

// «в срду», but not «в среде», «в следующую»
const IN_WEDNESDAY = /^(?!сред[аеиы]$|следу$)с[а-я]{2,5}$/;

/** «сёдня», «завт», «в выхи», «ч/з неделю», «м/у 12 и 15» */
const SHORTENED = /(?<![а-яё])(?:с[её]дня|сег|завт|вых(?:и|ах)|ч\/з|м(?:\/у|жду|ежу))(?![а-яё])/gi;
const IN_FULL: Record<string, string> = {
  с: 'сегодня',
  з: 'завтра',
  в: 'выходные',
  ч: 'через',
  м: 'между',
};

function wordMeantBy(typed: string, norm: string, index: number): string | undefined {
  if (IN_WEDNESDAY.test(typed) && isOneSlipAway(typed, 'среду')) {
    return norm.startsWith('в ', index - 2) ? 'среду' : undefined;
  }
  const isCounted =
    isDigit(norm[index - 1]) || isDigit(norm[index - 2]) || norm.startsWith('го ', index - 3);
  const counted = isCounted ? behindNumber(typed, norm.slice(0, index)) : undefined;
  if (counted) return isItsOwn(typed) ? undefined : counted;
  return typed.length > 3 ? dayWordMeantBy(typed) : undefined;
}

const isItsOwn = (typed: string) => FORGIVEN.includes(typed) || OTHER_WORDS.test(typed);

// Cached, because the same words are read on every keystroke. Limited, so that a pasted page
// doesn't stay in memory.
const known = new Map<string, string | undefined>();
const MOST_KNOWN = 500;

function dayWordMeantBy(typed: string): string | undefined {
  if (known.has(typed)) return known.get(typed);
  const meant =
    oneSlipAway(typed, BY_EDGE.get(typed.slice(0, 2))) ??
    oneSlipAway(typed, BY_EDGE.get(typed.slice(-2)));
  if (known.size >= MOST_KNOWN) known.clear();
  known.set(typed, meant && !isItsOwn(typed) ? meant : undefined);
  return known.get(typed);
}

const isDigit = (character = '') => character >= '0' && character <= '9';

const behindNumber = (typed: string, before: string): string | undefined => {
  const words = BEHIND_HOUR.test(before) ? AFTER_HOUR : AFTER_DAY_NUMBER;
  return words.find((word) => word === typed) ?? oneSlipAway(typed, words);
};

export function oneSlipAway(typed: string, words: readonly string[] = []): string | undefined {
  for (const word of words) if (isOneSlipAway(typed, word)) return word;
  return undefined;
}

function isOneSlipAway(typed: string, meant: string): boolean {
  if (Math.abs(typed.length - meant.length) > 1) return false;
  const longest = Math.max(typed.length, meant.length);
  let start = 0;
  while (start < longest && typed[start] === meant[start]) start++;
  let end = 0;
  while (end < longest && typed[typed.length - end - 1] === meant[meant.length - end - 1]) end++;
  if (start + end >= longest - 1) return true;
  const isSwapped = typed[start] === meant[start + 1] && typed[start + 1] === meant[start];
  return isSwapped && start + end === longest - 2 && typed.length === meant.length;
}

import { isInfinitive } from '@/contracts/rules/phrase/language/title';
import { normalizePhrase, singleSpaced, wordsOf } from '@/contracts/rules/phrase/language/words';
import { type Heard, nameIn, saying } from './heard';

/** The case endings of nouns and adjectives. */
const ENDING =
  /^(?:[аеиоуыюяйь]?|[оеыи][йемхв]|[ая][мхя]|[ую]ю|и[яию]|ью|[аяыи]ми|[ое]?(?:го|му)|и(?:ей|ям|ях|ями))$/;
/** «Кружок» and «кружка», «колготок» and «колготки» */
const FLEETING_VOWEL = /[еоё](?=[кц]$)/;
const SHORTEST_STEM = 2;

function sharedLength(one: string, other: string): number {
  let length = 0;
  while (length < one.length && one[length] === other[length]) length++;
  return length;
}

function agree(one: string, other: string): boolean {
  const stem = sharedLength(one, other);
  return stem >= SHORTEST_STEM && [one, other].every((word) => ENDING.test(word.slice(stem)));
}

const usual = (word: string) => (word === 'яиц' ? 'яйца' : word);

// «Зубной» may also be said of a toothbrush.
const DENTIST = /^(?:зубно(?:го|му)|стоматолог(?:а|у|ом)?)$/;

/** «Бассейна» and «бассейн», but neither «стол» and «стоматолог» nor «заказ» and «заказать». */
export function isSameWord(first: string, second: string): boolean {
  const [one, other] = [usual(first), usual(second)];
  if (one === other || (DENTIST.test(one) && DENTIST.test(other))) return true;
  if (isInfinitive(one) || isInfinitive(other)) return false;
  const [short, full] = [one, other].map((word) => word.replace(FLEETING_VOWEL, ''));
  return agree(one, other) || agree(short ?? '', other) || agree(one, full ?? '');
}

/** «Купить хлеб» has «хлеба». */
export const hasWord = (text: string, word: string): boolean =>
  wordsOf(text).some((its) => isSameWord(word, its));

/** «Ой, молоко не купила», said about «Молоко» → «ой, не купила» */
export function withoutTitle(title: string, heard: Heard): Heard {
  const its = wordsOf(nameIn(title, heard));
  const text = heard.text.replace(/[а-яё]+/gi, (word) =>
    its.some((one) => isSameWord(normalizePhrase(word), one)) ? '' : word,
  );
  return saying(singleSpaced(text).trim(), heard);
}

const PAST = /(?:л[аио]?|(?<=[рбгкзс]))(?:с[ья])?$/;
/** «Помыта», «помыт», but not «запишет» */
const PARTICIPLE = /(?:[еая]н[аоы]?|[иыуое]т[аоы]|ыт)$/;

/**
 * Whether a report matches a task: «оплатила», «вынес» and «помыта» match «оплатить», «вынести» and
 * «помыть».
 */
export function isReportOf(told: string, infinitive: string): boolean {
  if (!isInfinitive(infinitive) || isInfinitive(told)) return false;
  const asked = infinitive.replace(/с[ья]$/, '').replace(/(?:ть|ти|чь)$/, '');
  const past = told.replace(PAST, '');
  if (past === asked) return true;
  // «Испекла» has one letter more than «испечь», and «подмёл» one less than «подмести».
  const differs = Math.abs(past.length - asked.length);
  if (PAST.test(told) && differs <= 1) {
    return sharedLength(past, asked) >= Math.max(4, asked.length - 1);
  }
  return PARTICIPLE.test(told) && sharedLength(told, asked) >= Math.min(4, asked.length - 1);
}

import { HOUR } from './clockWords';
import { COUNTED } from './counted';
import { MONTH } from './dayWords';
import { isForSomebody } from './forWhom';
import { namesGoods } from './goods';
import type { Called } from './people';
import { undatedPurchaseOpening } from './purchaseOpening';
import { isRequest } from './requests';
import { isInfinitive } from './title';
import { WEEKDAY } from './weekdays';
import { normalizePhrase, wordsOf } from './words';

const BETWEEN =
  /((?:[,;.]\s+|\n\s*|\s(?=(?:и|потом|затем)\s))(?:(?:и|а|ещ[её]|также|потом|затем|надо|нужно|не\s+забыть|напомни|мне)\s+)*)/i;

/** «Купить хлеб и взять молока», «купить попить и поесть»: these words are about buying, too. */
const OF_BUYING = new Set(
  'купить докупить взять захватить забыть поесть попить покушать перекусить'.split(' '),
);
const isErrandVerb = (word: string) =>
  (isInfinitive(word) || isRequest(word)) && !OF_BUYING.has(word);

const DAY = `(?:сегодня|завтра|послезавтра|(?:во?\\s)?${WEEKDAY}|\\d{1,2}\\s${MONTH})(?![а-я])`;
const AT_HOUR = `(?<![а-я])в\\s${HOUR}(?!\\d|-?[а-я]|${COUNTED})`;
const HAS_HOUR = new RegExp(AT_HOUR);
/** «завтра в 10 врач», «в субботу к бабушке» */
const TIME_FIRST = new RegExp(`^(?:(?:${DAY}|${AT_HOUR}|утром|днем|вечером),?\\s+)+`);
/** «врач завтра в 10», «в садик за Мишей в 17», but not «свечи на юбилей в субботу в 18» */
const HOUR_LAST = new RegExp(
  `^(?:(?:в|на|к|за)\\s)?[а-я]+\\s(?:([а-я]{3,})\\s)?(?:(?:у|за|к|с)\\s[а-я]+\\s)?(?:${DAY}\\s)?${AT_HOUR}`,
);

/** Whether a part of a shopping phrase is something to do or to go to rather than to buy. */
function isErrand(part: string, before: string[], family: readonly Called[]): boolean {
  const norm = normalizePhrase(part);
  const words = wordsOf(norm);
  if (words.slice(0, 2).some(isErrandVerb)) return true;
  const what = norm.replace(TIME_FIRST, '');
  if (namesGoods(words) || isForSomebody(wordsOf(what)[0] ?? '', family)) return false;
  if (what !== norm) return what !== '';
  const [said, second = ''] = HOUR_LAST.exec(norm) ?? [];
  if (said === undefined || isForSomebody(second, family)) return false;
  // In «забрать Мишу и Дашу в 17» the hour is that of the errand before.
  return before.length === 1 || HAS_HOUR.test(normalizePhrase(before.at(-1) ?? ''));
}

/**
 * «купи хлеб и забери Мишу в 17» → купить хлеб, забери Мишу в 17. Null if there are only purchases,
 * as in «купить торт и свечи к 18».
 */
export function splitErrands(phrase: string, family: readonly Called[]): string[] | null {
  const opening = undatedPurchaseOpening(normalizePhrase(phrase));
  if (!opening) return null;
  const [first = '', ...rest] = `купить ${phrase.slice(opening.length)}`.split(BETWEEN);
  const parts = [first];
  for (let at = 0; at < rest.length; at += 2) {
    const [joint = '', part = ''] = rest.slice(at, at + 2);
    if (isErrand(part, parts, family)) parts.push(part);
    else parts.push(`${parts.pop()}${joint}${part}`);
  }
  const [shopping, errand, ...others] = parts;
  if (errand === undefined) return null;
  // «Купить и отвезти бабушке лекарства» is one errand.
  return shopping === 'купить' ? [`купить и ${errand}`, ...others] : parts;
}

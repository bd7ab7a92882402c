import { MONTH } from './day/dayWords';
import { WEEKDAY } from './day/weekdays';
import { DAYPART, HOUR, O_CLOCK } from './hour/clockWords';
import { GOES_ON } from './language/counted';
import { isRequest } from './language/requests';
import { isInfinitive } from './language/title';
import { normalizePhrase, wordsOf } from './language/words';
import { isForSomebody } from './people/forWhom';
import type { Called } from './people/people';
import { namesGoods } from './shopping/goods';
import { undatedPurchaseOpening } from './shopping/purchaseOpening';
import { withDaysSpelled } from './when/spelling';

const BETWEEN =
  /((?:[,;.]\s+|\n\s*|\s(?=(?:и|потом|затем)\s))(?:(?:и|а|ещ[её]|также|потом|затем|надо|нужно|не\s+забыть|напомни|мне)\s+)*)/i;

/** «Купить хлеб и взять молока», «купить попить и поесть»: these words are about buying, too. */
const OF_BUYING = new Set(
  'купить докупить взять захватить забыть поесть попить покушать перекусить'.split(' '),
);
const isErrandVerb = (word: string) =>
  (isInfinitive(word) || isRequest(word)) && !OF_BUYING.has(word);

const DAY = `(?:сегодня|завтра|послезавтра|(?:во?\\s)?${WEEKDAY}|\\d{1,2}\\s${MONTH})(?![а-я])`;
const AT_HOUR =
  `(?<![а-я])в\\s(?:пол[а-я]+(?:\\s[а-я]+го)?|${HOUR}(?:${O_CLOCK}|\\s${DAYPART}|` +
  `(?:[:.-][0-5]\\d|\\s[0-5]\\d)?(?!${GOES_ON}|\\s[а-я]+[ая]х(?![а-я]))))`;
const HAS_HOUR = new RegExp(AT_HOUR);
/** «завтра в 10 врач», «в субботу к бабушке» */
const TIME_FIRST = new RegExp(`^(?:(?:${DAY}|${AT_HOUR}|утром|днем|вечером),?\\s+)+`);
/** «врач завтра в 10», «в садик за Мишей в 17», but not «свечи на юбилей в субботу в 18» */
const HOUR_LAST = new RegExp(
  `^(?:(?:в|на|к|за)\\s)?[а-я]+\\s(?:([а-я]{3,})\\s)?(?:(?:у|за|к|с)\\s[а-я]+\\s)?(?:${DAY}\\s)?${AT_HOUR}`,
);
/** «на дачу в субботу» */
const THERE_THEN = new RegExp(`^(?:в|на|к)\\s[а-я]+\\s${DAY}$`);

/** Whether a part of a shopping phrase is something to do or to go to rather than to buy. */
function isErrand(part: string, before: string[], family: readonly Called[]): boolean {
  const norm = normalizePhrase(part);
  const words = wordsOf(norm);
  if (words.slice(0, 2).some(isErrandVerb)) return true;
  const what = norm.replace(TIME_FIRST, '');
  if (namesGoods(words) || isForSomebody(wordsOf(what)[0] ?? '', family)) return false;
  if (what !== norm) return what !== '';
  if (THERE_THEN.test(norm)) return true;
  const [said, second = ''] = HOUR_LAST.exec(norm) ?? [];
  if (said === undefined || isForSomebody(second, family)) return false;
  // In «забрать Мишу и Дашу в 17» the hour is that of the errand before.
  return before.length === 1 || HAS_HOUR.test(normalizePhrase(before.at(-1) ?? ''));
}

const TIME_INSIDE = new RegExp(`\\s(?=(?:${DAY}\\s)?${AT_HOUR}\\s+[а-я])`);

/** Where an errand with an hour begins that no comma parts from the shopping. */
function errandInside(part: string, parts: string[], family: readonly Called[]): number {
  const norm = normalizePhrase(part);
  // «Билеты в кино в 18 на всех»: tickets have an hour of their own.
  if (!HAS_HOUR.test(norm) || norm.includes('билет')) return -1;
  const verb = wordsOf(norm).slice(2).find(isErrandVerb);
  const starts = [norm.search(TIME_INSIDE), verb ? norm.indexOf(` ${verb}`) : -1];
  const isStart = (at: number) =>
    at > 0 && HAS_HOUR.test(norm.slice(at)) && isErrand(part.slice(at + 1), parts, family);
  return starts.sort((one, other) => one - other).find(isStart) ?? -1;
}

/**
 * «купи хлеб и забери Мишу в 17» → купить хлеб, забери Мишу в 17. Null if there are only purchases,
 * as in «купить торт и свечи к 18».
 */
export function splitErrands(phrase: string, family: readonly Called[]): string[] | null {
  if (!undatedPurchaseOpening(normalizePhrase(phrase))) return null;
  const typed = withDaysSpelled(phrase);
  const opening = undatedPurchaseOpening(normalizePhrase(typed)) ?? '';
  const pieces = ['', ...`купить ${typed.slice(opening.length)}`.split(BETWEEN)];
  const parts: string[] = [];
  for (let at = 0; at < pieces.length; at += 2) {
    const [joint = '', part = ''] = pieces.slice(at, at + 2);
    if (at > 0 && isErrand(part, parts, family)) parts.push(part);
    else {
      const end = errandInside(part, parts, family);
      parts.push(`${parts.pop() ?? ''}${joint}${end < 0 ? part : part.slice(0, end)}`);
      if (end > 0) parts.push(part.slice(end + 1));
    }
  }
  const [shopping, errand, ...others] = parts;
  if (errand === undefined) return null;
  // «Купить и отвезти бабушке лекарства» is one errand.
  return shopping === 'купить' ? [`купить и ${errand}`, ...others] : parts;
}

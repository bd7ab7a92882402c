import { MONTH } from './day/dayWords';
import { WEEKDAY } from './day/weekdays';
import { HOUR } from './hour/clockWords';
import { COUNTED } from './language/counted';
import { firstMatch, normalizePhrase, wholeWords } from './language/words';

// News about a record that exists already. The line sends such a phrase to Тамиро, who changes the
// record.

/** «Собрание переносится на среду», also with the usual typos: «перинесли», «перенсли». */
export const MOVED =
  'п[еи]р[еи]?н[еи]?с(?:ли|[её]н[аоы]?)|п[еи]р[еи]?н[её]с(?:ся|лась|лось|лись)|п[еи]р[еи]?нос[ия]ть?ся|' +
  'отложили|отлож[еи]н[аоы]?|откладыва[ею]ть?ся|(?:пере|с)двину?ли|сдвинул(?:ся|ась|ось|ись)|сдвига[ею]ть?ся';

/** «Тренировка отменилась», «атменили» */
export const CANCELLED = '[оа]тм[еи]н(?:или|ил(?:ся|с[ья]|ась|ось|ись)|я[ею]ть?ся|[её]н[аоы]?)';

export const STAYS_AWAY = wholeWords(
  'не (?:(?:буд|прид|пойд|ид|поед|ед|с?мо[гж]|успе|успева|попада|попад)(?:у|ю|ет|ем|ут|ют)|хо(?:жу|дит|дим|дят))|' +
    'пропуска(?:ю|ет|ем|ют)|пропущу|пропуст(?:им|ит|ят)',
);

/** «На утренник не пойдём» */
export const staysAway = (norm: string): boolean => STAYS_AWAY.test(norm);

const IN_AT = '(?:во?|на|ко?|со?)\\s';
const TIME =
  `(?:${IN_AT}${HOUR}(?:[:.]\\d\\d)?(?!\\d|-?[а-я]|${COUNTED})|(?:${IN_AT})?${WEEKDAY}(?![а-я])|` +
  `(?:${IN_AT})?\\d{1,2}(?:-?го(?![а-я])|\\s${MONTH})|(?:сегодня|завтра|послезавтра)(?![а-я]))`;
/** The words for the old time, after what stays. */
const OLD_TIMES = [
  // «врач не в среду, а в четверг», «не 5, а 12 декабря»
  new RegExp(`()\\sне\\s(?:${TIME}|\\d{1,2}),?\\sа(?=\\s${TIME})`),
  // «врач в четверг, а не в среду»
  new RegExp(`(?<![а-я])(${TIME}),?(?:\\sа)?\\sне\\s(?:\\d{1,2}(?:[:.]\\d\\d)?(?=[.!]*$)|${TIME})`),
  // «врач в 19 вместо 18»
  new RegExp(`(?<![а-я])(${TIME})\\sвместо\\s(?:\\d{1,2}(?:[:.]\\d\\d)?|${WEEKDAY})(?=[.!]*$)`),
];

/** «Врач не в среду, а в четверг» → врач в четверг. Other phrases stay as they are. */
export function withoutOldTime(phrase: string): string {
  const norm = normalizePhrase(phrase);
  const match = /\s(?:не|вместо)\s/.test(norm) ? firstMatch(OLD_TIMES, norm) : null;
  if (!match) return phrase;
  const [said, kept = ''] = match;
  return phrase.slice(0, match.index + kept.length) + phrase.slice(match.index + said.length);
}
